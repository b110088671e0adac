#pragma once

#include <algorithm>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "RunProgram.h"
#include "TestPaths.h"
#include "engine/base/BigInteger.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "game/base/tables/LevelTables.h"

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

/// The rows of one of the game's tables.
template <class Row>
std::vector<Row> ReadTable()
{
    const std::string file = TestFile(fmt::format("../content/Data/Config/{}.json", engine::TypeOf<Row>().Name()));
    return engine::ReadRecord<core::UnSerialization<Row>>(*engine::Files::ReadText(file))->Datas;
}

/// A level's first gold, and what has come since.
inline std::string GoldOf(int level, const engine::BigInteger& earned = 0)
{
    const auto levels = ReadTable<game::LevelConfig>();
    return engine::ToText(std::ranges::find(levels, level, &game::LevelConfig::ID)->InitGoldNum + earned);
}

/// How the action "state" begins: "level 1, gold 600,".
inline std::string StateOf(int level, const engine::BigInteger& earned = 0)
{
    return fmt::format("level {}, gold {},", level, GoldOf(level, earned));
}

}  // namespace app
