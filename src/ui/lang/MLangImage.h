#pragma once

#include "engine/ui/Image.h"
#include "ui/lang/LangText.h"

namespace ui {

/// Keeps the picture of its key in the image on the same object. The picture comes when its atlas is loaded.
class MLangImage final : public LangComponent {
public:
    static void Describe(engine::TypeBuilder<MLangImage>& type);

    bool autoSetSize = true;  ///< the image takes the size of its sprite

    const engine::Type& Needs() const override { return engine::TypeOf<engine::Image>(); }
    void SetKey(const std::string& value) override;
    std::string Value() const override { return value; }
    void SetValue(const std::string& text) override { value = text; }
    void Refresh() override;  ///< a key without a picture leaves the one that is there
    engine::Image* Target();

private:
    engine::Ref<engine::Image> image;
    std::string value;
};

}  // namespace ui
