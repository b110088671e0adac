#pragma once

namespace sdk {

enum class BtnState { Hide, ActiveNotClick, Active };

/// A button for a rewarded video, told whether one is ready.
class IVorqVideoBtn {
public:
    virtual ~IVorqVideoBtn() = default;
    virtual void SetButtonState(BtnState state) = 0;
    virtual void VideoBtnShow(bool shown) = 0;
};

}  // namespace sdk
