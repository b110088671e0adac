/*
 * Declares the windows for input and sensors. None of them has fields: what they show is fetched
 * during drawing, and the switches they offer are kept in Sensors, so a window can be made anew
 * without losing them.
 */
#pragma once

#include "console/information/InformationWindow.h"

namespace console {

class InputSummaryInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class InputTouchInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class InputLocationInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class InputAccelerationInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class InputGyroscopeInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class InputCompassInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

}  // namespace console
