#pragma once

#include <deque>

#include "core/messages/Message.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

class Kitchenware;
class Table;
class TableMachine;

/// A seat as a layout has it. Offsets are from the table.
struct ChairData {
    AnimationType animType = AnimationType::Set;
    TableChairDirection tableChairDirection = TableChairDirection::Up;
    glm::vec3 PosChairOffset{0};
    std::vector<glm::vec3> PosWaiterOffset;  ///< where staff and customers walk to; the first one counts most
    static void Describe(engine::TypeBuilder<ChairData>& type);
};

/// The seats of all tables of one kind.
class TableScriptObject : public engine::Asset {
public:
    static void Describe(engine::TypeBuilder<TableScriptObject>& type);
    bool GoldTipOnTable = false;
    bool CustomTipPos = false;
    glm::vec3 TipPos{0};
    std::vector<ChairData> TablePositions;
};

/// A place to sit, lie or be served. Whether somebody holds it and whether it is clean are two different things.
class TableChair : public engine::Tracked {
public:
    enum class TableChairState { Dirty, Cleaning, Clean };
    friend constexpr engine::Numbered EnumNames(TableChairState) { return {}; }

    TableChair(Table& table, const glm::vec3& tablePosition, const ChairData& data);

    /// The service point nearest to a place.
    glm::vec3 FindShorestWaiterPosition(const glm::vec3& from) const;
    glm::vec3 GetTableCenter() const { return (position + waiterPositions.front()) * 0.5f; }
    glm::vec3 GetGoldTipPos() const;
    float Yaw() const { return GameDefine::RotateByChairDirection(static_cast<int>(chairDirection)); }

    const TableChairDirection chairDirection;
    const glm::vec3 position;
    const std::vector<glm::vec3> waiterPositions;  ///< never empty
    const AnimationType animType;                  ///< what is played on it
    Table& table;
    bool isUsing = false;
    TableChairState chairState = TableChairState::Clean;
};

inline constexpr core::Message<TableChair::TableChairState, TableChair*> BedState{"BedState"};

/// A table with its seats. Their places are fixed when it is created.
class Table : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Table>& type);
    void OnCreated() override;

    std::deque<TableChair>& TableChairs() { return seats; }
    /// The first seat that nobody holds; none if all are held.
    TableChair* GetChair();

    /// Opens it. A moment later it stands in the way of those who walk.
    void Active();
    void DeActive();
    bool IsActive() const { return isActive; }

    /// The machine that it belongs to, among its parents; none, with a warning, for an ordinary table.
    Kitchenware* GetDependentKitchenware() const;
    /// What the machine lets its staff or its customers play here.
    AnimationType GetAnimaType(bool isShopRole) const;

    // What rises from the machine while a cat serves at it, or a guest is served. The place is the cat's own.
    void ShowShopRoleEffect(const glm::vec3& place) { ShowEffect(true, place); }
    void ShowCustomerEffect(const glm::vec3& place) { ShowEffect(false, place); }
    engine::Task<> ShowShopRoleEffect(glm::vec3 place, float seconds);
    void HideEffect(bool isShopRole);

    // Looks of a machine's stage.
    void InitHideStageObj();
    void ShowStageObj();
    /// The running effect; what the machine does before and after each serving goes with it.
    void SetFacilityEffectVisible(bool visible);
    void SetServiceObjectVisibility(bool visible);

    bool GoldTipOnTable() const { return layout && layout->GoldTipOnTable; }
    bool CustomTipPos() const { return layout && layout->CustomTipPos; }
    const glm::vec3& TipPos() const { return tipPos; }

    int Order = 0;           ///< ordinary tables open in this order
    int SpecialTableID = 0;  ///< other tables are found by it
    std::shared_ptr<TableScriptObject> layout;

private:
    engine::Task<> JoinObstacles();
    TableMachine* Machine() const;
    void ShowEffect(bool isShopRole, const glm::vec3& place);

    std::vector<engine::Ref<engine::SceneObject>> stageObjLest;
    engine::Ref<engine::SceneObject> serviceObject;
    std::deque<TableChair> seats;  // they never move in memory
    std::vector<engine::Ref<engine::SceneObject>> facilityEffects;
    int customerEffectId = 0, shopRoleEffectId = 0;
    glm::vec3 tipPos{0};
    bool isActive = false;
    bool isRunning = false;  ///< whether its running effect shows
};

}  // namespace game
