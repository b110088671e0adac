/*
 * Runs the whole game without a window for tests, frame by frame on a clock that the test moves.
 * Construction sets paths, saves, random seed and clock before starting the app, as the start may
 * already use them; destruction ends the game and then resets the static state, so that the next
 * run in the process begins like the first. Input is queued as events and handed over with the
 * next frame. The class also stands in for the game's sound port, whose first call serves as the
 * moment to prepare the game.
 */
#pragma once

#include "TestPaths.h"
#include "app/AutoPlayer.h"
#include "app/Start.h"
#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/messages/GlobalEventType.h"
#include "core/saves/UserDataPrefs.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/Finger.h"
#include "engine/Player.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"
#include "engine/base/Random.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/guides/GuideControl.h"
#include "resources/bundles/VersionMondule.h"
#include "sdk/ReportManager.h"
#include "sdk/files/CashDataUtility.h"

namespace game {

/// One run of the whole game with its real content, driven frame by frame.
class GameRun : public Finger, core::SoundPort {
public:
    /// `prepare` runs once the tables are read, before anything of the game looks at them.
    explicit GameRun(const std::string& saves, std::function<void()> prepare = {}, const app::Player& who = {})
        : prepare(std::move(prepare))
    {
        app::AddContentTypes(engine::ContentTypes::Get());
        const std::string content = BuildFolder() + "/bin/content";
        engine::Files::CreateFolders(saves + "/temporary");
        engine::Paths::Set({.data = content,
                            .persistent = saves,
                            .temporary = saves + "/temporary",
                            .streamingAssets = content + "/assets"});
        engine::Preferences::Get().Open(saves + "/preferences");
        // A fixed seed and a fixed starting time make two runs with the same input comparable.
        engine::Random::Shared().Seed(1);
        engine::Clock::Get().Advance(0, utc);
        app::Start(who);
        // Fetched after the start and before this object takes its place, so that calls can be
        // passed on to the game's own port.
        sounds = &core::Port<SoundPort>::Get();
        core::Port<SoundPort>::Install(this);
    }
    ~GameRun() override
    {
        // The order matters: the player ends first, then the message reaches the listeners that
        // outlive a game, and only then the app itself goes.
        player.End();
        core::GlobalEventType::MineGameExitLogic.Send();  // to what outlives a game
        app::End();
        // Nothing but the files is left for the next run.
        ConfigMgr::Reset();
        resources::VersionMondule::Reset();
        sdk::CashDataUtility::SDKGlobalCashData() = {};
        sdk::ReportManager::mode_Level = 0;
        core::GameFrameEntry::HomeUIEnterCount = 0;
        core::GamePath::Reset();
        core::UserDataPrefs::Reset();
        // This object is about to vanish, so the port must not point to it any longer.
        core::Port<SoundPort>::Install(nullptr);
        engine::Paths::Set({});
        core::AppSetting::UseNewRes = false;
        core::AppSetting::mineGameModelName = "None";
    }

    void PassTime(int seconds) { utc += seconds * 1000; }  ///< on the wall clock alone

    void Frame(double passed = 1.0 / 60, app::AutoPlayer* finger = nullptr)
    {
        // The cast cuts off fractions: a frame of 1/60 second adds 16 milliseconds, so 60 frames
        // move the wall clock by 960, while the engine gets the exact time passed.
        utc += static_cast<std::int64_t>(passed * 1000);
        engine::FrameInput input{.passed = passed,
                                 .utcMilliseconds = utc,
                                 .screen = screen,
                                 .draws = draws,
                                 .events = std::exchange(events, {})};
        // Comes after the input is filled in, so the automatic player can base its moves on it and
        // change it.
        if (finger) finger->Play(input);
        player.Frame(input);
    }
    using Finger::MoveTo;
    void MoveTo(glm::vec2 place, double passed)
    {
        // Replaces events still waiting, if any; it doesn't add to them.
        events = {{.kind = Kind::MouseMove, .position = place}};
        Frame(passed);
    }
    void RunFor(double seconds)
    {
        // Measured on the unscaled clock, so a game that slows or stops its own time can't make
        // this endless.
        for (const double end = engine::Clock::Unscaled() + seconds; engine::Clock::Unscaled() < end;) Frame();
    }
    /// False if it hasn't come true after so many seconds.
    template <class Condition>
    bool RunUntil(Condition condition, double seconds = 60)
    {
        // The condition is checked before the first frame, so one that already holds costs no
        // time, and once more after the last frame before giving up.
        for (const double end = engine::Clock::Unscaled() + seconds; !condition();) {
            if (engine::Clock::Unscaled() >= end) return false;
            Frame();
        }
        return true;
    }

    glm::ivec2 screen{1080, 1920};
    bool draws = false;
    bool isLed = false;  ///< through the first steps

private:
    void Act(Kind what, glm::vec2 place) override
    {
        events = {{.kind = what, .position = place}};
        Frame();
    }
    void InitAudioManager() override
    {
        // isLed is read at this moment, so a test must set it between construction and the frame
        // in which the game sets up its sound.
        if (!isLed) GuideControl::I().RemoveGuides();
        if (prepare) prepare();
        // Set again here, after the test's own preparation and before the game goes on.
        engine::Assets::Get().SetSlow(0);
        sounds->InitAudioManager();
    }
    void Destroy() override { sounds->Destroy(); }

    std::function<void()> prepare;
    core::SoundPort* sounds = nullptr;       ///< the game's own
    std::vector<engine::InputEvent> events;  ///< of the next frame
    engine::Player player;
    // In milliseconds, like the clock it feeds.
    std::int64_t utc = 1'700'000'000'000;
};

}  // namespace game
