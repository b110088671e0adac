/*
 * Changes and questions on the player's saved progress: machines, decorations, tutorials, bought
 * packs and the activity. Everything works on the one save record behind `data`, by searching its
 * lists from the front, and the pointers handed out lead straight into those lists. Decorations
 * also go out as reports and, when gained, as an event. The activity's part is set by the two
 * resets, counted down by ActivityTiming and emptied by ActivityDataClear, which takes the
 * activity's machines and shop facilities along.
 */
#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/player/TimeUtil.h"

// The operations of `PlayerDataControl` beyond the wallet.

namespace game {
namespace {

// Machines on the line count for both kinds, as saved games have them.
bool IsNormal(const KitchenwareData& machine) { return machine.id <= GameDefine::KitchenActivityIDLine; }
bool IsOfActivity(const KitchenwareData& machine) { return machine.id >= GameDefine::KitchenActivityIDLine; }

void AddOnce(std::vector<int>& ids, int id)
{
    if (!Contains(ids, id)) ids.push_back(id);
}

}  // namespace

// --- machines --------------------------------------------------------------------------------------------------

void PlayerDataControl::AddNewKitchenwareData(const KitchenwareData& machine)
{
    // An id may be listed once only: GetKitchenwareDataByID stops at the first match, so a second
    // entry could not be reached through it.
    if (GetKitchenwareDataByID(machine.id)) return core::CLog::Error("添加重复的厨具数据!");
    data->kitchenwareDatas.push_back(machine);
}

// The pointer leads into the list itself, so writing through it changes the save. Don't keep it
// across AddNewKitchenwareData or ActivityDataClear, which alter the list.
KitchenwareData* PlayerDataControl::GetKitchenwareDataByID(int id)
{
    for (KitchenwareData& machine : data->kitchenwareDatas)
        if (machine.id == id) return &machine;
    return nullptr;
}

bool PlayerDataControl::KitchenwareIsLevelTo(int id, int level)
{
    const KitchenwareData* machine = GetKitchenwareDataByID(id);
    return machine && machine->level >= level;
}

bool PlayerDataControl::AllKitchenwareIsLevelTo(int level, bool activity) const
{
    const auto& machines = data->kitchenwareDatas;
    // Looks for a machine of the asked kind below the level: levels 3 and 5 pass for 3 and fail
    // for 4. A list with machines of the other kind only gives true, an empty list false.
    return !machines.empty() && std::none_of(machines.begin(), machines.end(), [&](const KitchenwareData& machine) {
        return (activity ? IsOfActivity(machine) : IsNormal(machine)) && machine.level < level;
    });
}

bool PlayerDataControl::IsUnlockKitchenware() const
{
    const auto& machines = data->kitchenwareDatas;
    return std::any_of(machines.begin(), machines.end(), [](auto& each) { return IsNormal(each) && each.level > 0; });
}

bool PlayerDataControl::IsUnlockActivityKitchenware() const
{
    const auto& machines = data->kitchenwareDatas;
    return std::any_of(machines.begin(), machines.end(),
                       [](auto& each) { return IsOfActivity(each) && each.level > 0; });
}

void PlayerDataControl::GMKitchenwareFullLevel()
{
    const bool activity = LevelControl::I().IsInActivity();
    // -1 stands for not looked up yet. The stage count comes from the first machine of the kind
    // and then serves the others; without a config row it is that machine's own count.
    int stages = -1;
    for (KitchenwareData& machine : data->kitchenwareDatas) {
        if (!(activity ? IsOfActivity(machine) : IsNormal(machine))) continue;
        if (stages < 0) {
            const KitchenwareConfig* config = ConfigMgr::Instance().dicKitchenware.Find(machine.id);
            stages = config ? static_cast<int>(config->AddMachineLevel.size()) : machine.unlockMachineNum;
        }
        machine.level = LevelControl::I().GetExpandLevel();
        machine.unlockMachineNum = stages;
    }
}

// --- decorations -----------------------------------------------------------------------------------------------

int PlayerDataControl::AddDecorationData(DecorationData decoration)
{
    auto& obtained = data->obtainedDecorations;
    const int quality = static_cast<int>(decoration.Quality), piece = ++lastPiece;
    decoration.piece = piece;
    // New means that this ID in this quality isn't among the obtained ones yet. Selling a piece
    // doesn't shorten that list, so getting it again isn't new, while the same ID in another
    // quality is.
    decoration.IsNew = std::none_of(obtained.begin(), obtained.end(), [&](const ObtainedDecorationData& each) {
        return each.decorationID == decoration.ID && each.decorationQuality == quality;
    });
    if (decoration.IsNew) obtained.push_back({decoration.ID, quality});
    // Comes before the report and the event: the reported total counts the new piece, and
    // listeners find it in the list.
    data->decorationDatas.push_back(decoration);
    ReportControl::Report_item_get(decoration.ID, "1", std::to_string(data->decorationDatas.size()),
                                   ReportType::Decoration, quality);
    GlobalEventType::AddNewDecoration.Send();
    return piece;
}

DecorationData* PlayerDataControl::FindDecoration(int piece)
{
    auto& owned = data->decorationDatas;
    const auto found = std::find_if(owned.begin(), owned.end(), [&](auto& each) { return each.piece == piece; });
    return found == owned.end() ? nullptr : &*found;
}

void PlayerDataControl::RemoveDecorationData(int piece)
{
    const DecorationData* found = FindDecoration(piece);
    if (!found) return;
    auto& owned = data->decorationDatas;
    // The report needs this copy: after the erase `found` points at the next piece or past the
    // end.
    const DecorationData sold = *found;
    owned.erase(owned.begin() + (found - owned.data()));
    ReportControl::Report_item_cost(sold.ID, "1", std::to_string(owned.size()), ReportType::Decoration,
                                    static_cast<int>(sold.Quality));
}

std::pair<int, int> PlayerDataControl::GetMaxDecorationQualityAndLevel() const
{
    // The two maxima are independent: pieces of quality 3 at level 1 and quality 1 at level 5 give
    // {3, 5}, which neither piece has.
    std::pair<int, int> highest{0, 0};
    for (const DecorationData& decoration : data->decorationDatas) {
        highest.first = std::max(highest.first, static_cast<int>(decoration.Quality));
        highest.second = std::max(highest.second, decoration.Level);
    }
    return highest;
}

// --- tutorials and packs ---------------------------------------------------------------------------------------

void PlayerDataControl::AddGuideData(const GuideData& guide)
{
    for (GuideData& known : data->guideDatas) {
        if (known.id != guide.id) continue;
        known = guide;
        return;
    }
    data->guideDatas.push_back(guide);
}

int PlayerDataControl::GuideStage(int id) const
{
    for (const GuideData& guide : data->guideDatas)
        if (guide.id == id) return guide.stage;
    return 0;
}

// Finished tutorials carry a negative stage. An unlisted one has stage 0 and so isn't completed.
bool PlayerDataControl::CheckGuideCompleted(int id) const { return GuideStage(id) < 0; }

void PlayerDataControl::AddPurchasedPack2Data(int packId) { AddOnce(data->purchasedPackIDList, packId); }

// --- activity --------------------------------------------------------------------------------------------------

int PlayerDataControl::ActivityTiming(int elapsed)
{
    int& left = data->activityData.activityRemainSeconds;
    // The test for 0 keeps a finished countdown finished even if `elapsed` is negative: 0 - (-30)
    // would bring 30 seconds back. With 5 left, 8 elapsed gives 0.
    if (left != 0) left = std::max(left - elapsed, 0);
    return left;
}

void PlayerDataControl::RestActivityState(int state, int remainingSeconds, std::int64_t tick)
{
    data->activityData.activityState = state;
    data->activityData.activityRemainSeconds = remainingSeconds;
    data->activityData.activityTick = tick == 0 ? TimeUtil::GetTimeTicks() : tick;
}

void PlayerDataControl::ResetActivityGold(int levelId)
{
    const LevelConfig* level = ConfigMgr::Instance().dicLevel.Find(levelId);
    if (!level) return core::CLog::Warning(engine::Format("未找到活动{0}配置", levelId));
    data->activityData.Reset(level->InitGoldNum);
    if (holdsActivityGold) gold = level->InitGoldNum;  // else the next save would write the old gold back
}

void PlayerDataControl::ActivityDataClear()
{
    core::CLog::Log("活动结束，清除活动数据");
    std::erase_if(data->levelGameTimes, [](const LevelGameTime& time) { return GameDefine::IsActivity(time.levelID); });
    data->activityData.Clear();
    std::erase_if(data->ShopFacilitySaveDatas, [](int id) { return id > GameDefine::ShopFacilityActivityIDLine; });
    // Strictly above the line: the machine on it counts as normal too and stays when the activity
    // goes.
    std::erase_if(data->kitchenwareDatas,
                  [](const KitchenwareData& machine) { return machine.id > GameDefine::KitchenActivityIDLine; });
}

// Only marks the task; the reward itself isn't paid out here.
void PlayerDataControl::ClaimTaskReward(int taskId) { AddOnce(data->activityData.taskIDList, taskId); }

bool PlayerDataControl::TaskIsBeClaimed(int taskId) const { return Contains(data->activityData.taskIDList, taskId); }

}  // namespace game
