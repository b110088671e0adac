// What one serving of a machine costs, and how long it takes.

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Format.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/tips/TipItems.h"

namespace game {
namespace {

using Property = DecorationSpecialPropertyType;

/// How decorations shorten a piece of work.
struct Saving {
    RoleType staff;
    OrderType order;
    // A pointer to a member, so the row says only which factor to read; the value is fetched from
    // the control at each call, and a constant table can follow factors that change.
    float DecorationSpecialPropertyControl::*factor;
    const char* text;
};
using Factors = DecorationSpecialPropertyControl;
// Each pair of role and order has one row, and the search stops at the first that fits. A pair
// without a row keeps the full production time.
constexpr Saving kSavings[] = {
    {RoleType::Waiter, OrderType::ServiceOrder, &Factors::ReduceWaiterServiceTimeAddition,
     "特殊属性：服务生服务时间为原来的{0} ,新时间{1}"},
    {RoleType::Waiter, OrderType::BedOrder, &Factors::ReduceWaiterCleaningTimeAddition,
     "特殊属性：服务生清扫时间为原来的{0} ,新时间{1}"},
    {RoleType::ShopManager, OrderType::ServiceOrder, &Factors::ReduceShopManagerServiceTimeAddition,
     "特殊属性：店主服务时间为原来的{0} ,新时间{1}"},
    {RoleType::ShopManager, OrderType::BedOrder, &Factors::ReduceShopManagerCleaningTimeAddition,
     "特殊属性：店主清扫时间为原来的{0} ,新时间{1}"},
};

}  // namespace

// All factors multiply, and only the decoration share arrives as a percentage: 50 becomes 1.5.
// With a base price of 100, a running buff of 2 and boosts of 1, the price is 300.
engine::BigInteger Kitchenware::PriceWith(float decorationPercent) const
{
    const ShopBuffControl& buffs = ShopBuffControl::I();
    const float boosts = buffs.Earns2AdditionForever() * buffs.Earns2Addition() * buffs.Earns5Addition();
    // Outside the buff the factor has to be 1, since it is multiplied in either way.
    const float buff = buffs.IsInEarnsBuff() ? buffs.EarnsBuffRate() : 1;
    const float decorations = decorationPercent / 100 + 1;
    return core::BigNumExtension::MulityWithFloat(BasePrice(), static_cast<double>(buff * boosts * decorations));
}

engine::BigInteger Kitchenware::Price() const { return PriceWith(DecorationControl::I().DecorationAllAdditional()); }

engine::BigInteger Kitchenware::CatHelperFoodPrice() const
{
    return PriceWith(KitchenwareControl::I().CatHelperAdditional);
}

/// The manager's clothes count for the helper's guests, too, if they bring more.
engine::BigInteger Kitchenware::GuestPrice(bool servedByHelper) const
{
    // Both prices share the base price and the boosts, so the comparison comes down to which
    // percentage is larger.
    return servedByHelper ? std::max(Price(), CatHelperFoodPrice()) : Price();
}

// More than a calculation: it may send a tip to `place`, so a caller that only wants to show a
// price would set off the tip as well.
engine::BigInteger Kitchenware::GetPriceAddedByTheDecoration(bool servedByHelper, const glm::vec3& place) const
{
    const DecorationSpecialPropertyControl& properties = DecorationSpecialPropertyControl::I();
    engine::BigInteger price = GuestPrice(servedByHelper);
    if (const auto factor = properties.CheckSpecialProperty(Property::PerfectExperience)) {
        price = core::BigNumExtension::MulityWithFloat(price, *factor);
        GlobalEventType::FoodTip.Send(int(FoodTipItem::Perfect), place);
    }
    // This value is a share on top, while the one above is the whole factor. If both apply, with 2
    // and 0.5, a price of 100 becomes 200 and then 300.
    if (const auto extra = properties.CheckSpecialProperty(Property::ExtraCharge))
        price = core::BigNumExtension::MulityWithFloat(price, *extra + 1);
    return price;
}

// Two properties can each be enough: one for the kind of work, one for who does it. The second is
// asked for only if the first does not apply.
bool Kitchenware::ServesAtOnce(RoleType staff) const
{
    if (orderType != OrderType::ServiceOrder && orderType != OrderType::BedOrder) return false;
    const DecorationSpecialPropertyControl& properties = DecorationSpecialPropertyControl::I();
    const bool serves = orderType == OrderType::ServiceOrder, isManager = staff == RoleType::ShopManager;
    return properties.CheckSpecialProperty(serves ? Property::InstantService : Property::InstantCleaning) ||
           properties.CheckSpecialProperty(isManager ? Property::ShopManagerInstant : Property::WaiterInstant);
}

// `place` is taken by value because it is used after the wait, when the caller's own vector may be
// gone.
engine::Task<> Kitchenware::PraiseSpeed(float seconds, glm::vec3 place) const
{
    co_await engine::Seconds(seconds);
    GlobalEventType::FoodTip.Send(int(FoodTipItem::Instant), place);
}

float Kitchenware::GetTimeReducedByTheDecoration(RoleType staff, const glm::vec3& place) const
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    if (settings && ServesAtOnce(staff)) {
        // Not awaited: the caller gets its time right away, and the tip follows when that time is
        // over.
        PraiseSpeed(settings->InstantMakeFoodTime, place);
        return settings->InstantMakeFoodTime;
    }
    for (const Saving& saving : kSavings) {
        if (saving.staff != staff || saving.order != orderType) continue;
        // The factor is what remains of the time, not what is saved: 10 seconds with 0.8 become 8.
        // A factor of 1 changes nothing and is not logged.
        const float factor = DecorationSpecialPropertyControl::I().*saving.factor, seconds = productionTime * factor;
        if (factor < 1) core::CLog::Log(engine::Format(saving.text, factor, seconds));
        return seconds;
    }
    return productionTime;
}

}  // namespace game
