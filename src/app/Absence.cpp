/*
 * Plays an absence over two frames: the action sets `leaving`, and Play reports the lost focus,
 * then in the next frame the return.
 */
#include "app/Absence.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace app {

void Absence::AddActions(engine::Actions& actions)
{
    const auto leave = [this](const std::vector<std::string>& arguments) {
        const auto seconds = arguments.size() == 1 ? engine::ParseInteger(arguments[0]) : std::nullopt;
        if (!seconds) return engine::Log::Error("away needs a number of seconds");
        leaving = *seconds * 1000;
    };
    actions.Add({"away", "SECONDS: loses the focus, and gains it so much later", leave});
}

void Absence::Play(engine::FrameInput& frame)
{
    if (away != 0) frame.notices.push_back(engine::Notice::FocusGained);
    if (leaving != 0) frame.notices.push_back(engine::Notice::FocusLost);
    // After "away 5" the first frame moves 5000 from `leaving` to `away`; the second adds it to
    // `ahead`, which shifts the later frames too.
    ahead += std::exchange(away, std::exchange(leaving, 0));
    frame.utcMilliseconds += ahead;
}

}  // namespace app
