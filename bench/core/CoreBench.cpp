#include <benchmark/benchmark.h>

#include <memory>
#include <string>
#include <vector>

#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "core/messages/MessageListeners.h"

namespace core {
namespace {

// A message to ten listeners should take at most 5 times as long as the ten calls.

struct Listener : engine::Tracked {
    int gold = 0;
    [[gnu::noinline]] void OnGold(int amount) { gold += amount; }
    MessageListeners listeners;
};

void TenCalls(benchmark::State& state)
{
    std::vector<std::unique_ptr<Listener>> listeners(10);
    for (auto& listener : listeners) listener = std::make_unique<Listener>();
    for (auto _ : state)
        for (auto& listener : listeners) listener->OnGold(1);
}
BENCHMARK(TenCalls);

void MessageToTen(benchmark::State& state)
{
    static constexpr Message<int> Gold{"Gold"};
    std::vector<std::unique_ptr<Listener>> listeners(10);
    for (auto& listener : listeners) {
        listener = std::make_unique<Listener>();
        listener->listeners.Add<&Listener::OnGold>(listener.get(), Gold);
    }
    for (auto _ : state) Gold.Send(1);
}
BENCHMARK(MessageToTen);

// The cipher should take at most 3 times as long as the digest of the same bytes, either way.

const std::string& Megabyte()
{
    static const std::string bytes(1 << 20, 'x');
    return bytes;
}

void DigestMegabyte(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(MD5Utils::MD5(Megabyte()));
}
BENCHMARK(DigestMegabyte)->Unit(benchmark::kMicrosecond);

void EncryptMegabyte(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(XXTEAHelper::Encrypt(Megabyte(), "Abcdefgh"));
}
BENCHMARK(EncryptMegabyte)->Unit(benchmark::kMicrosecond);

void DecryptMegabyte(benchmark::State& state)
{
    const std::string cipher = XXTEAHelper::Encrypt(Megabyte(), "Abcdefgh");
    for (auto _ : state) benchmark::DoNotOptimize(XXTEAHelper::Decrypt(cipher, "Abcdefgh"));
}
BENCHMARK(DecryptMegabyte)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace core
