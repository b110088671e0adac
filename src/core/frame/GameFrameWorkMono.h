#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace core {

enum class GamePauseState { Normal, Pause };
/// Who wants the game to stand still; the higher one wins.
enum class PauseSource {
    AppFocus,            ///< the application lost the focus
    AppPause,            ///< the application was suspended
    ActiveTriggerPause,  ///< the game asked for it
};
std::span<const engine::EnumEntry> EnumNames(PauseSource);

/// A server's domain for one game and one kind of business.
struct DomainConfig {
    std::string id, GN, BN, D, TD, RD;
    static void Describe(engine::TypeBuilder<DomainConfig>& type);
};
struct DomainData {
    std::vector<DomainConfig> Datas;
    static void Describe(engine::TypeBuilder<DomainData>& type);
};
enum class DType { RD = 1, TD = 2, RTD = 3 };

/// The framework's one component in the scene: hears of focus and pause, and makes one pause state of what the device
/// and the game want. A pause remembers the highest source that asked for it, and only one at least as high ends it.
class GameFrameWorkMono : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<GameFrameWorkMono>& type);
    static GameFrameWorkMono& GetInstance();
    /// Until then pauses are ignored.
    static void Init();

    /// Every change is announced as "GF_NewGamePause" with the new state and the source.
    void SetPauseState(bool paused, PauseSource source);
    void OnFocus(bool focused) override;
    void OnPause(bool paused) override;
    /// For who counts time, the end is one more pause.
    void OnQuit() override { OnPause(true); }

    /// Asks for the table behind `GetDomainValue`, if the settings say where it is.
    engine::Task<> LoadDomainConfig();
    /// The last entry that fits; "" if there is none.
    std::string GetDomainValue(const std::string& gameName, DType type, const std::string& businessName) const;

    bool Initialized = false;
    bool HasFocus = true;
    GamePauseState PauseState = GamePauseState::Normal;
    PauseSource CurrentSource = PauseSource::AppFocus;
    DomainData Domains;
};

}  // namespace core
