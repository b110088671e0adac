#pragma once

#include <optional>
#include <string>

#include "core/settings/Languages.h"
#include "engine/tasks/Task.h"

namespace core {

enum class EReleasePlatform { None, RPAndroid, RPGoogle, RPIOS, RPWebGL, RPWebGL_WX, RPWebGL_DY };
std::span<const engine::EnumEntry> EnumNames(EReleasePlatform);
enum class MineGameModel { None, LevelModel, InterminableModel, PVPModel, Customize };
std::span<const engine::EnumEntry> EnumNames(MineGameModel);

/// "ProjectSetting.json": which languages the game has, and with which it begins.
struct ProjectSetting {
    int langLibrary = 0;
    int defaultLang = 0;
    ELangType DefaultLang{};
    LocalELangLibrary LangLibrary{};

    /// Takes over the two numbers if they make sense.
    bool VerifyLangValue();
    static void Describe(engine::TypeBuilder<ProjectSetting>& type);
};

/// What is known of the build and the device before anything else runs.
struct AppSetting {
    static constexpr int BundleOffset = 512;  ///< in front of encrypted bundles
    static constexpr int GameFrameRate = 60;
    static constexpr const char* ExtName = ".zentra3d";
    static constexpr const char* UIAtlasDir = "UIAtlas/";
    static constexpr const char* ConfigBundleDir = "Data/Config/";
    static constexpr const char* ABFiles = "ABFiles.txt";
    static constexpr const char* VersionFile = "Version.txt";
    static constexpr const char* BusinessModuleDir = "Script/UI/";
    static constexpr const char* CommonGameModule = "CommonGameModule";
    static constexpr const char* BundleResDir = "Assets/GameRes/BundleRes/";
    static constexpr const char* BundleArtResDir = "Assets/GameRes/ArtRes/";

    static inline bool IsPortrait = false;
    static inline bool IsBangs = false;
    static inline float BangsPixel = 0;
    static inline bool isHeightCtrWidthFixedWidth = true;
    static inline int GameId = 0;
    static inline std::string Webgl_dy_RemoteURL;
    static inline std::string DynamicABFile;
    static inline bool IsVersionPackage = false;
    static inline bool IsIgnoreSDK = false;
    static inline std::optional<ProjectSetting> PSetting;
    static inline std::string appBuildTestApkVer;
    static inline std::vector<std::string> BundleArtResFolders{"Textures", "Prefabs", "Materials", "Model"};
    static inline bool UseNewRes = false;  ///< the road of asset packages
    static inline bool IsSmallPackage = false;
    static inline MineGameModel mineGameModel = MineGameModel::None;
    static inline std::string mineGameModelName = "None";
    static inline EReleasePlatform EPlatformType = EReleasePlatform::None;
    static inline bool IsReleaseAB = false;  ///< the built-in bundle list is enciphered
    static inline bool IsGameColletion = false;

    /// The hosted game's name. Until it is set it follows from the folder of the program's data.
    static const std::string& MineGameName();
    static void SetMineGameName(std::string name);

    static std::string PlatformName();
    static std::string DataPath();
    static std::string PersistentDataPath();
    static std::string PersistentDataURL();
    static std::string StreamingAssetsPath();
    static std::string StreamingAssetsURL();
    static std::string ABStreamingAssetsPath();
    static std::string ExportResBaseDir();
    static bool IsXYXNativeMode();
    static bool IsDYResMode_Web();

    /// Reads "ProjectSetting.json" into `PSetting`, once.
    static engine::Task<> LoadProjectSetting();
};

struct GameConst {
    static constexpr const char* UserDataFileName = "UserData.txt";
    static constexpr const char* MineGameMainScene = "MineGameMain";
    static constexpr int ReportIntervalTimes = 30;
    static constexpr const char* KeywordEncryption = "buildpackege";
    static constexpr const char* GameInfoFileName = "GADConfig";
    static constexpr const char* GPGameAssetsPackName = "_AssetPack";
};

}  // namespace core
