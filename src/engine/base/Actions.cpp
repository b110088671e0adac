/*
 * Splits a line at blanks, finds the first action named exactly like the first word and hands it
 * the other words.
 */
#include "engine/base/Actions.h"

#include <sstream>

#include "engine/base/Log.h"

namespace engine {

bool Actions::Run(std::string_view line) const
{
    std::istringstream words{std::string(line)};
    std::string name, word;
    std::vector<std::string> arguments;
    words >> name;
    while (words >> word) arguments.push_back(word);

    for (const Action& action : all) {
        if (action.name != name) continue;
        try {
            action.run(arguments);
        } catch (...) {
            Log::Exception(action.name, std::current_exception());
        }
        // Also after an exception: true means that the name was known, not that the action
        // succeeded.
        return true;
    }
    Log::Error("no action \"{}\"", name);
    return false;
}

}  // namespace engine
