/*
 * Starts the counting by putting the manager into the save pool and loading it, and at shutdown
 * drops the listeners and value functions.
 */
#include "game/player/statistics/GameStatisticsControl.h"

#include "core/frame/GameFrameEntry.h"
#include "core/saves/DataManagerPool.h"
#include "game/player/statistics/CommonMsgDispatcher.h"

namespace game::statistics {

GameStatisticsControl& GameStatisticsControl::I()
{
    static GameStatisticsControl instance;
    return instance;
}

void GameStatisticsControl::OnInit(engine::Callback<void()> initOver)
{
    // Stored before the load begins, since `OnLoaded` takes it from here and calls it.
    this->initOver = std::move(initOver);
    core::GameFrameEntry::DisposableActions().Add(engine::Callback<void()>::To<&GameStatisticsControl::Dispose>(this));
    manager = core::DataManagerPool::Instance().AddModel(std::make_unique<GameStatisticsManager>(), false);
    manager->OnInit();  // not before others can reach it
}

void GameStatisticsControl::Dispose()
{
    // Names the same method and object as in `OnInit`, which is how the entry is found.
    core::GameFrameEntry::DisposableActions().Remove(
        engine::Callback<void()>::To<&GameStatisticsControl::Dispose>(this));
    CommonMsgDispatcher::Reset();
    valueFuncs.clear();
    initOver = {};
}

}  // namespace game::statistics
