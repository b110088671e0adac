/*
 * Reads and writes SDL's clipboard while its video part runs, and a string in memory otherwise.
 */
#include "engine/device/Clipboard.h"

#include <SDL.h>

namespace engine {
namespace {

std::string& OwnText()
{
    static std::string text;
    return text;
}

}  // namespace

std::string Clipboard::Text()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return OwnText();
    char* copied = SDL_GetClipboardText();
    std::string text = copied ? copied : "";
    // SDL hands over the buffer, so it is freed once copied.
    SDL_free(copied);
    return text;
}

void Clipboard::SetText(const std::string& text)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
    else
        OwnText() = text;
}

}  // namespace engine
