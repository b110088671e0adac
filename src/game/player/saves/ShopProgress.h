#pragma once

#include "net/cloud/ProgressPort.h"

namespace game {

/// Which of two saves is further: the higher shop, else the one with the better machines, else the one that was
/// played longer: gold is there to be spent.
class ShopProgress : public net::ProgressPort {
public:
    bool IsFurther(const net::Records& device, const net::Records& server) override;
    net::Records KeepPurchases(const net::Records& givenUp, const net::Records& kept) override;
};

}  // namespace game
