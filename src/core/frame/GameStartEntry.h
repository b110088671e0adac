#pragma once

#include <functional>
#include <string>

#include "core/frame/IGameStart.h"
#include "core/messages/MessageListeners.h"
#include "core/settings/Languages.h"

namespace core {

/// Starts a game and drives the framework under it: module after module, each from the completion of the one before,
/// then the configuration, then the game itself, whose own part is an `IGameStart`. It saves the player's progress when
/// the application loses the focus and when it quits, and ends with the message "ExitGame".
class GameStartEntry : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<GameStartEntry>& type);

    bool isShowInitGameLog = true;
    std::string AppName;
    int gameId = 0;
    bool m_Fastmode = false;  ///< without records and controls
    LocalELangLibrary langLibrary = LocalELangLibrary::ZH_CN;
    ELangType defaultLang = ELangType::ZH_CN;

    /// The player is in the game: from now on a lost focus pauses and saves. The game sets it.
    static inline bool EnterGame = false;

    void OnCreated() override;
    void Update() override;
    void OnFocus(bool focused) override;
    void OnQuit() override { SaveAll(); }

private:
    friend class IGameStart;
    void InitModule(std::string_view name, void (GameStartEntry::*ready)() = nullptr);
    void InitResources();
    void InitWindows();
    void InitOthers();
    void StartModules();
    void LoadConfig();
    void StartGame();
    void ExitGame();
    void Tell(const char* progress) const;
    static bool SaveAll();  ///< false if not everything is safe on the device now

    engine::Ref<IGameStart> hook;
    enum class Phase { Initialising, Booting, Running, Exited };
    Phase phase = Phase::Initialising;
    MessageListeners listeners;
};

}  // namespace core
