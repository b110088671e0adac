#include "engine/device/EndSignals.h"

#include <csignal>

namespace engine {
namespace {

volatile std::sig_atomic_t asked = 0;

}  // namespace

EndSignals::EndSignals()
{
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})  // the last one: its terminal was closed
        if (std::signal(signal, [](int) { asked = 1; }) == SIG_IGN) std::signal(signal, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);  // whoever reads the log may end first
}

bool EndSignals::Asked()
{
    const bool now = asked;
    asked = 0;
    return now;
}

}  // namespace engine
