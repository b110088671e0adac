#pragma once

#include "engine/ui/Button.h"

namespace sdk {

/// How far the player is with the offer to be followed for a reward.
enum class IDFAState { NoIDFA, NoOpenIDFA, NoReceiveAward, ReceiveAward };
std::span<const engine::EnumEntry> EnumNames(IDFAState);

/// The offer: whether it is made, and what the player does about it. Each step is reported once.
class IDFAHelper {
public:
    static inline IDFAState idfaState = IDFAState::NoIDFA;
    static inline bool isShowEnter = false;

    static bool RefreshIDFAEnterState();  ///< whether the game should show the way to it
    static void ClickIDFAEnterBtn();
    static IDFAState RefreshIDFAState();
    static void OnOpenIDFAClick();
    static void MarkIDFAOpen();
    static void ReceiveIDFAAward();
};

/// The panel that makes the offer. It notices by itself when the player has agreed, in the system's question or its
/// settings, and gives the reward.
class IDFAMono : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<IDFAMono>& type);

    engine::Ref<engine::Button> btnOpenIDFA, btnReceiveAward;
    engine::Ref<engine::SceneObject> objReceiveTips;
    engine::Callback<void()> ReceiveAwardCallBack;  ///< gives the reward

    void Start() override;
    void Update() override;

private:
    void Show() const;
    void Award();

    IDFAState startState = IDFAState::NoIDFA;
    double nextCheckTime = 0;
};

}  // namespace sdk
