/*
 * Turns a source file into the bytes to pack and the facts measured of them. Get hashes the source
 * and returns the kept result if its origin matches; otherwise Make plays a score or takes the
 * bytes as they are, and Measure decodes the outcome. Facts and sound are kept in a single file,
 * so that they can't get out of step.
 */
#include "packer/sounds/SoundStore.h"

#include <algorithm>
#include <cmath>

#include "core/files/MD5Utils.h"
#include "engine/audio/LoudnessMeter.h"
#include "engine/audio/SoundReader.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "packer/sounds/Recording.h"

namespace packer {
namespace {

constexpr float kInaudible = 0.001f;  // −60 dB
constexpr float kClick = 0.01f;
constexpr float kSilence = -100;  // dB

/// Lets through what lies above (or below) a frequency, falling by 12 dB an octave.
class Filter {
public:
    // A second-order Butterworth section. Dividing by `whole` scales the newest output's
    // coefficient to 1, which is why Next doesn't need it.
    Filter(double frequency, double rate, bool high)
    {
        const double turn = 2 * M_PI * frequency / rate, slope = std::sin(turn) / std::sqrt(2), whole = 1 + slope;
        middle = (high ? -1 - std::cos(turn) : 1 - std::cos(turn)) / whole;
        outer = std::abs(middle) / 2;
        back = {-2 * std::cos(turn) / whole, (1 - slope) / whole};
    }
    double Next(double in)
    {
        // `first` and `second` carry the past from sample to sample. `first` has to be set before
        // `second`, as it needs the old value of it. A filter therefore serves one signal, fed in
        // order.
        const double out = outer * in + first;
        first = middle * in - back[0] * out + second;
        second = outer * in - back[1] * out;
        return out;
    }

private:
    double middle, outer, first = 0, second = 0;
    std::array<double, 2> back;
};

// Takes a power, not an amplitude, hence 10 and not 20: 0.001 gives −30. The logarithm of 0 is
// minus infinity, which becomes kSilence.
float Decibels(double power) { return std::max(kSilence, static_cast<float>(10 * std::log10(power))); }

float Bright(const Samples& samples, int rate)
{
    // Each edge is filtered twice and so falls by 24 dB an octave.
    Filter filters[] = {{2000, double(rate), true},
                        {2000, double(rate), true},
                        {6000, double(rate), false},
                        {6000, double(rate), false}};
    double all = 0, bright = 0;
    for (const glm::vec2& sample : samples) {
        // The channels are added up, so what is opposite in them cancels out and counts in neither
        // sum.
        double passed = sample.x + sample.y;
        all += passed * passed;
        for (Filter& filter : filters) passed = filter.Next(passed);
        bright += passed * passed;
    }
    // A ratio of powers, so a sound's own loudness doesn't matter. Silence would divide 0 by 0.
    return all > 0 ? Decibels(bright / all) : kSilence;
}

SoundFacts Measure(const std::string& bytes)
{
    const auto reader = engine::SoundReader::Open(std::make_shared<const std::string>(bytes));
    if (!reader) return {};
    Samples samples(static_cast<std::size_t>(reader->Samples()));
    // Cut to what was really read; zeros left at the end would hide a click there.
    samples.resize(reader->Read(samples));
    if (samples.empty()) return {};
    engine::LoudnessMeter meter(reader->Rate());
    meter.Add(samples);
    const auto size = [](const glm::vec2& sample) { return std::max(std::abs(sample.x), std::abs(sample.y)); };
    // Searches from the back for the last audible sample. The distance from there to rend() is its
    // index plus 1: index 23999 at 48000 Hz gives 0.5 s, and a silent sound gives 0.
    const auto heard =
        std::find_if(samples.rbegin(), samples.rend(), [&](auto& each) { return size(each) > kInaudible; });
    return {.overall = std::max(kSilence, static_cast<float>(meter.Overall())),
            .loudest = std::max(kSilence, static_cast<float>(meter.Loudest())),
            .peak = std::max(kSilence, static_cast<float>(meter.Peak())),
            .bright = Bright(samples, reader->Rate()),
            .seconds = static_cast<float>(samples.rend() - heard) / static_cast<float>(reader->Rate()),
            .clicks = std::max(size(samples.front()), size(samples.back())) > kClick};
}

}  // namespace

void SoundFacts::Describe(engine::TypeBuilder<SoundFacts>& type)
{
    using S = SoundFacts;
    type.Name("Packer.SoundFacts").Field<&S::origin>("origin").Field<&S::overall>("overall");
    type.Field<&S::loudest>("loudest").Field<&S::peak>("peak").Field<&S::bright>("bright");
    type.Field<&S::seconds>("seconds").Field<&S::clicks>("clicks");
}

SoundStore::Sound SoundStore::Get(const Source& source, Mistakes& mistakes) const
{
    const std::string written = engine::Files::Read(content + '/' + source.path).value_or("");
    // Another source text or another PLAYERS_EDITION gives another origin, and with it a sound
    // made anew.
    const std::string origin = core::MD5Utils::MD5(PLAYERS_EDITION + written);
    const std::string path = folder + '/' + source.path;  // a line with the facts, then the sound
    if (const auto kept = engine::Files::Read(path)) {
        // The first line break ends the facts, so their record has to stay on one line. Without a
        // break, `end` is the last index, and substr(end + 1) is empty instead of out of range.
        const auto end = std::min(kept->find('\n'), kept->size() - 1);
        const auto facts = engine::ReadRecord<SoundFacts>(std::string_view(*kept).substr(0, end));
        if (facts && facts->origin == origin) return {*facts, kept->substr(end + 1)};
    }
    Sound sound = Make(source, written, mistakes);
    sound.facts.origin = origin;
    // A failed score isn't kept, so the next call reads it again and names its mistakes again.
    if (sound.bytes.empty()) return sound;
    engine::Files::CreateFolders(path.substr(0, path.rfind('/')));
    engine::Files::Replace(path, engine::WriteRecord(sound.facts) + '\n' + sound.bytes);
    return sound;
}

SoundStore::Sound SoundStore::Make(const Source& source, const std::string& written, Mistakes& mistakes) const
{
    std::string bytes = written;
    if (source.path.ends_with(".score")) {
        // `mistakes` may already hold those of other files, so only an increase tells that this
        // score is wrong.
        const std::size_t before = mistakes.Count();
        const Score score = ReadScore(source.path, written, mistakes);
        if (mistakes.Count() > before) return {};
        const Samples samples = Record(score);
        if (samples.empty())
            return mistakes.Add(source.path, 1, fmt::format("{} lacks an instrument of it", kInstruments)), Sound();
        bytes = source.kind == ".wav" ? WriteWave(samples) : WriteOgg(samples);
    }
    // Measures the finished file, not the samples played, so whatever the encoding changed is
    // included.
    return {Measure(bytes), bytes};
}

}  // namespace packer
