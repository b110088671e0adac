/*
 * Declares the items that OperationUI places over a machine: an offer to open it, a panel for its
 * level, and notes that rise beside it. Both panels take a KitchenLevelInfo through SetData, which
 * also shows them, and keep the id and cost that their handlers use afterwards. Their buttons and
 * content rectangles are handed out so that the window can place the panel and find what can be
 * pressed.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/windows/widgets/LongPressButton.h"
#include "game/windows/widgets/TwoLabels.h"
#include "ui/view/BaseItem.h"

namespace game {

// What the operation layer shows over a machine that was tapped.

/// Opens a machine for gold.
class UnlockItem : public ui::BaseItem {
public:
    void SetData(const KitchenLevelInfo& info);
    void OnUnlockClick();
    engine::Button* Button() const { return BtnUnlock.Get(); }
    engine::RectTransform* ContentFitRect() const { return contentFit.Get(); }

protected:
    void Awake() override;

private:
    void OnGoldChange(const engine::BigInteger& gold);

    int id = 0;
    // Kept from SetData, so that a change of gold can be judged without asking for the machine's
    // data again.
    engine::BigInteger cost;
    ui::Outlet<engine::RectTransform> contentFit{this, "ContentFit"};
    ui::Outlet<engine::Image> food{this, "ImgFood"};  ///< what the machine makes
    ui::Outlet<engine::Button> BtnUnlock{this, "BtnUnlock"};
    TwoLabels unlockText{this, "TxtUnlock", "TxtUnlockDisable"};
};

// One star of the row. It switches its whole object on and off, so a hidden one takes no room.
class StarItem : public ui::BaseItem {
public:
    void SetStarState(int icon);
    void VisibleImp(bool visible) override;

private:
    ui::Outlet<engine::Label> TxtStar{this, "TxtStar"};
};

/// A machine's level, earnings and stars, and the button that raises the level while it is held.
class KitchenwareInfoItem : public ui::BaseItem {
public:
    void SetData(const KitchenLevelInfo& info);
    void OnLevelUpClick();
    glm::vec3 GetDimaondPos() const;
    engine::Button* Button() const { return BtnLevelUp.Get(); }
    engine::RectTransform* ContentFitRect() const { return contentFit.Get(); }
    void VisibleImp(bool visible) override;

protected:
    void Awake() override;

private:
    void OnGoldChange(const engine::BigInteger&);
    void OnLevelUpSuccess(const KitchenLevelInfo& level);
    engine::Task<> LoadEffects();
    // Loads the prefab and hangs an instance below EffectParent; gives an empty reference if
    // either is lacking.
    engine::Task<engine::Ref<engine::SceneObject>> LoadEffect(std::string path);
    bool CanLevelUp() const;
    void ShowButton();
    void ShowProgress(const KitchenLevelInfo& info);
    // Makes copies until there are enough, then sets visibility and icon on all of them.
    void ShowStars(int stars, int earned, int row);

    int id = 0;
    engine::BigInteger cost;
    bool isFullLevel = false;
    // Owned here and only growing; it may hold more than the present row shows.
    std::vector<std::unique_ptr<StarItem>> stars;
    ui::Outlet<engine::Label> TxtLevel{this, "TxtLevel"}, TxtFoodName{this, "TxtFoodName"},
        TxtDetailInfo{this, "TxtDetailInfo"};
    ui::Outlet<engine::Image> ImgFile{this, "ImgFile"};  ///< the way to the next star
    ui::Outlet<engine::RectTransform> contentFit{this, "ContentFit"};
    ui::Outlet<StarItem> star{this, "StarItem"};
    ui::Outlet<> starsParent{this, "StarsParent"}, ImgDiamondIcon{this, "ImgDiamondIcon"},
        EffectParent{this, "EffectParent"};
    ui::Outlet<LongPressButton> BtnLevelUp{this, "BtnLevelUp"};
    TwoLabels levelUpText{this, "TxtLevelUp", "TxtLevelUpDisable"};
    // Empty until loaded. Which one plays depends on whether the player is in an activity at the
    // click.
    engine::Ref<engine::SceneObject> coins, activityCoins;  ///< burst from the button with each level
};

enum class OperationTipType { AddRevenue, AddMachine };

/// Tells what a level has brought, rising.
class KitchenwareTipItem : public ui::BaseItem {
public:
    // How far above its place a note ends. ShowTip counts it in when it looks for room.
    static constexpr float kRise = 50;
    void Display(OperationTipType type, glm::vec3 place);
    void HideNow();

private:
    ui::Outlet<engine::Label> TxtDes{this, "TxtDes"};
    // Kept so that a note that is hidden or shown anew can stop its former movement.
    engine::Tween rising;
};

}  // namespace game
