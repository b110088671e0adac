#pragma once

#include "engine/ui/Button.h"
#include "sdk/ads/VideoButton.h"

namespace sdk {

/// A button of a window that offers something for a rewarded video.
class UIVideoBtn : public engine::Button, public VideoButton {
public:
    static void Describe(engine::TypeBuilder<UIVideoBtn>& type);

    void OnCreated() override { Wake(); }
    void OnEnabled() override;
    void Start() override;
    void OnPointerClick(const engine::PointerEvent& event) override
    {
        if (Interactable()) Click();
    }

protected:
    engine::Component& Self() override { return *this; }
    double& PlayCoolEnd() override;
    void PlayClickSound() override;
    void OnClicked() override { Press(); }

private:
    double enableCoolEnd = 0;
};

/// A button whose click the platform's state alone decides: while no video is ready it calls `TSonClick`.
class VorqVideoBtn : public engine::Button, public IVorqVideoBtn {
public:
    static void Describe(engine::TypeBuilder<VorqVideoBtn>& type);

    engine::CallbackList<void()> TSonClick;

    void SetButtonState(BtnState now) override { state = now; }
    void VideoBtnShow(bool) override {}
    void OnPointerClick(const engine::PointerEvent& event) override;
    void OnSubmit(const engine::SelectionEvent& event) override;

private:
    BtnState state = BtnState::Active;
};

}  // namespace sdk
