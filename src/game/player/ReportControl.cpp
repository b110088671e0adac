#include "game/player/ReportControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "game/base/ConfigMgr.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "sdk/ReportManager.h"

namespace game {
namespace {

using sdk::Report;
using sdk::ReportManager;

int CurrentLevel() { return LevelControl::I().CurLevelId(); }
void SendLevel(const char* name, int level) { ReportManager::Send(Report(name).With("mode_level", level).InMode()); }

void SendItem(const char* name, int item, const std::string& amount, const std::string& total, ReportType type,
              int quality)
{
    ReportManager::Send(Report(name)
                            .With("mode_level", CurrentLevel())
                            .With("activity_mode1", amount)
                            .With("activity_mode2", total)
                            .With("item_id", item)
                            .With("develop_type", static_cast<int>(type))
                            .With("item_type1", quality)
                            .InMode());
}

void SendActivity(const char* name, int activity, const std::string& activityName)
{
    ReportManager::Send(Report(name).With("activity_mode", activityName).With("activity_param", activity).InMode());
}

/// What the store shows at once, in its order; a pack is sold only once.
struct Offer {
    GameKeyType product;
    ShopPackType pack = ShopPackType::None;
};
constexpr Offer kOffers[] = {{GameKeyType::Starterpack, ShopPackType::StartPack},
                             {GameKeyType::Noadspack, ShopPackType::RemoveAdsPack},
                             {GameKeyType::X2allrevenue, ShopPackType::RevenuePack},
                             {GameKeyType::Nointer, ShopPackType::RemoveISADPack},
                             {GameKeyType::Kittybank},
                             {GameKeyType::Bonuspack},
                             {GameKeyType::Gem1},
                             {GameKeyType::Gem2},
                             {GameKeyType::Gem3},
                             {GameKeyType::Gem4},
                             {GameKeyType::Gem5},
                             {GameKeyType::Gem6}};

}  // namespace

void ReportControl::Report_game_start() { SendLevel("game_start", CurrentLevel()); }
void ReportControl::Report_game_fail() { SendLevel("game_fail", CurrentLevel()); }
void ReportControl::Report_game_revive() { SendLevel("game_revive", CurrentLevel()); }
void ReportControl::Report_game_skip(int level) { SendLevel("game_skip", level); }
void ReportControl::Report_game_quit() { ReportManager::Send(Report("game_quit")); }

void ReportControl::Report_game_complete(int seconds)
{
    ReportManager::Send(Report("game_complete").With("mode_level", CurrentLevel()).InMode().With("_duration", seconds));
}

void ReportControl::Report_item_get(int item, const std::string& amount, const std::string& total, ReportType type,
                                    int quality)
{
    SendItem("item_get", item, amount, total, type, quality);
}

void ReportControl::Report_item_cost(int item, const std::string& amount, const std::string& total, ReportType type,
                                     int quality)
{
    SendItem("item_cost", item, amount, total, type, quality);
}

void ReportControl::Report_item_use(int item, ReportType type, int quality)
{
    ReportManager::Send(Report("item_use")
                            .With("mode_level", CurrentLevel())
                            .With("item_id", item)
                            .With("develop_type", static_cast<int>(type))
                            .With("item_type1", quality)
                            .InMode());
}

void ReportControl::Report_develop_unlock(const std::string& name, ReportType type)
{
    ReportManager::Send(
        Report("develop_unlock").With("develop_name", name).With("develop_type", static_cast<int>(type)));
}

void ReportControl::Report_develop_levelup(const std::string& name, int level, ReportType type)
{
    ReportManager::Send(Report("develop_levelup")
                            .With("develop_name", name)
                            .With("develop_lv", level)
                            .With("develop_type", static_cast<int>(type))
                            .InMode());
}

void ReportControl::Report_activity_warmup(int activity, const std::string& name)
{
    SendActivity("activity_warmup", activity, name);
}
void ReportControl::Report_activity_unlock(int activity, const std::string& name)
{
    SendActivity("activity_unlock", activity, name);
}
void ReportControl::Report_activity_enter(int activity, const std::string& name)
{
    SendActivity("activity_enter", activity, name);
}
void ReportControl::Report_activity_complete(int activity, const std::string& name)
{
    SendActivity("activity_complete", activity, name);
}

void ReportControl::Report_activity_reward(int activity, int a, int b, int c, const std::string& name)
{
    ReportManager::Send(Report("activity_reward")
                            .With("activity_mode", name)
                            .With("activity_param", activity)
                            .With("activity_param1", a)
                            .With("activity_param2", b)
                            .With("activity_param3", c)
                            .InMode());
}

void ReportControl::Report_resume_request() { ReportManager::Send(Report("resume_request").InMode()); }
void ReportControl::Report_resume_success() { ReportManager::Send(Report("resume_success")); }

void ReportControl::Report_pay_show(std::span<const GameKeyType> products)
{
    for (const GameKeyType product : products) {
        const ShopGamekeyConfig* row = ConfigMgr::Instance().dicShopGamekey.Find(static_cast<int>(product));
        if (row)
            ReportManager::Send(Report("pay_show").With("sku", row->GameKey));
        else
            core::CLog::Warning("商城配置表未找到内购项GameKey");
    }
}

void ReportControl::Report_ShopPurchased()
{
    const std::vector<int>& bought = PlayerDataControl::I().PurchasedPackIDList();
    std::vector<GameKeyType> onSale;
    for (const Offer& offer : kOffers)
        if (std::find(bought.begin(), bought.end(), static_cast<int>(offer.pack)) == bought.end())
            onSale.push_back(offer.product);
    Report_pay_show(onSale);
}

}  // namespace game
