#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Value.h"

namespace sdk {

/// One event for the analysts: its name, and the properties that are filled.
class Report {
public:
    explicit Report(std::string_view name) : name(name) {}
    Report& With(std::string_view property, const engine::Value& value)
    {
        properties.emplace_back(property, value.ToText());
        return *this;
    }
    std::string ToText() const;

private:
    std::string name;
    std::vector<std::pair<std::string, std::string>> properties;
};

/// Hands events to the platform. Here each is a line in the log.
class ReportManager {
public:
    static void Send(const Report& report);
};

}  // namespace sdk
