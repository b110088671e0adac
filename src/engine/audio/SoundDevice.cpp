#include "engine/audio/SoundDevice.h"

#include <filesystem>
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

/// Grows when a sound card is plugged in.
std::ptrdiff_t CountCardFiles()
{
    std::error_code none;
    const std::filesystem::directory_iterator files("/dev/snd", none);
    return std::distance(begin(files), end(files));
}

}  // namespace

SoundDevice::SoundDevice() : cardFiles(CountCardFiles())
{
    Open();
    if (device) return;
    Log::Warning("no sound: {}", SDL_GetError());
    SDL_AudioQuit();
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
    if (!device) return mixer.reset();
    SDL_PauseAudioDevice(device, 0);
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());  // if it is lost, others of its kind are looked for
    wasHeard = true;
}

/// Before anything was heard. A sound server, which PipeWire is too, answers at once or isn't there, while each look
/// for a card prints errors and can take a tenth of a second: so only for a new one.
void SoundDevice::ChooseWhatToLookFor()
{
    const auto before = std::exchange(cardFiles, CountCardFiles());
    SDL_SetHint(SDL_HINT_AUDIODRIVER, cardFiles > before ? "alsa" : "pulseaudio");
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
    } else if (now >= nextTry && !(wasHeard && SDL_GetNumAudioDevices(0) == 0)) {  // 0: SDL itself waits for a card
        nextTry = now + kBetweenTries;
        if (!wasHeard) ChooseWhatToLookFor();
        Open();
    }
}

}  // namespace engine
