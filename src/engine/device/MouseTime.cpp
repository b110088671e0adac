/*
 * Takes the X server's own times of mouse buttons and motion out of the raw notes that SDL passes
 * on once they are enabled.
 */
#include "engine/device/MouseTime.h"

#include <SDL.h>
#include <SDL_syswm.h>

namespace engine {

void AskForMouseTimes() { SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE); }

std::optional<double> MouseTime(const SDL_Event& event)
{
    if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return std::nullopt;
    const XEvent& note = event.syswm.msg->msg.x11.event;
    switch (note.type) {
        case ButtonPress:
        case ButtonRelease:
            // X counts milliseconds: 2500 becomes 2.5 seconds.
            return static_cast<double>(note.xbutton.time) * 1e-3;
        case MotionNotify:
            return static_cast<double>(note.xmotion.time) * 1e-3;
        default:
            return std::nullopt;
    }
}

}  // namespace engine
