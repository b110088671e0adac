#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangText.h"
#include "ui/windows/BaseUI.h"

namespace debug {

/// Its bundle can be taken away.
class LostUI final : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<LostUI>& type) { type.Name("Gallery.LostUI").Base<ui::BaseUI>(); }

protected:
    void Awake() override
    {
        ui::UIExtension::AddClick(closeButton, engine::Callback<void()>::To<&LostUI::CloseSelf>(this));
    }

private:
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
};

class ShelfWithGap;

/// What happens where content is missing: a window whose bundle can be taken away and put back, and a picture, a
/// texture and a text that don't exist.
class MissingPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<MissingPage>& type)
    {
        type.Name("Gallery.MissingPage").Base<GalleryPage>();
    }
    void Dispose() override;
    bool LogsErrors() const override { return true; }

protected:
    void Awake() override;

private:
    void SetThere(bool there, engine::Toggle&);
    void AskForMore();

    ui::Outlet<engine::Toggle> there{this, "There"};
    ui::Outlet<engine::Image> sprite{this, "Sprite"}, texture{this, "Texture"};
    ui::Outlet<ui::UILangText> keyText{this, "TxtKey"};
    ui::Outlet<engine::Button> openButton{this, "BtnOpen"}, moreButton{this, "BtnMore"};
    std::shared_ptr<ShelfWithGap> shelf;
};

}  // namespace debug
