#pragma once

#include "console/pages/ScrollableDebuggerWindowBase.h"

namespace console {

/// Place and size of the console's own windows. It brings them back as they were left, and while it is the chosen page
/// it stores what changes.
class SettingsWindow final : public ScrollableDebuggerWindowBase {
public:
    void Initialize(const DebuggerArguments& args) override;
    void OnUpdate(float elapsed, float realElapsed) override;

protected:
    void OnDrawScrollableContent() override;

private:
    static float DrawSize(const char* title, float size, float largest);
    static void DrawScale();
};

}  // namespace console
