#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/settings/AppSetting.h"
#include "engine/base/Value.h"

namespace sdk {

/// One event for the analysts: its name, the game's, and the properties that are filled.
class Report {
public:
    explicit Report(std::string_view name) : name(name) { With("game_name", core::AppSetting::MineGameName()); }
    Report& With(std::string_view property, const engine::Value& value)
    {
        properties.emplace_back(property, value.ToText());
        return *this;
    }
    /// With the mode that is being played.
    Report& InMode() { return With("mode_name", core::AppSetting::mineGameModelName); }
    std::string ToText() const;

private:
    std::string name;
    std::vector<std::pair<std::string, std::string>> properties;
};

/// Hands events to the platform. Here each is a line in the log.
class ReportManager {
public:
    static ReportManager& I()
    {
        static ReportManager one;
        return one;
    }
    void ReportGMToolOpen() {}
    static void Send(const Report& report);

    static void StartMineGame() { Send(Report("start")); }
    static void StartGameModel(core::MineGameModel mode);
    static void ReportGamePlayTime(int seconds) { Send(Report("gaming").With("_duration", seconds)); }
    static void ReportGMLogOpen() { Send(Report("activity_start").With("activity_name", "gmtool_showlog")); }
    static void ReportLoginUserIDChange(const std::string& from, const std::string& to);
    static void Reportclient_error(int id, const std::string& text);
    static void ReportSaveUserData(const std::string& player);
};

}  // namespace sdk
