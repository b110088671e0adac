#include "game/shop/scene/EffectControl.h"

namespace game {

void EffectControl::PreLoad() {}
void EffectControl::PlayEffect(EffectType, const glm::vec3&) {}

}  // namespace game
