#include "engine/audio/SoundDevice.h"

#include <SDL.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <thread>

#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

/// The loudspeakers are a file.
class SoundDeviceTest : public testing::Test {
protected:
    ~SoundDeviceTest() override
    {
        unsetenv("SDL_AUDIODRIVER");
        unsetenv("SDL_DISKAUDIOFILE");
    }
    void Connect(const std::string& file)
    {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    }
    bool IsHeard(SoundDevice& device)
    {
        for (int i = 0; i < 2000 && Files::Size(heard) == 0; ++i) {
            player.Frame({.passed = 1});
            device.Follow();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return Files::Size(heard) > 0;
    }

    const TemporaryFolder folder;
    const std::string heard = folder / "heard";
    Player player;
};

TEST_F(SoundDeviceTest, LoudspeakersThatComeLaterAreFound)
{
    setenv("SDL_AUDIODRIVER", "none yet", 1);
    const QuietLog log;
    SoundDevice device;
    device.Follow();
    Connect(heard);
    EXPECT_TRUE(IsHeard(device));
}

TEST_F(SoundDeviceTest, TheSoundMovesOnWhenItsDeviceIsLost)
{
    SDL_version version;
    SDL_GetVersion(&version);
    if (version.patch >= 50) GTEST_SKIP() << "a layer over SDL 3, which moves the sound by itself";
    const std::string pipe = folder / "pipe";
    signal(SIGPIPE, SIG_IGN);
    mkfifo(pipe.c_str(), 0600);
    const int listener = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    Connect(pipe);
    SoundDevice device;
    close(listener);  // now it is lost
    Connect(heard);
    EXPECT_TRUE(IsHeard(device));
}

}  // namespace
}  // namespace engine
