#include "game/progression/store/IapControl.h"

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/player/saves/SaveManagers.h"
#include "game/progression/store/ShopControl.h"

namespace game {

using core::CLog;
using sdk::CommdityChannel;

IapControl& IapControl::Instance()
{
    static IapControl instance;
    return instance;
}

void IapControl::RestoreBuy()
{
    CLog::Log("开始恢复购买");
    ReportControl::Report_resume_request();
    RequestRestoreBuy();
}

bool IapControl::ReceiveConsumableCommodity(CommdityChannel channel, const std::string& gameKey)
{
    CLog::Log(engine::Format("消耗性道具购买回调 {0}", engine::EnumName(channel)));
    if (channel == CommdityChannel::RestoreOrders) return false;
    const bool redelivered = channel != CommdityChannel::Buy;
    if (redelivered) CLog::Log("复送回调");
    for (const auto& [id, gems] : ConfigMgr::Instance().dicShopGems) {
        if (gems.ProductKey != gameKey || gems.ProductPriceInfo.empty()) continue;
        const int count = gems.ProductPriceInfo[0];
        CLog::Log(engine::Format("钻石购买成功:{0}---{1}", gameKey, count));
        ShopControl::I().AddDiamond(count);
        DiamondBePurchasedEvent(count, redelivered);
        return true;
    }
    return false;
}

sdk::IDeliveredOrders& IapControl::Delivered()
{
    return *core::DataManagerPool::Instance().GetModel<DeliveredOrdersMgr>();
}

void IapControl::PackPurchased(int pack, bool redelivered)
{
    PlayerDataControl::I().AddPurchasedPack2Data(pack);
    PackBePurchasedEvent(pack, redelivered);
}

}  // namespace game
