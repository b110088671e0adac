#pragma once

#include "console/IDebuggerWindow.h"

namespace console {

struct BuiltinWindow {
    const char* path;
    std::shared_ptr<IDebuggerWindow> window;
};

/// The console's own pages but for the log, in the order of its toolbars.
std::vector<BuiltinWindow> MakeBuiltinWindows();

}  // namespace console
