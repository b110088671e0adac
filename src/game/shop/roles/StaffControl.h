#pragma once

#include "core/frame/IControl.h"
#include "engine/base/ObjectPool.h"
#include "game/base/GameNames.h"
#include "game/shop/map/ISceneClickControl.h"
#include "game/shop/roles/Staff.h"

namespace game {

/// One kind of staff: brings them in, has them look for work twice a second, and sends them home with the level.
template <class Role>
class StaffPool {
public:
    StaffPool()
        : pool({.take = [](Role& role) { role.isPause = false; }, .giveBack = [](Role& role) { role.Dispose(); }})
    {
    }

    /// When its model has come; none if there is no model. Without a place it stands in the row of the staff.
    engine::Task<engine::Ref<Role>> Produce(engine::TaskOwner& owner, RoleType type,
                                            std::optional<glm::vec3> place = {});
    void Release(Role& role);
    void Step();
    void Clear();
    const std::vector<Role*>& Members() const { return members; }

private:
    engine::ObjectPool<Role> pool;
    std::vector<Role*> members;
    std::int64_t lastLook = 0;
};

class WaiterControl : public core::ControlBase<WaiterControl> {
public:
    void Updata(float, float) override { waiters.Step(); }
    void OnDispose() override
    {
        Clear();
        ControlBase::OnDispose();
    }
    void ProduceWaiter() { waiters.Produce(*this, RoleType::Waiter); }
    void ProduceDefaultWaiter();
    void Clear() { waiters.Clear(); }
    const std::vector<Waiter*>& Waiters() const { return waiters.Members(); }

private:
    StaffPool<Waiter> waiters;
};

class BusyChefControl : public core::ControlBase<BusyChefControl>, public ISceneClickControl {
public:
    void Updata(float, float) override { chefs.Step(); }
    void OnDispose() override
    {
        Clear();
        ControlBase::OnDispose();
    }
    void LoadShopManager() { chefs.Produce(*this, RoleType::ShopManager); }
    /// An invited cat, which comes in through the door. None if it can't come.
    engine::Task<engine::Ref<BusyChef>> LoadCatHelper(std::vector<int> clothes);
    void Release(BusyChef& chef) { chefs.Release(chef); }
    void Clear() { chefs.Clear(); }
    const std::vector<BusyChef*>& Chefs() const { return chefs.Members(); }

    std::string_view GameSceneClickTag() const override { return GameTags::CatHelper; }
    void OnClickCallback(engine::SceneObject&) override { GlobalEventType::InviteCatHelperLengThen.Send(); }
    bool OnSignClick(glm::vec2 place) override;

private:
    StaffPool<BusyChef> chefs;
};

}  // namespace game
