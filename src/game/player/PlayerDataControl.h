#pragma once

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "engine/base/Callback.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// The player's wallet, and the door to everything else that is saved of the player.
///
/// Gold is counted here and written into the record with each save. Normal shops and activities have a purse each; the
/// wallet holds one of them at a time and remembers which. Diamonds and keys belong to both.
class PlayerDataControl : public core::ControlBase<PlayerDataControl> {
public:
    using BigInteger = engine::BigInteger;

    void OnInit() override;

    // --- gold
    /// Takes the normal purse from its text; called as the record is read.
    void InitGold(const std::string& text);
    void AddGold(const BigInteger& amount, bool report = true);
    void AddGold(const std::string& amount) { AddGold(Parsed(amount)); }
    /// There is no lower bound: ask `CheckGoldEnoughState` first.
    void ReduceGold(const BigInteger& amount);
    void ReduceGold(const std::string& amount) { ReduceGold(Parsed(amount)); }
    bool CheckGoldEnoughState(const BigInteger& amount) const { return gold >= amount; }
    bool CheckGoldEnoughState(const std::string& amount) const { return CheckGoldEnoughState(Parsed(amount)); }
    void RefreshGold() { GoldChangeEvent(gold); }
    /// The gold itself is on its way, and is added later without a report. Saves count it from now on.
    void ReportGetGold(const BigInteger& amount);
    std::string GetGoldStr() const { return engine::ToText(gold); }
    const BigInteger& Gold() const { return gold; }
    std::string GoldIn(bool activityPurse) const;  ///< the wallet itself for the purse that it holds

    // --- changing shops
    void SaveGold();      ///< into the purse it belongs to
    void ResetGoldNum();  ///< from the purse of the shop that is entered
    void Clear();         ///< on to another normal shop: machines, facilities and gold begin anew

    // --- diamonds
    int DiamondNum() const { return data->diamond; }
    void AddDiamond(int count, bool report = true, bool notify = true);
    void ReduceDiamond(int count);
    bool CheckDiamondEnoughState(int count) const { return count <= data->diamond; }
    void ReportGetDiamond(int count);
    void ChangeDiamondOnlyFreshUI() { DiamondChangeEvent(data->diamond); }

    // --- keys of decoration boxes
    void AddBoxKey(ShopBoxType type, int count);
    void ReduceBoxKey(ShopBoxType type);
    bool HasBoxKey(ShopBoxType type) const;

    engine::CallbackList<void(const BigInteger&)> GoldChangeEvent{[this](auto& tell) { tell(gold); }};
    engine::CallbackList<void(int)> DiamondChangeEvent{[this](auto& tell) { tell(data->diamond); }};
    engine::CallbackList<void(ShopBoxType)> BoxKeyChangeEvent;

    // --- time away
    /// Whatever the clock has said meanwhile.
    std::int64_t SecondsAway(std::int64_t since) const;
    std::int64_t GameExitTicks() const { return data->GameExitTicks; }
    void SetGameExitTicks(std::int64_t seconds) { data->GameExitTicks = seconds; }
    int GameOfflineTime() const { return data->GameOfflineTime; }
    void SetGameOfflineTime(int seconds) { data->GameOfflineTime = seconds; }
    int ActivityGameOfflineTime() const { return data->activityData.ActivityGameOfflineTime; }
    void SetActivityGameOfflineTime(int seconds) { data->activityData.ActivityGameOfflineTime = seconds; }
    bool IsFromServer() const { return data->isTimeFromServer; }
    void SetIsFromServer(bool on) { data->isTimeFromServer = on; }

    // --- parts of the record, to be changed in place
    std::vector<KitchenwareData>& KitchenwareDatas() { return data->kitchenwareDatas; }
    std::vector<DecorationData>& DecorationDatas() { return data->decorationDatas; }
    game::ShopBoxData& ShopBoxData() { return data->shopBoxData; }
    game::ShopBuffData& ShopBuffData() { return data->shopBuffData; }
    std::vector<int>& ShopBuffIDList() { return data->shopBuffData.BuffIDList; }
    game::ShopEarnData& ShopEarnData() { return data->shopEarnData; }
    game::EarnsBuffData& EarnsBuffData() { return data->earnsBuffData; }
    game::PublicityData& PublicityData() { return data->PublicityData; }
    game::PublicityData& ActivityPublicityData() { return data->activityData.ActivityPublicityData; }
    std::vector<int>& ShopFacilitySaveDatas() { return data->ShopFacilitySaveDatas; }
    std::vector<LevelGameTime>& LevelGameTimes() { return data->levelGameTimes; }
    game::InviteData& InviteData() { return data->inviteData; }
    std::vector<int>& PurchasedPackIDList() { return data->purchasedPackIDList; }
    std::vector<int>& UnlockedEventIDList() { return data->unlockedEventIDList; }

    // --- machines
    void AddNewKitchenwareData(const KitchenwareData& machine);
    KitchenwareData* GetKitchenwareDataByID(int id);
    bool KitchenwareIsLevelTo(int id, int level);
    /// Whether all of one kind have the level; false if there are no machines at all.
    bool AllKitchenwareIsLevelTo(int level, bool activity) const;
    bool IsUnlockKitchenware() const;
    bool IsUnlockActivityKitchenware() const;
    void GMKitchenwareFullLevel();

    // --- decorations
    /// Numbers the piece. Who keeps one, keeps its number, and looks it up when it is needed.
    int AddDecorationData(DecorationData decoration);
    DecorationData* FindDecoration(int piece);  ///< until the next one comes or goes
    void RemoveDecorationData(int piece);
    std::pair<int, int> GetMaxDecorationQualityAndLevel() const;

    // --- tutorials
    void AddGuideData(const GuideData& guide);
    bool CheckGuideCompleted(int id) const;
    int GuideStage(int id) const;  ///< 0 before it has begun, below 0 once it is completed

    // --- piggy bank
    int GetPiggyBankSavedDiamond() const { return data->piggyBankData.diamondNum; }
    void PiggyBankSaveDiamond(int count) { data->piggyBankData.diamondNum += count; }
    void PiggyBankSavedDiamondReset() { data->piggyBankData.diamondNum = data->piggyBankData.countDown = 0; }
    int PiggyBankFullCountDown() const { return data->piggyBankData.countDown; }
    void SetPiggyBankFullCountDown(int seconds) { data->piggyBankData.countDown = seconds; }
    std::int64_t PiggyBankFullTick() const { return data->piggyBankData.tick; }
    void SetPiggyBankFullTick(std::int64_t tick) { data->piggyBankData.tick = tick; }

    void AddPurchasedPack2Data(int packId);

    // --- activity
    int ActivityID() const { return data->activityData.activityID; }
    void SetActivityID(int id) { data->activityData.activityID = id; }
    int ActivityState() const { return data->activityData.activityState; }
    std::int64_t ActivityTick() const { return data->activityData.activityTick; }
    int ActivityRemain() const { return data->activityData.activityRemainSeconds; }
    void ActivityRemains(int seconds) { data->activityData.activityRemainSeconds = seconds; }
    int ActivityTiming(int elapsed);  ///< what is left
    bool ActivityTimeOver() const { return data->activityData.activityRemainSeconds == 0; }
    void RestActivityState(int state, int remainingSeconds, std::int64_t tick);
    void ResetActivityGold(int levelId);
    void ActivityDataClear();
    void ClaimTaskReward(int taskId);
    bool TaskIsBeClaimed(int taskId) const;
    const std::vector<int>& ClaimedTasks() const { return data->activityData.taskIDList; }

private:
    static BigInteger Parsed(const std::string& amount);
    std::string& PurseText() { return holdsActivityGold ? data->activityData.activityGold : data->gold; }
    void ChangeGold(const BigInteger& difference);
    int ChangeDiamond(int difference, bool notify);
    int* KeyCount(ShopBoxType type) const;
    void FollowClock();
    void CountOfflineTime();
    void OnSaveGameData();
    void OnOfflineRewardClaimed();

    PlayerSaveData* data = nullptr;  // the record pool's, which outlives every control
    BigInteger gold, goldOnItsWay;
    bool holdsActivityGold = false;
    int lastPiece = 0;
};

}  // namespace game
