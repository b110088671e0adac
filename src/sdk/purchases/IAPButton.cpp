#include "sdk/purchases/IAPButton.h"

#include "core/log/CLog.h"
#include "media/audio/UIAudioManager.h"
#include "sdk/IapManager.h"

namespace sdk {

using core::CLog;

void IAPButton::Describe(engine::TypeBuilder<IAPButton>& type)
{
    type.Name("SDK.IAPButton").Base<engine::Component>().Field<&IAPButton::m_GameKey>("m_GameKey");
    type.Field<&IAPButton::m_AudioId>("m_AudioId").Field<&IAPButton::m_PriceText>("m_PriceText");
    type.Field<&IAPButton::m_DefaultPrice>("m_DefaultPrice");
}

void IAPButton::OnEnabled()
{
    if (const IapNewProcedureBase* shop = IapManager::I().IapImp.Get()) shop->ReportPayShow({m_GameKey});
}

void IAPButton::Start()
{
    isShown = IapManager::I().ActiveIapProduct();
    if (!isShown) return GetObject().SetActive(false);
    RefreshProductInfo();
    auto* button = GetObject().GetComponent<engine::Button>();
    if (!button) return CLog::Error("内购按钮获取失败");
    button->onClick.Add(engine::Callback<void()>::To<&IAPButton::OnBuyClick>(this));
}

void IAPButton::RefreshProductInfo()
{
    info = IapManager::I().GetProductInfo_Override(m_GameKey);
    if (m_PriceText) m_PriceText->SetText(info.price.empty() ? m_DefaultPrice : info.priceCountry + info.price);
}

void IAPButton::ResetIapBtnData(const std::string& gameKey, engine::Label* priceText, int audioId)
{
    if (!isShown) return CLog::Warning("重设内购按钮无效，当前内购已经被隐藏");
    if (gameKey == m_GameKey) return CLog::Log("设置的ID与已有的ID是一样的=[" + gameKey + "]");
    m_GameKey = gameKey;
    if (priceText) m_PriceText = priceText;
    RefreshProductInfo();
    m_AudioId = audioId;
}

void IAPButton::OnBuyClick() const
{
    media::UIAudioManager::Instance().Play(media::AudioCompositeType::Parallel,
                                           {m_AudioId == 0 ? PublicAudioId : m_AudioId});
    if (IapNewProcedureBase* shop = IapManager::I().IapImp.Get()) shop->RequestBuyProduct(m_GameKey);
}

}  // namespace sdk
