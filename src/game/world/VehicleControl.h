#pragma once

#include "core/frame/IControl.h"
#include "game/world/vehicles/Station.h"
#include "resources/UILoads.h"

namespace game {

/// Creatures and airships that bring guests: makes them for their stations, has ever more guests travel with them, and
/// tells the staff who is served on board.
class VehicleControl : public core::ControlBase<VehicleControl>, public PartyOrders {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void OnDispose() override;
    void Clear();

    /// None, with an error, without the template.
    engine::Task<std::unique_ptr<BaseVehicle>> GetVehicle(VehicleType type);
    void LoadVehicleStations(std::vector<IStation*> stations);
    /// Seats guests, and has the vehicles set out. Returns how many are left over.
    int CarryCustomer(int count);
    /// Those who wait for somebody to take their order.
    std::vector<BaseVehicle*> GetEnterStationVehicles() const;

    Party* WhoWantsToOrder() override;
    Party* WhoWaitsForFood() override;

private:
    void OnSceneLoaded();

    std::vector<engine::Ref<IStation>> stations;
    std::vector<resources::UILoads::Handle> templates;  ///< of the vehicles here
    float sinceCarried = 0;
};

}  // namespace game
