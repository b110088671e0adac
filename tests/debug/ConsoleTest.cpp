#include "console/DebuggerSystem.h"
#include "console/gui/Gui.h"
#include "core/frame/GameStartEntry.h"
#include "core/messages/GlobalEventType.h"
#include "debug/ScriptedFingers.h"
#include "debug/gallery/GalleryUI.h"
#include "engine/base/Actions.h"
#include "engine/render/Texture.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "game/player/LevelControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/windows/gm/GMUI.h"
#include "game/windows/hud/GameUI.h"
#include "sdk/SDKToolManager.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using console::DebuggerSystem;
using console::GuiControl;
using testing::Contains;
using testing::Not;

/// The console over the running game.
class ConsoleTest : public game::ShopStage {
protected:
    ConsoleTest()
    {
        Open();
        app::AddActions(actions());
    }
    static engine::Actions& actions() { return engine::Actions::Get(); }

    static console::Gui& TheGui() { return DebuggerSystem::I()->GetGui(); }
    static std::vector<std::string> Texts()
    {
        std::vector<std::string> texts;
        for (const GuiControl& control : TheGui().Controls()) texts.push_back(control.text);
        return texts;
    }
    void Show(const std::string& page)
    {
        ASSERT_TRUE(DebuggerSystem::I()->Open(page));
        run->RunFor(0.1);
    }
    void Click(const std::string& text)
    {
        ScriptedFingers::Get().Click(text);
        run->RunFor(0.4);
    }
    void Type(const std::string& text) { engine::Input::Get().Post({.kind = Kind::Text, .text = text}); }
    void PressKey(engine::Key key)
    {
        engine::Input::Get().Post({.kind = Kind::KeyDown, .key = key});
        run->Frame();
        engine::Input::Get().Post({.kind = Kind::KeyUp, .key = key});
        run->RunFor(0.5);
    }
    using Kind = engine::InputEvent::Kind;
};

TEST_F(ConsoleTest, TheGamesPageHasEveryActionAndItsArguments)
{
    Show("GM");
    EXPECT_THAT(Texts(), Contains("打开游戏内GM界面"));
    for (const engine::Action& action : actions().All()) EXPECT_THAT(Texts(), Contains(action.name));
    const engine::BigInteger before = game::PlayerDataControl::I().Gold();
    Click("arguments of the actions below");
    Type("500");
    run->RunFor(0.1);
    Click("gold");
    EXPECT_EQ(game::PlayerDataControl::I().Gold(), before + 500);
}

TEST_F(ConsoleTest, ANewGameBringsItsPageBack)
{
    Show("GM");
    Click("leave");
    EXPECT_TRUE(run->RunUntil([] { return !core::GameStartEntry::EnterGame; }));
    run->RunFor(0.1);
    EXPECT_TRUE(DebuggerSystem::I()->ShowFullWindow);
    EXPECT_THAT(Texts(), Not(Contains("GM")));
    EXPECT_TRUE(run->RunUntil(&app::IsPictureComplete));
    Show("GM");
    EXPECT_EQ(std::ranges::count(Texts(), "打开游戏内GM界面"), 1);
    EXPECT_TRUE(core::MsgDispatcher::HasEventListener(core::GlobalEventType::AppChangeTestMode.name));
}

TEST_F(ConsoleTest, TheKeyGOpensTheTestersPanelUnlessItIsTyped)
{
    const auto isOpen = [] { return ui::UIModule::I().GetUI<game::GMUI>() != nullptr; };
    PressKey(engine::Key::G);
    ASSERT_TRUE(isOpen());
    auto* field = ui::UIModule::I().GetUI<game::GMUI>()->Get<engine::InputField>("InputAddGold");
    ASSERT_TRUE(field);
    engine::EventSystem::Current()->Select(&field->GetObject());
    PressKey(engine::Key::G);
    EXPECT_TRUE(isOpen()) << "in a field it is a letter";
    engine::EventSystem::Current()->Select(nullptr);
    PressKey(engine::Key::G);
    EXPECT_FALSE(isOpen());
}

/// The panel with the shop's commands.
class PanelTest : public ConsoleTest {
protected:
    PanelTest() { PressKey(engine::Key::G); }
    template <class Part>
    static Part& Find(const char* name)
    {
        const auto* panel = ui::UIModule::I().GetUI<game::GMUI>();
        if (!panel) throw std::logic_error("the panel is closed");
        for (Part* part : panel->gameObject->GetComponentsBelow<Part>(engine::SceneObject::Search::All))
            if (part->GetObject().Name() == name) return *part;
        throw std::logic_error(name);
    }
    static void Fill(const char* field, const char* text) { Find<engine::InputField>(field).SetText(text); }
    static void Press(const char* button) { Find<engine::Button>(button).onClick(); }
    /// Where all that the panel sets is open.
    void GoToTheThirdShop()
    {
        Fill("InputJumpLevel", "3");
        Press("BtnJumpLevel");
        const auto isThere = [] { return game::LevelControl::I().CurLevelId() == 3 && app::IsPictureComplete(); };
        ASSERT_TRUE(run->RunUntil(isThere));
        PressKey(engine::Key::G);
        Press("BtnKitchenFullLevel");
    }
};

TEST_F(PanelTest, ItGivesWhatItsFieldsAskFor)
{
    game::PlayerDataControl& player = game::PlayerDataControl::I();
    const engine::BigInteger gold = player.Gold();
    for (const char* text : {"700", "-200", "much"}) {
        Fill("InputAddGold", text);
        Press("BtnAddGold");
    }
    EXPECT_EQ(player.Gold(), gold + 500);

    const std::size_t pieces = player.DecorationDatas().size();
    Fill("InputDecorationLevel", "-3");
    Fill("InputDecorationNum", "2");
    Press("BtnDecoration");
    Fill("InputRandomDecorationNum", "2000000000");
    Press("BtnRandomDecoration");
    Fill("InputRandomDecorationNum", "0");
    Press("BtnRandomDecoration");
    ASSERT_EQ(player.DecorationDatas().size(), pieces + 1002);
    EXPECT_EQ(player.DecorationDatas()[pieces].Level, 1);

    Press("BtnKitchenFullLevel");
    for (const auto& [id, machine] : game::KitchenwareControl::I().Machines())
        EXPECT_TRUE(machine->IsFullLevel()) << id;
}

TEST_F(PanelTest, ItSetsTipsPiggyBankAndFortuneCat)
{
    GoToTheThirdShop();
    for (const char* rate : {"100%", "20%", "100%"}) {
        Press("BtnAddTipsRate");
        EXPECT_EQ(Find<engine::Label>("TxtGoldTipRate").Text(), rate);
    }
    const game::PiggyBankControl& bank = game::PiggyBankControl::I();
    Press("BtnPiggyBankFull");
    EXPECT_TRUE(bank.IsFull());
    Fill("InputPiggyBankResetTime", "2");
    Press("BtnPiggyBankReset");
    Fill("InputShowFortuneCat", "2");
    Press("BtnShowFortuneCat");
    run->RunFor(4);
    EXPECT_FALSE(bank.IsFull());
    EXPECT_TRUE(game::FortuneCat::I().IsShown());
    Press("BtnHideFortuneCat");
    EXPECT_FALSE(game::FortuneCat::I().IsShown());
}

TEST_F(PanelTest, ItEndsPromotionsAndActivities)
{
    GoToTheThirdShop();
    game::ShopPublicityControl& publicity = game::ShopPublicityControl::I();
    publicity.StartPublicity(game::KitchenwareControl::I().UnlockKitchenwareIDList.at(0));
    Fill("InputResetPublicityTime", "1");
    Press("BtnResetPublicityTime");
    run->RunFor(3);
    EXPECT_FALSE(publicity.TryGetPublicityFoodID());

    const game::ActivityControl& activities = game::ActivityControl::I();
    const int activity = activities.CurActivityID();
    using State = game::ActivityControl::ActivityState;
    Fill("InputResetActivityTime", "1");
    Press("BtnResetActivityTime");
    run->RunFor(3);
    EXPECT_EQ(activities.State(), State::Prepare);
    EXPECT_NE(activities.CurActivityID(), activity);
    Press("BtnResetActivityPrepareTime");
    run->RunFor(1.5);
    EXPECT_EQ(activities.State(), State::InProgress);
}

TEST_F(ConsoleTest, InAReleaseVersionTheKeyWaitsForTheConsole)
{
    const auto isOpen = [] { return ui::UIModule::I().GetUI<game::GMUI>() != nullptr; };
    sdk::SDKToolManager::I().IsDebugVer = false;
    PressKey(engine::Key::G);
    EXPECT_FALSE(isOpen());
    core::GlobalEventType::AppChangeTestMode.Send(1);  // who taps five times at the edge
    run->RunFor(1);
    EXPECT_FALSE(DebuggerSystem::I()->Open("")) << "nor does an action open it";
    DebuggerSystem::I()->SetActiveWindow(true);
    PressKey(engine::Key::G);
    EXPECT_TRUE(isOpen());
    sdk::SDKToolManager::I().IsDebugVer = true;
}

TEST_F(ConsoleTest, TheSmallWindowLeavesCountersAndQuestionsFree)
{
    ui::ConfirmTips::ShowConfirm("Leave?", {}, {});
    DebuggerSystem& host = *DebuggerSystem::I();
    host.Open("");
    host.ShowFullWindow = false;
    // In every shape that is drawn, and where one of the game's units is only half a pixel.
    for (const glm::ivec2 screen : {glm::ivec2(1080, 2400), {1440, 1920}, {540, 960}}) {
        run->screen = screen;
        run->RunFor(0.3);
        const auto* counters = ui::UIModule::I().GetUI<game::GameUI>();
        using Search = engine::SceneObject::Search;
        for (const auto* part : counters->gameObject->GetComponentsBelow<engine::RectTransform>(Search::All))
            part->GetObject().SetActive(true);
        run->RunFor(0.1);
        const glm::vec2 icon = TheGui().ToPicture({host.IconRect.x, host.IconRect.y + host.IconRect.height});
        auto parts = counters->gameObject->GetComponentsBelow<engine::Graphic>();
        for (engine::Label* text : ui::UIModule::I()._GetUINode("UIStory").GetComponentsBelow<engine::Label>())
            parts.push_back(text);
        for (const engine::Graphic* part : parts) {
            const auto* rect = part->GetObject().GetComponent<engine::RectTransform>();
            const auto onScreen = [&](glm::vec2 corner) {
                const glm::vec3 place = rect->GetTransform().ToWorld({corner, 0});
                return glm::vec2(ui::UIModule::I().UICamera->WorldToScreen(place));
            };
            const glm::vec2 min = onScreen(rect->OwnRect().min), max = onScreen(rect->OwnRect().Max());
            const bool isBeside = min.x >= icon.x + host.IconRect.width || max.x <= icon.x ||
                                  min.y >= icon.y + host.IconRect.height || max.y <= icon.y;
            EXPECT_TRUE(isBeside) << part->GetObject().Name() << " at " << screen.x << " × " << screen.y;
        }
    }
}

TEST_F(ConsoleTest, WhatAWindowShowedLeavesTheMemoryWithIt)
{
    const auto pictures = [] {
        const auto all = engine::Object::All();
        return std::ranges::count_if(
            all, [](const engine::Object* object) { return object->GetType().Is(engine::TypeOf<engine::Texture>()); });
    };
    const auto openAndClose = [&] {
        auto* gallery = ui::UIModule::I().Show<GalleryUI>();
        EXPECT_TRUE(run->RunUntil([&] { return gallery->Page(); }, 5));
        ui::UIModule::I().Close<GalleryUI>();
        run->RunFor(1);
    };
    openAndClose();
    const auto before = pictures();
    for (int i = 0; i < 10; ++i) openAndClose();
    EXPECT_EQ(pictures(), before);
}

}  // namespace
}  // namespace debug
