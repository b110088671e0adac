/*
 * Takes roles to and from the island on a randomly chosen sea creature. Transition starts a task
 * that loads and makes the creature, picks the place to arrive at and hands the ride to its Mount,
 * together with both callbacks. If there is no mount, the task does that part itself: it reports
 * the departure, puts the role in place and reports the end.
 */
#include "game/world/islands/Island.h"

#include "core/log/CLog.h"
#include "core/utils/RandomHelper.h"
#include "engine/tasks/Wait.h"
#include "game/base/ExtensionMethod.h"
#include "game/world/islands/Mount.h"
#include "resources/UILoads.h"

namespace game {

void Island::Describe(engine::TypeBuilder<Island>& type)
{
    type.Name("Game.Island").Base<engine::Component>().Field<&Island::enterIsLandPath>("enterIsLandPath");
    type.Field<&Island::exitIsLandPath>("exitIsLandPath").Field<&Island::transPortPoint>("transPortPoint");
    type.Field<&Island::fallArea>("fallArea").Field<&Island::kitchenwareIds>("kitchenwareIds");
}

glm::vec3 Island::TransportPointPos() const
{
    return transPortPoint ? transPortPoint->transform.Position() : GetTransform().Position();
}

glm::vec3 Island::Target(bool toIsland) const
{
    // Every way back ends at the same start point; only arrivals on the island are spread over a
    // rectangle.
    if (!toIsland) return TransportStartPointPos;
    const glm::vec3 centre = fallArea ? fallArea->transform.Position() : GetTransform().Position();
    const glm::vec3& size = GetTransform().LocalScale();
    return ExtensionMethod::RamdomPosInRect({centre.x, centre.z}, {size.x, size.y});
}

void Island::Transition(engine::SceneObject& role, bool toIsland, Departed departed, Done done)
{
    IslandTransitionTask(role, toIsland, std::move(departed), std::move(done));
}

engine::Task<> Island::IslandTransitionTask(engine::Ref<engine::SceneObject> role, bool toIsland, Departed departed,
                                            Done done)
{
    const bool isDolphin = core::RandomHelper::Random(0, 9) > 5;
    const auto load =
        resources::UILoads::Get().LoadPrefab(isDolphin ? "Prefabs/Activity01/Dolphin" : "Prefabs/Activity01/Tortoise");
    co_await engine::Done(load);
    engine::SceneObject* creature = load->Instantiate();
    if (creature) creature->SetParent(GetObject().Parent());  // it goes with the map
    auto* mount = creature ? creature->GetComponent<Mount>() : nullptr;
    const glm::vec3 target = Target(toIsland);
    if (mount) {
        const auto& way = toIsland ? enterIsLandPath : exitIsLandPath;
        mount->SetMountData(role, target, std::move(departed), std::move(done));
        mount->MoveTo(toIsland, way ? way->GetComponent<engine::FlyPath>() : nullptr);
    } else {
        core::CLog::Error("no mount comes to " + GetObject().Path());
        // A creature that was made but has no Mount ends up here too, and would otherwise stay in
        // the map.
        engine::Destroy(creature);
        // Both callbacks come here as well, departed before the move and done after it, so a
        // caller that waits for the end isn't left waiting.
        departed(target);
        if (role) role->transform.SetPosition(target);
        done();
    }
    load->Release();
}

}  // namespace game
