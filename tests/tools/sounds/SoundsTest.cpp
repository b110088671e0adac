#include <gmock/gmock.h>

#include "engine/Player.h"
#include "engine/audio/LoudnessMeter.h"
#include "engine/base/Files.h"
#include "media/audio/AudioData.h"
#include "packer/sounds/Recording.h"
#include "packer/sounds/SoundCheck.h"
#include "tools/PackFolder.h"

namespace packer {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kBand = R"(key F
tempo 120
instrument bass 32 E1-G3
instrument piano 4 C3-C6
instrument drums 128:40 C1-C7
pattern steps 1:1.5 2:2.5
pattern beats kick:2 tap:2 | tap:4
)";

Score Read(const std::string& bars, Mistakes& mistakes) { return ReadScore("a.score", kBand + bars, mistakes); }

TEST(Score, TellsWhoPlaysWhatAndWhen)
{
    Mistakes mistakes;
    const Score score = Read(R"(section A | bass steps | piano | drums beats
F        | F2 C3 | r:1 A4:2 C4+E4:1
Gm7, C9  | G2 C2 | -:.5 Bb4:3.5
)",
                             mistakes);
    EXPECT_THAT(mistakes.Lines(), IsEmpty());
    EXPECT_EQ(score.beats, 8);
    const auto played = [&](int instrument) {
        std::string text;
        for (const Note& note : score.instruments[instrument].notes)
            text += fmt::format("{}@{}:{} ", note.key, note.beat, note.beats);
        return text;
    };
    EXPECT_EQ(played(0), "41@0:1.5 48@1.5:2.5 43@4:1.5 36@5.5:2.5 ");
    EXPECT_EQ(played(1), "69@1:2 60@3:1.5 64@3:1.5 70@4.5:3.5 ");
    EXPECT_EQ(played(2), "36@0:2 38@2:2 38@4:4 ");
}

TEST(Score, MistakesNameTheirLine)
{
    struct Case {
        const char *bar, *problem;
    };
    for (const auto& [bar, problem] : std::initializer_list<Case>{
             {"F | F2 C3 | A4:3", "beats"},
             {"F | F2 C3 | A4:4 C5:1", "not 5"},
             {"F | F2 C3 | A4:4 r", "r has no length"},
             {"F | F2 C3 | F#4:4", "Neither key nor chord"},
             {"F | F2 C3 | C7:4", "The piano has no key"},
             {"F | F2 C3 | H4:4", "H4 is no note"},
             {"F | F2 | A4:4", "asks for note 2"},
             {"Fx | F2 C3 | A4:4", "Fx is no chord"},
             {"F | F2 C3 | A4:4 | A4:4", "more columns"},
         }) {
        Mistakes mistakes;
        Read(std::string("section A | bass steps | piano\n") + bar, mistakes);
        EXPECT_THAT(mistakes.Lines(), ElementsAre(AllOf(HasSubstr("a.score:9: "), HasSubstr(problem)))) << bar;
    }
    Mistakes none;
    Read("section A | piano\nD7 | F#4:4", none);
    EXPECT_THAT(none.Lines(), IsEmpty()) << "the chord has it";
}

TEST(Recording, IsAsLoudAndAsLongAsTheScoreSays)
{
    Mistakes mistakes;
    const auto record = [&](const std::string& more) {
        return Record(Read(more + "section A | piano\nF | A4+C5:2 F4:2\nF | A4+C5:2 F4:2\n", mistakes));
    };
    const auto loudness = [](const Samples& samples, auto measure) {
        engine::LoudnessMeter meter(kSampleRate);
        meter.Add(samples);
        return (meter.*measure)();
    };
    const Samples music = record("loudness -20\nrest 1\n");
    EXPECT_NEAR(loudness(music, &engine::LoudnessMeter::Overall), -20, 0.1);
    const auto isSilent = [](std::span<const glm::vec2> part) {
        return std::ranges::all_of(part, [](auto& sample) { return glm::length(sample) < 0.002f; });
    };
    EXPECT_TRUE(isSilent(std::span(music).first(kSampleRate)));
    EXPECT_TRUE(isSilent(std::span(music).last(kSampleRate - 100)));

    const Samples sound = record("loudness -25\nlength .4\n");
    EXPECT_NEAR(loudness(sound, &engine::LoudnessMeter::Loudest), -25, 0.1);
    EXPECT_EQ(sound.size(), 0.4 * kSampleRate);
    EXPECT_TRUE(isSilent(std::span(sound).last(100)));
}

TEST(Recording, EachKeyOfAnInstrumentIsHeard)
{
    Mistakes mistakes;
    // As recorded, the vibraphone's upper half is 12 dB softer.
    const Score score = ReadScore("a.score",
                                  "key F\ntempo 120\nloudness -20\ninstrument vibraphone 11 F3-F6\n"
                                  "section A | vibraphone\nF | F5:1 r:3\nF | A5:1 r:3\n",
                                  mistakes);
    const Samples samples = Record(score);
    const auto loudest = [&](std::size_t second) {
        engine::LoudnessMeter meter(kSampleRate);
        meter.Add(std::span(samples).subspan(second * kSampleRate, kSampleRate));
        return meter.Loudest();
    };
    EXPECT_NEAR(loudest(0), loudest(2), 1.5);
}

std::string Tone(float loud, int samples)
{
    Samples tone;
    for (int i = 0; i < samples; ++i) tone.emplace_back(loud * std::sin(static_cast<float>(i) * 0.1f));
    return WriteWave(tone);
}

class SoundStoreTest : public testing::Test, protected PackFolder {
protected:
    SoundStore::Sound Get(const std::string& kept)
    {
        return SoundStore(folder / "content", folder / kept)
            .Get({"audio/a.score", "audio/a.ogg", ".ogg", {"audio/a.score"}}, mistakes);
    }
    engine::Player player;
    Mistakes mistakes;
};

TEST_F(SoundStoreTest, PlaysAScoreOnceAndAlwaysTheSame)
{
    const std::string score = std::string(kBand) + "loudness -20\nsection A | piano\nF | F4:1 A4:1 C5:2\n";
    Write("audio/a.score", score);
    const auto first = Get("first"), second = Get("second");
    EXPECT_THAT(mistakes.Lines(), IsEmpty());
    EXPECT_TRUE(first.bytes == second.bytes);
    EXPECT_NEAR(first.facts.overall, -20, 0.5);
    EXPECT_GT(first.facts.seconds, 2);

    const std::string file = folder / "first/audio/a.score";
    engine::Files::Append(file, "kept");
    EXPECT_TRUE(Get("first").bytes == first.bytes + "kept");
    Write("audio/a.score", score + "F | F4:4\n");
    EXPECT_GT(Get("first").facts.seconds, first.facts.seconds + 1);
}

TEST_F(SoundStoreTest, TheGamesSoundsAreMeasuredAsTheyWillBeHeard)
{
    constexpr int whole = 62832;  // a thousand waves
    Write("audio/right.wav", Tone(0.1f, whole));
    Write("audio/loud.wav", Tone(1.2f, whole));
    Write("audio/torn.wav", Tone(0.1f, whole + 15));
    const Sources sources(folder / "content", mistakes);
    using media::VoiceType;
    const auto row = [](int id, VoiceType voice, float volume, const char* path) {
        media::AudioData data;
        data.id = id;
        data.VoiceType = voice;
        data.Vol = volume;
        data.ResPath = path;
        return data;
    };
    core::ContentTables tables;
    tables.lists["AudioConfig"] = std::make_shared<std::vector<media::AudioData>>(
        std::vector{row(1, VoiceType::Music, 0, "audio/right.wav"), row(2, VoiceType::Music, 0.5f, "audio/right.wav"),
                    row(3, VoiceType::Sound, 0.5f, "audio/right.wav"), row(4, VoiceType::Sound, 0, "audio/loud.wav"),
                    row(5, VoiceType::Sound, 0, "audio/torn.wav")});
    std::vector<std::string> problems;
    tables.complain = [&](std::string_view, const void* row, const std::string& problem) {
        problems.push_back(fmt::format("{} {}", static_cast<const media::AudioData*>(row)->id, problem));
    };
    std::set<std::string> inputs;
    const auto heard = CheckSounds(tables, sources, SoundStore(folder / "content", folder / "kept"), inputs);
    EXPECT_THAT(heard, ElementsAre(HasSubstr("1 audio/right.wav: -20.5 LUFS"), HasSubstr("-26.5"), HasSubstr("-26.4"),
                                   HasSubstr("4 "), HasSubstr("5 ")));
    EXPECT_THAT(problems, ElementsAre("2 is music of -26.5 LUFS, not -20", HasSubstr("4 is too loud for its file"),
                                      "5 begins or ends with a click"));
    EXPECT_THAT(inputs, ElementsAre("audio/loud.wav", "audio/right.wav", "audio/torn.wav"));
}

}  // namespace
}  // namespace packer
