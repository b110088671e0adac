/*
 * Decides which badges show a red dot. Start creates the triggers of the present game, one for
 * each type; badges enter themselves under their types when they are created. A notice for one
 * type then asks the triggers again and redraws only badges whose answer has changed.
 */
#include "ui/reddots/RedDotModule.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"

namespace ui {

std::vector<RedDotModule::RedDotTrigger>& RedDotModule::Triggers()
{
    // Made at the first call, so it is ready even for code that runs before `main`.
    static std::vector<RedDotTrigger> all;
    return all;
}

void RedDotModule::Init(Arguments)
{
    engine::Log::Info("初始化RedDotModule完成");
    Ready();
}

void RedDotModule::Start()
{
    for (const auto& [gameName, redDotType, type] : Triggers()) {
        engine::Log::Info(type->FullName());
        if (gameName != core::AppSetting::MineGameName()) continue;
        // Makes an empty entry for a new type; a filled one means a duplicate, which is replaced
        // below, so the last one listed wins.
        auto& trigger = triggers[redDotType];
        if (trigger)
            core::CLog::Warning(
                fmt::format("RedDotModule---注册红点触发器时，检测到有红点类型【{}】有重复的触发器，"
                            "程序将使用最新的触发器",
                            redDotType));
        trigger = type->Create<RedDotTriggerBase>();
    }
}

void RedDotModule::NotifyAll(int redDotType, const RedDotArgsBase* args)
{
    const auto found = itemsByType.find(redDotType);
    if (found == itemsByType.end()) return;
    const auto& badges = found->second;
    for (std::size_t i = 0; i < badges.size(); ++i) {  // drawing one may add or remove others
        RedDotItemBase* badge = badges[i].Get();
        if (!badge) continue;
        // Asks all types of the badge, not just the one in the notice: another may still keep the
        // dot on.
        const bool shown = IsShown(badge->redDotTypes, args);
        if (std::exchange(badge->lastShown, shown) != shown) badge->RefreshRedDot(shown);
    }
}

bool RedDotModule::IsShown(const std::vector<int>& redDotTypes, const RedDotArgsBase* args) const
{
    return std::any_of(redDotTypes.begin(), redDotTypes.end(), [&](int redDotType) {
        const auto trigger = triggers.find(redDotType);
        // A type without a trigger counts as not shown.
        return trigger != triggers.end() && trigger->second->ShowRedDot(args);
    });
}

void RedDotModule::Register(RedDotItemBase& badge)
{
    for (const int redDotType : badge.redDotTypes) itemsByType[redDotType].emplace_back(badge);
}

void RedDotModule::Unregister(const RedDotItemBase& badge)
{
    // Looks through every type and clears out badges that are already gone as well.
    for (auto& [redDotType, badges] : itemsByType)
        std::erase_if(badges, [&](const auto& each) { return !each || each == &badge; });
}

void RedDotItemBase::CheckRedDot()
{
    // Draws in any case, even if nothing has changed, which gives a new badge its first look.
    lastShown = RedDotModule::I().IsShown(redDotTypes);
    RefreshRedDot(lastShown);
}

void RedDotItemBase::OnCreated()
{
    // Must come before Register, which enters the badge only under the types it has at that
    // moment.
    SaveRedDotTyoes();
    RedDotModule::I().Register(*this);
}

void RedDotItemBase::OnDestroyed()
{
    // The module may be gone before the badge, so it is looked up and not taken for granted.
    if (auto* module = core::GameFrameEntry::HaveModule<RedDotModule>()) module->Unregister(*this);
}

}  // namespace ui
