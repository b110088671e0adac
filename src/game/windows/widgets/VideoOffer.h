#pragma once

#include "engine/base/Callback.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

/// Has the button give its reward for a video; to owners of the no-ads pack, for a plain tap.
void OfferForVideo(engine::Ref<sdk::UIVideoBtn> button, engine::Callback<void()> reward);
bool OwnsNoAdsPack();

}  // namespace game
