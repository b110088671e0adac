#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "sdk/IVorqVideoBtn.h"
#include "sdk/ads/VideoBtnManager.h"

namespace sdk {

/// What the buttons for a rewarded video have in common: their row in the table, when they may be tapped, and a report
/// for every step from the offer to the reward.
class VideoButton : public IVorqVideoBtn {
public:
    using Heard = engine::Callback<void(bool)>;

    void AddVideoBtnEvent(Heard clicked) { videoBtnEvent.Add(std::move(clicked)); }   ///< whether a video begins
    void AddVideoPlayCallBack(Heard ended) { videoPlayEvent.Add(std::move(ended)); }  ///< whether it was seen
    void RemoveVideoBtnListeners();
    /// Names for the reports in place of the row's.
    void SetVideoBtnData(const std::string& lable, const std::string& param1, const std::string& param2);
    void ResetVideoBtnData(int id);
    /// Shows a button that stands under a condition, if there is a video for it.
    bool CheckCanShowVideo();

    void SetButtonState(BtnState now) override;
    void VideoBtnShow(bool shown) override;

    int videoID = 0;
    bool AutoCallBtnShow = true;  ///< reports by itself that it shows

protected:
    virtual engine::Component& Self() = 0;
    virtual double& PlayCoolEnd() = 0;  ///< one for all buttons of a class
    virtual void PlayClickSound();
    virtual void OnClicked() {}  ///< once it is reported, before the video
    virtual void OnStateChanged(bool waitsForVideo) {}
    virtual void OnNoReportLable() {}

    void Wake();
    void BeginOffer();
    void Click();
    bool IsOffered() const;
    bool HasCondition() const { return row && row->showType == BtnShowType::Condition; }
    int SoundId() const { return row->AudioId; }
    void Hide() { Self().GetObject().SetActive(false); }
    void HideUnoffered();

    BtnState btnState = BtnState::Hide;

private:
    enum class BtnReportState { None, Create, Ready };

    void ReadRow();
    bool Cools();
    template <class Event>
    void Report();
    void ReportCreation();
    void ReportReadiness();
    void ReportReward();
    static engine::Task<> ReportOffer(engine::Component& self, VideoButton& button);
    static engine::Task<> ComeBack(engine::Component& self, VideoButton& button);
    void OnVideoResult(bool seen);

    std::optional<VideoBtnData> row;
    std::string reportLable, videoParam1, videoParam2;
    bool isDataSet = false;
    bool isTakenAway = false;  ///< by testers
    BtnReportState btnReportState = BtnReportState::None;
    double clickCoolEnd = 0;
    engine::CallbackList<void(bool)> videoBtnEvent, videoPlayEvent;
};

}  // namespace sdk
