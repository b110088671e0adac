#pragma once

#include <map>
#include <string>

#include "game/shop/roles/ShopRole.h"

namespace app {

/// Watches a whole run for guests who wait long and for roles that are stuck.
class ShopWatch {
public:
    /// Once a frame.
    void Look();
    /// "shop: served 118, gold 20460, longest wait 37 s, stuck 0"
    std::string Summary() const;
    bool HasShop() const { return hasShop; }
    int Stuck() const { return stuck; }
    static int Served();

private:
    struct Seen {
        double since = 0;  ///< as it stands now, though what it waits for is free
        double arrived = 0;
        game::RoleState state = game::RoleState::Idle;
        glm::vec3 place{0};
        bool served = false;
        bool stuck = false;
        int look = 0;
    };
    void Watch(const game::ShopRole& role);
    void CountTime();
    static bool IsWaitingForNothing(const game::ShopRole& role);

    std::map<std::pair<const game::ShopRole*, int>, Seen> seen;  // roles are used again: each visit is one of its own
    double clock = 0, now = 0, nextLook = 0, longestWait = 0;
    int look = 0, stuck = 0;
    bool hasShop = false;
};

}  // namespace app
