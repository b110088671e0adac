/*
 * A small game that puts the framework to use: a saved wallet, a pause, a change of player, two
 * procedures and one screen. `TrialGame::Start` sets a `TrialStart` beside the framework's
 * `GameStartEntry`; its overrides prepare the shop, the units of big numbers, the procedures and
 * `PlayControl`, and `StartGame` opens the screen. Buttons and testers' actions end in the same
 * functions, which change the wallet or the framework's state. `TrialScreen` holds no copy of
 * either, but reads both again at each update.
 */
#include "app/TrialGame.h"

#include "app/Framework.h"
#include "app/TrialShop.h"
#include "core/data/ConfigRead.h"
#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/frame/GameStartEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/fsm/ProcedureManager.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/GamePath.h"
#include "core/settings/GlobalData.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/BigInteger.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/flow/LargeNumConfig.h"

namespace app {
namespace {

using engine::BigInteger;
using engine::SceneObject;

constexpr int kHundredths = 100;  // money counts them

// --- what the player has ---------------------------------------------------------------------------------------

struct Wallet {
    // In hundredths: 1250 earned are 125000 here.
    BigInteger gold;
    double playTime = 0;
    static void Describe(engine::TypeBuilder<Wallet>& type)
    {
        type.Name("Trial.Wallet").Field<&Wallet::gold>("gold").Field<&Wallet::playTime>("playTime");
    }
};

struct WalletManager : core::DataManagerBase {
    static constexpr core::ModelRegister kRegister{kGameName, true};
    static void Describe(engine::TypeBuilder<WalletManager>& type) { type.Name("Trial.WalletManager"); }

    void OnInit() override { UpdataData(false); }
    void OnSave() override { SaveLocalData(engine::WriteRecord(wallet)); }
    // Empty text stands for a player without a save and gives a new wallet, so that nothing of the
    // former player's stays. Text that can't be read leaves the wallet as it was and returns
    // false.
    bool UpdateDataCallBack(const std::string& text) override
    {
        const auto read = text.empty() ? Wallet() : engine::ReadRecord<Wallet>(text);
        if (read) wallet = *read;
        return read.has_value();
    }
    Wallet wallet;
};

struct PlayControl : core::ControlBase<PlayControl> {
    // Looks the model up at each call. It must exist by then, as the result is used without a
    // check; `TrialGame::Start` adds its type before anything else.
    static WalletManager& Records() { return *core::DataManagerPool::Instance().GetModel<WalletManager>(); }

    void Updata(float elapsed, float) override
    {
        // The first frame after a pause is as long as the pause was.
        const bool wasPaused = std::exchange(isPaused, core::GameFrameEntry::IsPauseGame());
        // A frame counts only if neither it nor the one before was paused. Of the frames running,
        // paused, running, running, the first and the last are added.
        if (!wasPaused && !isPaused) Records().wallet.playTime += elapsed;
    }
    // Takes whole units, as the button and the action give them, and turns them into the
    // hundredths of the wallet.
    void Earn(const BigInteger& gold) { Records().wallet.gold += gold * kHundredths; }
    // The order matters: the old player's data is saved while the login and the path are still
    // theirs. Only then does the name change, the path follow it, and the models update for the
    // new player. Saved any later, one player's wallet would end up with the other.
    void ChangePlayer(const std::string& player)
    {
        auto& records = core::DataManagerPool::Instance();
        records.SaveData();
        core::GlobalData::SetLoginUserID(player);
        core::UserDataPrefs::OnSave();
        core::GamePath::Instance().FindMineGamePath();
        records.UpdateAll();
    }

private:
    bool isPaused = false;
};

// Asks the framework for the present state and keeps no flag, so the button and the action can't
// get out of step.
void TogglePause() { core::GameFrameEntry::PauseGame(!core::GameFrameEntry::IsPauseGame(), true); }

// --- the phases ------------------------------------------------------------------------------------------------

struct PlayingProcedure : core::ProcedureBase {
    static void Describe(engine::TypeBuilder<PlayingProcedure>& type) { type.Name("Trial.PlayingProcedure"); }
};
struct PreparingProcedure : core::ProcedureBase {
    static void Describe(engine::TypeBuilder<PreparingProcedure>& type) { type.Name("Trial.PreparingProcedure"); }
    // Leaves at its first update, so this phase only shows that one procedure can hand over to the
    // next.
    void OnUpdate(core::Fsm<core::ProcedureManager>& fsm, float, float) override { ChangeState<PlayingProcedure>(fsm); }
};

// --- the screen ------------------------------------------------------------------------------------------------

constexpr glm::vec4 kPaper{1.0f, 0.95f, 0.86f, 0.9f}, kInk{0.36f, 0.24f, 0.18f, 1}, kButton{0.98f, 0.66f, 0.35f, 1};

// Both anchors sit at the middle of the parent's top edge, so the object is centred and `fromTop`
// counts downwards: 40 becomes a y of -40.
SceneObject& Place(std::string name, SceneObject& parent, float fromTop, glm::vec2 size)
{
    SceneObject& object = SceneObject::Create(std::move(name), &parent);
    auto& rect = object.AddComponent<engine::RectTransform>();
    rect.SetAnchors({0.5f, 1}, {0.5f, 1});
    rect.SetSize(size);
    rect.SetAnchoredPosition({0, -fromTop});
    return object;
}

// The box is 1.6 times as high as the font: 128 for a size of 80.
engine::Label& AddLabel(SceneObject& parent, float fromTop, float fontSize)
{
    auto& label = Place("Label", parent, fromTop, {960, fontSize * 1.6f}).AddComponent<engine::Label>();
    label.SetFontSize(fontSize);
    label.SetColor(kInk);
    // A label lies over its button and would otherwise catch the press meant for it.
    label.SetTakesPointer(false);
    return label;
}

// Serves as the platform's port as well while it lives, so that toasts which the framework asks
// for appear on this screen.
class TrialScreen : public engine::Component, public core::PlatformPort {
public:
    static void Describe(engine::TypeBuilder<TrialScreen>& type)
    {
        type.Name("Trial.TrialScreen").Base<engine::Component>();
    }

    void OnCreated() override
    {
        SceneObject& screen = GetObject();
        screen.AddComponent<engine::RectTransform>().Fill();
        SceneObject& paper = Place("Paper", screen, 1230, {640, 330});
        paper.AddComponent<engine::Image>().SetColor(kPaper);
        player = &AddLabel(paper, 40, 32);
        gold = &AddLabel(paper, 120, 80);
        state = &AddLabel(paper, 240, 32);
        AddButton(screen, 1480, "Earn gold", [] { PlayControl::I().Earn(1250); });
        AddButton(screen, 1630, "Pause or go on", TogglePause);
        // Goes back and forth between one fixed name and nobody, so a second press returns to the
        // first player's wallet.
        AddButton(screen, 1780, "Change the player",
                  [] { PlayControl::I().ChangePlayer(core::GlobalData::LoginUserID().empty() ? "anna" : ""); });
        toast = &AddLabel(screen, 1020, 48);
        // Comes last, since `ShowToast` writes to a label that must exist by then.
        core::Port<core::PlatformPort>::Install(this);
    }
    // The port must not keep pointing to a screen that is gone.
    void OnDestroyed() override { core::Port<core::PlatformPort>::Install(nullptr); }

    void Update() override
    {
        const Wallet& wallet = PlayControl::Records().wallet;
        const std::string name = core::GlobalData::LoginUserID();
        player->SetText(name.empty() ? "Nobody is logged in" : "Player " + name);
        gold->SetText(core::BigNumExtension::BigToString(wallet.gold));
        state->SetText(StateText(wallet.playTime));
        // Measured by the unscaled clock, so a toast runs out on time whatever the speed of the
        // game.
        if (engine::Clock::Unscaled() > toastEnd) toast->SetText("");
    }

    // A new text replaces the one before and starts the two seconds again; there is no queue.
    void ShowToast(const std::string& text) override
    {
        PlatformPort::ShowToast(text);
        toast->SetText(text);
        toastEnd = engine::Clock::Unscaled() + 2;
    }

private:
    static std::string StateText(double playTime)
    {
        const auto& host = core::GameFrameWorkMono::GetInstance();
        // Null as long as no procedure has been started, hence the check below.
        const auto* procedure = core::GameFrameEntry::GetModule<core::ProcedureManager>().CurrentProcedure();
        return fmt::format(
            "{:.1f} s played\n{}\n{}", playTime, procedure ? NameOf(*procedure) : "no procedure",
            core::GameFrameEntry::IsPauseGame() ? "paused by " + engine::EnumName(host.CurrentSource) : "running");
    }
    // Whatever isn't a `PlayingProcedure` gets the other name, so a third phase would need a case
    // of its own here.
    static std::string NameOf(const core::ProcedureBase& procedure)
    {
        return dynamic_cast<const PlayingProcedure*>(&procedure) ? "PlayingProcedure" : "PreparingProcedure";
    }
    // The text serves as the object's name too. The label's 65 is half of the button's height of
    // 130: change the two together.
    void AddButton(SceneObject& parent, float fromTop, const char* text, std::function<void()> press)
    {
        SceneObject& object = Place(text, parent, fromTop, {640, 130});
        object.AddComponent<engine::Image>().SetColor(kButton);
        object.AddComponent<engine::Button>().onClick.Add(engine::Callback<void()>(this, std::move(press)));
        AddLabel(object, 65, 52).SetText(text);
    }

    engine::Ref<engine::Label> player, gold, state, toast;
    double toastEnd = 0;
};

// --- the start -------------------------------------------------------------------------------------------------

class TrialStart : public core::IGameStart {
public:
    static void Describe(engine::TypeBuilder<TrialStart>& type) { type.Name("Trial.TrialStart").Base<IGameStart>(); }

    // Creates the shop that `StartGame` uses, so it has to run before that. The loading goes on
    // through the callback, not when this returns.
    void InitPatchManager() override
    {
        shop = &SceneObject::Create("Interface").AddComponent<TrialShop>();
        shop->ShowLoading([this] { LoadingUIShow(); });
    }
    void InitConfig(const std::shared_ptr<core::IResCallBackInfo>& config) override
    {
        // The source is set before the table is read. `InitConfigOver` comes last, so that the
        // start doesn't go on until amounts can be written with their units.
        core::ConfigRead::configRes = config;
        core::ConfigTable<game::LargeNumConfig> units;
        core::ConfigRead::readConfigByEngineJson(units);
        engine::OrderedMap<int, std::string> names;
        for (const auto& [size, unit] : units) names[size] = unit.magName;
        core::BigNumExtension::SetBigNumSymbol(names);
        InitConfigOver();
    }
    void RegisterProcedure() override
    {
        auto& procedures = core::GameFrameEntry::GetModule<core::ProcedureManager>();
        // `StartGame` starts one of these by its type, so they have to be registered before.
        procedures.Register(core::MakeStates<core::ProcedureManager, PreparingProcedure, PlayingProcedure>());
    }
    void RegisterLogicCtr() override
    {
        core::GameFrameEntry::GetModule<core::MineGameLogicModule>().RegisterLogicCtr(PlayControl::I(), false);
    }
    void StartGame() override
    {
        // The procedure is started before the screen is made, and the screen before the shop
        // opens. `EnterGame` is set last, when all of it stands.
        core::GameFrameEntry::GetModule<core::ProcedureManager>().StartProcedure<PreparingProcedure>();
        SceneObject::Create("Screen", &shop->Interface()).AddComponent<TrialScreen>();
        shop->Open();
        core::GameStartEntry::EnterGame = true;
    }

private:
    engine::Ref<TrialShop> shop;
};

}  // namespace

void TrialGame::AddActions(engine::Actions& actions)
{
    actions.Add({"gold", "AMOUNT: earns gold", [](const std::vector<std::string>& arguments) {
                     // A missing amount is parsed as empty text, and what gives no number earns
                     // nothing.
                     const auto amount = BigInteger::Parse(arguments.empty() ? "" : arguments[0]);
                     if (amount) PlayControl::I().Earn(*amount);
                 }});
    actions.Add({"pause", "pauses the game, or lets it go on", [](const auto&) { TogglePause(); }});
    actions.Add({"player", "NAME: logs somebody else in", [](const std::vector<std::string>& arguments) {
                     // Without a name this logs the player out, as the button does on every second
                     // press.
                     PlayControl::I().ChangePlayer(arguments.empty() ? "" : arguments[0]);
                 }});
}

void TrialGame::Start()
{
    // Has to come before the start object wakes up, so that the wallet's type is known when the
    // framework sets up its models.
    core::DataManagerPool::AddModelTypes<WalletManager>();
    SceneObject& start = SceneObject::Create("GameStart");
    start.SetActive(false);  // until both parts stand on it
    start.AddComponent<TrialStart>();
    // The same name as in `WalletManager::kRegister`, which ties the wallet to this game.
    start.AddComponent<core::GameStartEntry>().AppName = kGameName;
    start.SetActive(true);
}

}  // namespace app
