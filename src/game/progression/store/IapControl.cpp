#include "game/progression/store/IapControl.h"

#include "core/log/CLog.h"
#include "game/flow/ConfigMgr.h"
#include "sdk/ReportManager.h"

namespace game {

IapControl& IapControl::Instance()
{
    static IapControl instance;
    return instance;
}

std::string IapControl::GetGameKey(GameKeyType product)
{
    const ShopGamekeyConfig* row = ConfigMgr::Instance().dicShopGamekey.Find(static_cast<int>(product));
    if (row) return row->GameKey;
    core::CLog::Warning("商城配置表未找到内购项GameKey");
    return {};
}

void IapControl::ReportPayShow(std::span<const std::string> gameKeys)
{
    for (const std::string& key : gameKeys) sdk::ReportManager::Send(sdk::Report("pay_show").With("sku", key));
}

}  // namespace game
