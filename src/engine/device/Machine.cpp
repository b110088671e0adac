/*
 * Describes the computer and its present state from system files, SDL and the C library. Names,
 * model, processor and system are read at the first question and kept for the run, while battery,
 * network, display and heap are asked anew. Questions about the display first check that SDL's
 * video part runs, so a run without a window gets plain default answers.
 */
#include "engine/device/Machine.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <sys/socket.h>
#include <sys/utsname.h>

#include <fstream>

#include "engine/base/Text.h"

namespace engine {
namespace {

/// What follows a key in a file of lines such as "model name : Fast 3000" or "PRETTY_NAME="Linux"".
std::string LineOf(const char* path, std::string_view key, char separator)
{
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with(key)) continue;
        // For PRETTY_NAME="Linux" the separator is at 11, `from` becomes 13 and `to` 17, which
        // leaves the five letters without their quotes.
        const std::size_t from = line.find_first_not_of(" \t\"", line.find(separator) + 1);
        const std::size_t to = line.find_last_not_of(" \t\"");
        // A key with nothing behind it gives an empty text, like a missing key or file.
        return from == std::string::npos || to < from ? "" : line.substr(from, to - from + 1);
    }
    return "";
}

std::string FirstLineOf(const char* path)
{
    std::string line;
    // If the file can't be opened, the line stays empty.
    std::getline(std::ifstream(path), line);
    return line;
}

utsname SystemNames()
{
    utsname names{};
    uname(&names);
    return names;
}

bool HasVideo() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

/// The one window of the program.
SDL_Window* Window() { return HasVideo() ? SDL_GL_GetCurrentWindow() : nullptr; }

Machine::DisplayMode ToMode(const SDL_DisplayMode& mode) { return {mode.w, mode.h, mode.refresh_rate}; }

}  // namespace

const std::string& Machine::Name()
{
    static const std::string name = SystemNames().nodename;
    return name;
}

const std::string& Machine::Model()
{
    static const std::string model = FirstLineOf("/sys/class/dmi/id/product_name");
    return model;
}

const std::string& Machine::ProcessorType()
{
    static const std::string type = LineOf("/proc/cpuinfo", "model name", ':');
    return type;
}

int Machine::ProcessorCount() { return SDL_GetCPUCount(); }

int Machine::ProcessorMegahertz()
{
    // The clock rate as it was at the first question, without its fraction; 0 if the line is
    // missing or no number.
    static const int megahertz = static_cast<int>(ParseFloat(LineOf("/proc/cpuinfo", "cpu MHz", ':')).value_or(0));
    return megahertz;
}

int Machine::MemoryMegabytes() { return SDL_GetSystemRAM(); }

const std::string& Machine::OperatingSystem()
{
    static const std::string system =
        LineOf("/etc/os-release", "PRETTY_NAME", '=') + ", " + SystemNames().sysname + " " + SystemNames().release;
    return system;
}

Machine::Battery Machine::GetBattery()
{
    int percent = -1;
    const SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
    // Indexed by SDL's power state, so the order must follow that enum: 0 is unknown, 3 is
    // charging.
    const char* names[] = {"Unknown", "Discharging", "NotCharging", "Charging", "Full"};
    // 57 percent becomes 0.57; -1 stays the mark for an unknown charge.
    return {names[state], percent < 0 ? -1 : static_cast<float>(percent) / 100};
}

bool Machine::IsOnline()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return false;
    bool isOnline = false;
    for (const ifaddrs* each = first; each; each = each->ifa_next) {
        // Linux lists a packet entry even for an interface without a network address, so those
        // don't count.
        const bool hasAddress = each->ifa_addr && each->ifa_addr->sa_family != AF_PACKET;
        // Both flags are masked but only one may be set: the interface runs and isn't the
        // loopback. Nothing is sent, so this doesn't tell whether a server can be reached.
        isOnline |= hasAddress && (each->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
    }
    freeifaddrs(first);
    return isOnline;
}

Machine::DisplayMode Machine::CurrentMode()
{
    SDL_DisplayMode mode{};
    const bool known = HasVideo() && SDL_GetCurrentDisplayMode(0, &mode) == 0;
    return known ? ToMode(mode) : DisplayMode();
}

std::vector<Machine::DisplayMode> Machine::Modes()
{
    std::vector<DisplayMode> modes;
    const int count = HasVideo() ? SDL_GetNumDisplayModes(0) : 0;
    SDL_DisplayMode mode{};
    // A mode that SDL can't read is left out, so the list may be shorter than `count`.
    for (int i = 0; i < count; ++i)
        if (SDL_GetDisplayMode(0, i, &mode) == 0) modes.push_back(ToMode(mode));
    return modes;
}

float Machine::Brightness()
{
    SDL_Window* window = Window();
    return window ? SDL_GetWindowBrightness(window) : 0;
}

bool Machine::IsFullScreen()
{
    // The window comes from the current GL context; without one the answer is false.
    SDL_Window* window = Window();
    return window && (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
}

bool Machine::HasMouse() { return HasVideo() && SDL_GetMouseFocus(); }
// The query value asks for the pointer's state without changing it.
bool Machine::ShowsPointer() { return HasVideo() && SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE; }

Machine::Heap Machine::GetHeap()
{
    const auto info = mallinfo2();
    // Large blocks are mapped outside the arena, so they are added both to the bytes in use and to
    // the total.
    return {static_cast<std::int64_t>(info.uordblks + info.hblkhd),
            static_cast<std::int64_t>(info.arena + info.hblkhd)};
}

}  // namespace engine
