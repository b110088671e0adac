#include "game/progression/store/IapControl.h"

#include "game/player/PlayerDataControl.h"

namespace game {

IapControl& IapControl::Instance()
{
    static IapControl instance;
    return instance;
}

void IapControl::PackPurchased(int pack, bool redelivered)
{
    PlayerDataControl::I().AddPurchasedPack2Data(pack);
    PackBePurchasedEvent(pack, redelivered);
}

}  // namespace game
