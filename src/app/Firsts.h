#pragma once

#include <map>
#include <string>
#include <vector>

namespace app {

/// Notes when the player reaches something for the first time, and how long the next purchase was ever away. By this
/// the tables are balanced.
class Firsts {
public:
    /// Once a frame.
    void Look();
    /// "firsts, in minutes: star 2.1, machine 102 4.8, …; longest pause 41 s in shop 1"
    std::string Summary() const;

private:
    void Note(const std::string& name);
    void NoteTasks();
    void CountPurchases(int shop, int count);

    std::vector<std::pair<std::string, double>> firsts;  ///< minutes
    std::map<int, double> pauses;                        ///< the longest of each shop, in seconds
    double nextLook = 0, lastPurchase = 0;
    int purchases = 0;
};

}  // namespace app
