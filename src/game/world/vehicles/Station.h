#pragma once

#include "game/world/vehicles/BaseVehicle.h"
#include "game/world/vehicles/StationInfo.h"

namespace game {

/// A station as `VehicleControl` sees it.
class IStation {
public:
    virtual ~IStation() = default;
    virtual BaseVehicle* Vehicle() const = 0;  ///< none until it has come
    virtual engine::Task<> EnterStation() = 0;
    virtual engine::Task<> ExistStation() = 0;
    virtual void DisposeVehicle() = 0;
};

/// Where one vehicle comes and goes, again and again, once it has got its first guest.
class Station : public engine::Component, public IStation {
public:
    static void Describe(engine::TypeBuilder<Station>& type);
    void Start() override { Open(); }
    void OnDestroyed() override { DisposeVehicle(); }

    BaseVehicle* Vehicle() const override { return vehicle.get(); }
    engine::Task<> EnterStation() override;
    engine::Task<> ExistStation() override;
    void DisposeVehicle() override { vehicle.reset(); }
    std::string ToText() const;  ///< trips and riders, for testers

private:
    engine::Task<> Open();

    engine::Ref<engine::SceneObject> StartTrans, EndTrans;
    game::VehicleType vehicleType = VehicleType::Shark;
    std::shared_ptr<StationInfo> stationInfo;
    std::unique_ptr<BaseVehicle> vehicle;
    int trips = 0;
    bool isBusy = false;  ///< from the way in to the end of the way out
};

}  // namespace game
