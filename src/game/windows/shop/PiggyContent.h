#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/PictureAnimator.h"
#include "engine/ui/Slider.h"
#include "ui/view/BaseItem.h"

namespace game {

/// The piggy bank over the facilities, each of which puts some diamonds into it. A tap leads to where it is sold.
class PiggyContent : public ui::BaseItem {
public:
    glm::vec3 GetDiamondPos() const { return diamonds->GetTransform().Position(); }

protected:
    void Awake() override;

private:
    void Show(float seconds);
    void ShowText() const;
    void OnCountdown(int) { ShowText(); }
    void OnReset() { Show(0); }
    void OnFacility();

    ui::Outlet<engine::PictureAnimator> piggy{this, "Piggy"};
    ui::Outlet<engine::Label> details{this, "TxtPiggyDes"}, diamonds{this, "TxtDiamondNum"};
    ui::Outlet<engine::Slider> slider{this, "Slider"};
    ui::Outlet<> fullMark{this, "PiggyFullState"}, arrow{this, "ImgArrow"};
    engine::Tween filling;
};

}  // namespace game
