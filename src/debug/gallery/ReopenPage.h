#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/BaseUI.h"

namespace debug {

/// A window whose pictures belong to nobody else.
class PicturesUI final : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<PicturesUI>& type) { type.Name("Gallery.PicturesUI").Base<ui::BaseUI>(); }
    PicturesUI()
    {
        EnableLoading = true;
        OpenAnim = ui::EUIAnim::ScaleIn;
        CloseAnim = ui::EUIAnim::ScaleOut;
    }

protected:
    void Awake() override
    {
        ui::UIExtension::AddClick(closeButton, engine::Callback<void()>::To<&PicturesUI::CloseSelf>(this));
    }

private:
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
};

/// A window that is closed while it loads and opened again at once: one appears, with all its pictures, and nothing is
/// left of the other. The buttons lie above the cover for loads.
class ReopenPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<ReopenPage>& type) { type.Name("Gallery.ReopenPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void Begin();
    engine::Task<> Repeat();

    ui::Outlet<engine::Button> openButton{this, "BtnOpen"}, closeButton{this, "BtnClose"},
        repeatButton{this, "BtnRepeat"};
    bool repeats = false;
};

}  // namespace debug
