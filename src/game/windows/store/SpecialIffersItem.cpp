#include "game/windows/store/SpecialIffersItem.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/store/IapControl.h"
#include "game/windows/store/PackSwiperItem.h"

namespace game {
namespace {

bool IsSold(int pack) { return pack == static_cast<int>(ShopPackType::ClosetPack) || !IapControl::HasPack(pack); }

}  // namespace

void SpecialIffersItem::Awake()
{
    ShopSection::Awake();
    ShowPages();
}

void SpecialIffersItem::Dispose()
{
    StopTasks();
    for (const auto& load : loads) load->Release();
    ShopSection::Dispose();
}

engine::Task<> SpecialIffersItem::ShowPages()
{
    for (const auto& [id, row] : ConfigMgr::Instance().dicShopSpecials)
        if (IsSold(id)) loads.push_back(resources::UILoads::Get().LoadPrefab(row.ItemResPath));
    co_await engine::Until(
        [this] { return std::ranges::all_of(loads, [](const auto& load) { return load->Done(); }); });
    std::vector<ui::SwiperItem*> items;
    for (const auto& load : loads) {
        const engine::SceneObject* object = load->Instantiate();  // none for a missing one, which the load has told
        auto* page = object ? object->GetComponent<IPackSwiperItem>() : nullptr;
        if (!page) continue;
        items.push_back(page);
        pages.emplace_back(page);
    }
    swiper->AddAllData(items);
    listeners.Add<&SpecialIffersItem::OnPackBePurchased>(this, IapControl::Instance().PackBePurchasedEvent);
}

void SpecialIffersItem::OnPackBePurchased(int pack, bool)
{
    core::CLog::Log(engine::Format("礼包购买回调：{0}", pack));
    const auto page = std::ranges::find_if(
        pages, [pack](const auto& each) { return each && each->PackType() == static_cast<ShopPackType>(pack); });
    if (page != pages.end()) (*page)->BePurchased();
}

}  // namespace game
