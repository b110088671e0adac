#pragma once

#include <gmock/gmock.h>

#include "engine/base/Log.h"

/// Keeps the lines of the log out of the test's output. Errors that nobody has taken fail the test.
class LogLines : public engine::Tracked {
public:
    LogLines()
    {
        engine::Log::SetConsole(false);
        engine::Log::AddObserver(engine::Log::Observer::To<&LogLines::Add>(this));
    }
    ~LogLines() override
    {
        engine::Log::RemoveObserver(engine::Log::Observer::To<&LogLines::Add>(this));
        engine::Log::SetConsole(true);
        EXPECT_THAT(errors, testing::IsEmpty());
    }
    std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }
    std::vector<std::string> all;

private:
    void Add(const engine::LogLine& line)
    {
        all.push_back(line.text);
        if (line.kind != engine::LogKind::Log && line.kind != engine::LogKind::Warning) errors.push_back(line.text);
    }
    std::vector<std::string> errors;
};
