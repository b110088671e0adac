/*
 * Holds a queue of things to show and opens a window for one when the screen is free. Boxes come
 * in through ShowBox, packs through two purchase events of IapControl; redelivered packs are left
 * out. Updata takes the front entry, and closing its window sends the diamonds of a pack flying.
 */
#include "game/progression/store/GiftControl.h"

#include <algorithm>

#include "game/base/ConfigMgr.h"
#include "game/base/FlyPropData.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

bool IsScreenFree()
{
    // The box window is in the list itself, so one gift holds back the next until it has closed.
    constexpr const char* kCovering[] = {"OpenBoxUI", "LoadingUI", "TransitionUI", "TransitionChapterUI"};
    return !LevelControl::I().IsChanging() &&
           std::ranges::none_of(kCovering, [](const char* name) { return ui::UIModule::I().GetUI(name); });
}

int DiamondsIn(const std::vector<std::string>& content)
{
    int diamonds = 0;
    // An entry counts if it is a pair of the diamond id and a number; two such pairs with 100 and
    // 50 give 150.
    for (const std::string& entry : content)
        if (const auto parts = Numbers(entry); parts.size() == 2 && parts[0] == ItemId::Diamond) diamonds += parts[1];
    return diamonds;
}

void FlyDiamond(int count)
{
    if (count == 0) return;
    FlyProp({.startPos = glm::vec3(0), .propNum = count, .isCredited = true});
}

}  // namespace

void GiftControl::OnInit()
{
    waiting.clear();
    listeners.Add<&GiftControl::OnPackBePurchased>(this, IapControl::Instance().PackBePurchasedEvent);
    listeners.Add<&GiftControl::OnLimitedPackPurchase>(this, IapControl::Instance().LimitedPackPurchaseEvent);
}

void GiftControl::ShowBox(const DecorationData& piece, ShopBoxType box)
{
    // The window gets two values for a box, but one for a pack. The diamonds stay 0, so nothing
    // flies afterwards.
    waiting.push_back({{engine::Value(piece), engine::Value(box)}});
}

bool GiftControl::IsOnItsWay() const
{
    // An opened window without its object is still on its way, though the queue may be empty by
    // then.
    const ui::BaseUI* window = ui::UIModule::I().GetUI("OpenBoxUI");
    return !waiting.empty() || (window && !window->gameObject);
}

void GiftControl::OnPackBePurchased(int pack, bool redelivered)
{
    const ShopSpecialsConfig* row = ConfigMgr::Instance().dicShopSpecials.Find(pack);
    const auto type = static_cast<ShopPackType>(pack);
    if (row && !redelivered && type != ShopPackType::RevenuePack) Add(engine::Value(type), row->PackContent);
}

void GiftControl::OnLimitedPackPurchase(int pack, bool redelivered)
{
    const LimitedTimePackConfig* row = ConfigMgr::Instance().dicLimitedTimePack.Find(pack);
    if (row && !redelivered) Add(engine::Value(static_cast<LimitedPackType>(pack)), row->PackContent);
}

void GiftControl::Add(engine::Value pack, const std::vector<std::string>& content)
{
    waiting.push_back({{std::move(pack)}, DiamondsIn(content)});
}

/// In a paused game nothing would come out of its box, so restored packs wait until the settings have closed.
void GiftControl::Updata(float elapsed, float)
{
    if (waiting.empty() || elapsed == 0 || !IsScreenFree()) return;
    // Taken out before the window opens; if none opens, the gift isn't shown again. The closing
    // action copies the number of diamonds, as the gift itself ends with this function.
    const Gift gift = std::move(waiting.front());
    waiting.pop_front();
    if (ui::BaseUI* window = ui::UIModule::I().Open("Game.UI.Store", "OpenBoxUI", gift.shown))
        window->CloseAction = [diamonds = gift.diamonds] { FlyDiamond(diamonds); };
}

}  // namespace game
