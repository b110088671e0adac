#include "game/windows/widgets/VideoOffer.h"

#include <algorithm>

#include "game/base/ExtensionMethod.h"
#include "game/base/tables/StoreTables.h"
#include "game/player/PlayerDataControl.h"

namespace game {

bool OwnsNoAdsPack()
{
    const std::vector<int>& packs = PlayerDataControl::I().PurchasedPackIDList();
    return std::find(packs.begin(), packs.end(), static_cast<int>(ShopPackType::RemoveAdsPack)) != packs.end();
}

void OfferForVideo(sdk::UIVideoBtn* button, engine::Callback<void()> reward)
{
    const auto seen = [reward = std::move(reward)](bool whole) {
        if (whole) reward();
    };
    if (button) ExtensionMethod::SetUIVideoBtnCallback(*button, {button, seen}, OwnsNoAdsPack());
}

}  // namespace game
