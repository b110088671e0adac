#pragma once

#include "engine/base/Log.h"

/// Keeps lines that a test provokes on purpose out of its output.
struct QuietLog {
    QuietLog() { engine::Log::SetConsole(false); }
    ~QuietLog() { engine::Log::SetConsole(true); }
};
