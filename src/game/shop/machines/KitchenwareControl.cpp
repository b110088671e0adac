/*
 * Keeps the machines of the current map by id and passes questions, taps and messages on to them.
 * InitKitchenware has to run first on a map: it matches the scene objects with their config and
 * level tables, hands both to Kitchenware::InitData and lists the machines that are open. A
 * level-up message goes to its machine from here, and if a stage is earned, the machine comes back
 * through UnPackBox. Questions about an unknown id get a fallback, such as null, OrderType::None
 * or the usual service time.
 */
#include "game/shop/machines/KitchenwareControl.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/GameNames.h"
#include "game/base/LevelUpTables.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/activities/TaskControl.h"

namespace game {
namespace {

using Self = KitchenwareControl;
constexpr float kUsualServiceTime = 5;
constexpr const char* kNoMachine = "没有id :{0} 的厨具";

/// A shop is finished with the tables with which it was begun: a new balance neither stops nor hurries who is in the
/// middle of one.
int LevelTableOf(int machine, int newest)
{
    PlayerDataControl& player = PlayerDataControl::I();
    // A first visit notes the newest table in a fresh record, and later visits keep to it even
    // when newest has moved on. The record is made before the lookup below, which relies on it.
    if (!player.GetKitchenwareDataByID(machine)) player.AddNewKitchenwareData({.id = machine, .levelTable = newest});
    const int begunWith = player.GetKitchenwareDataByID(machine)->levelTable;
    // A record with 0 names no table and is answered with the first edition of the newest one.
    return begunWith != 0 ? begunWith : FirstEdition(newest);
}

}  // namespace

void KitchenwareControl::OnInit()
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    KitchenStarDiamondNum = settings ? settings->KitchenStarDiamondNum : 0;
    FruitFoodPickingTime = settings ? settings->FruitFoodPickTime : 0;
    listeners.Add<&Self::OnLevelUp>(this, GlobalEventType::LevelUpKitchen);
    listeners.Add<&Self::OnLevelUpBreak>(this, GlobalEventType::LevelUpKitchenBreak);
    listeners.Add<&Self::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
}

// --- the map's machines ----------------------------------------------------------------------------------------

void KitchenwareControl::InitKitchenware(const std::vector<engine::SceneObject*>& objects)
{
    machines.clear();
    // Set before the loop: it limits the rows that LazyLoad fetches, and InitData already compares
    // levels with it when it sets the tag.
    ExpandLevel = LevelControl::I().GetExpandLevel();
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    const auto strategies = level ? level->Machines() : std::vector<std::pair<int, int>>();
    for (engine::SceneObject* object : objects) {
        auto* machine = object->GetComponent<Kitchenware>();
        if (!machine) continue;
        const int id = machine->KitchenwareID();
        const KitchenwareConfig* config = ConfigMgr::Instance().dicKitchenware.Find(id);
        const auto strategy =
            std::find_if(strategies.begin(), strategies.end(), [&](auto& each) { return each.first == id; });
        // Also guards the use of *level below: without a level there are no strategies, so each
        // machine is turned away here.
        if (!config || strategy == strategies.end()) {
            core::CLog::Error(engine::Format("未找到厨具ID升级映射策略:{0}", id));
            continue;
        }
        const int table = LevelTableOf(id, strategy->second);
        machine->InitData(*config, KitchenLevelUpConfigMgr::Instance().LazyLoad(table, id, *level, ExpandLevel));
        // When two objects carry the same id, the later one takes the place of the earlier.
        machines[id] = *machine;
    }
    // Waits for the whole loop, because InitData may raise the number of open stages from the
    // saved one.
    ListOpenMachines();
    // The first entry of the level's own list, whether or not such a machine was found among the
    // objects.
    DefaultKitchenwareID = strategies.empty() ? 0 : strategies.front().first;
}

void KitchenwareControl::ListOpenMachines()
{
    UnlockKitchenwareIDList.clear();
    for (const auto& [id, machine] : machines)
        if (machine && machine->UnlockMachineNum() > 0) UnlockKitchenwareIDList.push_back(id);
}

void KitchenwareControl::FollowRecords()
{
    for (const auto& [id, machine] : machines)
        if (machine) machine->FollowRecord();
    // Built anew instead of extended, so a machine whose count was set back to 0 drops out.
    ListOpenMachines();
    TaskControl::I().ExecuteTask();
}

void KitchenwareControl::Clear()
{
    // The map is emptied before the first object is destroyed; whoever asks for a machine during
    // that finds none.
    for (const auto& [id, machine] : std::exchange(machines, {}))
        if (machine) machine->GetObject().Destroy();
}

// --- questions -------------------------------------------------------------------------------------------------

Kitchenware* KitchenwareControl::Find(int id, const char* complaint) const
{
    const auto place = machines.find(id);
    // An entry whose machine has been destroyed is treated like an unknown id, with the id filled
    // into the complaint.
    if (place != machines.end() && place->second) return place->second.Get();
    core::CLog::Warning(engine::Format(complaint, id));
    return nullptr;
}

Kitchenware* KitchenwareControl::GetKitchenwareByKitchenwareID(int id) const { return Find(id, "未找到厨具配置:{0}"); }

OrderType KitchenwareControl::GetKitchenwareOrderType(int id) const
{
    const Kitchenware* machine = GetKitchenwareByKitchenwareID(id);
    return machine ? machine->GetOrderType() : OrderType::None;
}

float KitchenwareControl::GetServiceTime(int id) const
{
    const Kitchenware* machine = Find(id, kNoMachine);
    return machine ? machine->ProductionTime() : kUsualServiceTime;
}

TableChair* KitchenwareControl::GetAvailableTableChair(int id) const
{
    Kitchenware* machine = Find(id, kNoMachine);
    return machine ? machine->GetAvailableTableChair() : nullptr;
}

TableChair* KitchenwareControl::GetAvailableDirtyTableChair() const
{
    // Other kinds of machine are passed over even if they have dirty seats; the first hit in the
    // map's order wins.
    for (const auto& [id, machine] : machines)
        if (machine && machine->GetOrderType() == OrderType::BedOrder)
            if (TableChair* dirty = machine->GetDirtyTableChair()) return dirty;
    return nullptr;
}

bool KitchenwareControl::IsAllKitchenFullLevel() const
{
    // A destroyed machine counts as not full. With no machines at all the answer is true.
    return std::all_of(machines.begin(), machines.end(),
                       [](const auto& each) { return each.second && each.second->IsFullLevel(); });
}

int KitchenwareControl::GetStarLevelByKitchenLevel(int id, int level) const
{
    const KitchenwareConfig* config = ConfigMgr::Instance().dicKitchenware.Find(id);
    // The comma logs first and then yields 0 as the number of stars.
    if (!config) return core::CLog::Error(engine::Format("kitchenwareConfigs 不包含配置:{0}", id)), 0;
    return config->StarsAt(level);
}

std::string KitchenwareControl::GetKitchenwareIconResPath(int id) const
{
    const KitchenwareConfig* config = ConfigMgr::Instance().dicKitchenware.Find(id);
    return config ? config->IconRes : "";
}

std::string KitchenwareControl::GetKitchenwareNameByKitchenID(int id) const
{
    const KitchenwareConfig* config = ConfigMgr::Instance().dicKitchenware.Find(id);
    if (config) return core::Lang{config->FacilityName}.Value();
    core::CLog::Warning(engine::Format("未找到id {0} 厨具名称", id));
    return {};
}

bool KitchenwareControl::HasEmptyKitchenwareAtPos(const glm::vec3& position) const
{
    constexpr float kThere = 0.1f;
    return std::any_of(machines.begin(), machines.end(), [&](const auto& each) {
        const auto& machine = each.second;
        // Only machines not yet unlocked count, and the limit itself is excluded: 0.05 away is a
        // hit, 0.1 is not.
        return machine && machine->Level() == 0 && glm::distance(machine->GetTransform().Position(), position) < kThere;
    });
}

void KitchenwareControl::GetOfflineDatas(std::vector<KitchenwareOfflineData>& datas) const
{
    // What the caller had in the list is replaced. Machines still at level 0 are entered as well.
    datas.clear();
    for (const auto& [id, machine] : machines)
        if (machine) datas.push_back({machine->Price(), machine->ProductionTime()});
}

// --- what happens to them --------------------------------------------------------------------------------------

void KitchenwareControl::UnPackBox(int id)
{
    Kitchenware* machine = GetKitchenwareByKitchenwareID(id);
    if (!machine) return;
    machine->UnPack();
    auto& open = UnlockKitchenwareIDList;
    // Called for each further stage too, so the id is added only the first time.
    if (!Contains(open, id)) open.push_back(id);
}

Kitchenware* KitchenwareControl::MachineOf(int id) const
{
    const auto place = machines.find(id);
    // Differs from Find: a known id whose machine is gone gives null without a message, and an
    // unknown one is logged as an error.
    if (place != machines.end()) return place->second.Get();
    core::CLog::Error(engine::Format("Not find kitchenware:{0}", id));
    return nullptr;
}

void KitchenwareControl::OnLevelUp(int id)
{
    if (Kitchenware* machine = MachineOf(id)) machine->LevelUp();
}

void KitchenwareControl::OnLevelUpBreak(int id)
{
    // Takes the mark off the tag until something sets it again, such as the next change of gold.
    if (Kitchenware* machine = MachineOf(id)) machine->LevelUpBreak();
}

void KitchenwareControl::OnGoldChange(const engine::BigInteger&)
{
    // The amount sent is ignored; each machine compares its own cost with the player's gold, as
    // one change can decide for several.
    for (const auto& [id, machine] : machines)
        if (machine) machine->OnGoldRefresh();
}

void KitchenwareControl::OnClickCallback(engine::SceneObject& clicked)
{
    // The tap may hit a child object, so the machine is looked for upwards. Objects that belong to
    // none are ignored.
    if (auto* machine = clicked.GetComponentInParents<Kitchenware>()) machine->ShowDetailInfo();
}

}  // namespace game
