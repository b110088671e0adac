#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "sdk/phone/TestWindow.h"

namespace sdk {

class Phone;

/// The phone's advertisements: windows that say that they are none.
class TestAds : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TestAds>& type) { type.Name("Phone.TestAds").Base<engine::Component>(); }

    enum class VideoAnswer {
        ask,     ///< the test video plays, and the player may close it
        seen,    ///< at once
        closed,  ///< at once
        none,    ///< there are no videos
    };
    /// From now on, and for the video that plays.
    void AnswerVideos(VideoAnswer now);

    void OnCreated() override;
    void Update() override;

private:
    void DefineVideos(Phone& phone);
    void DefineInterstitials(Phone& phone);
    void PlayVideo(const std::string& flag);
    void EndVideo(bool seen);
    void ShowInterstitial();
    void DefineAreas(Phone& phone);
    /// In pixels, from the upper left corner of the screen.
    engine::SceneObject& AddArea(const std::vector<int>& rect);

    VideoAnswer answer = VideoAnswer::ask;
    std::optional<std::string> videoFlag;  ///< of the video that plays
    double videoEnd = 0;
    engine::Ref<TestWindow> video, interstitial;
    engine::Ref<engine::SceneObject> canvas, banner;
    std::map<int, engine::Ref<engine::SceneObject>> areas;  ///< inside windows, by their numbers
    glm::ivec2 screen{0};
    int removeAdsState = 0;
};
std::span<const engine::EnumEntry> EnumNames(TestAds::VideoAnswer);

}  // namespace sdk
