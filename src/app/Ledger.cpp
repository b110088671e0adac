#include "app/Ledger.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/base/Clock.h"
#include "game/player/LevelControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/CustomerControl.h"

namespace app {
namespace {

constexpr std::size_t kThirds = 3;

}  // namespace

void Ledger::Look()
{
    constexpr double kBetweenNotes = 60;
    if (!game::ElementManager::Exists() || game::LevelControl::I().IsChanging()) return;
    const int shop = game::LevelControl::I().CurLevelId();
    CountPurchases(shop);
    if (engine::Clock::Scaled() < nextNote || game::KitchenwareControl::I().IsAllKitchenFullLevel()) return;
    nextNote = engine::Clock::Scaled() + kBetweenNotes;
    Gold earned;
    for (const auto& [machine, gold] : game::CustomerControl::I().EarnedByMachine()) earned[machine] = gold.ToDouble();
    Note(shop, earned, spent);
}

/// A purchase shows by what one has. Its price has to be known before.
void Ledger::CountPurchases(int shop)
{
    const auto compare = [this](int seller, int has, const auto& nextPrice) {
        Offer& offer = offers[seller];
        if (offer.has == has) return;
        spent[seller] += offer.price;
        offer = {has, nextPrice().ToDouble()};
    };
    for (const auto& [id, machine] : game::KitchenwareControl::I().Machines())
        if (machine) compare(id, machine->Level(), [&machine] { return machine->NextCost(); });
    const game::ShopFacilityControl& facilities = game::ShopFacilityControl::I();
    const auto& pending = facilities.PendingFacilities();
    compare(shop, static_cast<int>(pending.size()),
            [&] { return pending.empty() ? engine::BigInteger() : facilities.GetPrice(pending.front()); });
}

std::string Ledger::Summary() const
{
    std::string text;
    for (const auto& [shop, minutes] : shops)
        if (minutes.size() > kThirds)
            text += fmt::format("income in each third of shop {}, in %:{}; spent:{}\n", shop,
                                Shares(shop, minutes, &Minute::earned), Shares(shop, minutes, &Minute::spent));
    return text;
}

/// Those that took no part are left out, such as the machines of other shops.
std::string Ledger::Shares(int shop, const std::vector<Minute>& minutes, Gold Minute::*side)
{
    std::map<int, std::array<double, kThirds>> parts;
    std::array<double, kThirds> sums{};
    for (std::size_t third = 0; third < kThirds; ++third) {
        Gold before = minutes[(minutes.size() - 1) * third / kThirds].*side;
        for (const auto& [whose, gold] : minutes[(minutes.size() - 1) * (third + 1) / kThirds].*side) {
            if (gold == before[whose]) continue;
            parts[whose][third] = gold - before[whose];
            sums[third] += gold - before[whose];
        }
    }
    std::string text;
    for (const auto& [whose, gold] : parts) {
        text += whose == shop ? " improvements" : fmt::format(" {}", whose);
        for (std::size_t third = 0; third < kThirds; ++third)
            text += fmt::format(" {:.0f}", 100 * gold[third] / std::max(sums[third], 1.0));
        text += ',';
    }
    if (!text.empty()) text.pop_back();
    return text;
}

}  // namespace app
