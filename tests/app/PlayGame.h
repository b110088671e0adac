#pragma once

#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "RunProgram.h"
#include "TestPaths.h"

namespace app {

/// All lines with this text in them.
inline std::string LinesWith(std::string_view text, const std::string& output)
{
    std::istringstream lines(output);
    std::string found;
    for (std::string line; std::getline(lines, line);)
        if (line.find(text) != std::string::npos) found += line + "\n";
    return found;
}

/// Plays headless with the actions, such as "3 gold 500". The program may come with further options.
inline std::string PlayCommand(const std::string& data, int seconds, const std::vector<std::string>& orders,
                               const std::string& program)
{
    std::string command = program + " --headless --seed 1 --seconds " + std::to_string(seconds) + " --data " + data;
    for (const std::string& order : orders) command += " --do \"" + order + "\"";
    return command;
}

inline ProgramRun Play(const std::string& data, int seconds, const std::vector<std::string>& orders,
                       const std::string& program = BuildFolder() + "/bin/cats")
{
    return RunProgram(PlayCommand(data, seconds, orders, program));
}

}  // namespace app
