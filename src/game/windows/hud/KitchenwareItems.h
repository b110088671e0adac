#pragma once

#include "core/messages/MsgDispatcher.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/windows/widgets/LongPressButton.h"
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
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnGoldChange(const engine::BigInteger& gold);

    int id = 0;
    engine::BigInteger cost;
    engine::Ref<engine::RectTransform> contentFit;
    engine::Ref<engine::Image> ImgFood;  ///< what the machine makes
    engine::Ref<engine::Button> BtnUnlock;
};

class StarItem : public ui::BaseItem {
public:
    void SetStarState(int icon);
    void VisibleImp(bool visible) override;

protected:
    void InitializeComponent() override { TxtStar = Get<engine::Label>("TxtStar"); }

private:
    engine::Ref<engine::Label> TxtStar;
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
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnGoldChange(const engine::BigInteger&);
    void OnLevelUpSuccess(core::MessageArgs arguments);
    engine::Task<> LoadEffects();
    engine::Task<engine::Ref<engine::SceneObject>> LoadEffect(std::string path);
    bool CanLevelUp() const;
    void ShowButton();
    void ShowProgress(const KitchenLevelInfo& info);
    void ShowStars(int stars, int earned, int row);

    int id = 0;
    engine::BigInteger cost;
    bool isFullLevel = false;
    std::vector<std::unique_ptr<StarItem>> stars;
    engine::Ref<engine::Label> TxtLevel, TxtFoodName, TxtDetailInfo;
    engine::Ref<engine::Image> ImgFile;  ///< the way to the next star
    engine::Ref<engine::RectTransform> contentFit;
    engine::Ref<engine::SceneObject> ImgDiamondIcon, star, starsParent, EffectParent;
    engine::Ref<engine::SceneObject> coins, activityCoins;  ///< burst from the button with each level
    engine::Ref<LongPressButton> BtnLevelUp;
};

enum class OperationTipType { AddRevenue, AddMachine };

/// Tells what a level has brought, rising.
class KitchenwareTipItem : public ui::BaseItem {
public:
    static constexpr float kRise = 50;
    void Display(OperationTipType type, glm::vec3 place);
    void HideNow();

protected:
    void InitializeComponent() override { TxtDes = Get<engine::Label>("TxtDes"); }

private:
    engine::Ref<engine::Label> TxtDes;
    engine::Tween rising;
};

}  // namespace game
