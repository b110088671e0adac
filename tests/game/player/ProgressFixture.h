#pragma once

#include <gmock/gmock.h>

#include "core/CoreTypes.h"
#include "core/SaveFolder.h"
#include "core/frame/GameFrameEntry.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/QuietLog.h"
#include "game/base/ConfigMgr.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/saves/SaveManagers.h"
#include "sdk/phone/Phone.h"

namespace game {

/// A player on level 1, which begins with 100 gold.
class ProgressFixture : public testing::Test {
protected:
    ProgressFixture()
    {
        core::RegisterCoreTypes();
        saves.player.Frame({.utcMilliseconds = 1'750'000'000'000, .draws = false});
        sdk::Phone::Open({});
        level.ID = level.ChapterID = 1;
        level.InitGoldNum = 100;
        Begin();
    }
    ~ProgressFixture() override
    {
        End();
        ConfigMgr::Reset();
    }

    void Begin()
    {
        ConfigMgr::Reset();
        ConfigMgr::Instance().dicLevel.Add(1, level);
        auto& records = core::DataManagerPool::Instance();
        records.AddModel(std::make_unique<PlayerDataManager>(), true);
        records.AddModel(std::make_unique<LevelManager>(), true);
        PlayerDataControl::I().OnInit();
        LevelControl::I().OnInit();
    }
    void End()
    {
        core::DataManagerPool::Instance().OnRelease();
        core::GameFrameEntry::Shutdown();
        core::MsgDispatcher::ClearEvent();
    }

    QuietLog quiet;
    core::SaveFolder saves;
    LevelConfig level;
};

}  // namespace game
