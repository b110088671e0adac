/*
 * Runs the promotion of a dish: first it is advertised for foodTime, then a cooldown of coldTime
 * follows, then all is idle again. Only the dish and the starting time are kept in the record; the
 * phase and what is left follow from the time elapsed, so a promotion can be picked up after a
 * break. CheckState must choose the record before anything can start. Step then moves the phases
 * on each second and tells the listeners.
 */
#include "game/progression/boosts/ShopPublicityControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "game/base/ConfigMgr.h"
#include "game/player/EverySecond.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"

namespace game {

using Self = ShopPublicityControl;

// --- life ------------------------------------------------------------------------------------------------------

void ShopPublicityControl::OnInit()
{
    if (const auto& settings = ConfigMgr::Instance().settingConfig) {
        OpenLevel = settings->PublicityUnlockLevel;
        foodTime = settings->PublicityFoodTime;
        coldTime = settings->PublicityColdTime;
    }
    listeners.Add<&Self::Step>(this, &EverySecond::EverySecondEvent);
    listeners.Add<&Self::OnResume>(this, &EverySecond::PauseResumeEvent);
}

void ShopPublicityControl::CheckState()
{
    SendOpenState(ShopFunctionOpenType::Publicity);
    if (!IsOpen()) return;
    PlayerDataControl& player = PlayerDataControl::I();
    // An activity's shop has a promotion of its own, apart from the usual shop's.
    record = LevelControl::I().IsInActivity() ? &player.ActivityPublicityData() : &player.PublicityData();
    core::CLog::Log(record->ToText());
    // FoodID 0 means that nothing was started; it is treated as fully elapsed and goes straight to
    // End.
    const std::int64_t elapsed = record->FoodID == 0 ? foodTime + coldTime : Elapsed();
    if (elapsed >= foodTime + coldTime) return End();
    // With foodTime 60, coldTime 30 and 70 elapsed, left is -10, so cooling begins with 20. At
    // exactly 60 the promotion begins with 0 left and the next Step moves it on.
    const int left = static_cast<int>(foodTime - elapsed);
    left >= 0 ? Begin(left) : BeginCooling(left + coldTime);
}

void ShopPublicityControl::Clear()
{
    record = &PlayerDataControl::I().PublicityData();  // an activity may have been left, whose own goes on
    // End resets whatever record points to, which is why the pointer is moved first.
    End();
}

// --- a promotion -----------------------------------------------------------------------------------------------

void ShopPublicityControl::StartPublicity(int foodId)
{
    // No map has chosen a record yet.
    if (!record) return;
    *record = {foodId, TimeUtil::GetTimeTicks()};
    Begin(foodTime);
}

std::optional<int> ShopPublicityControl::TryGetPublicityFoodID() const
{
    return state == State::Publicizing ? std::optional(record->FoodID) : std::nullopt;
}

void ShopPublicityControl::Begin(int seconds)
{
    state = State::Publicizing;
    StartEvent(record->FoodID, seconds);
    core::CLog::Log("食物宣传开始");
}

void ShopPublicityControl::BeginCooling(int seconds)
{
    state = State::Cooling;
    CoolStartEvent(seconds);
    core::CLog::Log("食物宣传冷却");
}

void ShopPublicityControl::End()
{
    // The state changes before the event, so a listener asking for the promoted dish gets none.
    state = State::Idle;
    record->Reset();
    EndEvent();
    core::CLog::Log("食物宣传结束");
}

/// After the clock was set back, the promotion goes on from its beginning.
std::int64_t ShopPublicityControl::Elapsed()
{
    const std::int64_t now = TimeUtil::GetTimeTicks();
    // The earlier start is written into the record, so elapsed is never negative and counts on
    // from the new time.
    record->PublicityTick = std::min(record->PublicityTick, now);
    return now - record->PublicityTick;
}

void ShopPublicityControl::Step()
{
    if (state == State::Idle || !IsOpen()) return;
    const std::int64_t elapsed = Elapsed();
    // What is left until the given length, at least 0. All uses share one elapsed, so the phases
    // in this step are judged by the same moment.
    const auto left = [&](int length) { return static_cast<int>(std::max<std::int64_t>(length - elapsed, 0)); };
    if (state == State::Publicizing) {
        TickEvent(left(foodTime));
        if (left(foodTime) == 0) BeginCooling(left(foodTime + coldTime));
    } else {
        CoolTickEvent(left(foodTime + coldTime));
    }
    // Checked after both phases: if the whole time has passed at once, cooling begins with 0 and
    // ends in the same step.
    if (left(foodTime + coldTime) == 0) End();
}

// --- testers ---------------------------------------------------------------------------------------------------

void ShopPublicityControl::GMResetPublicityTime(int seconds)
{
    if (!record || record->FoodID == 0) return;
    // The start is moved so that the wanted time remains: with foodTime 60 and 10 seconds wanted
    // it lies 50 back.
    record->PublicityTick = TimeUtil::GetTimeTicks() + seconds - foodTime;
    state == State::Publicizing ? TickEvent(seconds) : Begin(seconds);
}

void ShopPublicityControl::GMRestPublicityColdTime(int seconds)
{
    if (!record || record->FoodID == 0) return;
    // Here both lengths count: with 60 and 30 and 10 seconds wanted, the start lies 80 back,
    // inside the cooldown.
    record->PublicityTick = TimeUtil::GetTimeTicks() + seconds - foodTime - coldTime;
    // A running cooldown only gets a new tick; from another state it has to be entered first.
    state == State::Cooling ? CoolTickEvent(seconds) : BeginCooling(seconds);
}

}  // namespace game
