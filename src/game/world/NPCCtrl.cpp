/*
 * Sends walkers along straight routes through the open scene. GetNpcElement clears the old street,
 * collects the new routes and starts a spawn loop, which on each turn reuses an idle walker or
 * loads a new model and sends it off. Walkers that arrive are switched off and join the idle list.
 * One cancel source ties this together: ResetWalkers cancels it, then empties the lists and
 * destroys what is in the pool.
 */
#include "game/world/NPCCtrl.h"

#include "core/log/CLog.h"
#include "core/utils/RandomHelper.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"

namespace game {
namespace {

using Self = NPCCtrl;

}  // namespace

void NPCCtrl::OnInit()
{
    poolRoot = engine::SceneObject::Create("NpcObjPool");
    engine::World::Get().KeepAcrossScenes(*poolRoot);
    listeners.Add<&Self::FillStreet>(this, GlobalEventType::SceneLoaded);
    listeners.Add<&Self::ResetWalkers>(this, GlobalEventType::Relax_LevelPass);
}

void NPCCtrl::OnDispose()
{
    ResetWalkers();
    engine::Destroy(poolRoot.Get());
    ControlBase::OnDispose();
}

void NPCCtrl::FillStreet()
{
    if (const engine::SceneObject* ways = engine::World::Get().FindWithTag(GameTags::NPCElements)) GetNpcElement(*ways);
}

void NPCCtrl::GetNpcElement(const engine::SceneObject& root)
{
    ResetWalkers();
    const auto endOf = [&](char way) -> const engine::SceneObject* {
        for (int i = 0; i < root.ChildCount(); ++i)
            if (const std::string& name = root.Child(i).Name(); name.starts_with("EndPos") && name.back() == way)
                return &root.Child(i);
        return nullptr;
    };
    for (int i = 0; i < root.ChildCount(); ++i) {
        const engine::SceneObject& start = root.Child(i);
        if (!start.Name().starts_with("StartPos")) continue;
        if (const auto* end = endOf(start.Name().back())) routes.push_back({start, end->transform.Position()});
    }
    // PickModel draws an index up to size - 1, so an empty table must not get as far as the loop.
    if (!routes.empty() && !ConfigMgr::Instance().dicCar.empty()) SpawnLoop();
}

engine::Task<> NPCCtrl::SpawnLoop()
{
    // The loop keeps the token it began with. ResetWalkers puts a new source in place, and a token
    // read afresh on each turn would let the old loop run on beside the new one.
    const engine::CancelToken token = street.Token();
    while (co_await engine::Seconds(core::RandomHelper::Random(800, 1599) / 1000.0, token)) SpawnWalker();
    core::CLog::Warning("NPC HandleRunning取消");
}

engine::Task<> NPCCtrl::SpawnWalker()
{
    if (const Walker walker = co_await GetWalkerObject()) Send(*walker);
}

engine::Task<NPCCtrl::Walker> NPCCtrl::GetWalkerObject()
{
    if (const auto waiting = ExtensionMethod::GetRandomElement(freeWalkers)) co_return *waiting;
    const std::string model = PickModel();
    // Listed before the wait, so that ResetWalkers also releases a load that is still under way; a
    // cancelled one needs no release here.
    const auto load = loads.emplace_back(resources::UILoads::Get().LoadPrefab("Prefabs/" + model));
    if (!co_await engine::Done(load, street.Token())) {
        core::CLog::Warning("NPC 加载取消");
        co_return {};
    }
    engine::SceneObject* walker = load->Instantiate(false);
    if (walker)
        walker->SetParent(poolRoot.Get());
    else
        core::CLog::Error("nobody rides past: " + model);
    co_return walker;
}

/// One that isn't there yet, if chance finds it.
std::string NPCCtrl::PickModel()
{
    constexpr int kTries = 20;
    const auto& cars = ConfigMgr::Instance().dicCar;
    std::string model;
    // When all models are listed already, the 20 draws find nothing new and the last one is used,
    // so a name can be listed twice.
    for (int i = 0; i < kTries; ++i) {
        const int choice = core::RandomHelper::Random(0, int(cars.size()) - 1);
        model = std::next(cars.begin(), choice)->second.ModelResPath;
        if (!Contains(loadedModels, model)) break;
    }
    loadedModels.push_back(model);
    return model;
}

void NPCCtrl::Send(engine::SceneObject& walker)
{
    constexpr float kSeconds = 3;
    const Route& route = core::RandomHelper::Random(routes);
    // A start that no longer exists means the street is gone: everything is dropped, this walker
    // too, and the loop is cancelled.
    if (!route.start) return ResetWalkers();
    engine::Transform& place = walker.transform;
    place.SetPosition(route.start->transform.Position());
    // Ways lie on their side.
    place.SetLocalRotation(route.start->transform.LocalRotation() *
                           glm::angleAxis(glm::radians(-90.0f), glm::vec3(0, 0, 1)));
    walker.SetActive(true);
    const auto arrive = [this, &walker] {
        walker.SetActive(false);
        freeWalkers.push_back(walker);
    };
    // Three seconds whatever the length of the way, so a longer route is ridden faster.
    engine::TweenPosition(walker, route.end, kSeconds).Eased(engine::Ease::Linear).Then({this, arrive});
}

void NPCCtrl::ResetWalkers()
{
    street.Cancel();
    street = {};
    routes.clear();
    freeWalkers.clear();
    loadedModels.clear();
    for (const auto& load : std::exchange(loads, {})) load->Release();
    // From the last child down, so the index holds whether or not a destroyed child leaves the
    // list at once.
    for (int i = poolRoot ? poolRoot->ChildCount() : 0; i > 0; --i) poolRoot->Child(i - 1).Destroy();
}

}  // namespace game
