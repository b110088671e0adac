/*
 * Reads the system's wall clock, which can jump when somebody sets it.
 */
#include "engine/device/Host.h"

#include <chrono>

namespace engine {

std::int64_t Host::MachineClock()
{
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace engine
