/*
 * Fills the table of icons that texts use by number, from one atlas that is loaded in the
 * background. Until the load has ended, texts find none of these icons there.
 */
#include "ui/pictures/ItemIcons.h"

#include "core/log/CLog.h"
#include "engine/ui/Label.h"
#include "resources/BundleNames.h"
#include "resources/UILoads.h"
#include "ui/windows/UIAtlas.h"

namespace ui {

void LoadItemIcons()
{
    const std::string path = resources::AtlasPath(UIAtlas::ItemIcon);
    resources::UILoads::Get().LoadAsset(path, [path](const resources::UILoads::Handle& load) {
        // The place in this array is the number written in texts: "gold" is 0, "lock" 14,
        // "gold_activity" 16. Inserting or removing a name would shift the icons behind it.
        static constexpr const char* kIcons[] = {"gold",    "time",         "star_empty",    "star1",       "star2",
                                                 "star3",   "star4",        "star5",         "video",       "gold_up",
                                                 "diamond", "key",          "key_luxurious", "key_vintage", "lock",
                                                 "",        "gold_activity"};
        const auto atlas = load->Get<engine::Atlas>();
        if (!atlas) return core::CLog::Warning("no icons in texts: " + path + " is missing");
        for (int number = 0; const char* name : kIcons) {
            // A name without a sprite is passed over but still counts, so the later numbers stay
            // right.
            if (auto sprite = atlas->GetSprite(name)) engine::TextIcons::Get().Set(number, std::move(sprite));
            ++number;
        }
    });
}

}  // namespace ui
