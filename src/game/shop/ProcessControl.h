#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/base/BigInteger.h"
#include "engine/base/Callback.h"
#include "game/shop/floor/Table.h"

namespace game {

/// The running shop: its open tables, how fast everybody walks, the second that ticks for all timed features, taps on
/// the scene, and whether the shop may expand.
class ProcessControl : public core::ControlBase<ProcessControl> {
public:
    using SecondHandler = engine::Callback<void()>;
    using ResumeHandler = engine::Callback<void(int seconds)>;

    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void Clear();

    // --- tables
    void AddDefaultTables(const engine::SceneObject& root, bool showAll);
    /// Opens one more if the guests fill the open seats.
    void AddTable();
    int MaxCustomer() const { return maxCustomer; }
    /// A free seat, of the special tables with these ids if any are given; whoever asks has to hold it at once.
    TableChair* GetTableChair(std::span<const int> tableIds);

    // --- counters, whose seats may be given to several customers
    void AddDefaultCounters(const engine::SceneObject& root);
    /// The nearest seat that nobody was given yet, else the first one.
    TableChair* GetCounterChair(const glm::vec3& from);
    void TakeAwayFoodFromCounter(const TableChair& seat);

    // --- time
    std::map<RoleType, float> RoleSpeedDic;  ///< worked out anew in each frame
    /// Each second of game time; after a pause, how long it was.
    void RegisterEverySecondEvent(SecondHandler everySecond, ResumeHandler resumed);
    void UnRegisterEverySecondEvent(const SecondHandler& everySecond, const ResumeHandler& resumed);

    // --- expansion
    void InitShopExpandData();
    bool IsCanShopExpand() const;

private:
    void TickSecond(float elapsed);
    void UpdateSpeeds();
    void RaiseSpeed(RoleType role, float increase);
    void Tap();
    void OnSpeedUp(core::MessageArgs arguments);
    void OnGamePause(core::MessageArgs arguments);
    void OnGamePauseTick(core::MessageArgs arguments);
    void OnGoldChange(const engine::BigInteger& gold);
    static void CountOfflineSeconds(bool normalShop, bool activity, int seconds);
    int* CustomersAt(const TableChair& seat);

    std::vector<engine::Ref<Table>> defaultTables;  // by their order
    std::vector<engine::Ref<Table>> specialTables;
    std::vector<engine::Ref<Table>> counterTables;
    int maxCustomer = 0;
    int lastOpenTableIndex = 0;
    std::vector<std::pair<glm::vec3, int>> counterSeatOccupancy;  // by the seat's place

    std::map<RoleType, float> baseSpeedDic, shopfacilitySpeedRate;
    float secondAccumulator = 0;
    engine::CallbackList<void()> everySecondEvent;
    engine::CallbackList<void(int)> pauseResumeEvent;
    std::int64_t pauseStartTime = 0;

    engine::BigInteger expandPrice;
    bool isExpandGoldEnough = true;
};

}  // namespace game
