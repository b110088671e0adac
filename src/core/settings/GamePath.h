#pragma once

#include <string>

namespace core {

/// The writable folders, each with a slash at its end.
class GamePath {
public:
    static GamePath& Instance();

    std::string RootPath;  ///< "…/LocalFile/"
    std::string LogPath;
    std::string UserDataPath;  ///< the preferences
    std::string StreamingAssetsPath;
    std::string MineGameDataBasePath;  ///< what the game keeps for everybody on this device
    std::string MineGameDataPath;      ///< what it keeps for the player who is logged in
    std::string PatchMainfestPath;
    std::string PatchAseetsPath;
    std::string PlatformFolder = "Android";

    /// Follows a change of the game's name or of the player.
    void ReshMineGameDataPath();
    /// The same, and makes the folders.
    void FindMineGamePath();
    void CreateUserFolder(const std::string& userId);
    std::string GetIosProjectPath();

    /// A name from outside as the name of a folder: it can't lead out of the place where it stands.
    static std::string FolderName(const std::string& name);

    /// Begins anew, after the engine's own paths have changed.
    static void Reset();

private:
    GamePath();
    std::string assetsData;
};

}  // namespace core
