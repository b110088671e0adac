/*
 * Copies text and opens web links through SDL while the desktop is on, and otherwise keeps both
 * inside the program.
 */
#include "engine/device/SystemServices.h"

#include <SDL.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

/// Anything else might start a program or open a file.
bool IsWebAddress(const std::string& address)
{
    const std::string lower = ToLower(address);
    const std::size_t host = lower.starts_with("http://") ? 7 : lower.starts_with("https://") ? 8 : 0;
    return host != 0 && host < address.size() &&
           std::none_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 0x7F; });
}

}  // namespace

std::string SystemServices::Clipboard() const
{
    if (!desktop) return clipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    // SDL hands over its text to be freed, so it is copied first.
    SDL_free(text);
    return copy;
}

void SystemServices::SetClipboard(const std::string& text)
{
    clipboard = text;
    if (desktop) SDL_SetClipboardText(text.c_str());
}

bool SystemServices::OpenLink(const std::string& address)
{
    // Without the desktop a valid address counts as opened.
    const bool opened = IsWebAddress(address) && (!desktop || SDL_OpenURL(address.c_str()) == 0);
    if (opened)
        Log::Info("opened {}", address);
    else
        Log::Warning("can't open \"{}\"", address);
    return opened;
}

}  // namespace engine
