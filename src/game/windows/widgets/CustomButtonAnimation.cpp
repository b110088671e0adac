#include "game/windows/widgets/CustomButtonAnimation.h"

#include "engine/motion/ObjectTweens.h"

namespace game {

void CustomButtonAnimation::Describe(engine::TypeBuilder<CustomButtonAnimation>& type)
{
    type.Name("Game.CustomButtonAnimation").Base<engine::Component>();
    type.Field<&CustomButtonAnimation::scaleRate>("scaleRate").Field<&CustomButtonAnimation::clickTime>("clickTime");
}

void CustomButtonAnimation::OnPointerDown(const engine::PointerEvent&)
{
    pop.Kill();
    GetTransform().SetLocalScale(glm::vec3(1));
    pop = engine::Sequence()
              .Append(engine::TweenLocalScale(GetObject(), glm::vec3(scaleRate), clickTime))
              .Append(engine::TweenLocalScale(GetObject(), glm::vec3(1), clickTime));
}

}  // namespace game
