#include <gtest/gtest.h>

#include <cstring>

#include "engine/Player.h"
#include "engine/assets/BundleFile.h"
#include "engine/audio/Wave.h"

namespace engine {
namespace {

constexpr int kRate = 1000;

/// A sound file of which each sample is a thousandth louder than the last.
std::shared_ptr<AudioClip> Rising(float seconds)
{
    const auto count = static_cast<std::uint32_t>(seconds * kRate);
    struct Header {
        char riff[4] = {'R', 'I', 'F', 'F'};
        std::uint32_t size;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t formatSize = 16;
        std::uint16_t floats = 3, channels = 1;
        std::uint32_t rate = kRate, bytesPerSecond = kRate * 4;
        std::uint16_t frame = 4, bits = 32;
        char data[4] = {'d', 'a', 't', 'a'};
        std::uint32_t dataSize;
    } header{.size = 36 + count * 4, .dataSize = count * 4};
    std::string bytes(reinterpret_cast<const char*>(&header), sizeof header);
    for (std::uint32_t i = 0; i < count; ++i) {
        const float sample = static_cast<float>(i) / 1000;
        bytes.append(reinterpret_cast<const char*>(&sample), 4);
    }
    return std::static_pointer_cast<AudioClip>(ReadAudioClip({.name = "rising", .kind = ".wav", .bytes = bytes}));
}

class AudioTest : public testing::Test {
protected:
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i) player.Frame({.passed = 0.125});
    }
    /// A frame in which no time passes.
    void Settle() { player.Frame({.passed = 0}); }

    Player player;
    AudioSource& source = SceneObject::Create("radio").AddComponent<AudioSource>();
};

/// What is heard next, an eighth of a second at a time.
glm::vec2 Hear(Mixer& mixer)
{
    glm::vec2 block[kRate / 8];
    mixer.Mix(block);
    return block[0];
}

TEST_F(AudioTest, ASoundLastsAsLongAsItsClipWithoutAnyDevice)
{
    source.SetClip(Rising(1));
    source.SetTime(0.5f);
    source.Play();
    Run(3);
    EXPECT_TRUE(source.Playing());
    EXPECT_FLOAT_EQ(source.Time(), 0.875f);
    source.Pause();
    Run(20);
    EXPECT_FALSE(source.Playing());
    source.Resume();
    EXPECT_TRUE(source.Playing());
    Run(1);
    EXPECT_FALSE(source.Playing());
    EXPECT_FLOAT_EQ(source.Time(), 1);

    source.SetLoop(true);
    source.Play();
    Run(10);
    EXPECT_TRUE(source.Playing());
    EXPECT_FLOAT_EQ(source.Time(), 0.25f);
}

TEST_F(AudioTest, TimeWithoutFocusIsNotHeardAndEndsNoSound)
{
    Mixer mixer(kRate);
    source.SetClip(Rising(1));
    source.Play();
    player.Frame({.passed = 0.125, .notices = {Notice::FocusLost}});
    Hear(mixer);  // fades out
    EXPECT_EQ(Hear(mixer), glm::vec2(0));
    player.Frame({.passed = 60, .notices = {Notice::FocusGained}});
    EXPECT_TRUE(source.Playing());
    EXPECT_FLOAT_EQ(source.Time(), 0.125f);
}

TEST_F(AudioTest, TheMixerPlaysFromThePositionThatWasSetAndRoundAgain)
{
    Mixer mixer(kRate);
    source.SetClip(Rising(0.5f));
    source.SetLoop(true);
    source.SetVolume(0.5f);
    source.SetTime(0.25f);
    source.Play();
    Settle();
    for (const float heard : {0.250f, 0.375f, 0.0f, 0.125f}) EXPECT_NEAR(Hear(mixer).x, heard / 2, 0.001f) << heard;
    source.SetTime(0.4f);
    Settle();
    Hear(mixer);  // the place before fades out
    EXPECT_NEAR(Hear(mixer).x, (0.4f + 0.125f - 0.5f) / 2, 0.001f);
}

TEST_F(AudioTest, ASoundGoesOnInTheNextMixerFromWhereItIsByThen)
{
    source.SetClip(Rising(1));
    source.Play();
    {
        Mixer lost(kRate);
        Run(1);
        Hear(lost);
    }
    Run(2);
    Mixer mixer(kRate);
    Settle();
    EXPECT_NEAR(Hear(mixer).x, 0.375f, 0.001f);
}

TEST_F(AudioTest, SoundsInSpaceComeFromTheirSideAndFade)
{
    Mixer mixer(kRate);
    SceneObject::Create("ear").AddComponent<AudioListener>();
    source.SetClip(Rising(10));
    source.SetInSpace(true);
    source.SetTime(0.5f);
    source.GetTransform().SetPosition({4, 0, 0});
    source.Play();
    Settle();
    const glm::vec2 heard = Hear(mixer);
    EXPECT_FLOAT_EQ(heard.x, 0);
    EXPECT_NEAR(heard.y, 0.5f / 4 * std::sqrt(2.0f), 0.001f);
}

TEST_F(AudioTest, SoundsEndWithTheirObject)
{
    Mixer mixer(kRate);
    source.SetClip(Rising(10));
    source.SetTime(0.5f);
    source.Play();
    Settle();
    EXPECT_GT(Hear(mixer).x, 0);
    source.GetObject().Destroy();
    Hear(mixer);
    EXPECT_EQ(Hear(mixer), glm::vec2(0));
}

TEST(Limiter, TurnsDownForAMomentWithoutCuttingOff)
{
    const auto wave = [](int i) { return std::sin(static_cast<float>(i) * 0.1f); };
    Limiter limiter(kRate);
    std::vector<glm::vec2> block(kRate);
    for (int i = 0; i < kRate; ++i) block[i] = glm::vec2(i >= 300 && i < 500 ? 3 : 0.5f) * wave(i);
    limiter.Apply(block);
    float loudest = 0;
    for (int i = 0; i < kRate; ++i) loudest = std::max(loudest, std::abs(block[i].x));
    EXPECT_LT(loudest, 1);
    EXPECT_FLOAT_EQ(block[200].x, 0.5f * wave(200)) << "before";
    EXPECT_LT(std::abs(block[510].x), std::abs(0.3f * wave(510))) << "still turned down";
    EXPECT_FLOAT_EQ(block[kRate - 1].x, 0.5f * wave(kRate - 1)) << "all is as before";
}

TEST(AudioClip, WhatIsNoSoundGivesNone)
{
    EXPECT_FALSE(ReadAudioClip({.bytes = ""}));
    EXPECT_FALSE(ReadAudioClip({.bytes = "RIFFnothing of the kind"}));
    EXPECT_TRUE(ReadAudioClip({.bytes = WaveHeader(1, 44'100) + "tick"}));
    EXPECT_FALSE(ReadAudioClip({.bytes = WaveHeader(1, 2'000'000'000) + "tick"}));
}

}  // namespace
}  // namespace engine
