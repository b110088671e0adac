#pragma once

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "game/base/GameNames.h"
#include "game/shop/map/ISceneClickControl.h"
#include "resources/UILoads.h"

namespace game {

class FortuneCatTipItem;

/// What a fortune cat offers. The window that names it brings it back, so that just this is paid.
struct FortuneCatReward {
    bool isDiamond = false;
    int diamonds = 0;
    engine::BigInteger gold;

    std::string Amount() const;  ///< without an icon
};

/// A lucky cat that comes now and then with a business man on its back, offers gold or diamonds for a while and leaves.
/// A tap opens the window "FortuneCatUI" with the `FortuneCatReward` as its argument.
class FortuneCat : public core::ControlBase<FortuneCat>, public ISceneClickControl {
public:
    void OnInit() override;
    void OnDispose() override;
    void Clear() { WaitForNext(); }  ///< the shop is left

    void ShowFortuneCarUI() const;
    /// The window's reward was claimed: it flies to its counter, and the cat goes.
    void FortuneCatRewardCallBack(const FortuneCatReward& shown);
    void HideFortuneCat();
    bool IsShown() const { return cat && cat->ActiveSelf(); }

    void GMShowFortuneCat(float seconds) { WaitForNext(seconds); }
    void GMHideFortuneCat() { WaitForNext(); }

    std::string_view GameSceneClickTag() const override { return GameTags::FortuneCat; }
    void OnClickCallback(engine::SceneObject&) override { ShowFortuneCarUI(); }
    bool OnSignClick(glm::vec2 place) override;

private:
    void WaitForNext(float seconds = 0);  ///< 0: the usual time
    engine::Task<> Visit(float wait);
    bool CanCome() const;
    engine::Task<> BringCat();
    engine::Task<> BringRider();
    void Show();
    static FortuneCatReward ChooseReward(float goldFactor);
    void OnChapterChanged();

    resources::UILoads::Handle catTemplate;
    engine::Ref<engine::SceneObject> cat, rider;
    engine::Ref<FortuneCatTipItem> tip;
    FortuneCatReward reward;
    float refreshTime = 0, showTime = 0, goldFactor = 0;
};

}  // namespace game
