/*
 * Turns moments of the game into report events and hands them to the report manager. Make gets an
 * event from the manager, the other Make helpers fill in the fields that a family of events
 * shares, and the public methods add what is their own and send it. Nothing is kept here between
 * calls, and the current level is read from LevelControl each time it is needed. The products on
 * show in the store take another way, through the shop implementation of IapManager.
 */
#include "game/player/ReportControl.h"

#include "core/log/CLog.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"

namespace game {
namespace {

using sdk::ReportManager;
namespace report = sdk::report;

template <class Event>
std::shared_ptr<Event> Make()
{
    return ReportManager::I().GetNewReportJsonData<Event>();
}

template <class Event>
std::shared_ptr<Event> MakeForLevel()
{
    // The level is the one current at the time of the call, so report before moving on to another.
    const auto event = Make<Event>();
    event->mode_level = LevelControl::I().CurLevelId();
    return event;
}

template <class Event>
std::shared_ptr<Event> MakeForItem(int item, ReportType type, int quality)
{
    const auto event = MakeForLevel<Event>();
    event->item_id = item;
    // The type goes out as its number in text, so a decoration is "2"; the order in ReportType
    // matters.
    event->develop_type = std::to_string(static_cast<int>(type));
    event->item_type1 = quality;
    return event;
}

template <class Event>
void SendItem(int item, const std::string& amount, const std::string& total, ReportType type, int quality)
{
    const auto event = MakeForItem<Event>(item, type, quality);
    // Whatever the field names say, these carry the item's amount and total as the caller gives
    // them: a third decoration gained makes "1" and "3".
    event->activity_mode1 = amount;
    event->activity_mode2 = total;
    ReportManager::I().NewReport(*event);
}

template <class Event>
std::shared_ptr<Event> MakeForActivity(int activity, const std::string& name)
{
    const auto event = Make<Event>();
    // The name goes into the mode and the id, as text, into the parameter.
    event->activity_mode = name;
    event->activity_param = std::to_string(activity);
    return event;
}

template <class Event>
void SendActivity(int activity, const std::string& name)
{
    ReportManager::I().NewReport(*MakeForActivity<Event>(activity, name));
}

}  // namespace

void ReportControl::Report_game_start()
{
    // The level goes out twice, in the event and as an argument, and both must agree.
    ReportManager::I().NewReportGameStart(*MakeForLevel<report::game_start>(), LevelControl::I().CurLevelId());
}
void ReportControl::Report_game_fail()
{
    ReportManager::I().NewReportGameFail(*MakeForLevel<report::game_fail>(), LevelControl::I().CurLevelId());
}
void ReportControl::Report_game_revive()
{
    ReportManager::I().NewReportGameRevive(*MakeForLevel<report::game_revive>());
}
void ReportControl::Report_game_quit() { ReportManager::I().NewReportGameQuit(); }

void ReportControl::Report_game_skip(int level)
{
    // Plain Make, because the skipped level comes from the caller and needn't be the current one.
    const auto event = Make<report::game_skip>();
    event->mode_level = level;
    ReportManager::I().NewReportGameSkip(*event);
}

void ReportControl::Report_game_complete(int seconds)
{
    const auto event = MakeForLevel<report::game_complete>();
    event->_duration = seconds;
    ReportManager::I().NewReportGameComplete(*event, LevelControl::I().CurLevelId());
}

void ReportControl::Report_item_get(int item, const std::string& amount, const std::string& total, ReportType type,
                                    int quality)
{
    SendItem<report::item_get>(item, amount, total, type, quality);
}

void ReportControl::Report_item_cost(int item, const std::string& amount, const std::string& total, ReportType type,
                                     int quality)
{
    SendItem<report::item_cost>(item, amount, total, type, quality);
}

void ReportControl::Report_item_use(int item, ReportType type, int quality)
{
    // A use has no amount or total, so it goes round SendItem.
    ReportManager::I().NewReport(*MakeForItem<report::item_use>(item, type, quality));
}

void ReportControl::Report_develop_unlock(const std::string& name, ReportType type)
{
    // Not tied to a level, so mode_level stays as the manager gave it.
    const auto event = Make<report::develop_unlock>();
    event->develop_name = name;
    event->develop_type = std::to_string(static_cast<int>(type));
    ReportManager::I().NewReport(*event);
}

void ReportControl::Report_develop_levelup(const std::string& name, int level, ReportType type)
{
    const auto event = Make<report::develop_levelup>();
    event->develop_name = name;
    event->develop_lv = level;
    event->develop_type = std::to_string(static_cast<int>(type));
    ReportManager::I().NewReport(*event);
}

void ReportControl::Report_activity_warmup(int activity, const std::string& name)
{
    SendActivity<report::activity_warmup>(activity, name);
}
void ReportControl::Report_activity_unlock(int activity, const std::string& name)
{
    SendActivity<report::activity_unlock>(activity, name);
}
void ReportControl::Report_activity_enter(int activity, const std::string& name)
{
    SendActivity<report::activity_enter>(activity, name);
}
void ReportControl::Report_activity_complete(int activity, const std::string& name)
{
    SendActivity<report::activity_complete>(activity, name);
}

void ReportControl::Report_activity_reward(int activity, int a, int b, int c, const std::string& name)
{
    // Built but not yet sent by the helper, because the three numbers must be in it first.
    const auto event = MakeForActivity<report::activity_reward>(activity, name);
    event->activity_param1 = std::to_string(a);
    event->activity_param2 = std::to_string(b);
    event->activity_param3 = std::to_string(c);
    ReportManager::I().NewReport(*event);
}

void ReportControl::Report_resume_request() { ReportManager::I().NewReport(*Make<report::resume_request>()); }
void ReportControl::Report_resume_success() { ReportManager::I().NewReport(*Make<report::resume_success>()); }

void ReportControl::Report_pay_show(std::span<const GameKeyType> products)
{
    std::vector<std::string> keys;
    for (const GameKeyType product : products) {
        // A product without a row in the shop table is logged and left out; the others are still
        // reported.
        const ShopGamekeyConfig* row = ConfigMgr::Instance().dicShopGamekey.Find(static_cast<int>(product));
        if (row)
            keys.push_back(row->GameKey);
        else
            core::CLog::Warning("商城配置表未找到内购项GameKey");
    }
    // A vector of strings picks the overload below, so this doesn't call itself.
    Report_pay_show(keys);
}

void ReportControl::Report_pay_show(const std::vector<std::string>& gameKeys)
{
    // Without a shop implementation nothing is reported.
    if (const sdk::IapNewProcedureBase* shop = sdk::IapManager::I().IapImp.Get()) shop->ReportPayShow(gameKeys);
}

void ReportControl::Report_ShopPurchased()
{
    const std::vector<int>& bought = PlayerDataControl::I().PurchasedPackIDList();
    std::vector<GameKeyType> onSale;
    // Offers are judged by their pack but reported by their product. With three offers and the
    // pack of one of them bought, the other two products go out, in the order of the table.
    for (const StoreOffer& offer : kStoreOffers)
        if (!Contains(bought, static_cast<int>(offer.pack))) onSale.push_back(offer.product);
    Report_pay_show(onSale);
}

}  // namespace game
