#pragma once

#include "sdk/SdkManager.h"
#include "sdk/purchases/IapNewProcedureBase.h"

namespace sdk {

/// The shop's side of purchases: what it is asked, and what it answers to the procedure that runs.
class IapManager : public SdkManager<IapManager, core::LogTAG::IAP> {
public:
    static void Describe(engine::TypeBuilder<IapManager>& type)
    {
        type.Name("VorqSDK.IapManager").Base<engine::Component>();
    }
#define PURCHASE SDK_DECLARE
#include "sdk/operations/Operations.inc"

    /// Mini-games can always sell something.
    static bool IsSupportPayStatic();
    static int GetMarketType_Override() { return GetMarketTypeStatic(); }

    engine::Ref<IIap> IapProcedure;           ///< hears what the shop says
    engine::Ref<IapNewProcedureBase> IapImp;  ///< sells by the game's keys
    void CloseIapProcedure() { IapProcedure = nullptr; }
    bool ActiveIapProduct() const { return m_activeIapProduct; }  ///< whether windows offer purchases
    IIap::ProductInfo GetProductInfo_Override(const std::string& gameKey) const;
    /// Asks the shop for what it knows of these: prices come a moment later.
    void LoadProductInfo_Override(const std::vector<std::string>& gameKeys) const;

    void Start() override;
    void Update() override;

    // --- the platform's answers
    void startNewOrderCallback(const std::string& data);
    void platSucceedCallback(const std::string& data);
    void payFailedCallback(const std::string& data);
    void getFailedOrdersByPlatCallback(const std::string& data);
    void getFixOrdersByPlatCallback(const std::string& data);
    void startRestoreStaticCallback(const std::string& data);
    void getSubscriptionResultCallBack(const std::string& data);

private:
    bool m_activeIapProduct = true;
};

}  // namespace sdk
