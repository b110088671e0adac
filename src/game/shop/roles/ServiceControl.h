/*
 * Passes questions about a machine's free seat, its service time and a dirty seat straight on to
 * KitchenwareControl; nothing is stored here, so each answer is that of the moment.
 */
#pragma once

#include "core/frame/IControl.h"
#include "game/shop/machines/KitchenwareControl.h"

namespace game {

/// Answers the guests' questions about a machine.
class ServiceControl : public core::ControlBase<ServiceControl> {
public:
    TableChair* GetChair(int kitchenwareId) const
    {
        return KitchenwareControl::I().GetAvailableTableChair(kitchenwareId);
    }
    float GetServiceTime(int kitchenwareId) const { return KitchenwareControl::I().GetServiceTime(kitchenwareId); }
    TableChair* GetDirtyChair() const { return KitchenwareControl::I().GetAvailableDirtyTableChair(); }
};

}  // namespace game
