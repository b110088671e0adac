#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

/// How fast everybody walks. Facilities of the shop and the staff's clothes raise it.
class RoleSpeeds : public core::ControlBase<RoleSpeeds> {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void Clear();  ///< the next shop has its own facilities

    std::map<RoleType, float> RoleSpeedDic;  ///< worked out anew in each frame from these two, and clothes
    std::map<RoleType, float> baseSpeedDic, shopfacilitySpeedRate;

private:
    void OnSpeedUp(int kind, float increase);
    void RaiseSpeed(RoleType role, float increase);
};

}  // namespace game
