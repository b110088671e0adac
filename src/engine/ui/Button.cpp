#include "engine/ui/Button.h"

#include "engine/ui/Image.h"

namespace engine {

void Button::OnStateChanged(State state)
{
    auto* image = dynamic_cast<Image*>(Target());
    if (!image || (!pressedSprite && !disabledSprite)) return;
    // A sprite that code has set meanwhile is the usual one from now on.
    if (image->GetSprite() != pressedSprite && image->GetSprite() != disabledSprite) usual = image->GetSprite();
    const auto& wanted = state == State::Pressed ? pressedSprite : state == State::Disabled ? disabledSprite : usual;
    image->SetSprite(wanted ? wanted : usual);
}

}  // namespace engine
