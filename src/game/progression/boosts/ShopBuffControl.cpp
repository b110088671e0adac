#include "game/progression/boosts/ShopBuffControl.h"

#include "game/base/ConfigMgr.h"

namespace game {

float ShopBuffControl::AcceptOrderTime() const
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    return settings ? settings->AcceptOrderTime : 0;
}

}  // namespace game
