#include "engine/audio/SoundDevice.h"

#include <SDL.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <thread>

#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

TEST(SoundDevice, TheSoundMovesOnWhenItsDeviceIsLost)
{
    SDL_version version;
    SDL_GetVersion(&version);
    if (version.patch >= 50) GTEST_SKIP() << "a layer over SDL 3, which moves the sound by itself";
    const TemporaryFolder folder;
    const std::string heard = folder / "heard", pipe = folder / "pipe";
    signal(SIGPIPE, SIG_IGN);
    mkfifo(pipe.c_str(), 0600);
    const int listener = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", pipe.c_str(), 1);
    Player player;
    const auto device = SoundDevice::Open();
    ASSERT_TRUE(device);
    close(listener);  // now it is lost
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
