#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "core/pools/NormalPool.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Wait.h"
#include "game/shop/map/ShopTypes.h"
#include "resources/UILoads.h"

namespace game {

/// The cats' models: a stock of customers made ahead, and a pool for the others. Which ones there are follows the
/// chapter.
class RoleControl : public core::ControlBase<RoleControl> {
public:
    void OnInit() override;
    void OnDispose() override;

    using Model = engine::Loan<engine::SceneObject>;

    /// The object that walks, for a new role.
    engine::SceneObject& MakeHost();
    /// A customer's model, as soon as there is one; none if no model of this chapter could be loaded.
    engine::Task<Model> GetRandomCustomer();
    void PutCustomer(engine::SceneObject* model);
    /// None if the chapter has no such role.
    engine::Task<Model> Spawn(RoleType role);
    void UnSpawn(engine::SceneObject* model);

    void SetRoleScale(float scale) { roleScale = scale; }
    float RoleScale() const { return roleScale; }

private:
    using Template = resources::UILoads::Handle;

    void FindModels(int chapter);
    engine::Task<> LoadCustomer(std::string name);
    void OnChapterChanged(int, int chapter) { ChangeChapter(chapter); }
    engine::Task<> ChangeChapter(int chapter);

    Template hostTemplate;
    engine::Ref<engine::SceneObject> rolePoolRoot;
    core::NormalPool rolePool;
    std::map<RoleType, std::vector<std::string>> roleModelNames;
    std::vector<Template> customerTemplates;  ///< also those on their way
    std::vector<engine::Ref<engine::SceneObject>> customerModels;
    float roleScale = 1;
};

}  // namespace game
