#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace game {

/// The seats on a creature's back, and who sits there.
class RiderSeats : public engine::TaskOwner {
public:
    /// They are the children of its "Customers" and move with its body from now on.
    explicit RiderSeats(engine::SceneObject& creature);
    ~RiderSeats() override { Clear(); }

    int Count() const { return static_cast<int>(seats.size()); }
    engine::SceneObject* Place(int seat) const { return seats.at(seat).place.Get(); }
    engine::SceneObject* Rider(int seat) const { return seats.at(seat).rider.Get(); }

    /// Guests take the first free seats, as soon as their models have come.
    void Fill(int riders);
    void GetOff(int seat) { seats.at(seat) = {.place = seats.at(seat).place}; }
    /// The copy of a guest who has come back takes the last free seat.
    void GetOn(engine::SceneObject& copy);
    /// Models go back to where they came from; copies are destroyed.
    void Clear();

private:
    struct Seat {
        engine::Ref<engine::SceneObject> place, rider;
        bool isTaken = false;
        bool isCopy = false;
    };
    engine::Task<> SeatRider(int seat);
    void SitDown(Seat& seat, engine::SceneObject& rider) const;

    std::vector<Seat> seats;
};

}  // namespace game
