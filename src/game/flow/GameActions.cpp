#include "game/flow/GameActions.h"

#include <cstdlib>

#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameStartEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/World.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameNames.h"
#include "game/flow/Census.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/statistics/GameStatisticsExpansion.h"
#include "game/player/statistics/StatisticsEvent.h"
#include "game/windows/hud/GameUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Arguments = std::vector<std::string>;

int Number(const Arguments& arguments)
{
    return arguments.empty() ? 0 : static_cast<int>(engine::ParseInteger(arguments[0]).value_or(0));
}

void PrintState()
{
    const PlayerDataControl& player = PlayerDataControl::I();
    std::string controls;
    for (const auto& control : core::GameFrameEntry::GetModule<core::MineGameLogicModule>().All())
        if (control) controls += " " + std::string(control->Name());
    using statistics::StatisticsEvent;
    engine::Log::Info("state: level {}, gold {}, activity gold {}, diamonds {}, offline {} s, login days {}",
                      LevelControl::I().CurLevelId(), player.GoldIn(false), player.GoldIn(true), player.DiamondNum(),
                      player.GameOfflineTime(),
                      statistics::GameStatisticsExpansion::GameValue(StatisticsEvent::AddUpLoginDays));
    engine::Log::Info("state: {}", Census::Take().ToText());
    engine::Log::Info("state: controls{}", controls);
}

void EnterActivity(int levelId)
{
    PlayerDataControl::I().ResetActivityGold(levelId);
    core::MsgDispatcher::SendMessage(GlobalEventType::EnterOrExitActivity, levelId);
}

void Fly(const Arguments& arguments)
{
    if (arguments.size() != 2) return engine::Log::Error("fly needs two numbers");
    FlyPropData gold{.flyPropType = FlyPropType::Gold, .startPos = glm::vec3(0), .isBigProp = true};
    gold.propNumBigInteger = engine::BigInteger::Parse(arguments[0]).value_or(0);
    core::MsgDispatcher::SendMessage(GlobalEventType::FlyProp, gold);
    FlyPropData diamonds{.startPos = glm::vec3(0)};
    diamonds.propNum = static_cast<int>(engine::ParseInteger(arguments[1]).value_or(0));
    core::MsgDispatcher::SendMessage(GlobalEventType::FlyProp, diamonds);
}

void LoseAndGainFocus()
{
    engine::World::Get().Focus(false);
    engine::World::Get().Focus(true);
}

}  // namespace

void AddGameActions(engine::Actions& actions)
{
    const auto add = [&](const char* name, const char* help, std::function<void(const Arguments&)> run) {
        const auto runInGame = [=](const Arguments& arguments) {
            if (core::GameStartEntry::EnterGame) return run(arguments);
            engine::Log::Error("{}: the game hasn't begun yet", name);
        };
        actions.Add({name, help, runInGame});
    };
    add("gold", "AMOUNT: earns gold",
        [](const Arguments& arguments) { PlayerDataControl::I().AddGold(arguments.empty() ? "0" : arguments[0]); });
    add("diamonds", "COUNT: earns diamonds",
        [](const Arguments& arguments) { PlayerDataControl::I().AddDiamond(Number(arguments)); });
    add("fly", "GOLD DIAMONDS: flies a reward to the counters", [](const Arguments& arguments) { Fly(arguments); });
    add("pass", "on to the next level", [](const Arguments&) { LevelControl::I().Relax_LevelPass(); });
    add("level", "ID: to any level",
        [](const Arguments& arguments) { LevelControl::I().JumpLevel(Number(arguments)); });
    add("activity", "ID: begins an activity and enters it",
        [](const Arguments& arguments) { EnterActivity(Number(arguments)); });
    add("focus", "loses and gains the focus", [](const Arguments&) { LoseAndGainFocus(); });
    add("leave", "leaves the game and begins it again",
        [](const Arguments&) { core::GameFrameEntry::StartGame(core::AppSetting::MineGameName(), ""); });
    add("crash", "ends the program on the spot", [](const Arguments&) { std::_Exit(3); });
    add("state", "prints level, purses, time away, what the program holds and controls",
        [](const Arguments&) { PrintState(); });
}

}  // namespace game
