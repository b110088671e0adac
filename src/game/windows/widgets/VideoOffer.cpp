/*
 * Hooks a reward to a video button, and tells the button whether the player owns the no-ads pack.
 */
#include "game/windows/widgets/VideoOffer.h"

#include "game/base/ExtensionMethod.h"
#include "game/progression/store/IapControl.h"

namespace game {

bool OwnsNoAdsPack() { return IapControl::HasPack(ShopPackType::RemoveAdsPack); }

void OfferForVideo(engine::Ref<sdk::UIVideoBtn> button, engine::Callback<void()> reward)
{
    // The reward is given only when the callback is told true.
    const auto seen = [reward = std::move(reward)](bool whole) {
        if (whole) reward();
    };
    if (button) ExtensionMethod::SetUIVideoBtnCallback(*button, {button.Get(), seen}, OwnsNoAdsPack());
}

}  // namespace game
