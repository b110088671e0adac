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

SoundDevice::SoundDevice() : mixer(kRate)
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    device = OpenLoudspeakers(mixer);
    if (device) SDL_PauseAudioDevice(device, 0);
}

SoundDevice::~SoundDevice()
{
    if (device) SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::unique_ptr<SoundDevice> SoundDevice::Open()
{
    std::unique_ptr<SoundDevice> opened(new SoundDevice);
    if (opened->device) return opened;
    Log::Warning("no sound: {}", SDL_GetError());
    return nullptr;
}

// A lost device goes on taking the sound, which nobody hears, until another one does.
void SoundDevice::Follow()
{
    constexpr double kBetweenTries = 2;  // seconds
    const double now = Clock::Unscaled();
    if (SDL_GetAudioDeviceStatus(device) != SDL_AUDIO_STOPPED || now < nextTry) return;
    nextTry = now + kBetweenTries;
    const SDL_AudioDeviceID other = OpenLoudspeakers(mixer);
    if (!other) return;
    SDL_CloseAudioDevice(std::exchange(device, other));
    SDL_PauseAudioDevice(device, 0);
}

}  // namespace engine
