/*
 * Turns a click into a request for a video and passes the outcome to the callbacks added
 * beforehand. They stay registered from one video to the next until they are cleared.
 */
#pragma once

#include "engine/ui/Button.h"
#include "sdk/AdsManager.h"
#include "sdk/ReportManager.h"

namespace sdk {

/// A button that offers something for a rewarded video.
class UIVideoBtn : public engine::Button {
public:
    using Result = engine::Callback<void(bool seen)>;
    static void Describe(engine::TypeBuilder<UIVideoBtn>& type) { type.Name("SDK.UIVideoBtn").Base<engine::Button>(); }

    void AddVideoPlayCallBack(Result ended) { videoPlayEvent.Add(std::move(ended)); }
    void RemoveVideoBtnListeners() { videoPlayEvent.Clear(); }
    /// Reports whether players who see the button could have a video.
    void VideoBtnShow(bool shown)
    {
        ReportManager& reports = ReportManager::I();
        // Checked first, so a hidden button is reported as unable whether or not a video is ready.
        if (!shown) return reports.NewReportVideo<report::video_unable>("");
        if (AdsManager::isVideoReady()) return reports.NewReportVideo<report::video_show>("");
        reports.NewReportVideo<report::video_noAds>("");
    }

    void OnPointerClick(const engine::PointerEvent& event) override
    {
        Button::OnPointerClick(event);
        // Asked after the base class has handled the click, so a button that is switched off by
        // then starts no video.
        if (Interactable()) AdsManager::ShowVide([this](bool seen) { videoPlayEvent(seen); });
    }

private:
    engine::CallbackList<void(bool)> videoPlayEvent;
};

}  // namespace sdk
