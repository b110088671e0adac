/*
 * Calls the given function when Xlib loses its display, just before Xlib exits.
 */
#include "engine/device/LostDisplay.h"

#include <X11/Xlib.h>

namespace engine {
namespace {

void (*lastCall)() = nullptr;

}  // namespace

void BeforeDisplayIsLost(void (*call)())
{
    lastCall = call;
    XSetIOErrorHandler([](Display*) { return lastCall(), 0; });
}

}  // namespace engine
