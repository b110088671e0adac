#pragma once

#include "engine/base/FrameworkException.h"

namespace core {

/// Pixels as lengths on the screen.
struct Converter {
    static inline float ScreenDpi = 0;  ///< set by the common settings

    static float GetInchesFromPixels(float pixels) { return pixels / Density(); }
    static float GetCentimetersFromPixels(float pixels) { return 2.54f * pixels / Density(); }

private:
    static float Density()
    {
        if (ScreenDpi <= 0) throw engine::FrameworkException("You must set screen DPI first.");
        return ScreenDpi;
    }
};

}  // namespace core
