#include "app/Firsts.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Clock.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/progression/guides/BaseGuide.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"

namespace app {

void Firsts::Look()
{
    constexpr double kBetweenLooks = 0.5;
    if (engine::Clock::Scaled() < nextLook || !game::ElementManager::Exists()) return;
    nextLook = engine::Clock::Scaled() + kBetweenLooks;
    if (game::LevelControl::I().IsChanging()) return;
    const game::KitchenwareControl& kitchen = game::KitchenwareControl::I();
    const int shop = game::LevelControl::I().CurLevelId();
    Note(fmt::format("shop {}", shop));
    int count = 0;
    for (const auto& [id, machine] : kitchen.Machines()) {
        if (!machine || machine->Level() == 0) continue;
        count += machine->Level();
        Note(fmt::format("machine {}", id));
        if (kitchen.GetStarLevelByKitchenLevel(id, machine->Level()) > 0) Note("star");
    }
    for (const int id : game::PlayerDataControl::I().ShopFacilitySaveDatas()) {
        ++count;
        Note(fmt::format("facility {}", id));
    }
    for (const game::GudieType guide :
         {game::GudieType::UnlockKitchenware, game::GudieType::UngradeShopFacility, game::GudieType::UnlockShopBuff})
        if (game::PlayerDataControl::I().CheckGuideCompleted(int(guide))) Note(fmt::format("guide {}", int(guide)));
    NoteTasks();
    if (kitchen.IsAllKitchenFullLevel()) Note(fmt::format("shop {} full", shop));
    CountPurchases(shop, count);
}

void Firsts::NoteTasks()
{
    const game::ActivityMapConfig* activity = game::ActivityControl::I().Config();
    if (!activity || !game::LevelControl::I().IsInActivity()) return;
    game::TaskControl& tasks = game::TaskControl::I();
    for (const int id : tasks.GetTaskIDList(activity->ActivityTask))
        if (tasks.GetTaskState(id) >= game::TaskState::Completed) Note(fmt::format("task {}", id));
}

void Firsts::Note(const std::string& name)
{
    const auto isIt = [&](const auto& known) { return known.first == name; };
    if (std::none_of(firsts.begin(), firsts.end(), isIt)) firsts.emplace_back(name, engine::Clock::Scaled() / 60);
}

void Firsts::CountPurchases(int shop, int count)
{
    if (count == purchases) return;
    double& longest = pauses[shop];
    longest = std::max(longest, engine::Clock::Scaled() - lastPurchase);
    lastPurchase = engine::Clock::Scaled();
    purchases = count;
}

std::string Firsts::Summary() const
{
    std::string text = "firsts, in minutes:";
    for (const auto& [name, minutes] : firsts) text += fmt::format(" {} {:.1f},", name, minutes);
    text.back() = ';';
    for (const auto& [shop, seconds] : pauses)
        text += fmt::format(" longest pause {:.0f} s in shop {},", seconds, shop);
    text.pop_back();
    return text;
}

}  // namespace app
