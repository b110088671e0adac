#include "game/windows/store/BoxDetailUI.h"

#include <cmath>

#include "engine/base/Format.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/widgets/AddCopy.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {
namespace {

using Self = BoxDetailUI;

}  // namespace

void TierRateItem::SetData(DecorationQuality quality, float chance) const
{
    const float percent = std::round(chance * 10000) / 100;
    ui::UIExtension::SetSprite(Get<engine::Image>("ImgBg"), engine::Format("box_xq_gl_{0}", static_cast<int>(quality)),
                               "TierBorder");
    Get<engine::Label>("TxtRate")->SetText(
        engine::Format("<color={0}>{1}%</color>", GameDefine::DecorationQualityColor(quality), percent));
}

void BoxDetailUI::Awake()
{
    box = GetArg<BoxDetailData>();
    std::string title = box.titleStr;
    std::erase(title, '\n');
    Get<engine::Label>("TxtTitle")->SetText(title);
    ui::UIExtension::SetTexturesSprite(Get<engine::Image>("ImgBoxIcon"), box.iconResPath);
    ui::UIExtension::AddClick(Get<engine::Button>("BtnClose"), ui::UIExtension::Action::To<&Self::CloseSelf>(this));
    ui::UIExtension::AddClick(Get<engine::Button>("BtnOpen"), ui::UIExtension::Action::To<&Self::OpenBox>(this));
    Get<sdk::UIVideoBtn>("BtnVideoOpen")
        ->AddVideoPlayCallBack(engine::Callback<void(bool)>::To<&Self::OnVideoResult>(this));
    CreateTierRateItems();
    OnColdingEnd();
    if (box.shopBoxType != ShopBoxType::Normal) return;
    if (const int wait = ShopControl::I().NormalBoxColdingSeconds()) OnColdingTick(wait);
    listeners.Add<&Self::OnColdingTick>(this, &ShopControl::boxColdingEvent);
    listeners.Add<&Self::OnColdingEnd>(this, &ShopControl::boxColdingEndEvent);
    listeners.Add<&Self::OnNoAds>(this, GlobalEventType::RemoveAdsPackBePurchased);
}

void BoxDetailUI::Dispose()
{
    ui::UIExtension::Dispose(tiers);
    BaseUI::Dispose();
}

void BoxDetailUI::CreateTierRateItems()
{
    engine::SceneObject& original = *Get("TierRateItem");
    for (const auto& [quality, chance] : DecorationDrops::GetTierChanceByShopBoxType(box.shopBoxType))
        AddCopy(tiers, original).SetData(quality, chance);
    original.SetActive(false);
}

void BoxDetailUI::OpenBox()
{
    ShopBoxItem::OpenBox(box.shopBoxType);
    CloseSelf();
}

void BoxDetailUI::OnVideoResult(bool success) { success ? OpenBox() : CloseSelf(); }

void BoxDetailUI::OnColdingTick(int seconds)
{
    Get("ImgColding")->SetActive(true);
    for (const char* button : {"BtnOpen", "BtnVideoOpen"}) Get(button)->SetActive(false);
    Get<engine::Label>("TxtColding")->SetText(TimeUtil::ParseTime2(seconds));
}

void BoxDetailUI::OnNoAds(core::MessageArgs)
{
    if (!ShopControl::I().ShopBoxColdingState()) OnColdingEnd();
}

/// Also what a box that never waits shows.
void BoxDetailUI::OnColdingEnd()
{
    const bool isFree = box.shopBoxType == ShopBoxType::Normal, wantsVideo = isFree && ShopBoxItem::WantsVideo();
    const std::string free = core::Lang{"Common.Free"}.Value();
    std::string reason;
    Get("ImgColding")->SetActive(false);
    Get("BtnOpen")->SetActive(!wantsVideo);
    Get("BtnVideoOpen")->SetActive(wantsVideo);
    Get<engine::Button>("BtnOpen")->SetInteractable(ShopControl::I().CheckShopBoxState(box.shopBoxType, reason));
    Get<engine::Label>("TxtConsume")->SetText(isFree ? free : box.consumeStr);
    Get<engine::Label>("TxtFree")->SetText(GameDefine::VideoIcon + free);
    if (wantsVideo) Get<sdk::UIVideoBtn>("BtnVideoOpen")->VideoBtnShow(true);
}

}  // namespace game
