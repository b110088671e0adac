#include "engine/audio/SoundDevice.h"

#include <utility>

#include <SDL.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

constexpr int kRate = 48000;
constexpr int kBlock = 1024;  // 21 ms

void Fill(void* mixer, Uint8* bytes, int size)
{
    static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<glm::vec2*>(bytes), size / sizeof(glm::vec2)});
}

/// 0 if there is none. It begins to take the sound when it is no longer paused.
SDL_AudioDeviceID OpenLoudspeakers(Mixer& mixer)
{
    const SDL_AudioSpec wanted{
        .freq = kRate, .format = AUDIO_F32SYS, .channels = 2, .samples = kBlock, .callback = &Fill, .userdata = &mixer};
    return SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

}  // namespace

SoundDevice::SoundDevice()
{
    Open();
    if (!device) Log::Warning("no sound: {}", SDL_GetError());
    // Only this kind is looked for from now on. Where nothing is heard yet, that is a sound server, as PipeWire is too:
    // it answers at once or isn't there, while each look for a card prints errors and can take a tenth of a second.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, device ? SDL_GetCurrentAudioDriver() : "pulseaudio");
    if (!device) SDL_AudioQuit();
}

SoundDevice::~SoundDevice()
{
    Close();
    SDL_AudioQuit();
}

/// SDL begins anew each time, or it wouldn't find a sound server that has done so.
void SoundDevice::Open()
{
    if (SDL_AudioInit(nullptr) != 0) return;
    device = OpenLoudspeakers(mixer.emplace(kRate));
    if (device)
        SDL_PauseAudioDevice(device, 0);
    else
        mixer.reset();
}

void SoundDevice::Close()
{
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
    mixer.reset();
}

void SoundDevice::Follow()
{
    constexpr double kBetweenTries = 2;  // seconds
    const double now = Clock::Unscaled();
    if (device) {
        // Not at once: a sound server that is just starting can keep SDL waiting for half a minute.
        nextTry = now + kBetweenTries;
        if (SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) Close();
    } else if (now >= nextTry && SDL_GetNumAudioDevices(0) != 0) {  // 0: SDL itself waits for a card
        nextTry = now + kBetweenTries;
        Open();
    }
}

}  // namespace engine
