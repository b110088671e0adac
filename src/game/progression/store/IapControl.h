#pragma once

#include <span>
#include <string>

#include "engine/base/Callback.h"

namespace game {

/// What the store sells for money; ids of "ShopGamekeyConfig".
enum class GameKeyType {
    Gem1 = 1001,
    Gem2,
    Gem3,
    Gem4,
    Gem5,
    Gem6,
    Bonuspack,
    X2allrevenue,
    Noadspack,
    Starterpack,
    Kittybank,
    Usmappass,
    Japanmappass,
    Chinamappass,
    Specialsummergift,
    Nointer
};

/// Ids of "ShopSpecialsConfig".
enum class ShopPackType { None, RevenuePack = 1001, StartPack, RemoveAdsPack, ClosetPack, RemoveISADPack };

/// Where bought products reach the game. Nothing can be bought yet.
class IapControl : public engine::Tracked {
public:
    static IapControl& Instance();

    static std::string GetGameKey(GameKeyType product);  ///< the platform's name for it; empty, with a warning
    /// Tells the analysts which products the player sees.
    static void ReportPayShow(std::span<const std::string> gameKeys);

    engine::CallbackList<void(int pack, bool redelivered)> PackBePurchasedEvent;
};

}  // namespace game
