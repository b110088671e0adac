#pragma once

#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "game/GameRun.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/StaffControl.h"
#include "ui/windows/UIModule.h"

namespace game {

/// A game that leaves the console to the results.
struct QuietGame {
    explicit QuietGame(std::function<void()> prepare = {}) : run(saves.path, std::move(prepare)) {}

    QuietLog quiet;
    TemporaryFolder saves;
    GameRun run;

    /// Goes there, also to an activity, which begins then.
    void Enter(int level)
    {
        run.RunUntil(&app::IsPictureComplete);
        GuideControl::I().EndAll();
        if (level > 1000)
            ActivityControl::I().GMBegin(level);
        else
            LevelControl::I().JumpLevel(level);
        run.RunUntil([=] { return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging(); });
        BecomeRich();
    }
    /// The offer to all who have no machine yet would lie over the shop.
    static void BecomeRich()
    {
        ui::UIModule::I().CloseForName("StarterPackUI");
        PlayerDataControl::I().AddGold("1" + std::string(24, '0'));
    }
};

/// Thirty guests and eight of the staff, with all seats open at every machine.
class FullShop : public QuietGame {
public:
    explicit FullShop(int level = 1) : QuietGame([level] { FillLevel(level); })
    {
        run.RunUntil(&app::IsPictureComplete);
        if (level != 1) LevelControl::I().JumpLevel(level);
        run.RunUntil([] { return !LevelControl::I().IsChanging(); });
        BecomeRich();
        for (const auto& [id, machine] : KitchenwareControl::I().Machines())
            while (machine->Level() < 20) GlobalEventType::LevelUpKitchen.Send(id);
        run.RunFor(300);
    }
    void Frame()
    {
        run.Frame();
        ++frames;
        guests += static_cast<double>(CustomerControl::I().Customers().size());
    }
    void Count(benchmark::State& state) const
    {
        const std::size_t staff = WaiterControl::I().Waiters().size() + BusyChefControl::I().Chefs().size();
        state.counters["guests"] = guests / frames;
        state.counters["staff"] = static_cast<double>(staff);
    }

private:
    /// Slow machines keep the guests in the shop.
    static void FillLevel(int id)
    {
        ConfigMgr& tables = ConfigMgr::Instance();
        LevelConfig& level = tables.dicLevel[id];
        level.InitCustomerNum = 22;
        level.InitWaiterNum = 7;
        for (const auto& [machine, table] : level.Machines()) tables.dicKitchenware[machine].ProductionTime = 10;
    }
    double frames = 0, guests = 0;
};

/// Frames with something switched on as a share of those without, in turns, so that both have the same shop. It is the
/// processor's time, whatever else runs.
template <class Switch>
void CompareFrames(benchmark::State& state, FullShop& shop, int frames, Switch turn)
{
    double ticks[2] = {};
    for (auto _ : state)
        for (const bool on : {false, true}) {
            const bool draws = std::exchange(shop.run.draws, false);  // until it stands nobody looks
            turn(on);
            shop.run.draws = draws;
            shop.Frame();
            const std::clock_t start = std::clock();
            for (int frame = 0; frame < frames; ++frame) shop.Frame();
            ticks[on] += static_cast<double>(std::clock() - start);
        }
    state.counters["ratio"] = ticks[true] / ticks[false];
}

}  // namespace game
