#include "game/progression/store/PiggyBankControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/EverySecond.h"
#include "game/player/TimeUtil.h"

namespace game {
namespace {

using core::CLog;
using engine::Format;
using Self = PiggyBankControl;

const SettingConfig& Settings() { return *ConfigMgr::Instance().settingConfig; }

}  // namespace

void PiggyBankControl::OnInit()
{
    OpenLevel = Settings().PiggyBankUnlockLevel;
    if (!IsFull()) return;
    const std::int64_t now = TimeUtil::GetTimeTicks();
    const std::int64_t full = std::min(PlayerDataControl::I().PiggyBankFullTick(), now);  // the clock was set back
    const std::int64_t left = full + Settings().PiggyBankResetSecond - now;
    left > 0 ? StartCountdown(static_cast<int>(left)) : Reset();
    CLog::Log(Format("离线间隔：{0} 当前时间{1} 存钱罐存满时间:{2}", left, now, full));
}

// --- filling and emptying --------------------------------------------------------------------------------------

float PiggyBankControl::GetSaveDiamondProgress() const
{
    const auto saved = static_cast<float>(PlayerDataControl::I().GetPiggyBankSavedDiamond());
    return std::clamp(saved / static_cast<float>(std::max(Settings().PiggyBankMaxSaveDiamondNum, 1)), 0.0f, 1.0f);
}

void PiggyBankControl::SaveDiamond() { Save(Settings().PiggyBankSaveDiamondNum); }

void PiggyBankControl::Save(int amount)
{
    if (!IsOpen()) return;
    PlayerDataControl& player = PlayerDataControl::I();
    const int saved = player.GetPiggyBankSavedDiamond();
    if (IsFull()) return CLog::Log(Format("存钱罐已经存满{0} 无法继续存入", saved));
    player.PiggyBankSaveDiamond(std::min(amount, Settings().PiggyBankMaxSaveDiamondNum - saved));
    if (!IsFull()) return;
    CLog::Log(Format("存钱罐存满  {0}s后重置", Settings().PiggyBankResetSecond));
    StartCountdown(Settings().PiggyBankResetSecond);
}

void PiggyBankControl::Reset()
{
    CLog::Log("重置存钱罐");
    listeners.Clear();
    PlayerDataControl::I().PiggyBankSavedDiamondReset();
    GlobalEventType::PiggyBankReset.Send();
}

void PiggyBankControl::PayOut()
{
    Reset();
    PlayerDataControl::I().AddDiamond(Settings().PiggyBankMaxSaveDiamondNum);
}

// --- the wait of a full one ------------------------------------------------------------------------------------

void PiggyBankControl::StartCountdown(int seconds)
{
    listeners.Clear();  // nothing else is heard
    listeners.Add<&Self::OnSecond>(this, &EverySecond::EverySecondEvent);
    listeners.Add<&Self::OnResume>(this, &EverySecond::PauseResumeEvent);
    SetCountdown(seconds);
}

void PiggyBankControl::OnSecond()
{
    SetCountdown(PlayerDataControl::I().PiggyBankFullCountDown() - 1);
    if (PlayerDataControl::I().PiggyBankFullCountDown() <= 0) Reset();
}

/// The countdown stood still meanwhile.
void PiggyBankControl::OnResume(int) { SetCountdown(PlayerDataControl::I().PiggyBankFullCountDown()); }

/// A restart goes on from here, even if the game was paused or the clock set right meanwhile.
void PiggyBankControl::SetCountdown(int seconds)
{
    PlayerDataControl& player = PlayerDataControl::I();
    player.SetPiggyBankFullCountDown(seconds);
    player.SetPiggyBankFullTick(TimeUtil::GetTimeTicks() + seconds - Settings().PiggyBankResetSecond);
    PiggyBankInColdEvent(seconds);
}

// --- for testers -----------------------------------------------------------------------------------------------

void PiggyBankControl::GMResetPiggyBank(int seconds)
{
    CLog::Log(Format("存钱罐：GM刷新存储罐倒计时{0}秒", seconds));
    if (IsFull()) StartCountdown(seconds);
}

void PiggyBankControl::GMPiggyBankFull()
{
    CLog::Log("存钱罐：GM存满钻石");
    if (!IsFull()) Save(Settings().PiggyBankMaxSaveDiamondNum);
}

}  // namespace game
