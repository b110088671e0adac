#pragma once

#include <map>
#include <string>
#include <vector>

namespace app {

/// What each machine of a shop earned and cost in each third of the shop's time. Several should count until the end.
class Ledger {
public:
    /// Once a frame.
    void Look();
    /// "income in each third of shop 4, in %: 401 36 1 0, 404 0 88 100; spent: improvements 3 2 1, 401 34 0 0, …" and
    /// the line's end. Nothing if no shop was played for long enough.
    std::string Summary() const;

    /// Gold since the start by machine; that for improvements stands under the shop's own number.
    using Gold = std::map<int, double>;
    void Note(int shop, const Gold& earned, const Gold& spent) { shops[shop].push_back({earned, spent}); }

private:
    struct Minute {
        Gold earned, spent;
    };
    /// What one pays next, and what one has until then.
    struct Offer {
        int has = -1;
        double price = 0;
    };
    void CountPurchases(int shop);
    static std::string Shares(int shop, const std::vector<Minute>& minutes, Gold Minute::*side);

    std::map<int, std::vector<Minute>> shops;  ///< until they are full
    std::map<int, Offer> offers;
    Gold spent;
    double nextNote = 0;
};

}  // namespace app
