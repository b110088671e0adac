// Gives broken bytes to whatever reads files and answers: readers [READER [FIRST [COUNT [SEED]]]]
//
// Each input follows from the seed and its number, so one that did harm can be read again alone.

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "app/Start.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/base/Random.h"
#include "readers/Readers.h"

namespace {

using engine::Random;
using namespace std::literals;

struct Inputs {
    std::uint64_t first, count, seed;
};

/// Of the process that reads, for the one that watches it.
struct Progress {
    std::atomic<std::uint64_t> number = 0;  ///< of the input that is being read
    std::atomic<std::uint64_t> taken = 0;   ///< how many were good enough for their reader
};

/// What texts and bytes may hold, but seldom do.
constexpr auto kPieces = std::to_array<std::string_view>(
    {"\"", "\\", "\\ud800", ",", "\n", "null", "-1", "0.1", "1e999", "2147483647", "-2147483649",
     "-9223372036854775808", "\0"sv, "\0\0\0\0"sv, "\x80", "\xff\xff\xff\x7f", "\xff\xff\xff\xff"});
/// What can hold others of its kind.
constexpr std::pair<std::string_view, std::string_view> kPairs[] = {{"[", "]"}, {"{\"a\":", "}"}, {"<a>", "</a>"}};

std::string Break(const Reader& reader, const std::string& good, Random& random)
{
    std::string bytes = good;
    const auto placeIn = [&](const std::string& text) {
        return static_cast<std::size_t>(random.Range(0, static_cast<int>(text.size()) + 1));
    };
    const auto lengthUpTo = [&](int most) { return static_cast<std::size_t>(random.Range(1, most + 1)); };
    for (int faults = random.Range(1, 5); faults > 0; --faults) {
        const std::size_t at = placeIn(bytes);
        const std::string_view piece = kPieces[random.Range(0, std::size(kPieces))];
        switch (random.Range(0, 8)) {
            case 0:
            case 1:
                if (at < bytes.size()) bytes[at] ^= static_cast<char>(1 << random.Range(0, 8));
                break;
            case 2:
                bytes.resize(at);
                break;
            case 3:
                bytes.erase(at, lengthUpTo(64));
                break;
            case 4: {  // a part of another one
                const std::string& other = reader.samples[random.Range(0, reader.samples.size())].bytes;
                bytes.insert(at, other, placeIn(other), lengthUpTo(256));
                break;
            }
            case 5:  // over what is there, such as a size in the head
                bytes.replace(random.Range(0, 2) == 0 ? at : at % 64, piece.size(), piece);
                break;
            case 6: {  // in place of a whole number
                const auto digits = std::min(bytes.find_first_of("0123456789", at), bytes.size());
                const auto end = std::min(bytes.find_first_not_of("0123456789", digits), bytes.size());
                bytes.replace(digits, end - digits, piece);
                break;
            }
            case 7: {  // some in each other, seldom very many, where something may stand
                const int depth = 1 << std::min(random.Range(0, 17), random.Range(0, 17));
                const auto& [open, close] = kPairs[random.Range(0, std::size(kPairs))];
                std::string opened, closed;
                for (int i = 0; i < depth; ++i) opened += open, closed += close;
                bytes.insert(std::min(bytes.find_first_of(":[>", at), bytes.size() - 1) + 1, opened + closed);
                break;
            }
        }
    }
    return bytes;
}

void ReadAll(const Reader& reader, const Inputs& inputs, Progress& progress)
{
    const QuietLog quiet;
    engine::Player player;
    app::AddContentTypes(engine::ContentTypes::Get());
    for (progress.number = inputs.first; progress.number < inputs.first + inputs.count; ++progress.number) {
        Random random(inputs.seed << 40 ^ progress.number);
        Sample sample = reader.samples[random.Range(0, reader.samples.size())];
        sample.bytes = Break(reader, sample.bytes, random);
        if (reader.sign && random.Range(0, 4) > 0) reader.sign(sample.bytes);
        progress.taken += reader.read(sample);
    }
}

std::size_t MegabytesOf(pid_t process)
{
    std::size_t all = 0, held = 0;
    std::ifstream("/proc/" + std::to_string(process) + "/statm") >> all >> held;
    return held * getpagesize() >> 20;
}

/// Waits for the end of a process that reads. Empty if all went well.
std::string Watch(pid_t process, const Progress& progress)
{
    using Clock = std::chrono::steady_clock;
    constexpr std::size_t kMemory = 2000;
    constexpr std::chrono::seconds kPatience(20);
    std::string fault;
    int status = 0;
    auto since = Clock::now();
    for (std::uint64_t last = progress.number; waitpid(process, &status, WNOHANG) == 0;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        if (progress.number != last) since = Clock::now();
        last = progress.number;
        if (Clock::now() - since > kPatience) fault = "doesn't end";
        if (MegabytesOf(process) > kMemory) fault = "fills the memory";
        if (!fault.empty()) kill(process, SIGKILL);
    }
    return fault.empty() && status != 0 ? "ends the program" : fault;
}

/// Goes on behind an input that did harm. Returns how many did.
int Run(const Reader& reader, Inputs inputs)
{
    constexpr int kEnough = 10;
    void* shared = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& progress = *new (shared) Progress;
    const std::uint64_t end = inputs.first + inputs.count;
    int faults = 0;
    while (inputs.first < end && faults < kEnough) {
        std::fflush(stdout);
        const pid_t process = fork();
        if (process == 0) {
            ReadAll(reader, {inputs.first, end - inputs.first, inputs.seed}, progress);
            std::exit(0);
        }
        const std::string fault = Watch(process, progress);
        inputs.first = progress.number + 1;
        if (fault.empty()) break;
        ++faults;
        fmt::print("{0}: input {1} {2}; again: readers {0} {1} 1 {3}\n", reader.name, inputs.first - 1, fault,
                   inputs.seed);
    }
    fmt::print("{}: {} did harm, {} were taken for good ones\n", reader.name, faults, progress.taken.load());
    return faults;
}

}  // namespace

int main(int count, char** arguments)
{
    const auto argument = [&](int index, std::uint64_t otherwise) {
        return index < count ? std::strtoull(arguments[index], nullptr, 10) : otherwise;
    };
    const Inputs inputs{argument(2, 0), argument(3, 1'000'000), argument(4, 1)};
    std::vector<Reader> readers = Readers();
    if (count > 1) std::erase_if(readers, [&](const Reader& reader) { return reader.name != arguments[1]; });
    if (readers.empty()) fmt::print("There is no reader {}.\n", arguments[1]);
    int faults = readers.empty() ? 1 : 0;
    for (const Reader& reader : readers) faults += Run(reader, inputs);
    return faults > 0 ? 1 : 0;
}
