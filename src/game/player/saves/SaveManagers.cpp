/*
 * Turns the saved texts of the player, the level and the map passes into records and back. A text
 * comes in through `UpdateDataCallBack`, which replaces a record only if the text is empty or can
 * be read, and goes out through `OnSave`. The paid orders are a part of the player's record, so
 * they are written together with the gold. The order methods may be called only after a load has
 * filled that list.
 */
#include "game/player/saves/SaveManagers.h"

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Record.h"
#include "game/base/ConfigMgr.h"
#include "game/player/EverySecond.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"

namespace game {
namespace {

/// Any JSON text is a record without fields. The first save would then write that over the player's progress.
template <class T>
std::optional<T> Read(const std::string& text)
{
    return engine::ReadRecord<T>(text, {.mustBeOwn = true});
}

/// The empty text makes a fresh record; one that can't be read changes nothing.
template <class T>
bool ReadOrBegin(T& record, const std::string& text)
{
    auto read = text.empty() ? std::optional(T()) : Read<T>(text);
    if (read) record = std::move(*read);
    return read.has_value();
}

}  // namespace

// Tries the text on a record of its own, so the player's present progress isn't touched.
bool PlayerDataManager::CanRead(const std::string& text) const { return Read<game::PlayerSaveData>(text).has_value(); }

bool PlayerDataManager::UpdateDataCallBack(const std::string& text)
{
    // An empty text is handled apart from `ReadOrBegin`, since a new player also needs starting
    // gold and the default sound settings.
    if (text.empty()) return BeginAnew();
    if (!ReadOrBegin(PlayerSaveData, text)) return false;
    // Without a list of its own the record takes the orders of the former file, and a missing file
    // counts as an empty text. `Orders()` dereferences the list, so it has to be there before the
    // load ends.
    if (!PlayerSaveData.paidOrders)
        PlayerSaveData.paidOrders =
            ReadFormerOrders(core::EncryptFileHelper::ReadUserDataFile(kFormerOrders, isAccountData).value_or(""));
    PlayerDataControl::I().InitGold(PlayerSaveData.gold);
    return true;
}

bool PlayerDataManager::BeginAnew()
{
    // This is an empty list, not an empty optional, because `Orders()` and `Add` dereference it.
    PlayerSaveData = {.paidOrders = PaidOrders()};
    core::GlobalData::MusicGameVolume = 1.0f;
    core::GlobalData::SoundGameVolume = 1.0f;
    core::GlobalData::Vibration = 1;
    if (const LevelConfig* first = ConfigMgr::Instance().dicLevel.Find(1))
        PlayerDataControl::I().InitGold(std::to_string(first->InitGoldNum));
    else
        core::CLog::Error("未找到关卡：{1} 配置数据");
    return true;
}

void PlayerDataManager::OnSave()
{
    // Has to come before `WriteRecord`, which takes the record as it stands at that moment.
    PlayerDataControl::I().SaveGold();
    // A pause counts as time away once it ends. Who closes the game in one has been away since it began.
    const std::int64_t pause = EverySecond::I().PauseStart();
    PlayerSaveData.AddSave(pause != 0 ? pause : TimeUtil::GetTimeTicks());
    SaveLocalData(engine::WriteRecord(PlayerSaveData));
}

// A new level record needs no further setup: its defaults are chapter 1 and level 1.
bool LevelManager::CanRead(const std::string& text) const { return Read<game::LevelData>(text).has_value(); }
bool LevelManager::UpdateDataCallBack(const std::string& text) { return ReadOrBegin(LevelData, text); }
void LevelManager::OnSave() { SaveLocalData(engine::WriteRecord(LevelData)); }

bool MapPassMgr::CanRead(const std::string& text) const { return Read<MapPassData>(text).has_value(); }
bool MapPassMgr::UpdateDataCallBack(const std::string& text) { return ReadOrBegin(data, text); }
void MapPassMgr::OnSave() { SaveLocalData(engine::WriteRecord(data)); }

// --- paid orders -----------------------------------------------------------------------------------------------

bool PlayerDataManager::Has(const std::string& orderId) const
{
    // An owed order doesn't count as had, although it is in the list.
    return std::ranges::any_of(Orders(), [&](const PaidOrder& order) { return order.id == orderId && !order.isOwed; });
}

void PlayerDataManager::Add(const std::string& orderId, const std::string& productId)
{
    // Erasing the old entry first keeps each added id from standing twice, as when an owed order
    // is delivered after all.
    std::erase_if(*PlayerSaveData.paidOrders, [&](const PaidOrder& order) { return order.id == orderId; });
    PlayerSaveData.paidOrders->push_back({orderId, productId});
}

void PlayerDataManager::Owe(const std::string& orderId)
{
    // Marks set earlier on other orders stay, and an unknown id changes nothing.
    for (PaidOrder& order : *PlayerSaveData.paidOrders) order.isOwed |= order.id == orderId;
}

std::vector<sdk::PlatformOrder> PlayerDataManager::Owed() const
{
    std::vector<sdk::PlatformOrder> owed;
    for (const PaidOrder& order : Orders())
        if (order.isOwed) owed.push_back({.orderId = order.id, .productID = order.product});
    return owed;
}

bool PlayerDataManager::Save() { return core::DataManagerPool::Instance().SaveTwice(); }

}  // namespace game
