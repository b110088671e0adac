/*
 * The stage on which the tests of the platform's services run: a phone in a temporary folder, an
 * engine without drawing, and a clock that moves only when a test says so. The constructor
 * registers the types, writes the phone's answers and starts the services, and Restart repeats
 * that start on the same folder. Tests pass time with Run or RunFor and then read what the phone
 * has noted.
 */
#pragma once

#include <gmock/gmock.h>

#include "core/CoreTypes.h"
#include "core/SaveFolder.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/LogLines.h"
#include "sdk/SdkTypes.h"
#include "sdk/VorqSDKManager.h"
#include "sdk/files/CashDataUtility.h"
#include "sdk/phone/Phone.h"
#include "ui/UITypes.h"
#include "ui/lang/GameFrameWorkLang.h"

namespace sdk {

/// The platform's services on a phone of their own.
class SdkStage : public testing::Test {
protected:
    SdkStage()
    {
        core::RegisterCoreTypes();
        ui::RegisterUITypes();
        RegisterSdkTypes();
        ui::GameFrameWorkLang::Get("");  // there are no texts here, which is said once
        log.TakeErrors();
        // Must be there before Start, which opens the phone with this file.
        engine::Files::Write(saves.folder / "platform.json", R"({ "isDebugVersion": false })");
        Start();
    }
    // These settings and records are global to the test program, so each is put back here for the
    // test that follows.
    ~SdkStage() override
    {
        VorqSDKManager::Shutdown();
        core::MsgDispatcher::ClearEvent();
        CashDataUtility::SDKGlobalCashData() = {};
        core::AppSetting::IsIgnoreSDK = false;
        core::AppSetting::mineGameModelName = "None";
        core::AppSetting::EPlatformType = core::EReleasePlatform::None;
    }

    void Start()
    {
        Run(0);  // the device's clock is set
        Phone::Open({.folder = saves.folder / "device", .answers = saves.folder / "platform.json"});
        VorqSDKManager::InitSDK();
        Run(0);
    }
    /// The program ends and starts again on the same phone.
    void Restart()
    {
        VorqSDKManager::Shutdown();
        // The old phone gets a frame to go before Start opens another on the same folder.
        Phone::Find()->GetObject().Destroy();
        Run(0);
        core::MsgDispatcher::ClearEvent();
        Start();
    }
    // One frame of the given length, with the device's clock moved along by whole milliseconds.
    // Run(0) gives a frame in which no time passes.
    void Run(double seconds, std::vector<engine::InputEvent> events = {}, std::vector<engine::Notice> notices = {})
    {
        utc += static_cast<std::int64_t>(seconds * 1000);
        saves.player.Frame({.passed = seconds,
                            .utcMilliseconds = utc,
                            .screen = {1080, 1920},
                            .draws = false,
                            .events = std::move(events),
                            .notices = std::move(notices)});
    }
    void RunFor(double seconds)
    {
        // Many short frames, unlike Run, which makes one long one. The count is rounded up, so
        // 0.25 gives three frames, and since 0.1 isn't exact a whole number of seconds may get one
        // frame more.
        for (; seconds > 0; seconds -= 0.1) Run(0.1);
    }
    void Answer(const char* method, const std::string& text) { Phone::Find()->Answer(method, text); }

    /// "method: argument, argument" for each report that has gone out since the last call.
    std::vector<std::string> TakeReports()
    {
        // Gives the phone a frame to write its reports. The second also counts as play, so tests
        // that measure time must add it.
        Run(1);
        std::vector<std::string> all;
        // Without a file nothing was reported, and the still empty list is used instead.
        for (const std::string& line : engine::Files::ReadLines(saves.folder / "device/reports.jsonl").value_or(all)) {
            const engine::Payload report = engine::ReadPayload(line);
            std::string text = report.Find("method")->ToText() + ":";
            // Method "onEvent" with the arguments "starttimes" and "cats" becomes "onEvent:
            // starttimes cats".
            for (const engine::Value& argument : report.Find("arguments")->Get<engine::PayloadList>())
                text += ' ' + argument.ToText();
            all.push_back(std::move(text));
        }
        engine::Files::Delete(saves.folder / "device/reports.jsonl");
        return all;
    }

    // Declared first, so it exists before the other members and outlives them.
    LogLines log;
    core::SaveFolder saves;
    std::int64_t utc = 1'777'636'800'000;  // 1 May 2026, noon
};

}  // namespace sdk
