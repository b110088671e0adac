/*
 * Turns events of the game into analytics reports and hands them to sdk::ReportManager. Every
 * report starts from Event, which puts the game's name in, and the helpers add the fields that a
 * family of events shares. Nothing is kept between calls: the level is read from LevelControl at
 * the moment of sending, unless the caller passes one. The strings are keys for the receiving
 * side, so changing one splits the data from what was sent under the old key.
 */
#include "game/flow/ReportControl.h"

#include "core/settings/AppSetting.h"
#include "game/flow/LevelControl.h"
#include "sdk/ReportManager.h"

namespace game {
namespace {

// Goes out as mode_name with the item events and with game_complete, so those can be matched by
// the same value.
constexpr const char* kMode = "LevelModel";

// The report is returned by value, and callers chain their own fields onto it before it is sent.
sdk::Report Event(const char* name) { return sdk::Report(name).With("game_name", core::AppSetting::MineGameName()); }

// Read at the time of the call: an event about a level has to be reported before the current level
// changes, or it is counted for the next one.
int CurrentLevel() { return LevelControl::I().CurLevelId(); }
void SendLevel(const char* name, int level) { sdk::ReportManager::Send(Event(name).With("mode_level", level)); }

// The amount and the total travel as text, so they aren't bound to the range of an integer. They
// are sent as activity_mode1 and activity_mode2, the kind as the number of its enum value.
void SendItem(const char* name, int item, const std::string& amount, const std::string& total, ReportType type,
              int quality)
{
    sdk::ReportManager::Send(Event(name)
                                 .With("mode_name", kMode)
                                 .With("mode_level", CurrentLevel())
                                 .With("activity_mode1", amount)
                                 .With("activity_mode2", total)
                                 .With("item_id", item)
                                 .With("develop_type", static_cast<int>(type))
                                 .With("item_type1", quality));
}

// The name goes into activity_mode and the id into activity_param: activity 3 is sent with
// activity_param 3.
void SendActivity(const char* name, int activity, const std::string& activityName)
{
    sdk::ReportManager::Send(Event(name).With("activity_mode", activityName).With("activity_param", activity));
}

}  // namespace

void ReportControl::Report_game_start() { SendLevel("game_start", CurrentLevel()); }
void ReportControl::Report_game_fail() { SendLevel("game_fail", CurrentLevel()); }
void ReportControl::Report_game_revive() { SendLevel("game_revive", CurrentLevel()); }
// Takes the level from the caller, so it can name another one than the current; start, fail and
// revive can't.
void ReportControl::Report_game_skip(int level) { SendLevel("game_skip", level); }
// Carries no level, only the game's name.
void ReportControl::Report_game_quit() { sdk::ReportManager::Send(Event("game_quit")); }

// The duration is expected in seconds and passed on unchanged.
void ReportControl::Report_game_complete(int seconds)
{
    sdk::ReportManager::Send(
        Event("game_complete").With("mode_level", CurrentLevel()).With("mode_name", kMode).With("_duration", seconds));
}

// Gains and costs have the same fields and differ only in the event's name, so an amount needs no
// sign to tell them apart.
void ReportControl::Report_item_get(int item, const std::string& amount, const std::string& total, ReportType type,
                                    int quality)
{
    SendItem("item_get", item, amount, total, type, quality);
}

void ReportControl::Report_item_cost(int item, const std::string& amount, const std::string& total, ReportType type,
                                     int quality)
{
    SendItem("item_cost", item, amount, total, type, quality);
}

// Built apart from SendItem because a use has neither an amount nor a total.
void ReportControl::Report_item_use(int item, ReportType type, int quality)
{
    sdk::ReportManager::Send(Event("item_use")
                                 .With("mode_name", kMode)
                                 .With("mode_level", CurrentLevel())
                                 .With("item_id", item)
                                 .With("develop_type", static_cast<int>(type))
                                 .With("item_type1", quality));
}

void ReportControl::Report_develop_unlock(const std::string& name, ReportType type)
{
    // The type is sent as a bare number, so reordering the values of ReportType would change the
    // meaning of later reports.
    sdk::ReportManager::Send(
        Event("develop_unlock").With("develop_name", name).With("develop_type", static_cast<int>(type)));
}

void ReportControl::Report_develop_levelup(const std::string& name, int level, ReportType type)
{
    sdk::ReportManager::Send(Event("develop_levelup")
                                 .With("develop_name", name)
                                 .With("develop_lv", level)
                                 .With("develop_type", static_cast<int>(type)));
}

void ReportControl::Report_activity_warmup(int activity, const std::string& name)
{
    SendActivity("activity_warmup", activity, name);
}
void ReportControl::Report_activity_unlock(int activity, const std::string& name)
{
    SendActivity("activity_unlock", activity, name);
}
void ReportControl::Report_activity_enter(int activity, const std::string& name)
{
    SendActivity("activity_enter", activity, name);
}
void ReportControl::Report_activity_complete(int activity, const std::string& name)
{
    SendActivity("activity_complete", activity, name);
}

// The three numbers are passed on in order without being interpreted: 5, 6 and 7 arrive as
// activity_param1, 2 and 3.
void ReportControl::Report_activity_reward(int activity, int a, int b, int c, const std::string& name)
{
    sdk::ReportManager::Send(Event("activity_reward")
                                 .With("activity_mode", name)
                                 .With("activity_param", activity)
                                 .With("activity_param1", a)
                                 .With("activity_param2", b)
                                 .With("activity_param3", c));
}

void ReportControl::Report_resume_request() { sdk::ReportManager::Send(Event("resume_request")); }
void ReportControl::Report_resume_success() { sdk::ReportManager::Send(Event("resume_success")); }

}  // namespace game
