#pragma once

#include <functional>

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
#include "engine/device/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/events/LongPress.h"

namespace debug {

/// Writes down what fingers, mouse and keys are reported to do. Below are buttons that answer to them in their own
/// ways, badges that follow their triggers, and a cat that can be tapped beside a window but not through it.
class TouchPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<TouchPage>& type) { type.Name("Gallery.TouchPage").Base<GalleryPage>(); }
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    struct Note {
        std::string what, how;
        int times = 1;
    };
    void Write(const std::string& what, const std::string& how);
    void Listen();
    void WatchPresses();
    void ShowBadges();
    void ShowCat();

    ui::Outlet<> dotLetters{this, "DotLetters"}, dotGifts{this, "DotGifts"}, stageOriginal{this, "Stage"};
    ui::Outlet<engine::Label> notesText{this, "TxtNotes"};
    ui::Outlet<ui::LongPressOrClickEventTrigger> longPress{this, "LongPress"};
    ui::Outlet<engine::RectTransform> floor{this, "Floor"};
    ui::Outlet<engine::Button> fingersButton{this, "BtnFingers"}, lettersButton{this, "BtnLetters"},
        giftsButton{this, "BtnGifts"};
    std::vector<Note> notes;
    engine::Ref<CatStage> stage;
    const bool gameTakesManyFingers = engine::Input::MultiTouch();
};

}  // namespace debug
