#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/base/Payload.h"

namespace sdk {

/// What the platform says when it is asked, by the Java method's name ("platform.json"):
///
///     "isShowPolicy": true                                            a value
///     "getOnlineConfigParams": { "pingjia2020": "2.5" }               one for each first argument
///     "redeemOffCodeStatic": { "callback": "redeemOffCodeCallback", "delay": 0.5, "data": { "code": 1 } }
///
/// The last form answers later, by a message; a list of them sends one after the other. "{0}" stands for the first
/// argument.
class Answers {
public:
    /// Entries that are already there are replaced. False if there is no such file.
    bool Read(const std::string& path);
    /// For this run. The text may be JSON.
    void Set(const std::string& method, const std::string& text);
    /// None if it says nothing of that method, or nothing for that argument.
    engine::Value Find(std::string_view method, std::span<const engine::Value> arguments) const;

    /// One message of the platform.
    struct Message {
        std::string callback, text;
        double delay = 0;
    };
    /// Empty for an answer that is a value.
    static std::vector<Message> Messages(const engine::Value& answer, const std::string& argument);

private:
    engine::Payload entries;
};

}  // namespace sdk
