/*
 * Carries out the commands of the testers' panel. Awake ties each entry of the command table to
 * its button, fills the labels and hides the part for decorations. A press then runs one handler,
 * which reads its field if it has one, falls back on a default or gives up where there is no
 * number, and hands the rest to the control in charge. The labels are snapshots: they change when
 * a handler here sets them, not by themselves.
 */
#include "game/windows/gm/GMUI.h"

#include "core/log/CLog.h"
#include "engine/base/Actions.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/floor/RoleSpeeds.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/windows/gm/Fields.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr float kLowRate = 20, kFullRate = 100;  // percent

}  // namespace

void GMUI::Awake()
{
    ui::UIExtension::AddClick(mask, {this, [this] { CloseSelf(); }});
    for (const Command& command : commands)
        ui::UIExtension::AddClick(command.button, {this, [this, &command] { (this->*command.run)(); }});
    const ShopBuffControl& buffs = ShopBuffControl::I();
    goldTipRateText->SetText(engine::Format("{0}%", buffs.GetAddition(ShopBuffType::GoldTip).value));
    orderSpeedText->SetText("OrderSpeed:" + engine::ToText(buffs.AcceptOrderTime()));
    ShowTimeState();
    decorations.Bind();
    // Starts hidden; OnDecorationsClick turns it on and off.
    decorations.SetVisible(false);
    RefreshRoleSpeedInfo();
}

void GMUI::Dispose()
{
    decorations.Dispose();
    BaseUI::Dispose();
}

// --- purses ----------------------------------------------------------------------------------------------------

void GMUI::OnAddGoldClick()
{
    const auto amount = engine::BigInteger::Parse(TextIn(inputAddGold));
    // Text that is no number leaves the purse as it is.
    if (!amount) return;
    if (*amount < 0)
        PlayerDataControl::I().ReduceGold(-*amount);
    else
        PlayerDataControl::I().AddGold(*amount);
}

// A 2 with 122 zeros, given as text because no built-in integer type can hold it.
void GMUI::OnAddMoreGoldClick() { PlayerDataControl::I().AddGold("2" + std::string(122, '0')); }

void GMUI::OnAddDiamondClick()
{
    const int count = NumberIn(inputAddDiamond, 0);
    // An empty field and a typed 0 are alike here: nothing is added or logged. A negative number
    // is passed on as it stands.
    if (count == 0) return;
    PlayerDataControl::I().AddDiamond(count);
    core::CLog::Log(engine::Format("GM:增加钻石{0}", count));
}

// --- the shop --------------------------------------------------------------------------------------------------

void GMUI::OnJumpLevelClick()
{
    // With an empty field it goes on by one: from level 7 to 8. The number is not checked here.
    LevelControl::I().GMJumpLevel(NumberIn(inputJumpLevel, LevelControl::I().CurLevelId() + 1));
    // Comes after the jump, so the boosts are cleared once the new level has been asked for.
    ShopBuffControl::I().GMClearAllBuff();
}

/// As testers do it elsewhere: machines that stand in the shop change at once.
void GMUI::OnKitchenFullLevelClick() { engine::Actions::Get().Run("full"); }

void GMUI::OnAddTipsRateClick()
{
    // A copy of the whole addition, so that its other fields go back unchanged when it is set
    // below.
    BuffAddition tip = ShopBuffControl::I().GetAddition(ShopBuffType::GoldTip);
    // Switches between two rates: 100 becomes 20, and whatever else it was becomes 100. From 50
    // the presses give 100, 20, 100.
    tip.value = tip.value == kFullRate ? kLowRate : kFullRate;
    goldTipRateText->SetText(engine::Format("{0}%", tip.value));
    ShopBuffControl::I().GMSetAddition(ShopBuffType::GoldTip, tip);
}

void GMUI::OnPiggyBankFullClick() { PiggyBankControl::I().GMPiggyBankFull(); }

void GMUI::OnPiggyBankResetClick()
{
    // -1 stands for no number, so a typed negative ends in the same error. 0 is accepted.
    const int seconds = NumberIn(inputPiggyBankResetTime, -1);
    if (seconds < 0) return core::CLog::Error("输入格式有误");
    PiggyBankControl::I().GMResetPiggyBank(seconds);
}

void GMUI::OnResetActivityTimeClick()
{
    constexpr int kUsual = 30;
    const int seconds = NumberIn(inputResetActivityTime, -1);
    if (seconds < 0) core::CLog::Warning("InputResetActivityTime has no number of seconds");
    // Unlike the piggy bank's reset, this one goes on without a usable number and takes 30
    // seconds; a typed 0 stays 0.
    ActivityControl::I().GMResetActivityTime(seconds < 0 ? kUsual : seconds);
}

void GMUI::OnResetActivityPrepareTimeClick()
{
    ActivityControl::I().GMResetActivityPrepareTime(NumberIn(inputResetActivityPrepareTime, 0));
}

void GMUI::OnResetPublicityTimeClick()
{
    // An empty field gives 30 here, but 0 for the cold time and for the activity's preparation.
    // Negative numbers are passed on by all three.
    ShopPublicityControl::I().GMResetPublicityTime(NumberIn(inputResetPublicityTime, 30));
}

void GMUI::OnResetPublicityColdTimeClick()
{
    ShopPublicityControl::I().GMRestPublicityColdTime(NumberIn(inputResetPublicityColdTime, 0));
}

void GMUI::OnShowFortuneCatClick()
{
    FortuneCat::I().GMShowFortuneCat(static_cast<float>(NumberIn(inputShowFortuneCat, 5)));
}

void GMUI::OnHideFortuneCatClick() { FortuneCat::I().GMHideFortuneCat(); }

void GMUI::OnDecorationsClick() { decorations.SetVisible(!decorations.IsVisible()); }

// --- what can be read ------------------------------------------------------------------------------------------

void GMUI::OnChangeTimeStateClick()
{
    PlayerDataControl& player = PlayerDataControl::I();
    player.SetIsFromServer(!player.IsFromServer());
    // The label does not follow the flag by itself, so it has to be written again.
    ShowTimeState();
}

void GMUI::ShowTimeState()
{
    // Read once, so that the ticks and the date in the label are of the same moment.
    const std::int64_t now = TimeUtil::GetTimeTicks();
    const char* source = PlayerDataControl::I().IsFromServer() ? "当前：服务器时间" : "当前：本地时间";
    timeStateText->SetText(engine::Format("{0}--{1}--{2}", source, now, TimeUtil::GetDateTimeByTicks(now)));
}

// Builds one block of text for each role, then one for the mount. Awake calls it once, so later
// changes of speed do not appear until the window is made anew.
void GMUI::RefreshRoleSpeedInfo()
{
    const auto& worn = DecorationSpecialPropertyControl::I();
    const std::string line(34, '-');
    std::string text;
    const RoleSpeeds& speeds = RoleSpeeds::I();
    for (const auto& [role, base] : speeds.baseSpeedDic) {
        // Each role with a base speed has to be in the other two tables as well, since at() throws
        // for one that is not there.
        text += line + "\n" +
                engine::Format("\nRoleType：{0}\n BaseSpeed：{1} ShopFacilitySpeedAddition：{2}",
                               engine::EnumName(role), base, speeds.shopfacilitySpeedRate.at(role));
        // The additions are listed by role: a customer gets none of these lines, a waiter the
        // common one and the waiter's, a shop manager the common one and the manager's.
        if (role != RoleType::Customer)
            text += engine::Format("\nAddAllSpeedUpAddition：{0}", worn.AddAllSpeedUpAddition);
        if (role == RoleType::Waiter)
            text += engine::Format("\nAddWaiterSpeedUpAddition：{0}", worn.AddWaiterSpeedUpAddition);
        if (role == RoleType::ShopManager)
            text += engine::Format("\nAddShopManagerSpeedUpAddition：{0}", worn.AddShopManagerSpeedUpAddition);
        text += engine::Format("\nToalSpeed：{0}", speeds.RoleSpeedDic.at(role)) + "\n" + line + "\n";
    }
    const ActivityControl& activity = ActivityControl::I();
    text += engine::Format("Mount \nBaseSpeed:{0}\n SpeedAddition:{1}\n ActivityMountSpeed:{2}\n",
                           activity.BaseMountSpeed(), activity.SpeedAddition(), activity.ActivityMountSpeed());
    roleSpedInfoText->SetText(text);
}

}  // namespace game
