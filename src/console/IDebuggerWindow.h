#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace console {

using DebuggerArguments = std::vector<engine::Value>;

/// A page of the console.
class IDebuggerWindow {
public:
    virtual ~IDebuggerWindow() = default;
    virtual void Initialize(const DebuggerArguments& args) = 0;  ///< once, as it is registered
    virtual void Shutdown() = 0;                                 ///< as its registration ends
    virtual void OnEnter() = 0;                                  ///< its group has chosen it
    virtual void OnLeave() = 0;
    /// Every frame while it is the chosen one, whether the console is open or not. Scaled and unscaled seconds.
    virtual void OnUpdate(float elapsed, float realElapsed) = 0;
    virtual void OnDraw() = 0;  ///< in every pass of the GUI that shows it
};

/// Several pages under one name, of which one is chosen.
class IDebuggerWindowGroup : public IDebuggerWindow {
public:
    virtual int DebuggerWindowCount() const = 0;
    virtual int SelectedIndex() const = 0;
    virtual void SetSelectedIndex(int index) = 0;
    virtual IDebuggerWindow* SelectedWindow() const = 0;  ///< none where the index is past the end
    virtual const std::vector<std::string>& GetDebuggerWindowNames() const = 0;
    virtual IDebuggerWindow* GetDebuggerWindow(std::string_view path) const = 0;
    virtual void RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window) = 0;
};

}  // namespace console
