#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"
#include "game/base/GameNames.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/map/ISceneClickControl.h"

namespace game {

/// The machines of the shop that is on the screen: gives them their tables, passes taps and level-ups on to them, and
/// answers for them.
class KitchenwareControl : public core::ControlBase<KitchenwareControl>, public ISceneClickControl {
public:
    void OnInit() override;
    void InitKitchenware(const std::vector<engine::SceneObject*>& objects);
    void Clear();
    void FollowRecords();  ///< testers have changed the levels

    Kitchenware* GetKitchenwareByKitchenwareID(int id) const;
    OrderType GetKitchenwareOrderType(int id) const;
    float GetServiceTime(int id) const;
    TableChair* GetAvailableTableChair(int id) const;
    TableChair* GetAvailableDirtyTableChair() const;
    bool IsAllKitchenFullLevel() const;
    int GetStarLevelByKitchenLevel(int id, int level) const;
    std::string GetKitchenwareIconResPath(int id) const;
    std::string GetKitchenwareNameByKitchenID(int id) const;
    /// A machine that nobody has bought yet stands there.
    bool HasEmptyKitchenwareAtPos(const glm::vec3& position) const;
    /// One entry for each machine, those included that earn nothing yet.
    void GetOfflineDatas(std::vector<KitchenwareOfflineData>& datas) const;
    void UnPackBox(int id);
    const std::map<int, engine::Ref<Kitchenware>>& Machines() const { return machines; }

    std::string_view GameSceneClickTag() const override { return GameTags::Kitchenware; }
    void OnClickCallback(engine::SceneObject& clicked) override;

    std::vector<int> UnlockKitchenwareIDList;  ///< machines that take orders
    int DefaultKitchenwareID = 0;              ///< ordered from while there are none
    int ExpandLevel = 0;                       ///< the highest level of every machine here
    int KitchenStarDiamondNum = 0;
    float FruitFoodPickingTime = 0;
    float CatHelperAdditional = 0;  ///< percent that an invited cat's clothes bring
    float DefaultKitchenTagSize = 1.2f;
    float CatMachineOffset = 0.8f;
    float DefaultMachineHeight = 0.85f;

private:
    Kitchenware* Find(int id, const char* complaint) const;
    void ListOpenMachines();
    Kitchenware* MachineOf(int id) const;
    void OnLevelUp(int id);
    void OnLevelUpBreak(int id);
    void OnGoldChange(const engine::BigInteger&);

    std::map<int, engine::Ref<Kitchenware>> machines;
};

}  // namespace game
