#pragma once

#include "game/shop/floor/Table.h"
#include "game/shop/roles/BaseRole.h"

namespace game {

class OrderProcess;
class IResponsibility;

/// A role with duties: a list of behaviours that its level gives to its kind. Whenever it is idle or strolling, its
/// control has it go through the list from the beginning.
class ShopRole : public BaseRole {
public:
    void Init(engine::SceneObject& model, const glm::vec3& position, std::optional<glm::vec3> lookAt = {}) override;
    void Dispose() override;

    /// Goes through the list once, unless it is busy. Whoever finds work there moves it out of `Idle` and `HangOut`.
    void StartBehaviour()
    {
        if (IsCanOperation()) GoThroughDuties();  // who is busy is asked each frame, too: that must cost nothing
    }
    /// Holds this seat in place of the one it has held.
    void TakeSeat(TableChair& seat);
    void FreeSeat();
    /// Sits down at once.
    void MoveImmediately();

    engine::Ref<OrderProcess> orderProcess;  ///< its own, as a customer
    engine::Ref<TableChair> counterChair;    ///< the seat it holds
    bool isPause = false;
    std::vector<ResponsibilityType> ownedResponsibilities;
    std::vector<int> serviceableTableOrderList;  ///< tables whose orders it takes; empty: all

private:
    engine::Task<> GoThroughDuties();
    void BuildResponsibilities();
    void AddResponsibility(const std::string& entry);

    std::vector<const IResponsibility*> responsibilityList;
};

}  // namespace game
