#pragma once

#include "console/information/InformationWindow.h"

namespace console {

// What the platform says is read as the page opens: each question to it is a line in the log.

class SystemInformationWindow final : public InformationWindow {
    void OnEnter() override;
    void OnDrawScrollableContent() override;
    std::string deviceId;
};

/// The program itself: who it is, and how it was built and started.
class EnvironmentInformationWindow final : public InformationWindow {
    void OnEnter() override;
    void OnDrawScrollableContent() override;
    std::string packageName, versionName, language;
};

class ScreenInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class GraphicsInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

}  // namespace console
