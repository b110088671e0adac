/*
 * Turns the path follower into walks that can be awaited. `MoveToAsync` sets the goal and then
 * checks once a frame for a break or arrival, while `Update` does the turning on the spot.
 */
#include "game/shop/roles/AICustom.h"

#include "engine/nav/Seeker.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Wait.h"

namespace game {

void AICustom::Describe(engine::TypeBuilder<AICustom>& type) { type.Name("Game.AICustom").Base<engine::Follower>(); }

engine::Task<bool> AICustom::MoveToAsync(glm::vec3 end)
{
    SetStopped(false);
    SetMayMove(true);
    // A request left over from an earlier walk would end this one at once.
    breakRequest = false;
    facing.reset();
    SetDestination(end);
    SearchPath();
    while (true) {
        // Checked before arrival: if both happen in one frame, the walk counts as broken off.
        if (breakRequest) {
            Halt();
            co_return false;
        }
        if (Reached()) {
            Halt();
            co_return true;
        }
        co_await engine::NextFrame();
    }
}

engine::Task<bool> AICustom::IsCanMoveTo(glm::vec3 end)
{
    auto* seeker = GetObject().GetComponent<engine::Seeker>();
    if (!seeker) co_return false;
    const std::vector<glm::vec3> way = co_await seeker->Search(GetTransform().Position(), end);
    if (way.empty()) co_return false;
    const glm::vec3 rest = way.back() - end;
    // The way may end short of the goal by less than 1 on the floor. Height is left out: a rest of
    // (0.6, 3, 0.6) measures about 0.85 and passes.
    co_return glm::length(glm::vec2(rest.x, rest.z)) < 1;
}

void AICustom::Update()
{
    Follower::Update();
    if (facing) TurnTo(*facing);
}

void AICustom::Halt()
{
    SetMayMove(false);
    SetStopped(true);
}

void AICustom::Stop()
{
    // Tasks end first, so no walk's loop runs on against the cleared path.
    StopTasks();
    SetDestination(kNowhere);
    ResetPath();
    facing.reset();
    Halt();
}

}  // namespace game
