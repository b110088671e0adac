#pragma once

#include "console/pages/ScrollableDebuggerWindowBase.h"
#include "core/messages/MessageListeners.h"

namespace game {

/// The console's page "GM": test functions of the game, and every action that testers and tests have. It ends with the
/// game, and comes back with the first function of the next one.
class DebugCostomControl final : public console::ScrollableDebuggerWindowBase, public engine::Tracked {
public:
    using FunctionCallBack = engine::Callback<void(const std::string&)>;

    /// A button with this name. Its function gets the text "1".
    static void AddFunction(std::string name, FunctionCallBack callback);
    static void SetFunName(const FunctionCallBack& callback, std::string name);

protected:
    void OnDrawScrollableContent() override;

private:
    struct DebugCostomControlData {
        std::string functionName;
        FunctionCallBack functionCallBack;
    };
    static std::shared_ptr<DebugCostomControl> I();
    DebugCostomControlData* Find(const FunctionCallBack& callback);
    void OnExitGame();
    void DrawFunctions();
    void DrawActions();

    std::vector<DebugCostomControlData> functions;
    std::string arguments;  ///< of the actions
    core::MessageListeners listeners;
};

}  // namespace game
