/*
 * Gives a test a temporary folder as its device and brings the save system's shared state to that
 * of a fresh start. Restart can be called again in mid-test to see what was really written to
 * disk.
 */
#pragma once

#include "core/files/EncryptFileHelper.h"
#include "core/files/FileManager.h"
#include "core/saves/DataManagerPool.h"
#include "core/saves/UserDataPrefs.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Paths.h"

namespace core {

/// A program that has just started on a device of its own.
class SaveFolder {
public:
    SaveFolder()
    {
        // Paths, keys and game name come before Restart, which looks for the game's path.
        engine::Paths::Set({.data = folder / "program", .persistent = folder.path, .temporary = folder.path});
        EncryptFileHelper::SetKeys({"Abcdef", "Abcdefgh", "Abcdefghij"});
        AppSetting::SetMineGameName("cats");
        Restart();
    }
    ~SaveFolder()
    {
        // Runs while folder and player still exist, as members are destroyed after this body.
        DataManagerPool::Instance().OnRelease();
        GamePath::Reset();
        UserDataPrefs::Reset();
    }

    /// Forgets all that isn't on the disk.
    static void Restart()
    {
        GamePath::Reset();
        UserDataPrefs::Reset();
        UserDataPrefs::OnInit();
        GamePath::Instance().FindMineGamePath();
        FileManager::Instance().NextFailureToastTime = 0;
    }

    TemporaryFolder folder;
    engine::Player player;
};

}  // namespace core
