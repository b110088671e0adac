#pragma once

#include <memory>
#include <vector>

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "game/progression/guides/BaseGuide.h"

namespace game {

/// Leads a new player through the first steps, and tells everybody else what to hold back meanwhile.
class GuideControl : public core::ControlBase<GuideControl> {
public:
    void AddGuide(std::unique_ptr<BaseGuide> guide) { pending.push_back(std::move(guide)); }
    void RemoveGuides() { pending.clear(); }  ///< nobody is led, and nothing is held back
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;

    /// Nothing happens unless the guide is still to come and no other runs.
    void StartGuide(GudieType type);
    void EndGuide(GudieType type);
    void EndAll();
    bool CheckGuideCompleted(GudieType type) const { return !Find(type); }
    bool BaseGuideCompleted() const { return CheckGuideCompleted(GudieType::UngradeShopFacility); }
    bool IsGuiding() const { return static_cast<bool>(running); }
    bool IsCanOperation() const { return IsGuiding() || BaseGuideCompleted(); }  ///< taps on the shop count
    bool IsForcePauseGame = false;                                               ///< the staff stands still

    /// A map was opened: what the player knows already is over, and what was broken off goes on.
    void RevertBreakGuide();
    std::string ToText() const;

private:
    BaseGuide* Find(GudieType type) const;
    void StartNext();
    void OnGoldChange(const engine::BigInteger&) { StartNext(); }

    std::vector<std::unique_ptr<BaseGuide>> pending;  ///< in the order in which they are looked at
    engine::Ref<BaseGuide> running;
};

}  // namespace game
