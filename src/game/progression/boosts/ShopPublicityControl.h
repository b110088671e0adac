#pragma once

#include <cstdint>
#include <optional>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {

/// Promotes a dish for a while; a rest follows in which none can be promoted. Normal shops and activities each have a
/// promotion of their own, which goes on after a restart.
class ShopPublicityControl : public core::ControlBase<ShopPublicityControl>, public IShopFunctionOpen {
public:
    void OnInit() override;
    void CheckState();  ///< a map was opened
    void Clear();       ///< another shop begins, without its dish

    void StartPublicity(int foodId);
    std::optional<int> TryGetPublicityFoodID() const;  ///< the promoted dish

    // What is left: when a promotion begins or goes on, each second of it, then the same for the rest after it; at last
    // that it is over.
    engine::CallbackList<void(int foodId, int seconds)> StartEvent;
    engine::CallbackList<void(int seconds)> TickEvent, CoolStartEvent, CoolTickEvent;
    engine::CallbackList<void()> EndEvent;

    // What is left from now on.
    void GMResetPublicityTime(int seconds);
    void GMRestPublicityColdTime(int seconds);

private:
    enum class State { Idle, Publicizing, Cooling };
    void Begin(int seconds);
    void BeginCooling(int seconds);
    void End();
    void Step();
    void OnResume(int) { Step(); }
    std::int64_t Elapsed();

    PublicityData* record = nullptr;  ///< of the shop that is played
    State state = State::Idle;
    int foodTime = 0, coldTime = 0;
};

}  // namespace game
