/*
 * Keeps a list of controls and passes the module's lifecycle calls on to them in the order of the
 * list. InitCtrl brings up the record pool before the controls, and Shutdown releases the pool
 * before it disposes of them. The passes walk by index and test each reference, since a control
 * may register others meanwhile and an entry may be empty.
 */
#include "core/frame/MineGameLogicModule.h"

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "engine/base/Log.h"

namespace core {

void MineGameLogicModule::Describe(engine::TypeBuilder<MineGameLogicModule>& type)
{
    type.Name("GameFrame.MineGameLogicModule");
}

void MineGameLogicModule::Init(Arguments)
{
    Controls.clear();
    Ready();
}

void MineGameLogicModule::RegisterLogicCtr(IControl& control, bool initNow)
{
    // Controls are told apart by address, so a second registration only warns and doesn't run
    // OnInit again, even with initNow set.
    if (std::find(Controls.begin(), Controls.end(), &control) != Controls.end())
        return engine::Log::Warning("逻辑控制类[{}]已经被注册", control.Name());
    Controls.emplace_back(&control);
    if (initNow) control.OnInit();
}

void MineGameLogicModule::InitCtrl(bool loadData)
{
    DataManagerPool& records = DataManagerPool::Instance();
    records.isAutoRegister = loadData;
    records.OnInit();
    if (!loadData) return CLog::Log("框架急速模式启动");
    for (std::size_t i = 0; i < Controls.size(); ++i)
        if (IControl* control = Controls[i].Get()) control->OnInit();
}

void MineGameLogicModule::Update(float elapsed, float realElapsed)
{
    const std::size_t count = Controls.size();
    for (std::size_t i = 0; i < count; ++i)
        if (IControl* control = Controls[i].Get()) control->Updata(elapsed, realElapsed);
}

void MineGameLogicModule::Shutdown()
{
    DataManagerPool::Instance().OnRelease();
    // The owners are gathered first so that the tasks of all controls stop in one call, before the
    // first OnDispose runs.
    std::vector<engine::TaskOwner*> owners;
    for (const auto& control : Controls)
        if (control) owners.push_back(control.Get());
    engine::TaskOwner::StopTasksOf(owners);  // none goes on in the middle of the end
    for (std::size_t i = 0; i < Controls.size(); ++i)
        if (IControl* control = Controls[i].Get()) control->OnDispose();
    Controls.clear();
}

}  // namespace core
