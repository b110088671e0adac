/*
 * Declares the windows that show facts about the engine. They share the sections and rows of
 * InformationWindow and differ in what they draw when their content is asked for.
 */
#pragma once

#include "console/information/InformationWindow.h"

namespace console {

class SceneInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class PathInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class TimeInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

/// There is one quality of drawing. What else is named here games set and read back.
class QualityInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
    // Static, like DrawShadows, so that it can be passed to DrawSection as a function pointer.
    static void DrawRendering();
    static void DrawShadows();
    // Must outlive the pass, since the toggle is drawn anew from it each time. It starts as off
    // with each new window.
    bool applyExpensiveChanges = false;
};

class WebPlayerInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class ProfilerInformationWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

class OperationsWindow final : public InformationWindow {
    void OnDrawScrollableContent() override;
};

}  // namespace console
