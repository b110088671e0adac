#include "engine/audio/SoundDevice.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

TEST(SoundDevice, TheSoundMovesOnWhenItsDeviceIsLost)
{
    const TemporaryFolder folder;
    const std::string heard = folder / "heard";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);  // takes nothing, and is lost at once
    Player player;
    const auto device = SoundDevice::Open();
    ASSERT_TRUE(device);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    for (int i = 0; i < 2000 && Files::Size(heard) == 0; ++i) {
        player.Frame({.passed = 1});
        device->Follow();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    EXPECT_GT(Files::Size(heard), 0);
    unsetenv("SDL_AUDIODRIVER");
    unsetenv("SDL_DISKAUDIOFILE");
}

}  // namespace
}  // namespace engine
