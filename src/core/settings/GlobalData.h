#pragma once

#include <string>

#include "core/saves/UserDataPrefs.h"
#include "core/settings/Languages.h"

namespace core {

/// One value of the preferences: reads and writes like a variable.
template <class T>
class Preference {
public:
    using Value = std::conditional_t<std::is_same_v<T, const char*>, std::string, T>;

    constexpr Preference(const char* key, T defaultValue) : key(key), defaultValue(defaultValue) {}
    operator Value() const
    {
        if constexpr (std::is_same_v<T, int>)
            return UserDataPrefs::GetInt(key, defaultValue);
        else if constexpr (std::is_same_v<T, float>)
            return UserDataPrefs::GetFloat(key, defaultValue);
        else
            return UserDataPrefs::GetString(key, defaultValue);
    }
    template <class V>
    const Preference& operator=(const V& value) const
    {
        if constexpr (std::is_same_v<T, int>)
            UserDataPrefs::SetInt(key, value);
        else if constexpr (std::is_same_v<T, float>)
            UserDataPrefs::SetFloat(key, value);
        else
            UserDataPrefs::SetString(key, value);
        return *this;
    }

private:
    const char* key;
    T defaultValue;
};

/// How loud sounds are. It reads 0 while they are muted, and keeps its value meanwhile.
struct SoundVolume : Preference<float> {
    using Preference::Preference;
    using Preference::operator=;
    operator float() const { return isMuted ? 0 : UserDataPrefs::GetFloat("SoundGameVolume", 1); }
    static inline bool isMuted = false;
};

/// The board of game-wide values: some for this run, some kept in the preferences.
struct GlobalData {
    // --- for this run
    static inline bool IsUseApplicationFocus = true;
    static inline std::string MineAppName = "-1";  ///< the game that the loader scene starts next; "-1" is none
    static inline ELangType appDefaultLangType = ELangType::ZH_CN;
    static inline LocalELangLibrary localELangLibrary = LocalELangLibrary::ZH_CN;
    static inline bool IsFirstStartGame = true;
    static inline int EngineType = 0;
    static inline std::string GameName;
    static inline bool IsLookVideo = false;  ///< a rewarded video is playing
    static inline bool UseGameCollectionNetVersion = false;

    // --- kept
    static constexpr Preference<float> MusicGameVolume{"MusicGameVolume", 1};
    static constexpr SoundVolume SoundGameVolume{"SoundGameVolume", 1};
    static constexpr Preference<int> CommonGold{"GF_CommonGold", 0};
    static constexpr Preference<int> Vibration{"GF_Vibration", 0};
    static constexpr Preference<const char*> MineGameMainGame{"GF_MineGameMainGame", ""};
    static constexpr Preference<int> IsFirstStart{"GF_FirstStart", 0};
    static constexpr Preference<int> IsShowEvaluate{"GF_IsShowEvaluate", 0};
    static constexpr Preference<int> LastShowEvaluateUIDay{"GF_LastShowEvaluateUIDay", -1};
    static constexpr Preference<int> ShowEvaluateUICount{"GF_ShowEvaluateUICount", 0};
    static constexpr Preference<int> ClickUserProtocol{"GF_ClickUserProtocol", 0};
    static constexpr Preference<int> Day{"Day", 0};
    static constexpr Preference<const char*> IDFATouchtime{"GF_IDFATouchtime", ""};
    static constexpr Preference<const char*> NoticeTouchtime{"GF_NoticeTouchtime", ""};
    static constexpr Preference<int> NoticeCount{"GF_NoticeCount", 0};
    static constexpr Preference<int> IDFAIsOpen{"GF_IDFAIsOpen", 0};
    static constexpr Preference<int> IDFAReceiveAward{"GF_ReceiveAward", 0};
    static constexpr Preference<int> IsSynLocalData{"GF_LoginUserID", 0};
    static constexpr Preference<const char*> LocalShopOwner{"GF_LocalShopOwner", ""};
    static void SetIsShowEvaluate(int value) { IsShowEvaluate = value; }
    static std::string LoginUserID() { return UserDataPrefs::GetString("GF_LoginUserID"); }
    static void SetLoginUserID(const std::optional<std::string>& id);

    // --- worked out
    /// Who has what was played and bought on this device without an account; empty: whoever has none.
    static std::string OwnerOfLocalShop();
    static int InstallDay();
    static bool ActiveVideoBtn();
    static bool IsReleaseVersion();
    /// Test switches: a release build never follows them.
    static bool JumpVideo();
    static void SetJumpVideo(bool on);
    static bool HideVideo();
    static void SetHideVideo(bool on);
    static bool IsGamePause();
    static void PauseGame(bool paused);

    /// Tells everybody once when a new day has begun since the last call.
    static void CheckNewDay();
};

}  // namespace core
