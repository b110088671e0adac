#pragma once

namespace game {

/// Settles what must be known before the first scene.
struct APPInfo {
    static void InitializeApp();
};

/// The stamp of this build, for testers. Shown once the first scene is there.
struct AppBuildVersion {
    static constexpr const char* m_AppBuildTestApkVer = "2311101601";
    static void ShowAppBuildVersion();
};

}  // namespace game
