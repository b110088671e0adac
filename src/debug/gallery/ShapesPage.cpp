#include "debug/gallery/ShapesPage.h"

#include "debug/gallery/SampleUI.h"
#include "engine/ui/Label.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

constexpr int kRows = 100, kFirst = 40;

class NumberCell final : public ui::DynamicBaseItem {
public:
    void OnCreate(ui::IDynamicListProvider&) override {}
    void OnRenderer(int index) override
    {
        if (auto* text = Get<engine::Label>("TxtRow")) text->SetText(fmt::format("Row {}", index));
    }
};

const engine::Type& Window() { return *SampleWindows().All().front(); }

}  // namespace

void ShapesPage::Awake()
{
    if (auto* list = Get<ui::DynamicList>("Content")) {
        list->InitRendererList<NumberCell>(rows);
        rows.datas.resize(kRows);
        rows.UpdateList();
        rows.CenteredWithIndex(kFirst, 0);
    }
    OnClick("BtnWindow", [] { ui::UIModule::I().Open(Window()); });
    const auto switchMask = [this] {
        if (engine::SceneObject* mask = Get("Mask")) mask->SetActive(!mask->ActiveSelf());
    };
    OnClick("BtnMask", {this, switchMask});
}

void ShapesPage::Dispose()
{
    ui::UIModule::I().CloseForName(Window().Name());
    GalleryPage::Dispose();
}

}  // namespace debug
