#pragma once

#include "console/information/InformationWindow.h"

namespace console {

class SystemInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

/// The program itself: who it is, and how it was built and started.
class EnvironmentInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class ScreenInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class GraphicsInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

}  // namespace console
