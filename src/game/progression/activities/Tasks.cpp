/*
 * Judges and words the tasks, one class for each kind. The base class does the common part: it
 * looks up the rows and turns the condition text into numbers, then hands these to IsDone and
 * Describe of the kind. Place 0 of a condition is the kind's number, so the kinds read what they
 * want from place 1 on; a condition that is too short makes at() throw.
 */
#include "game/progression/activities/Tasks.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"

namespace game {
namespace {

std::string MachineName(int id)
{
    const KitchenwareConfig* machine = ConfigMgr::Instance().dicKitchenware.Find(id);
    return machine ? core::Lang{machine->FacilityName}.Value() : "";
}

}  // namespace

// Claims are asked first: a claimed task stays Claimed whatever the machines say. The rest is
// worked out anew at each call.
TaskState BaseTask::GetTaskState(int taskId) const
{
    if (PlayerDataControl::I().TaskIsBeClaimed(taskId)) return TaskState::Claimed;
    const TaskConfig* task = ConfigMgr::Instance().dicTask.Find(taskId);
    if (!task) return TaskState::None;
    return IsDone(Numbers(task->TaskCondition)) ? TaskState::Completed : TaskState::InProgress;
}

std::string BaseTask::GetTaskDes(const std::string& condition) const
{
    // The wording belongs to the kind, not to the task; the task only fills its places with
    // numbers and names.
    const TaskConditionConfig* kind = ConfigMgr::Instance().dicTaskCondition.Find(ID);
    return kind ? Describe(core::Lang{kind->TaskDes}.Value(), Numbers(condition)) : "";
}

std::string BaseTask::GetTaskReward(const std::string& reward)
{
    // The count is kept as text: a reward ending in "_20" shows the icon and below it "x20".
    const auto parts = engine::Split(reward, '_');
    return engine::Format(
        "{0}\nx{1}", GameDefine::GetPropIcon(Numbers(reward).front(), LevelControl::I().IsInActivity()), parts.back());
}

bool TaskUnlockKitchenware::IsDone(const Condition& condition) const
{
    // A machine counts as open from level 1.
    return PlayerDataControl::I().KitchenwareIsLevelTo(condition.at(1), 1);
}
std::string TaskUnlockKitchenware::Describe(const std::string& text, const Condition& condition) const
{
    return engine::Format(text, MachineName(condition.at(1)));
}

bool TaskUpgradeKitchenware::IsDone(const Condition& condition) const
{
    return PlayerDataControl::I().KitchenwareIsLevelTo(condition.at(1), condition.at(2));
}
std::string TaskUpgradeKitchenware::Describe(const std::string& text, const Condition& condition) const
{
    return engine::Format(text, MachineName(condition.at(1)), condition.at(2));
}

bool TaskUpgradeAllKitchenware::IsDone(const Condition& condition) const
{
    const PlayerDataControl& player = PlayerDataControl::I();
    // The level alone isn't enough: the activity's machines must also pass the unlock check.
    return player.IsUnlockActivityKitchenware() && player.AllKitchenwareIsLevelTo(condition.at(1), true);
}
std::string TaskUpgradeAllKitchenware::Describe(const std::string& text, const Condition& condition) const
{
    return engine::Format(text, condition.at(1));
}

}  // namespace game
