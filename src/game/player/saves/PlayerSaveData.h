#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "engine/base/BigInteger.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Type.h"
#include "game/base/GameDefine.h"
#include "game/player/saves/PaidOrders.h"

namespace game {

// What is saved of the player. Fields are named and ordered as in the file. Those of 64 bits are moments: they move
// along when the device's clock is set right. Moments in lists don't.

struct PublicityData {
    int FoodID = 0;
    std::int64_t PublicityTick = 0;

    void Reset() { *this = {}; }
    std::string ToText() const;
    static void Describe(engine::TypeBuilder<PublicityData>& type);
};

struct KitchenwareData {
    int id = 0;
    int level = 0;
    int unlockMachineNum = 0;
    int levelTable = 0;  ///< with which it was begun; 0 in older saves: the first edition
    static void Describe(engine::TypeBuilder<KitchenwareData>& type);
};

/// What a machine earns while nobody plays. Not saved.
struct KitchenwareOfflineData {
    engine::BigInteger price;
    float productionTime = 0;
};

struct RoleData {
    RoleType roleType = RoleType::None;
    float x = 0, y = 0, z = 0;
    static void Describe(engine::TypeBuilder<RoleData>& type);
};

struct GuideData {
    int id = 0;
    int stage = 0;
    bool CheckCompleted() const { return stage < 0; }
    static void Describe(engine::TypeBuilder<GuideData>& type);
};

struct EarnsBuffData {
    std::int64_t earnBuffTick = 0;
    int restSecond = 0;
    static void Describe(engine::TypeBuilder<EarnsBuffData>& type);
};

struct LevelGameTime {
    int levelID = 0;
    int gameTime = 0;  ///< seconds
    static void Describe(engine::TypeBuilder<LevelGameTime>& type);
};

struct PiggyBankData {
    int diamondNum = 0;
    int countDown = 0;  ///< seconds left until a full bank resets
    std::int64_t tick = 0;
    static void Describe(engine::TypeBuilder<PiggyBankData>& type);
};

enum class ShopBoxType { Normal = 1001, Vintage = 1002, Luxurious = 1003 };
constexpr engine::Numbered EnumNames(ShopBoxType) { return {}; }

struct ShopBoxData {
    std::int64_t OpenNormalBoxTick = 0;
    int OpenNormalBoxTimes = 0;
    int OpenLuxuriousBoxTimes = 0;  ///< since the last guaranteed drop
    int NormalKeyNum = 0;
    int VintageKeyNum = 0;
    int LuxuriousKeyNum = 0;
    static void Describe(engine::TypeBuilder<ShopBoxData>& type);
};

struct ShopEarnData {
    bool UnlockEarns2AdditionForever = false;
    std::int64_t Earn2Tick = 0;
    int Earn2Second = 0;
    std::int64_t Earn5Tick = 0;
    int Earn5Second = 0;
    static void Describe(engine::TypeBuilder<ShopEarnData>& type);
};

enum class DecorationType { None, Cloth, Hat, Handhold };

struct DecorationData {
    int ID = 0;
    DecorationQuality Quality = DecorationQuality::None;
    int Level = 0;
    bool BeEquiped = false;
    bool IsNew = false;
    int piece = 0;  ///< tells equal ones apart, for this run: their places in the list change

    game::DecorationType DecorationType() const { return static_cast<game::DecorationType>(ID / 1000); }
    /// Whether its own addition counts, and how much more it gives.
    bool UnLockSelfAddition(float& multiplier) const;
    std::string ToText() const;
    static void Describe(engine::TypeBuilder<DecorationData>& type);
};

struct ObtainedDecorationData {
    int decorationID = 0;
    int decorationQuality = 0;
    static void Describe(engine::TypeBuilder<ObtainedDecorationData>& type);
};

/// Two lists side by side: a buff's level stands where its id does.
struct ShopBuffData {
    std::vector<int> BuffIDList;
    std::vector<int> BuffLevelList;

    int GetBuffLevel(int id) const;
    void BuffLevelUp(int id);
    bool BuffIsFullLevel(int id) const;
    void Clear() { *this = {}; }
    static void Describe(engine::TypeBuilder<ShopBuffData>& type);
};

struct ActivityData {
    int activityID = 0;
    int activityState = 0;
    std::int64_t activityTick = 0;
    int activityRemainSeconds = 0;
    std::vector<int> taskIDList;
    std::string activityGold;
    PublicityData ActivityPublicityData;
    int ActivityGameOfflineTime = 0;

    void Clear();
    void Reset(int initGold) { activityGold = std::to_string(initGold); }
    static void Describe(engine::TypeBuilder<ActivityData>& type);
};

struct CatHelper {
    std::vector<DecorationData> DecorationDatas;
    std::vector<int> Clothes() const;  ///< their ids
    static void Describe(engine::TypeBuilder<CatHelper>& type);
};

enum class InviteState { None, InviteAble, Inviteing, InviteLengThen, InviteColding };
constexpr engine::Numbered EnumNames(InviteState) { return {}; }
inline constexpr core::Message<InviteState> InviteStateChange{"InviteStateChange"};

struct InviteData {
    int InviteTime = 0;
    InviteState State = InviteState::None;
    bool IsLengThen = false;
    int RandNameStartIndex = 0;
    int InviteNameIndex = 0;
    std::vector<CatHelper> CatHelpers;
    static void Describe(engine::TypeBuilder<InviteData>& type);
};

struct PlayerSaveData {
    std::string gold;
    int diamond = 0;
    std::vector<int> ShopFacilitySaveDatas;
    game::PublicityData PublicityData;
    std::int64_t GameExitTicks = 0;  ///< of the last save; 0: never saved
    int GameOfflineTime = 0;
    std::vector<KitchenwareData> kitchenwareDatas;
    std::vector<RoleData> roleDatas;
    std::vector<GuideData> guideDatas;
    EarnsBuffData earnsBuffData;
    std::vector<LevelGameTime> levelGameTimes;
    PiggyBankData piggyBankData;
    ShopBoxData shopBoxData;
    ShopEarnData shopEarnData;
    std::vector<DecorationData> decorationDatas;
    std::vector<ObtainedDecorationData> obtainedDecorations;
    std::vector<int> purchasedPackIDList;
    std::vector<int> unlockedEventIDList;
    ShopBuffData shopBuffData;
    bool isTimeFromServer = true;
    ActivityData activityData;
    InviteData inviteData;
    /// When it was saved, by the clock of then, the latest moment first. There are several while the clock is behind.
    std::vector<std::int64_t> saveTicks;
    std::optional<PaidOrders> paidOrders;  ///< only in a text of an older program there are none

    void AddSave(std::int64_t now);
    /// The latest save that the clock has passed, or `since`.
    std::int64_t LatestPassed(std::int64_t since, std::int64_t now) const;
    static void Describe(engine::TypeBuilder<PlayerSaveData>& type);
};

struct LevelData {
    int chapterID = 1;
    int levelId = 1;
    int levelBackUpId = 0;  ///< the level to come back to from an activity
    static void Describe(engine::TypeBuilder<LevelData>& type);
};

enum class ReceivingState { Received, Unreceived };
constexpr engine::Numbered EnumNames(ReceivingState) { return {}; }

struct MapPassData {
    engine::OrderedMap<std::string, std::vector<ReceivingState>> MapPassReceivingDic;
    std::vector<int> MapPassPurchasedList;
    static void Describe(engine::TypeBuilder<MapPassData>& type);
};

}  // namespace game
