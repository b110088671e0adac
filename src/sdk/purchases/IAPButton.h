#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "sdk/purchases/IIap.h"

namespace sdk {

/// On a button: has it show a product's price and buy it. While nothing is sold it hides.
class IAPButton : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<IAPButton>& type);

    static inline int PublicAudioId = 1002;  ///< of buttons without a sound of their own

    /// Another product. Without a label the old one stays.
    void ResetIapBtnData(const std::string& gameKey, engine::Label* priceText, int audioId);
    const IIap::ProductInfo& Info() const { return info; }

    void OnEnabled() override;
    void Start() override;

private:
    void RefreshProductInfo();
    void OnBuyClick() const;

    std::string m_GameKey;
    int m_AudioId = 0;
    engine::Ref<engine::Label> m_PriceText;
    std::string m_DefaultPrice;  ///< as long as the shop names none
    bool isShown = false;
    IIap::ProductInfo info;
};

}  // namespace sdk
