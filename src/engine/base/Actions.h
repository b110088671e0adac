#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Single.h"

namespace engine {

/// What testers, tests and start-up options can make the program do, by name. Each layer adds its own; `--do`,
/// `--help` and the debug console all go through this one list.
struct Action {
    std::string name;
    std::string help;  ///< its arguments in capitals, a colon, what it does: "SECONDS: holds back every load"
    std::function<void(const std::vector<std::string>& arguments)> run;
};

class Actions : public Single<Actions> {
public:
    void Add(Action action) { all.push_back(std::move(action)); }
    const std::vector<Action>& All() const { return all; }
    /// A name and its arguments, separated by blanks. An unknown name is an error in the log, and false.
    bool Run(std::string_view line) const;

private:
    std::vector<Action> all;
};

}  // namespace engine
