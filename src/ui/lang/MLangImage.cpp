#include "ui/lang/MLangImage.h"

#include "core/log/CLog.h"
#include "ui/extension/UIExtension.h"

namespace ui {

void MLangImage::Describe(engine::TypeBuilder<MLangImage>& type)
{
    type.Name("GameFrame.MLangImage").Base<LangComponent>().Field<&MLangImage::autoSetSize>("autoSetSize");
}

engine::Image* MLangImage::Target()
{
    if (!image) image = GetObject().GetComponent<engine::Image>();
    return image.Get();
}

void MLangImage::SetKey(const std::string& next)
{
    if (next == key) return;
    key = next;
    if (!image) return;  // not on the screen yet
    MarkShown();
    const auto& pair = LangModule::I().GetImageData(key);
    if (pair.size() >= 2) UIExtension::SetSprite(image, pair[0], pair[1], autoSetSize);
}

void MLangImage::Refresh()
{
    MarkShown();
    const auto& pair = LangModule::I().GetImageData(key);
    if (pair.size() < 2 || pair[1].empty() || !Target()) return;
    core::CLog::LogByColor(glm::vec4(1, 0, 0, 1), "str0:" + pair[0] + " str1:" + pair[1]);
    UIExtension::SetSprite(image, pair[0], pair[1], autoSetSize);
}

}  // namespace ui
