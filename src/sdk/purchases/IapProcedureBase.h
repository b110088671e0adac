#pragma once

#include "sdk/purchases/IIap.h"

namespace sdk {

/// Purchases by the shop's product ids, for games that do all the rest themselves.
class IapProcedureBase : public IIap {
public:
    void RequestBuyProduct(const std::string& productId, const std::string& ext = "")
    {
        StartBuyProduct(productId, ext);
    }
    void RequestRestore() { StartRestore(); }
    /// Empty, with a line in the log, if there is no such product.
    std::string GetCurrProductId(const std::string& gameKey) const
    {
        const ProductData* product = products.rows.Find(gameKey);
        if (!product) core::CLog::IAPLog("GetCurrProductId错误,未找到GameKey[" + gameKey + "]");
        return product ? product->productID : "";
    }
    bool CheckProductId(const std::string& gameKey, const std::string& productId) const
    {
        return GetCurrProductId(gameKey) == productId && !productId.empty();
    }

protected:
    virtual bool SendProduct(const std::string& productId, CommdityChannel channel) = 0;
    bool DeliverProduct(const std::string& productId, CommdityChannel channel) override
    {
        return SendProduct(productId, channel);
    }
};

}  // namespace sdk
