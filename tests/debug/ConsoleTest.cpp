#include "console/DebuggerSystem.h"
#include "console/gui/Gui.h"
#include "core/frame/GameStartEntry.h"
#include "debug/ScriptedFingers.h"
#include "debug/gallery/GalleryUI.h"
#include "engine/base/Actions.h"
#include "engine/render/Texture.h"
#include "engine/ui/InputField.h"
#include "game/shop/ShopStage.h"
#include "game/windows/gm/GMUI.h"
#include "game/windows/hud/GameUI.h"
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
    EXPECT_TRUE(core::MsgDispatcher::HasEventListener("AppChangeTestMode"));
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

TEST_F(ConsoleTest, ThePanelGivesWhatItsFieldsAskFor)
{
    PressKey(engine::Key::G);
    auto* panel = ui::UIModule::I().GetUI<game::GMUI>();
    ASSERT_TRUE(panel);
    const auto type = [&](const char* field, const char* text) {
        for (auto* input : panel->gameObject->GetComponentsBelow<engine::InputField>(engine::SceneObject::Search::All))
            if (input->GetObject().Name() == field) return input->SetText(text);
        ADD_FAILURE() << "no field " << field;
    };
    const auto press = [&](const char* name) {
        for (auto* button : panel->gameObject->GetComponentsBelow<engine::Button>(engine::SceneObject::Search::All))
            if (button->GetObject().Name() == name) return button->onClick();
        ADD_FAILURE() << "no button " << name;
    };
    game::PlayerDataControl& player = game::PlayerDataControl::I();
    const engine::BigInteger gold = player.Gold();
    for (const char* text : {"700", "-200", "much"}) {
        type("InputAddGold", text);
        press("BtnAddGold");
    }
    EXPECT_EQ(player.Gold(), gold + 500);

    const std::size_t pieces = player.DecorationDatas().size();
    type("InputDecorationLevel", "-3");
    type("InputDecorationNum", "2");
    press("BtnDecoration");
    type("InputRandomDecorationNum", "2000000000");
    press("BtnRandomDecoration");
    type("InputRandomDecorationNum", "0");
    press("BtnRandomDecoration");
    ASSERT_EQ(player.DecorationDatas().size(), pieces + 1002);
    EXPECT_EQ(player.DecorationDatas()[pieces].Level, 1);

    press("BtnKitchenFullLevel");
    for (const auto& [id, machine] : game::KitchenwareControl::I().Machines())
        EXPECT_TRUE(machine->IsFullLevel()) << id;
}

TEST_F(ConsoleTest, InAReleaseVersionTheKeyWaitsForTheConsole)
{
    const auto isOpen = [] { return ui::UIModule::I().GetUI<game::GMUI>() != nullptr; };
    core::AppSetting::IsVersionPackage = true;
    PressKey(engine::Key::G);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(DebuggerSystem::I()->Open("")) << "nor does an action open it";
    DebuggerSystem::I()->SetActiveWindow(true);
    PressKey(engine::Key::G);
    EXPECT_TRUE(isOpen());
    core::AppSetting::IsVersionPackage = false;
}

TEST_F(ConsoleTest, TheSmallWindowLeavesTheCountersFree)
{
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
        for (const engine::Graphic* part : counters->gameObject->GetComponentsBelow<engine::Graphic>()) {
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
