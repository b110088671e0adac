/*
 * Declares the window that covers a change of chapters. Its coroutine closes it after two things:
 * the vehicle's drive is over, and EnterCloseState has set the flag that is polled each frame.
 */
#pragma once

#include "engine/motion/FlyPath.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Covers the way to another chapter: a vehicle drives from one to the other. Stays until it has arrived and the new
/// shop is there.
class TransitionChapterUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<TransitionChapterUI>& type)
    {
        type.Name("Game.UI.MainMenu.TransitionChapterUI").Base<ui::BaseUI>();
    }
    TransitionChapterUI() { UINode = ui::EUINode::UIMessage; }
    // May come at any point of the journey, even during the fades; the flag stays set and takes
    // effect after the drive.
    void EnterCloseState() { m_closeRequested = true; }

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void ShowChapters(int lower, int higher);
    void SetSpaceLook();
    engine::Task<> PlayChapterIntro(bool isReverse);
    // Counts from the journey's start whichever way it goes, so callers pass a growing distance in
    // both directions.
    void Travel(float travelled, bool isReverse) const;

    // These are the ends of the path, not of the journey: from holds the lower id even when the
    // vehicle sets out at to.
    ui::Outlet<engine::CanvasGroup> from{this, "From"}, to{this, "To"}, vehicle{this, "Vehicle"};
    ui::Outlet<engine::RawImage> fromPicture{this, "ImgFrom"}, toPicture{this, "ImgTo"},
        vehiclePicture{this, "ImgVehicle"}, line{this, "ImgLine"};
    ui::Outlet<engine::Label> fromText{this, "TxtFrom"}, toText{this, "TxtTo"};
    ui::Outlet<engine::Image> sky{this, "ImgBG"};
    ui::Outlet<engine::FlyPath> path{this, "FlyPath"};
    ui::Outlet<> decorationArea{this, "DecorationArea"}, decorationSpaceArea{this, "DecorationSpaceArea"};
    std::vector<ui::UIExtension::LoadHandle> pictures;
    bool m_closeRequested = false;
};

}  // namespace game
