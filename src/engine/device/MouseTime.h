#pragma once

#include <optional>

union SDL_Event;

namespace engine {

/// Has the desktop say when the mouse did something. What SDL says of it is when a frame asked.
void AskForMouseTimes();

/// In seconds, from the note that comes before each event of the mouse; none for any other event.
std::optional<double> MouseTime(const SDL_Event& event);

}  // namespace engine
