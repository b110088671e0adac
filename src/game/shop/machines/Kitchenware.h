#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/base/BigInteger.h"
#include "engine/motion/Tween.h"
#include "engine/ui/RectTransform.h"
#include "game/base/tables/LevelTables.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/shop/floor/Table.h"
#include "game/shop/floor/TableMachine.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

class KitchenwareTagItem;

/// What the windows show of a machine.
struct KitchenLevelInfo {
    int id = 0;
    int level = 0;
    std::vector<int> stage;  ///< the levels that earn a star
    engine::BigInteger goldEarns;
    float coldTime = 0;
    engine::BigInteger leveUpGoldCost;
    bool isFullLevel = false;
};

enum class KitchenwareState { Unlock, LevelUp };
constexpr engine::Numbered EnumNames(KitchenwareState) { return {}; }

/// A machine was tapped and wants its panel: over which object; what it shows.
inline constexpr core::Message<KitchenwareState, engine::SceneObject*, KitchenLevelInfo> PreLevelUpKitchen{
    "PreLevelUpKitchen"};
inline constexpr core::Message<KitchenLevelInfo> LevelUpKitchenSuccess{"LevelUpKitchenSuccess"};

/// A machine of the shop with the tables that belong to it. Its level is the player's, kept in the save record.
class Kitchenware : public TableMachine {
public:
    static void Describe(engine::TypeBuilder<Kitchenware>& type);
    void OnCreated() override;

    /// Once for each map.
    void InitData(const KitchenwareConfig& config, std::vector<KitchenLevelUpConfig> levels);
    /// Pays for the next level and reaches it; nothing happens without the gold.
    void LevelUp();
    void LevelUpBreak() { SetTagState(false); }
    void FollowRecord();    ///< testers have changed it
    void UnPack();          ///< opens the next stage
    void ShowDetailInfo();  ///< it was tapped
    void OnGoldRefresh();
    const engine::RectTransform* Marker() const;  ///< that its next level can be paid

    int KitchenwareID() const { return kitchenwareID; }
    int StageCount() const { return static_cast<int>(UnlockStageList.size()); }
    int Level() const { return Record().level; }
    int UnlockMachineNum() const { return Record().unlockMachineNum; }
    game::OrderType GetOrderType() const { return orderType; }
    float ProductionTime() const { return productionTime; }
    bool IsFullLevel() const;
    engine::BigInteger NextCost() const;
    bool CanLevelUp() const { return !IsFullLevel() && CanAfford(); }

    TableChair* GetAvailableTableChair() const;
    TableChair* GetDirtyTableChair() const;
    engine::BigInteger Price() const;               ///< of one serving, with everything that raises it right now
    engine::BigInteger CatHelperFoodPrice() const;  ///< the same where an invited cat serves
    engine::BigInteger GuestPrice(bool servedByHelper) const;
    /// What a guest at this place pays; whatever makes it more shows there.
    engine::BigInteger GetPriceAddedByTheDecoration(bool servedByHelper, const glm::vec3& place) const;
    /// How long one of the staff serves at this place.
    float GetTimeReducedByTheDecoration(RoleType staff, const glm::vec3& place) const;
    std::string GuideLevelUpCost() const;  ///< of the first level that the tutorial has the player buy

    AnimationType GetAnimType(bool isShopRole) const override;
    int EffectID(bool isShopRole) const override
    {
        return isShopRole ? config.ShopRoleEffectID : config.CustomerEffectID;
    }
    glm::vec3 EffPosOffset(bool isShopRole) const override;
    Kitchenware& Self() override { return *this; }

private:
    KitchenwareData& Record() const;
    const KitchenLevelUpConfig* CurrentRow() const;
    engine::BigInteger BasePrice() const { return foodPrice * priceMultiplier; }
    engine::BigInteger PriceWith(float decorationPercent) const;
    std::optional<KitchenLevelInfo> Info() const;
    bool CanAfford() const;
    int EarnedStages() const;
    void AddFacilityStage(int index);
    void ShowLevel();
    void BindTag();
    void ShowTag(bool show);
    engine::Task<> LoadTagIcon();
    void SetTagState(bool marked);
    void EarnStar() const;
    bool ServesAtOnce(RoleType staff) const;
    engine::Task<> PraiseSpeed(float seconds, glm::vec3 place) const;
    void OnRaiseFoodPrice(int machine, int factor);
    void OnRaiseAllFoodPrices(int factor) { priceMultiplier *= factor; }
    void OnRecudeFoodMakingTime(int machine);

    core::MessageListeners listeners;
    int kitchenwareID = 0;
    std::vector<engine::Ref<engine::SceneObject>> UnlockStageList;
    bool BeLocked = false;

    engine::Ref<engine::SceneObject> unlockMarker, levelTag;
    std::vector<engine::Ref<Table>> UnlockPos;  ///< tables of the open stages
    mutable KitchenwareData lastRecord;
    game::OrderType orderType = game::OrderType::None;
    KitchenwareConfig config;
    std::vector<KitchenLevelUpConfig> levels;
    float productionTime = 0;
    engine::BigInteger foodPrice;
    int priceMultiplier = 1;
    engine::Ref<KitchenwareTagItem> tagItem;
    engine::Tween bounce;
};

}  // namespace game
