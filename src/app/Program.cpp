#include "app/Program.h"

#include <fmt/format.h>

#include <cstdlib>
#include <stdexcept>

#include "app/Start.h"
#include "app/TemplateView.h"
#include "console/DebuggerSystem.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "engine/device/HeadlessHost.h"
#include "engine/device/LostDisplay.h"
#include "engine/device/WindowHost.h"

namespace app {
namespace {

constexpr const char* kTitle = "Cats";
constexpr glm::ivec2 kDesignSize{1080, 1920};
constexpr glm::ivec2 kWindowSize{540, 960};  // or less, on a small desktop

std::string UserFolder(const char* variable, const char* belowHome)
{
    if (const char* folder = std::getenv(variable); folder && *folder) return folder;
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + belowHome;
}

}  // namespace

Program::Program(const Options& options) : options(options)
{
    AddContentTypes(engine::ContentTypes::Get());
    AddActions(engine::Actions::Get());
    absence.AddActions(engine::Actions::Get());
}

Program::~Program() = default;

int Program::Run()
{
    if (options.help) return PrintHelp(), 0;
    const bool isAlone = OpenFolders();
    if (!isAlone && options.headless) return 1;
    engine::Random::Shared().Seed(options.seed.value_or(engine::Host::MachineClock()));
    OpenDisplay();
    // The game asks for the time before its first frame.
    engine::Clock::Get().Advance(0, options.clock.value_or(engine::Host::MachineClock()));
    try {
        if (!isAlone)
            ShowAlreadyRunning();
        else if (options.templateName.empty())
            Start({.isTester = options.IsForTesters(), .isHeadless = options.headless, .packages = options.packages});
        else
            TemplateView::Open(options.templateName);
    } catch (const std::exception& error) {
        engine::Log::Error("The program can't start: {}", error.what());
        return 1;
    }
    Play();
    return shopIsWell && engine::Log::ErrorCount() == 0 ? 0 : 1;
}

/// False if another program plays with the same saves.
bool Program::OpenFolders()
{
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
    engine::Paths paths;
    paths.data = program + "/content";
    paths.streamingAssets = paths.data + "/assets";
    paths.persistent = options.data.empty() ? UserFolder("XDG_DATA_HOME", "/.local/share") + "/cats" : options.data;
    paths.temporary = paths.persistent + "/temporary";
    engine::Files::CreateFolders(paths.temporary);
    engine::Paths::Set(paths);
    engine::Preferences::Get().Open(paths.persistent + "/preferences");
    if (!options.templateName.empty() || saves.Take(paths.persistent)) return true;
    engine::Log::Error("the game is already running with the saves in {}", paths.persistent);
    return false;
}

void Program::PrintHelp() const
{
    fmt::print("Options:\n{}\nActions for --do:\n", OptionsHelp());
    for (const engine::Action& action : engine::Actions::Get().All())
        fmt::print("  {:<12} {}\n", action.name, action.help);
}

void Program::OpenDisplay()
{
    const bool draws = !options.headless || !options.screenshot.empty();
    const glm::ivec2 size = options.size.value_or(options.headless ? kDesignSize : kWindowSize);
    if (draws)
        device = std::make_unique<engine::GraphicsDevice>(engine::GraphicsDevice::Options{
            .title = kTitle, .size = size, .window = !options.headless, .mayShrink = !options.size});
    if (!options.sound.empty() && !(recorder = engine::SoundRecorder::Create(options.sound)))
        throw std::runtime_error("The sound can't be written to " + options.sound + ".");
    if (device) {
        engine::SceneRenderer::Get().SetScreen(&device->Screen());
        engine::SceneRenderer::Get().settings.smoothEdges = device->CanSmoothEdges();
    }
    const bool endsByItself = options.seconds || !options.screenshot.empty();
    if (!options.headless && !device->HasWindow() && !endsByItself)
        throw std::runtime_error("There is no display. With --headless it plays without one.");
    console::DebuggerSystem::isPlayed = device && device->HasWindow() && !options.autoplay;
    if (device && device->HasWindow()) {
        engine::Assets::Get().SetSteady(false);
        if (!recorder) sound = std::make_unique<engine::SoundDevice>();
        engine::BeforeDisplayIsLost([] {
            if (auto* player = engine::Player::Find()) player->End();
        });
        host = std::make_unique<engine::WindowHost>(
            *device, engine::WindowHost::Options{
                         .seconds = options.seconds,
                         .speed = options.speed,
                         .clockAhead = options.clock ? *options.clock - engine::Host::MachineClock() : 0});
    } else {
        host = std::make_unique<engine::HeadlessHost>(engine::HeadlessHost::Options{
            .seconds = options.seconds,
            .utcMilliseconds = options.clock.value_or(engine::Host::MachineClock()),
            .screen = device ? glm::ivec2(device->Screen().Width(), device->Screen().Height()) : size,
            .draws = draws});
    }
}

void Program::Play()
{
    const bool firstPicture = !options.screenshot.empty() && !options.seconds;
    const auto isComplete = options.templateName.empty() ? &IsPictureComplete : &TemplateView::IsComplete;
    engine::FrameInput frame;
    while (!player.HasQuit() && host->Next(frame)) {
        RunOrders();
        if (options.autoplay) autoPlayer.Play(frame);
        absence.Play(frame);
        player.Frame(frame);
        if (recorder) recorder->Record(frame.passed);
        if (sound) sound->Follow();
        watch.Look();
        firsts.Look();
        if (options.headless && options.autoplay) {
            timeAway.Look();
            ledger.Look();
        }
        host->Show();
        frame.events.clear();
        frame.notices.clear();
        if (firstPicture && isComplete()) break;
    }
    if (!options.screenshot.empty() && !engine::SavePng(device->Screen(), options.screenshot))
        engine::Log::Error("can't write {}", options.screenshot);
    if (recorder && !recorder->End()) engine::Log::Error("can't write {}", options.sound);
    std::string summary = options.headless && watch.HasShop() ? watch.Summary() + "\n" : "";
    if (options.headless && options.autoplay)
        summary = firsts.Summary() + "\n" + ledger.Summary() + timeAway.Summary() + summary;
    if (recorder) summary += recorder->Summary() + "\n";
    shopIsWell = watch.Stuck() == 0 && !(options.autoplay && watch.Served() == 0);
    player.End();
    End();
    fmt::print("{}", summary);  // after all that the log has to say
}

void Program::RunOrders()
{
    while (ordersDone < options.orders.size() && options.orders[ordersDone].second <= engine::Clock::Unscaled())
        engine::Actions::Get().Run(options.orders[ordersDone++].action);
}

}  // namespace app
