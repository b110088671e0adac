/*
 * Runs the visits of the fortune cat as an endless round: WaitForNext hides the cat and starts
 * Visit, which waits, checks whether the cat may come, loads what is lacking, shows it for a while
 * and calls WaitForNext again. Claiming the reward or leaving the shop enters the same round
 * early. The reward is drawn in Show and kept, so that the sign and the window name the same
 * amount.
 */
#include "game/shop/helpers/FortuneCat.h"

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "core/utils/RandomHelper.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameDefine.h"
#include "game/base/GameEffect.h"
#include "game/base/LogColors.h"
#include "game/player/LevelControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/effects/EffectControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/AnimationPlayable.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/tips/TipItems.h"
#include "game/shop/tips/UITipsControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = FortuneCat;

}  // namespace

std::string FortuneCatReward::Amount() const
{
    return isDiamond ? std::to_string(diamonds) : ExtensionMethod::ToGoldString(gold);
}

// --- life ------------------------------------------------------------------------------------------------------

void FortuneCat::OnInit()
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    // The three numbers are read by position. With fewer of them no visit is started here, and
    // chapters are not listened to.
    if (!settings || settings->FortuneCat.size() < 3) return;
    refreshTime = settings->FortuneCat[0];
    showTime = settings->FortuneCat[1];
    goldFactor = settings->FortuneCat[2];
    listeners.Add<&Self::OnChapterChanged>(this, GlobalEventType::ChapterChanged);
    WaitForNext();
}

void FortuneCat::OnDispose()
{
    // The cat is kept across scenes, so no scene change removes it and it has to be destroyed
    // here.
    engine::Destroy(cat.Get());
    ControlBase::OnDispose();
}

// --- a visit ---------------------------------------------------------------------------------------------------

void FortuneCat::WaitForNext(float seconds)
{
    HideFortuneCat();
    // The old visit must end before the new one starts, or two of them would show and hide the
    // same cat.
    StopTasks();
    Visit(seconds > 0 ? seconds : refreshTime);
}

engine::Task<> FortuneCat::Visit(float wait)
{
    // The given wait counts once, and each refusal costs a full refreshTime: with 5 and 60 the cat
    // is tried after 5, 65 and 125 seconds.
    co_await engine::Seconds(wait);
    while (!CanCome()) co_await engine::Seconds(refreshTime);
    // Both stay for later visits, so loading is needed only when one is lacking. The cat comes
    // first because the rider sits on a part of it. Without a rider it still comes, alone.
    if (!cat) co_await BringCat();
    if (!rider) co_await BringRider();
    if (!cat) co_return;
    Show();
    co_await engine::Seconds(showTime);
    // This has to stay the last step: WaitForNext stops the running tasks and starts a new Visit,
    // which takes over.
    WaitForNext();
}

bool FortuneCat::CanCome() const
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    if (settings && LevelControl::I().CurLevelId() < settings->ShopUnlockLevel)
        return core::CLog::LogByColor(kRed, "未解锁商店，不显示招财猫，重新刷新"), false;
    if (KitchenwareControl::I().UnlockKitchenwareIDList.empty())
        return core::CLog::LogByColor(kRed, "未解锁厨具，不显示招财猫，重新刷新"), false;
    return !GuideControl::I().IsGuiding() && GuideControl::I().IsCanOperation();
}

engine::Task<> FortuneCat::BringCat()
{
    if (!catTemplate) catTemplate = resources::UILoads::Get().LoadPrefab("Prefabs/Role/FortuneCatTempleted");
    co_await engine::Done(catTemplate);
    cat = catTemplate->Instantiate(false);
    if (!cat) co_return;
    engine::World::Get().KeepAcrossScenes(*cat);
    cat->transform.SetEuler({0, 180, 0});
}

engine::Task<> FortuneCat::BringRider()
{
    RoleControl::Model model = co_await RoleControl::I().Spawn(RoleType::BusinessMan);
    engine::SceneObject* seat = cat ? cat->Find("Cat/Seat") : nullptr;
    if (!model || !seat) co_return;
    rider = model.Keep();
    rider->SetParent(seat);
    rider->transform.SetLocal(glm::vec3(0), {1, 0, 0, 0}, glm::vec3(1));
    if (auto* animation = rider->GetComponent<AnimationPlayable>()) animation->Play(AnimationType::Set);
}

void FortuneCat::Show()
{
    constexpr glm::vec3 kAboveTheFloor{0, 0.05f, 0};
    constexpr glm::vec2 kOverTheHat{50, 180};  // on a canvas of the designed width
    reward = ChooseReward(goldFactor);
    cat->SetActive(true);
    const glm::vec3 place = ElementManager::Get().RamdomPosInRect(MoveAreaType::FortuneCatArea);
    cat->transform.SetPosition(place + kAboveTheFloor);
    cat->transform.SetLocalScale(glm::vec3(RoleControl::I().RoleScale()));
    // Both parts of the offset grow with the canvas width: at twice the designed width, 50 and 180
    // become 100 and 360.
    tip = UITipsControl::I().FortuneCatTip(
        *cat, kOverTheHat * ElementManager::UISize().x / float(GameDefine::DesignResolutionWidth));
    if (tip) tip->SetData(reward.Amount(), reward.isDiamond);
    ShowEffect(GameEffect::Stars, {.position = place});
}

FortuneCatReward FortuneCat::ChooseReward(float goldFactor)
{
    std::vector<KitchenwareOfflineData> machines;
    KitchenwareControl::I().GetOfflineDatas(machines);
    engine::BigInteger prices;
    for (const KitchenwareOfflineData& machine : machines) prices += machine.price;
    const BuffAddition diamonds = ShopBuffControl::I().GetAddition(ShopBuffType::FortuneCatRewardDiamond);
    // The value is a chance in percent; at 0 no roll is below it, and the reward is gold. Both
    // amounts are filled in, and isDiamond tells which one counts. Prices of 100 and 300 with a
    // factor of 2 give 800 gold.
    return {.isDiamond = diamonds.value > core::RandomHelper::Random(0, 100),
            .diamonds = static_cast<int>(diamonds.reward),
            .gold = core::BigNumExtension::MulityWithFloat(prices, goldFactor)};
}

void FortuneCat::HideFortuneCat()
{
    // Every wait begins with hiding, also when no cat is there; the check keeps the fog from
    // appearing then.
    if (IsShown()) {
        cat->SetActive(false);
        EffectControl::I().PlayEffect(EffectControl::EffectType::Fog, cat->transform.Position());
    }
    if (tip) UITipsControl::I().PushBackTipItem(UITipType::FortuneCatInfo, *tip);
    tip = nullptr;
}

/// The next one comes from the new chapter.
void FortuneCat::OnChapterChanged()
{
    // Only the rider is given back. As it is then empty, the next Visit brings a new one onto the
    // same cat.
    RoleControl::I().UnSpawn(rider.Get());
    rider = nullptr;
}

// --- its reward ------------------------------------------------------------------------------------------------

void FortuneCat::ShowFortuneCarUI() const { ui::UIModule::I().Open("Game.UI.Shop", "FortuneCatUI", {reward}); }

bool FortuneCat::OnSignClick(glm::vec2 place)
{
    if (!tip || !tip->IsAt(place)) return false;
    ShowFortuneCarUI();
    return true;
}

void FortuneCat::FortuneCatRewardCallBack(const FortuneCatReward& shown)
{
    WaitForNext();
    // Pays what the window showed and not the member, which a later visit may have replaced while
    // the window was open.
    FlyProp({.flyPropType = shown.isDiamond ? FlyPropType::Diamond : FlyPropType::Gold,
             .startPos = glm::vec3(0),
             .propNum = shown.diamonds,
             .propNumBigInteger = shown.gold,
             .isBigProp = !shown.isDiamond});
}

}  // namespace game
