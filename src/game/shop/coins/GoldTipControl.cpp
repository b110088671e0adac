/*
 * Decides by chance whether a payment leaves a coin, and keeps the coins that lie in the shop.
 * GetGoldTip works out the amount and either adds it to a coin at the same place or has Add fetch
 * one from the pool. A tap leads through OnClickCallback to Recycle, which pays the amount and
 * returns the coin. The list of tips says which coins still count.
 */
#include "game/shop/coins/GoldTipControl.h"

#include <limits>

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "core/utils/RandomHelper.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameSound.h"
#include "game/base/LogColors.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/effects/EffectControl.h"
#include "sdk/SDKToolManager.h"

namespace game {
namespace {

using core::BigNumExtension;

constexpr int kPooledTips = 20;
constexpr float kNever = std::numeric_limits<float>::max();

float Chance(float buffChance)
{
    // A factor, despite its name: a buff chance of 20 with 1.5 gives 30 percent.
    const float more = DecorationSpecialPropertyControl::I().AddGoldTipRateAddition, chance = buffChance * more;
    if (more > 1) core::CLog::LogByColor(kRed, engine::Format("特殊属性：当前小费产生概率--{0}%", chance));
    return chance;
}

bool IsSamePlace(const glm::vec3& a, const glm::vec3& b)
{
    // Height is left out because SetData lifts the coin 2.5 above the place of payment. Places 0.3
    // apart are the same, 0.5 apart are not.
    constexpr float kApart = 0.5f;
    return glm::distance(glm::vec2(a.x, a.z), glm::vec2(b.x, b.z)) < kApart;
}

}  // namespace

void GoldTipControl::OnInit()
{
    root = engine::SceneObject::Create("GoldTipPool");
    engine::World::Get().KeepAcrossScenes(*root);
    pool.CreateObjectPool("GoldTipPool", kPooledTips, kNever, root.Get(), false);
}

void GoldTipControl::OnDispose()
{
    pool.DestroyObjectPool();
    ControlBase::OnDispose();
}

void GoldTipControl::Clear()
{
    // The list is emptied first, so it holds none of these coins while they go back to the pool.
    for (const auto& tip : std::exchange(tips, {}))
        if (tip) pool.UnSpawn(&tip->GetObject());
}

// --- coming ----------------------------------------------------------------------------------------------------

void GoldTipControl::GetGoldTip(const engine::BigInteger& price, const glm::vec3& position)
{
    const BuffAddition buff = ShopBuffControl::I().GetAddition(ShopBuffType::GoldTip);
    // A chance of 30 gives a coin on a roll of 29 but not on 30, and a chance of 0 gives none.
    if (buff.reward == 0 || Chance(buff.value) <= core::RandomHelper::Random(0, 99)) return;
    engine::BigInteger amount = BigNumExtension::MulityWithFloat(price, buff.reward);
    // The factors multiply: a price of 100 with reward 2 and a property of 1.5 makes 300.
    if (const auto more =
            DecorationSpecialPropertyControl::I().CheckSpecialProperty(DecorationSpecialPropertyType::BigGoldTip))
        amount = BigNumExtension::MulityWithFloat(amount, *more);
    for (const auto& tip : tips)
        if (tip && IsSamePlace(tip->GetTransform().Position(), position)) return tip->AddGold(amount);
    Add(amount, position);
}

// Takes its arguments by value, because it goes on after the caller's references may have ended.
engine::Task<> GoldTipControl::Add(engine::BigInteger amount, glm::vec3 position)
{
    engine::Loan<engine::SceneObject> object = co_await pool.Spawn("Prefabs/Other/GoldTip.prefab");
    auto* tip = object ? object->GetComponent<GoldTip>() : nullptr;
    if (!tip) co_return;
    object.Keep()->SetParent(root.Get());
    // Set before the coin joins the list, so the search in GetGoldTip meets only coins that have
    // their place and amount.
    tip->SetData(amount, position);
    tips.emplace_back(*tip);
}

// --- going -----------------------------------------------------------------------------------------------------

void GoldTipControl::OnClickCallback(engine::SceneObject& clicked)
{
    if (auto* tip = clicked.GetComponent<GoldTip>()) Recycle(*tip);
}

void GoldTipControl::Recycle(GoldTip& tip)
{
    // Being in the list is the right to be paid: a second tap on the same coin finds no entry and
    // pays nothing.
    if (std::erase_if(tips, [&](const auto& each) { return each.Get() == &tip; }) == 0) return;
    EffectControl::I().PlayEffect(EffectControl::EffectType::GoldTip, tip.GetTransform().Position());
    PlaySound(GameSound::Coin);
    sdk::SDKToolManager::VibrateStatic_Override(100, 1);
    PlayerDataControl::I().AddGold(tip.FoodPrice());
    core::CLog::LogByColor(kRed, "特殊属性：顾客小费增加 " + ExtensionMethod::ToGoldString(tip.FoodPrice()));
    // Last, since place and amount are read from the coin above, and from here on the pool may
    // lend it again.
    pool.UnSpawn(&tip.GetObject());
}

}  // namespace game
