#pragma once

#include "sdk/ReportManager.h"

namespace sdk {

/// One event by its name, with the properties that are filled.
class Report {
public:
    explicit Report(std::string_view name) : name(name) {}
    Report& With(std::string_view property, const engine::Value& value)
    {
        json += json.empty() ? "{" : ",";
        engine::AppendJson(json, property);
        json += ':';
        engine::AppendJson(json, std::string_view(value.ToText()));
        return *this;
    }
    Report& InMode() { return With("mode_name", core::AppSetting::mineGameModelName); }
    void Send() const { ReportManager::OnNewEvent(name, json.empty() ? json : json + "}"); }

private:
    std::string name, json;
};

}  // namespace sdk
