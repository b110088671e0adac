#pragma once

#include "game/player/saves/PaidOrders.h"
#include "net/cloud/ProgressPort.h"

namespace game {

/// Which of two saves is further: the higher shop, else the one with the better machines, else the one that was
/// played longer: gold is there to be spent. Shop and machines are all that counts if it has only stood open.
class ShopProgress : public net::ProgressPort {
public:
    std::vector<std::string> FormerRecords() override { return {kFormerOrders}; }
    bool IsFurther(const net::Records& device, const net::Records& server, bool isPlayed) override;
    net::Records KeepPurchases(const net::Records& givenUp, const net::Records& kept) override;
};

}  // namespace game
