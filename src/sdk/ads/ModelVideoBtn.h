#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/ui/ColliderPresses.h"
#include "sdk/ads/VideoButton.h"

namespace sdk {

/// A thing in the scene that offers something for a rewarded video.
class ModelVideoBtn : public engine::Component, public engine::ColliderHandler, public VideoButton {
public:
    static void Describe(engine::TypeBuilder<ModelVideoBtn>& type);

    void ClickVideoBtn() { Click(); }

    void OnCreated() override { Wake(); }
    void OnEnabled() override { BeginOffer(); }
    void Start() override;
    void OnColliderPressed() override;
    void OnColliderClicked() override;

protected:
    engine::Component& Self() override { return *this; }
    double& PlayCoolEnd() override;

private:
    void OnVideoButtonStatus(const std::string& status);

    bool UseThisMousDwon = true;  ///< clicks on the thing itself count
    bool isCovered = false;       ///< a window lay over it when it was pressed
    core::MessageListeners listeners;
};

}  // namespace sdk
