#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "media/MediaTypes.h"
#include "media/audio/AudioManager.h"
#include "media/audio/SceneAudioManager.h"
#include "media/audio/UIAudioManager.h"
#include "ui/UIStage.h"

namespace media {
namespace {

using core::GlobalEventType;
using testing::ElementsAre;
using testing::IsEmpty;
using enum AudioCompositeType;

/// Who began to sound and who ended, by the ids of "AudioConfig".
class Ear : public engine::Tracked {
public:
    Ear()
    {
        listeners.Add<&Ear::OnStart>(this, GlobalEventType::AudioPlayStart);
        listeners.Add<&Ear::OnEnd>(this, GlobalEventType::AudioPlayEnd);
    }
    std::vector<int> Started() { return std::exchange(started, {}); }
    std::vector<int> Ended() { return std::exchange(ended, {}); }

private:
    void OnStart(int guid) { started.push_back(IdOf(guid)); }
    void OnEnd(int guid) { ended.push_back(IdOf(guid)); }
    static int IdOf(int guid)
    {
        for (const auto& node : AudioManager::Instance().Nodes())
            for (const auto& sound : node->Sounds())
                if (sound->GetAudioGuid() == guid) return sound->Row().id;
        return 0;
    }
    core::MessageListeners listeners;
    std::vector<int> started, ended;
};

/// The rows' ids count from 1. A clip lasts as long as its name says.
class SoundTest : public ui::UIStage {
protected:
    SoundTest()
    {
        RegisterMediaTypes();
        core::UserDataPrefs::OnInit();
        for (const char* seconds : {"0.5", "2", "10"}) {
            const auto clip = std::make_shared<engine::AudioClip>(nullptr, *engine::ParseFloat(seconds));
            loads.assets[std::string("audio/") + seconds] = clip;
            loads.assets[std::string("audio/once/") + seconds] = clip;
        }
    }
    ~SoundTest() override
    {
        core::Port<core::SoundPort>::Get().Destroy();
        core::UserDataPrefs::Reset();
    }

    void Init(std::vector<AudioData> rows)
    {
        for (int id = 0; AudioData & row : rows) row.id = ++id;
        AudioManager::Instance().InitAudioManager(std::move(rows));
    }
    static std::vector<int> Play(AudioCompositeType type, const std::vector<int>& ids)
    {
        return UIAudioManager::Instance().Play(type, ids);
    }
    static std::vector<const engine::AudioSource*> Sources()
    {
        std::vector<const engine::AudioSource*> sources;
        for (const auto& node : AudioManager::Instance().Nodes())
            for (const auto& sound : node->Sounds())
                if (sound->GetAudioSource()) sources.push_back(sound->GetAudioSource());
        return sources;
    }
    /// What the only sound is like now.
    static float Volume() { return Sources().size() == 1 ? Sources()[0]->Volume() : -1; }

    Ear ear;
};

TEST_F(SoundTest, EachKindKeepsItsOwnTime)
{
    struct Case {
        const char* what;
        AudioData row;
        std::vector<std::pair<float, float>> heard;  ///< from the start: the volume; −1: it is over
    };
    using enum AudioActionType;
    const Case cases[] = {
        {"once", {.Ptype = Once, .ResPath = "audio/2"}, {{0, 1}, {1.9f, 1}, {2.1f, -1}}},
        {"once, up to its end time", {.Ptype = Once, .EndTime = 1, .ResPath = "audio/2"}, {{0.9f, 1}, {1.1f, -1}}},
        {"an end time beyond the clip", {.Ptype = Once, .EndTime = 9, .ResPath = "audio/2"}, {{1.9f, 1}, {2.1f, -1}}},
        {"from its start time", {.Ptype = Once, .StartTime = 1, .ResPath = "audio/2"}, {{0.9f, 1}, {1.1f, -1}}},
        {"half as loud", {.Ptype = Once, .Vol = 0.5f, .ResPath = "audio/2"}, {{0, 0.5f}}},
        {"loop", {.Ptype = Loop, .EndTime = 1, .ResPath = "audio/2"}, {{1.5f, 1}, {7, 1}}},
        {"fade", {.Ptype = Fade, .ResPath = "audio/10"}, {{0, 0}, {0.5f, 0.5f}, {5, 1}, {9.5f, 0.5f}, {10.1f, -1}}},
        {"fade, to its end time", {.Ptype = Fade, .EndTime = 4, .ResPath = "audio/10"}, {{3.5f, 0.5f}, {4.1f, -1}}},
        {"fade, shorter than its fades", {.Ptype = Fade, .ResPath = "audio/0.5"}, {{0.25f, 0.25f}, {0.6f, -1}}},
        {"loop with fades",
         {.Ptype = LoopFade, .StartTime = 5, .ResPath = "audio/10"},
         {{0.5f, 0.5f}, {2, 1}, {4.5f, 0.5f}, {5.5f, 0.5f}, {10, 1}, {14.5f, 0.5f}}},
        {"loop with fades, to its end time",
         {.Ptype = LoopFade, .EndTime = 4, .ResPath = "audio/10"},
         {{3.5f, 0.5f}, {4.5f, 0.5f}, {6, 1}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        AudioManager::Instance().ClearNode();
        Frames(2);
        Init({each.row});
        Play(Parallel, {1});
        float time = 0;
        for (const auto& [at, volume] : each.heard) {
            RunFor(at - time);
            time = at;
            EXPECT_NEAR(Volume(), volume, 0.03) << "at " << at;
        }
        UIAudioManager::Instance().StopAll();
    }
}

TEST_F(SoundTest, AFrameOfTwoSecondsBeforeTheEndEndsASoundAndOnlyThat)
{
    using enum AudioActionType;
    Init({{.Ptype = Once, .EndTime = 2, .ResPath = "audio/2"},
          {.Ptype = Fade, .ResPath = "audio/2"},
          {.Ptype = LoopFade, .ResPath = "audio/2"}});
    Play(Parallel, {1, 2, 3});
    RunFor(1.5f);
    player.Frame({.passed = 2});
    Frames();
    EXPECT_THAT(ear.Ended(), ElementsAre(1, 2));
    EXPECT_NEAR(Volume(), 0.5, 0.05);  // half a second before the end of the second round
}

TEST_F(SoundTest, VolumesReachWhatPlaysOfTheirVoice)
{
    Init({{.VoiceType = VoiceType::Music, .Ptype = AudioActionType::Loop, .Vol = 0.5f, .ResPath = "audio/2"},
          {.Ptype = AudioActionType::Loop, .ResPath = "audio/2"}});
    Play(Parallel, {1, 2});
    AudioManager::SetMusicGameVolume(VoiceType::Sound, 0);
    Frames(2);
    EXPECT_EQ(Sources()[0]->Volume(), 0.5f);
    EXPECT_EQ(Sources()[1]->Volume(), 0);
    AudioManager::SetMusicGameVolume(VoiceType::Music, 0.5f);
    EXPECT_EQ(Sources()[0]->Volume(), 0.25f);
    AudioManager::SetMusicGameVolume(VoiceType::Any, 1);  // nobody's
    EXPECT_EQ(Sources()[0]->Volume(), 0.25f);

    Play(Parallel, {1});
    EXPECT_EQ(Sources()[2]->Volume(), 0.25f) << "one that starts later";
    UIAudioManager::Instance().StopParallelNode(VoiceType::Music);
    EXPECT_THAT(ear.Ended(), ElementsAre(1, 1));
}

TEST_F(SoundTest, ASequenceGoesOnPastWhatIsMissingOrWouldNeverEnd)
{
    Init({{.ResPath = "audio/0.5"},
          {.ResPath = "audio/nowhere"},
          {.Ptype = AudioActionType::Loop, .ResPath = "audio/0.5"},
          {.Ptype = AudioActionType::LoopFade, .ResPath = "audio/0.5"}});
    loads.slow = true;
    Play(Sequence, {1, 2, 99, 3, 4, 1});
    for (int i = 0; i < 200; ++i) {
        Frames();
        loads.Deliver();
    }
    EXPECT_THAT(ear.Started(), ElementsAre(1, 3, 4, 1));
    EXPECT_THAT(ear.Ended(), ElementsAre(1, 3, 4, 1));
    EXPECT_THAT(log.TakeErrors(), ElementsAre(testing::HasSubstr("99")));
}

TEST_F(SoundTest, ASingleGroupPlaysTheNewest)
{
    const AudioData plain{.ResPath = "audio/10"}, fading{.Ptype = AudioActionType::Fade, .ResPath = "audio/10"};
    Init({plain, plain, plain, fading});
    Play(Single, {1});
    Play(Single, {2});
    Play(Single, {3});
    EXPECT_THAT(ear.Started(), ElementsAre(1, 2, 3));
    EXPECT_THAT(ear.Ended(), ElementsAre(1, 2));
    Play(Single, {4});
    RunFor(3);
    ear.Started();

    Play(Single, {1});  // waits for the fade
    RunFor(0.5f);
    EXPECT_NEAR(Volume(), 0.5, 0.05);
    EXPECT_THAT(ear.Started(), IsEmpty());
    Play(Single, {2});  // waits no longer
    EXPECT_THAT(ear.Started(), ElementsAre(2));
    RunFor(2);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(SoundTest, WhatIsStoppedWhileItLoadsIsNeverHeard)
{
    Init({{.ResPath = "audio/2"}, {.Ptype = AudioActionType::Fade, .ResPath = "audio/2"}});
    loads.slow = true;
    const std::vector<int> guids = Play(Parallel, {1, 2, 1, 1});
    UIAudioManager::Instance().StopParallelAudioByGUID(guids[0]);
    UIAudioManager::Instance().StopParallelAudioByGUID(guids[1]);
    Frames();
    loads.Deliver();
    Frames();
    EXPECT_EQ(Sources().size(), 2u);
    Play(Single, {1});
    Play(Sequence, {1});
    UIAudioManager::Instance().StopAll();
    loads.Deliver();
    Frames(2);
    EXPECT_THAT(Sources(), IsEmpty());
}

TEST_F(SoundTest, APausedGroupWaitsAndAFadeWithIt)
{
    Init({{.ResPath = "audio/2"}, {.Ptype = AudioActionType::Fade, .ResPath = "audio/2"}});
    Play(Parallel, {1, 2});
    RunFor(0.5f);
    UIAudioManager::Instance().PauseAll(true);
    RunFor(10);
    UIAudioManager::Instance().PauseAll(false);
    EXPECT_NEAR(Sources()[1]->Volume(), 0.5, 0.05);
    RunFor(1.6f);
    EXPECT_THAT(ear.Ended(), ElementsAre(1, 2));
}

TEST_F(SoundTest, NothingStaysBehind)
{
    const int before = engine::World::Get().ObjectCount();
    Init({{.ResPath = "audio/2"}, {.Ptype = AudioActionType::Fade, .ResPath = "audio/10"}});
    engine::SceneObject& car = engine::SceneObject::Create("car");
    for (const AudioCompositeType type : {Parallel, Sequence, Single}) Play(type, {2, 1});
    SceneAudioManager::Instance().Play(Parallel, &car, {1, 2});
    EXPECT_EQ(car.ChildCount(), 2);
    RunFor(2);
    UIAudioManager::Instance().StopAll();
    SceneAudioManager::Instance().StopAll();
    RunFor(0.5f);
    EXPECT_EQ(AudioManager::Instance().Nodes().size(), 2u) << "the parallel ones fade out";
    RunFor(1);
    EXPECT_THAT(AudioManager::Instance().Nodes(), IsEmpty());

    SceneAudioManager::Instance().Play(Parallel, &car, {1});
    car.Destroy();
    Frames(2);
    EXPECT_THAT(Sources(), IsEmpty());
    Play(Parallel, {1});
    core::Port<core::SoundPort>::Get().Destroy();
    Frames();
    EXPECT_EQ(engine::World::Get().ObjectCount(), before);
    EXPECT_EQ(AudioManager::Find(), nullptr);
}

/// A phone that plays short effects itself.
class Phone final : public core::PlatformPort {
public:
    Phone() { core::Port<core::PlatformPort>::Install(this); }
    ~Phone() override { core::Port<core::PlatformPort>::Install(nullptr); }
    void PreloadEffect(const std::string& paths) override { preloaded = paths; }
    int PlayEffect(const std::string& path, bool, float, float, float gain) override
    {
        played.push_back(path);
        volume = gain;
        return static_cast<int>(played.size());
    }
    void StopEffect(int id) override { stopped.push_back(id); }
    void SetEffectsVolume(float value) override { volume = value; }

    std::string preloaded;
    std::vector<std::string> played;
    std::vector<int> stopped;
    float volume = -1;
};

TEST_F(SoundTest, APhonePlaysShortEffectsAndTheEngineTimesThem)
{
    Phone phone;
    Init({{.Vol = 0.5f, .ResPath = "audio/Once/0.5"}, {.ResPath = "audio/2"}});
    EXPECT_EQ(phone.preloaded, "files/audio/once/0.5,");

    Play(Parallel, {1, 2});
    ASSERT_EQ(phone.played.size(), 1u);
    EXPECT_EQ(phone.played[0] + ",", phone.preloaded);
    EXPECT_EQ(phone.volume, 0.5f);
    EXPECT_EQ(Sources()[0]->Volume(), 0);
    AudioManager::SetMusicGameVolume(VoiceType::Music, 0);
    EXPECT_EQ(phone.volume, 0.5f);
    AudioManager::SetMusicGameVolume(VoiceType::Sound, 0.5f);
    EXPECT_EQ(phone.volume, 0.25f);
    RunFor(0.6f);
    EXPECT_THAT(phone.stopped, ElementsAre(1));
}

}  // namespace
}  // namespace media
