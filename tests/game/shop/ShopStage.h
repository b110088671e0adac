#pragma once

#include <gmock/gmock.h>

#include "engine/LogLines.h"
#include "engine/TemporaryFolder.h"
#include "game/GameRun.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/roles/CustomerControl.h"
#include "ui/windows/UIModule.h"

namespace game {

/// Plays the game, if need be several times with the same saves. Errors that nobody has taken fail the test.
class ShopStage : public testing::Test {
protected:
    /// The game of today, from its start to the open shop.
    GameRun& Open(std::function<void()> prepare = {})
    {
        run.reset();
        run.emplace(saves.path, std::move(prepare));
        EXPECT_TRUE(run->RunUntil(&app::IsPictureComplete)) << "the shop doesn't open";
        CloseOffer();
        return *run;
    }
    /// Who has no machine yet is offered a pack.
    void CloseOffer()
    {
        ui::UIModule::I().CloseForName("StarterPackUI");
        run->Frame();
    }
    /// Opens a window and waits until it stands.
    template <class Window, class... Values>
    Window& Show(const Values&... values)
    {
        auto* window = ui::UIModule::I().Show<Window>(values...);
        EXPECT_TRUE(run->RunUntil([&] { return bool(window->gameObject); }, 5));
        run->RunFor(0.5);
        return *window;
    }
    static Kitchenware& Machine(int id) { return *KitchenwareControl::I().GetKitchenwareByKitchenwareID(id); }
    static void LevelUp(int id) { GlobalEventType::LevelUpKitchen.Send(id); }
    static const std::vector<Customer*>& Guests() { return CustomerControl::I().Customers(); }

    LogLines log;
    TemporaryFolder saves;
    std::optional<GameRun> run;
};

}  // namespace game
