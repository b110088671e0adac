#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// What the machine under the program says of itself. A fact that it doesn't know is empty or 0.
struct Machine {
    static const std::string& Name();
    static const std::string& Model();
    static const std::string& ProcessorType();
    static int ProcessorCount();
    static int ProcessorMegahertz();
    static int MemoryMegabytes();
    static const std::string& OperatingSystem();  ///< with its version

    struct Battery {
        std::string status = "Unknown";  ///< "Charging", "Discharging", "NotCharging", "Full"
        float level = -1;                ///< 0…1; below 0 if there is none
    };
    static Battery GetBattery();
    static bool IsOnline();  ///< some network but its own is up

    struct DisplayMode {
        int width = 0, height = 0, refreshRate = 0;
    };
    static DisplayMode CurrentMode();
    static std::vector<DisplayMode> Modes();
    static float Brightness();
    static bool IsFullScreen();
    static bool HasMouse();
    static bool ShowsPointer();

    /// What the C library has handed out, and what it keeps from the system for that.
    struct Heap {
        std::int64_t used = 0, reserved = 0;
    };
    static Heap GetHeap();
};

}  // namespace engine
