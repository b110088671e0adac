#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/BigInteger.h"

namespace app {

/// Compares what a shop pays for two hours away with what playing brings: after how many minutes would one have earned
/// as much? That is little just before prices double, and much before a slow hour.
class TimeAway {
public:
    /// Once a frame.
    void Look();
    /// "two hours away, in minutes of play: 15 (after 61) to 28 (after 150) in shop 4" and the line's end. Nothing if
    /// no shop was played for long enough.
    std::string Summary() const;

    /// What one has earned in a shop until then, and what two hours away would add.
    void Note(int shop, double minute, const engine::BigInteger& earned, const engine::BigInteger& reward);

private:
    struct Moment {
        double minute;
        double earned, reward;
    };
    static std::vector<std::pair<double, double>> WorthInMinutes(const std::vector<Moment>& moments);

    std::map<int, std::vector<Moment>> shops;
    double nextLook = 0;
};

}  // namespace app
