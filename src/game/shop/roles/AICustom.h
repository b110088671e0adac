#pragma once

#include "engine/nav/Follower.h"

namespace game {

/// Walks a role through the shop.
class AICustom : public engine::Follower {
public:
    static void Describe(engine::TypeBuilder<AICustom>& type);

    /// True on arrival, at the end of the way or as near as one can get; false if it was broken off. A new walk takes
    /// over from one that is under way.
    engine::Task<bool> MoveToAsync(glm::vec3 end);
    /// Whether a way leads there, without leaving the present one.
    engine::Task<bool> IsCanMoveTo(glm::vec3 end);
    void MoveBreak() { breakRequest = breakRequest || !Stopped(); }
    void Stop();  ///< ends all walks
    /// Turns on the spot until it faces this way or walks again.
    void Face(const glm::quat& direction) { facing = direction; }

    void Update() override;

private:
    void Halt();
    bool breakRequest = false;
    std::optional<glm::quat> facing;
};

}  // namespace game
