#pragma once

#include "engine/ui/RectTransform.h"
#include "game/progression/guides/BaseGuide.h"

namespace game {

class Kitchenware;

/// Points at one thing after the other. What comes next is worked out anew in each frame from how the game stands, so a
/// panel that has closed, a restart or another way to the aim lead nobody astray.
class PointingGuide : public BaseGuide {
public:
    using BaseGuide::BaseGuide;
    void Update() override;
    void End() override;
    std::string ToText() const override;

protected:
    virtual bool IsDone() = 0;
    /// What has to be pressed now; none while it can't be, or can't be paid.
    virtual const engine::RectTransform* Target() = 0;
    bool holdsStaff = false;  ///< while it points
};

/// Opening the first machine, once the first guest has ordered.
class UnlockKitchenwareGuide : public PointingGuide {
public:
    UnlockKitchenwareGuide() : PointingGuide(game::GudieType::UnlockKitchenware) {}
    bool IsKnown() const override;
    bool CanStart() const override;
    void Start() override { SaveStage(1); }

protected:
    bool IsDone() override { return IsKnown(); }
    const engine::RectTransform* Target() override;
};

/// Raising that machine, and buying the first improvement of the shop.
class UngradeShopFacilityGuide : public PointingGuide {
public:
    UngradeShopFacilityGuide() : PointingGuide(game::GudieType::UngradeShopFacility) { holdsStaff = true; }
    bool IsKnown() const override;
    bool CanStart() const override;
    void Start() override { SaveStage(std::max(Stage(), 1)); }
    void End() override;

protected:
    bool IsDone() override;
    const engine::RectTransform* Target() override;

private:
    static bool IsBought();
    bool hasSeenWindow = false;  ///< with its improvement bought
};

/// Taking the first buff, where buffs open.
class UnlockShopBuffGuide : public PointingGuide {
public:
    UnlockShopBuffGuide() : PointingGuide(game::GudieType::UnlockShopBuff) {}
    bool IsKnown() const override;
    bool CanStart() const override;

protected:
    bool IsDone() override { return IsKnown(); }
    const engine::RectTransform* Target() override;
};

}  // namespace game
