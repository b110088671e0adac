#include "game/windows/widgets/PriceLabel.h"

#include "engine/tasks/Wait.h"
#include "game/progression/store/IapControl.h"

namespace game {

/// The shop doesn't say when it knows its prices. Without a net it never will: it is asked less and less often.
engine::Task<> ShowPrice(engine::Label& label, std::string gameKey, std::string langKey)
{
    const IapControl& till = IapControl::Instance();
    const auto show = [&] { label.SetText(till.GetDynamicPriceDefaultUSPrice(gameKey, langKey)); };
    show();
    for (float pause = 0.5f; till.GetProductInfo(gameKey).price.empty(); pause *= 2)
        co_await engine::UnscaledSeconds(pause);
    show();
}

}  // namespace game
