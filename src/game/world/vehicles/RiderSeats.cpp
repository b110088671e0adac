/*
 * Seats riders on a creature and clears them away again. Fill reserves seats at once, but each
 * rider sits down only when its model has arrived; GetOn seats a ready copy directly. Both end in
 * SitDown, and the isCopy mark they leave decides in Clear what becomes of the rider.
 */
#include "game/world/vehicles/RiderSeats.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "game/base/ExtensionMethod.h"
#include "game/progression/decorations/CatLook.h"
#include "game/shop/roles/AnimationPlayable.h"
#include "game/shop/roles/RoleControl.h"

namespace game {

RiderSeats::RiderSeats(engine::SceneObject& creature)
{
    engine::SceneObject* group = creature.Find("Customers");
    const auto* bones = creature.GetComponentBelow<BoneParent>(engine::SceneObject::Search::All);
    if (!group || !bones || !bones->Bone) {
        core::CLog::Error(creature.Name() + " has no seats");
        return;
    }
    group->SetParent(bones->Bone.Get());
    for (int i = 0; i < group->ChildCount(); ++i) seats.push_back({.place = group->Child(i)});
}

void RiderSeats::Fill(int riders)
{
    for (int seat = 0; seat < Count() && riders > 0; ++seat) {
        // Marking the seat before the model comes keeps a second Fill from giving it away again.
        // Taken seats use up no rider: with 0 and 1 taken, Fill(2) takes 2 and 3.
        if (std::exchange(seats[seat].isTaken, true)) continue;
        SeatRider(seat);
        --riders;
    }
}

engine::Task<> RiderSeats::SeatRider(int seat)
{
    RoleControl::Model model = co_await RoleControl::I().GetRandomCustomer();
    if (model) SitDown(seats[seat], *model.Keep());
}

void RiderSeats::SitDown(Seat& seat, engine::SceneObject& rider) const
{
    rider.SetParent(seat.place.Get(), engine::Keep::LocalPlace);
    ExtensionMethod::Reset(rider.transform, RoleControl::I().RoleScale());
    if (auto* animation = rider.GetComponentBelow<AnimationPlayable>()) animation->Play(AnimationType::Idle);
    seat.rider = rider;
}

void RiderSeats::GetOn(engine::SceneObject& copy)
{
    const auto seat = std::find_if(seats.rbegin(), seats.rend(), [](const Seat& each) { return !each.isTaken; });
    if (seat == seats.rend()) return copy.Destroy();
    seat->isTaken = seat->isCopy = true;
    SitDown(*seat, copy);
}

void RiderSeats::Clear()
{
    // Stopped first, or a model still on its way would sit down in a seat already cleared.
    StopTasks();
    for (int i = 0; i < Count(); ++i) {
        // A copy, because GetOff overwrites the seat with an empty one.
        const Seat seat = seats[i];
        GetOff(i);
        if (!seat.rider) continue;
        if (seat.isCopy || !RoleControl::Exists())
            seat.rider->Destroy();
        else
            RoleControl::I().PutCustomer(seat.rider.Get());
    }
}

}  // namespace game
