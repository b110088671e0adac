/*
 * Turns typed commands into calls on the running game's controls, for trying out states that would
 * take long to reach by play. AddGameActions registers each command inside a wrapper that first
 * asks whether the game has begun; only then does a handler receive the argument strings, check
 * them and call the control concerned. Handlers keep no state of their own, so what they change
 * lives in the player's data and the controls. The state command runs the other way, gathering
 * values from many of those places into log lines.
 */
#include "game/flow/GameActions.h"

#include <fmt/ranges.h>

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
#include "game/base/tables/Numbers.h"
#include "game/flow/Census.h"
#include "game/flow/DecorationActions.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/statistics/GameStatisticsExpansion.h"
#include "game/player/statistics/StatisticsEvent.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/TransitionChapterUI.h"
#include "game/world/vehicles/Station.h"
#include "resources/packages/PatchManager.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Arguments = std::vector<std::string>;

// A part of the state command, printing keys, facilities, buffs, boosters and purchases; it only
// reads.
void PrintGrowth()
{
    PlayerDataControl& player = PlayerDataControl::I();
    const ShopBoxData& boxes = player.ShopBoxData();
    const ShopEarnData& boosts = player.ShopEarnData();
    std::string buffs;
    // Each buff adds a blank, its id and its level. Buff 3 at level 2 and buff 5 at level 1 give "
    // 3:2 5:1", and Trim below removes the leading blank so that the brackets close tightly.
    for (const int id : player.ShopBuffIDList())
        buffs += fmt::format(" {}:{}", id, player.ShopBuffData().GetBuffLevel(id));
    engine::Log::Info("state: keys {} {} {}, facilities [{}], buffs [{}], boosts x2 {} s, x5 {} s, video {} s",
                      boxes.NormalKeyNum, boxes.VintageKeyNum, boxes.LuxuriousKeyNum,
                      fmt::join(player.ShopFacilitySaveDatas(), " "), engine::Trim(buffs), boosts.Earn2Second,
                      boosts.Earn5Second, player.EarnsBuffData().restSecond);
    engine::Log::Info("state: packs [{}], passes [{}]", fmt::join(player.PurchasedPackIDList(), " "),
                      fmt::join(MapPassCtrl::I().UserMapPassPhraseList(), " "));
}

// Id 0 means that there is no activity, and the function ends there before state or time is asked
// for.
void PrintActivity()
{
    const ActivityControl& activities = ActivityControl::I();
    if (activities.CurActivityID() == 0) return engine::Log::Info("state: no activity");
    // Only Prepare counts as coming; any other state is printed as "is on".
    const bool isComing = activities.State() == ActivityControl::ActivityState::Prepare;
    engine::Log::Info("state: activity {} {}, {} s left, claimed tasks [{}]", activities.CurActivityID(),
                      isComing ? "is coming" : "is on", PlayerDataControl::I().ActivityRemain(),
                      fmt::join(PlayerDataControl::I().ClaimedTasks(), " "));
}

// Prints one line of totals, then growth, activity and decorations, then a line for each station,
// the census and the controls. Every line logged in this file for it starts with "state:", which
// makes the lot easy to filter.
void PrintState()
{
    const PlayerDataControl& player = PlayerDataControl::I();
    std::string controls;
    // Entries of the module list may be null and are skipped. Each name brings its own leading
    // blank, which is why the last format string has none before its braces.
    for (const auto& control : core::GameFrameEntry::GetModule<core::MineGameLogicModule>().All())
        if (control) controls += " " + std::string(control->Name());
    using statistics::StatisticsEvent;
    // The bool picks the purse: false reads the ordinary gold, true that of the activity.
    engine::Log::Info("state: level {}, gold {}, activity gold {}, diamonds {}, offline {} s, login days {}",
                      LevelControl::I().CurLevelId(), player.GoldIn(false), player.GoldIn(true), player.DiamondNum(),
                      player.GameOfflineTime(),
                      statistics::GameStatisticsExpansion::GameValue(StatisticsEvent::AddUpLoginDays));
    PrintGrowth();
    PrintActivity();
    PrintDecorations();
    for (const Station* station : engine::World::Get().FindComponents<Station>())
        engine::Log::Info("state: {}", station->ToText());
    engine::Log::Info("state: {}", Census::Take().ToText());
    engine::Log::Info("state: controls{}", controls);
}

/// Of the running phase, whichever it is.
void SetPhase(int seconds)
{
    ActivityControl& activities = ActivityControl::I();
    // In Prepare the seconds set the wait before the start, otherwise the time of the activity
    // itself. So "phase 60" means a start in a minute or an end in a minute, depending on the
    // state.
    activities.State() == ActivityControl::ActivityState::Prepare ? activities.GMResetActivityPrepareTime(seconds)
                                                                  : activities.GMResetActivityTime(seconds);
}

// All arguments are passed on as tags, so "download a b" asks for two.
void Download(const Arguments& tags)
{
    resources::TagPatchManager patcher;
    // Set before StartPatch, so that the result has somewhere to go however soon it comes.
    patcher.OnDownloadOverCallback = [](bool success) {
        success ? engine::Log::Info("download: it is there") : engine::Log::Warning("download: it has failed");
    };
    patcher.StartPatch(tags, [] { engine::Log::Info("download: there is nothing to fetch"); });
}

// A missing argument and one that can't be parsed both become nullopt and end in the same error.
// Zero is a value of its own and passes. The amount is a BigInteger, so it may be larger than a
// built-in integer holds.
void EarnGold(const Arguments& arguments)
{
    const auto amount = arguments.empty() ? std::nullopt : engine::BigInteger::Parse(arguments[0]);
    amount ? PlayerDataControl::I().AddGold(*amount) : engine::Log::Error("gold needs a whole number");
}

// Sends two separate props from the same point. For "fly 500 20" the first carries 500 gold as a
// big number and the second 20 in the plain propNum, with the type left at its default. Gold that
// can't be parsed flies as 0.
void Fly(const Arguments& arguments)
{
    if (arguments.size() != 2) return engine::Log::Error("fly needs two numbers");
    FlyProp({.flyPropType = FlyPropType::Gold,
             .startPos = glm::vec3(0),
             .propNumBigInteger = engine::BigInteger::Parse(arguments[0]).value_or(0),
             .isBigProp = true});
    FlyProp({.startPos = glm::vec3(0), .propNum = Number(arguments[1])});
}

/// Whoever offers something for gold looks again whether it can be had.
void RenewOffers() { PlayerDataControl::I().AddGold(0, false); }

// The order matters: the records are raised first, the machines then follow them, and only after
// that are offers renewed and the question of expanding asked, so both answers rest on the new
// levels.
void FillMachines()
{
    PlayerDataControl::I().GMKitchenwareFullLevel();
    KitchenwareControl::I().FollowRecords();
    RenewOffers();
    GlobalEventType::ShopExpandAble.Send(ShopExpansion::I().IsCanShopExpand());
}

// Without an argument the cat is called with 5 seconds, and 5 is also the fallback given to
// Number. "cat 30" passes 30, while "off" is caught before any number is read.
void CallFortuneCat(const Arguments& arguments)
{
    constexpr int kSoon = 5;
    if (!arguments.empty() && arguments[0] == "off") return FortuneCat::I().GMHideFortuneCat();
    FortuneCat::I().GMShowFortuneCat(static_cast<float>(arguments.empty() ? kSoon : Number(arguments[0], kSoon)));
}

// The whole argument list is compared, not just its first word, so "boost 2 5" is refused as is an
// empty list.
void Boost(const Arguments& arguments)
{
    const bool isSmall = arguments == Arguments{"2"};
    if (!isSmall && arguments != Arguments{"5"}) return engine::Log::Error("there are two boosters: 2 and 5");
    ShopBuffControl::I().AddEarnTime(isSmall ? ShopBoosterType::Earn2 : ShopBoosterType::Earn5);
}

void ChangePiggyBank(const Arguments& arguments)
{
    PiggyBankControl& bank = PiggyBankControl::I();
    const bool fills = arguments == Arguments{"full"};
    // Here -1 stands for "no usable number". "piggy 60" gives 60 and resets the bank; a bare
    // "piggy" gives -1 and is refused. "full" is let through by fills, whatever Number makes of
    // it. Zero seconds is accepted.
    const int seconds = arguments.empty() ? -1 : Number(arguments[0], -1);
    if (!fills && seconds < 0) return engine::Log::Error("piggy needs \"full\" or a number of seconds");
    fills ? bank.GMPiggyBankFull() : bank.GMResetPiggyBank(seconds);
    const PlayerDataControl& player = PlayerDataControl::I();
    // Read after the change, so the line shows the outcome rather than the state before.
    engine::Log::Info("piggy: {} diamonds, {} s left", player.GetPiggyBankSavedDiamond(),
                      player.PiggyBankFullCountDown());
}

// Shows the transition window alone. No level is changed here, so the window is told to enter its
// closing state right after it has been shown.
void Travel(const Arguments& arguments)
{
    if (arguments.size() != 2) return engine::Log::Error("journey needs two chapters");
    ui::UIModule::I().Show<TransitionChapterUI>(Number(arguments[0]), Number(arguments[1]))->EnterCloseState();
}

// Any argument completes the guides, not only "done"; with none the function just prints. The text
// is made last and so already reflects EndAll.
void Guides(const Arguments& arguments)
{
    if (!arguments.empty()) {
        GuideControl::I().EndAll();
        RenewOffers();
    }
    engine::Log::Info("guides: {}", GuideControl::I().ToText());
}

// Only the exact lists "home" and "other" lead elsewhere. Everything else, including no argument
// or a misspelt word, starts this game anew.
void Leave(const Arguments& arguments)
{
    constexpr int kAnotherEngine = 2;
    if (arguments == Arguments{"home"}) return core::GameFrameEntry::BackToGameGameMenu();
    if (arguments == Arguments{"other"}) return core::GameFrameEntry::StartOtherEngineGame(kAnotherEngine, "other");
    core::GameFrameEntry::StartGame(core::AppSetting::MineGameName(), "");
}

/// As from the settings, which stay open until the shop has answered.
void RestorePurchases()
{
    // The flag goes up before the request, so that an answer arriving at once already finds it
    // set.
    ShopControl::I().IsRestorBuy = true;
    IapControl::Instance().RestoreBuy();
}

// Loss comes before gain, so the world ends up focused. Both happen within one call, with no frame
// run between them here.
void LoseAndGainFocus()
{
    engine::World::Get().Focus(false);
    engine::World::Get().Focus(true);
}

}  // namespace

// Only registers the commands; none of them runs here. The two helpers below keep the common
// checks in one place, so a new command should go through them.
void AddGameActions(engine::Actions& actions)
{
    const auto add = [&](const char* name, const char* help, std::function<void(const Arguments&)> run) {
        // Captures by copy, since the parameters of add are gone by the time a tester calls the
        // command. The test for a begun game sits inside for a like reason: it must hold when the
        // command runs, not when it is registered.
        const auto runInGame = [=](const Arguments& arguments) {
            if (core::GameStartEntry::EnterGame) return run(arguments);
            engine::Log::Error("{}: the game hasn't begun yet", name);
        };
        actions.Add({name, help, runInGame});
    };
    // Builds on add, so the test for a begun game comes first and the number second. "diamonds 50"
    // calls run(50); "diamonds" and "diamonds x" log an error and run nothing. As run is a plain
    // function pointer, lambdas given to it can't capture anything.
    const auto addWithNumber = [&](const char* name, const char* help, void (*run)(int)) {
        add(name, help, [=](const Arguments& arguments) {
            const auto number = arguments.empty() ? std::nullopt : engine::ParseInt(arguments[0]);
            number ? run(*number) : engine::Log::Error("{} needs a whole number", name);
        });
    };
    add("gold", "AMOUNT: earns gold", &EarnGold);
    addWithNumber("diamonds", "COUNT: earns diamonds", [](int count) { PlayerDataControl::I().AddDiamond(count); });
    add("fly", "GOLD DIAMONDS: flies a reward to the counters", [](const Arguments& arguments) { Fly(arguments); });
    add("pass", "on to the next level", [](const Arguments&) { LevelControl::I().Relax_LevelPass(); });
    addWithNumber("level", "ID: to any level", [](int id) { LevelControl::I().JumpLevel(id); });
    addWithNumber("activity", "ID: begins an activity and enters it", [](int id) { ActivityControl::I().GMBegin(id); });
    add("island", "the map goes on to its next island",
        [](const Arguments&) { ElementManager::Get().Scroll().AddSceneDownSideIndex(); });
    addWithNumber("phase", "SECONDS: what is left of the activity, or until it begins", &SetPhase);
    add("full", "all machines reach their top level", [](const Arguments&) { FillMachines(); });
    add("cat", "[SECONDS]|off: has the fortune cat come so soon, or leave", &CallFortuneCat);
    // Counting from 0, the six cats have the indexes 0 to 5.
    addWithNumber("invite", "INDEX: invites one of the six cats, from 0 on",
                  [](int index) { GlobalEventType::InviteCatHelper.Send(index); });
    addWithNumber("invitetime", "SECONDS: what is left of the invited cat's help, offer or rest",
                  [](int seconds) { InviteControl::I().GMSetInviteTime(seconds); });
    add("piece", "ID QUALITY [LEVEL [COUNT]]|any COUNT: gains decorations", &GainPieces);
    add("wear", "ID|none: puts on the best piece with this id, or takes all off", &WearPiece);
    add("keys", "1001|1002|1003 COUNT: gains keys for boxes", &GainKeys);
    add("box", "1001|1002|1003: pays for a box and opens it", &OpenBox);
    add("boxes", "1001|1002|1003 COUNT: draws so many, without price or gain, and prints the odds", &DrawBoxes);
    add("boost", "2|5: takes one of the store's boosters", &Boost);
    add("piggy", "full|SECONDS: fills the piggy bank, or has a full one empty itself after so long", &ChangePiggyBank);
    add("restore", "restores purchases", [](const Arguments&) { RestorePurchases(); });
    add("journey", "FROM TO: only the way between two chapters", &Travel);
    add("guides", "[done]: prints what the first steps wait for, or completes them", &Guides);
    add("download", "TAGS: fetches what carries one of them, in runs with --packages", &Download);
    add("focus", "loses and gains the focus", [](const Arguments&) { LoseAndGainFocus(); });
    add("leave", "[home|other]: leaves the game and begins it again, or goes to the platform's menu or another game",
        &Leave);
    // _Exit skips destructors of static objects and functions registered with atexit, so nothing
    // gets a chance to save or tidy up on the way out. The process reports status 3.
    add("crash", "ends the program on the spot", [](const Arguments&) { std::_Exit(3); });
    add("state", "prints level, purses, time away, what was bought, what the program holds and controls",
        [](const Arguments&) { PrintState(); });
}

}  // namespace game
