#include "ui/pictures/ItemIcons.h"

#include "core/log/CLog.h"
#include "engine/ui/Label.h"
#include "resources/BundleNames.h"
#include "ui/UILoads.h"
#include "ui/windows/UIAtlas.h"

namespace ui {

void LoadItemIcons()
{
    const std::string path = resources::AtlasPath(UIAtlas::ItemIcon);
    UILoads::Get().LoadAsset(path, [path](const std::shared_ptr<engine::Asset>& asset) {
        static constexpr const char* kIcons[] = {"gold",    "time",         "star_empty",    "star1",       "star2",
                                                 "star3",   "star4",        "star5",         "video",       "gold_up",
                                                 "diamond", "key",          "key_luxurious", "key_vintage", "lock",
                                                 "",        "gold_activity"};
        const auto atlas = std::dynamic_pointer_cast<engine::Atlas>(asset);
        if (!atlas) return core::CLog::Warning("no icons in texts: " + path + " is missing");
        for (int number = 0; const char* name : kIcons) {
            if (auto sprite = atlas->GetSprite(name)) engine::TextIcons::Get().Set(number, std::move(sprite));
            ++number;
        }
    });
}

}  // namespace ui
