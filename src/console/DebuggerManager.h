#pragma once

#include "console/IDebuggerWindow.h"

namespace console {

/// The console's pages, in a tree of groups. A path such as "Profiler/Memory/Mesh" names one.
class DebuggerManager {
public:
    DebuggerManager();

    /// Throws if the path is taken, or goes through a page.
    void RegisterDebuggerWindow(std::string_view path, const std::shared_ptr<IDebuggerWindow>& window,
                                const DebuggerArguments& args);
    bool UnregisterDebuggerWindow(std::string_view path);
    IDebuggerWindow* GetDebuggerWindow(std::string_view path) const { return root->GetDebuggerWindow(path); }
    /// Chooses it in its group, and each group on the way in its own. Nobody is entered or left by that.
    bool SelectDebuggerWindow(std::string_view path);

    void Update(float elapsed, float realElapsed);
    void Shutdown();

    bool ActiveWindow = false;
    IDebuggerWindowGroup& DebuggerWindowRoot() const { return *root; }

private:
    std::unique_ptr<IDebuggerWindowGroup> root;
};

}  // namespace console
