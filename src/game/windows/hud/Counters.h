#pragma once

#include "engine/base/BigInteger.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"

namespace game {

/// How much gold there is. Rewards fly to the counter that came last.
class GoldItem : public ui::BaseItem {
public:
    void Dispose() override;
    glm::vec3 GetIconPos() const;
    static const GoldItem* Top() { return counters.empty() ? nullptr : counters.back(); }

protected:
    void Awake() override;

private:
    static inline std::vector<const GoldItem*> counters;
    void OnGoldChange(const engine::BigInteger& gold);
    void OnEnterOrExitActivity(int level);
    void OnSceneLoaded() { ShowPurse(); }
    engine::Task<> ChangePurse(int levelId);
    void ShowPurse() const;
    ui::Outlet<engine::Label> text{this, "TxtGold"};
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
    ui::Outlet<> activityIcon{this, "ImgActivityIcon"};  ///< covers the other one in an activity
};

/// How many diamonds there are; the number runs to its new value. Rewards fly to the counter that came last. Where its
/// template has a plus, that leads to the store's diamonds.
class DiamondItem : public ui::BaseItem {
public:
    void Dispose() override;
    glm::vec3 GetIconPos() const;
    void SetDiamondBtnState(bool shown) const;
    static const DiamondItem* Top() { return counters.empty() ? nullptr : counters.back(); }

protected:
    void Awake() override;

private:
    static inline std::vector<const DiamondItem*> counters;
    void OnDiamondChange(int diamonds);
    int Shown() const { return shown; }
    void Show(int diamonds);
    ui::Outlet<engine::Label> text{this, "TxtDiamond"};
    ui::Outlet<engine::Image> icon{this, "ImgIcon"};
    ui::OptionalOutlet<> addButton{this, "BtnAddDiamond"};
    int shown = 0;
};

}  // namespace game
