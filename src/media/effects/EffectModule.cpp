/*
 * Shows effects from a table and keeps them until they complete, are closed or are found lost in
 * Update. Show looks up the row, which reads the table at first need, lets CreateEffect choose the
 * class and the root for its type, and files the result in live under its UID. Ids without a row,
 * or whose effect failed, gather in missing, and Show returns 0 for them without another lookup.
 * The roots are made when first needed and destroyed in Shutdown.
 */
#include "media/effects/EffectModule.h"

#include "core/data/ConfigRead.h"
#include "core/settings/AppSetting.h"
#include "engine/scene/World.h"
#include "ui/windows/UIModule.h"

namespace media {
namespace {

using core::CLog;

constexpr const char* kTable = "EffectConfig";
constexpr const char* kTopLayer = "Top";
constexpr int kLineOrder = 100;

}  // namespace

int EffectModule::Show(int id, EffectPlace place)
{
    const EffectData* row = missing.contains(id) ? nullptr : GetEffectDataById(id);
    std::unique_ptr<BaseEffect> made = row ? CreateEffect(*row, place) : nullptr;
    if (!made) return 0;
    BaseEffect& effect = *made;
    const int uid = effect.UID;
    live[uid] = std::move(made);
    // The handler holds the uid and not the effect, so one that has left live in the meantime is
    // simply passed over. A failed effect puts its row's id into missing, which lasts until
    // SetEffectData brings a new table.
    effect.onComplete = [this, uid] {
        const BaseEffect* ended = Get(uid);
        if (ended && ended->Failed()) missing.insert(ended->Config.id);
        Close(uid);
    };
    // kOwn and kAutomatic are no real orders, so nothing is set for them here.
    if (place.order != EffectPlace::kOwn && place.order != EffectPlace::kAutomatic)
        effect.SetOrder(place.layer == EffectPlace::kTopLayer ? kTopLayer : engine::SortingLayers::Name(place.layer),
                        place.order);
    effect.Start();
    return uid;
}

std::unique_ptr<BaseEffect> EffectModule::CreateEffect(const EffectData& row, EffectPlace& place)
{
    // Kept because place.parent is replaced below: a line begins at the position of the parent
    // asked for, but is given the line root as its parent.
    const engine::Ref<engine::SceneObject> asked = place.parent;
    switch (row.type) {
        case EffectType::Line:
            place.parent = GetLineEffectRoot();
            if (asked) return std::make_unique<LineEffect>(row, place, asked->transform.Position());
            CLog::Error("a line needs a parent, to begin at it:", row.id);
            return nullptr;
        case EffectType::Fly:
            if (!asked) place.parent = GetUIEffectRoot();
            return std::make_unique<FlyEffect>(row, place);
        case EffectType::Normal:
            if (!asked) place.parent = GetUIEffectRoot();
            return std::make_unique<UIEffect>(row, place);
        default:
            if (!asked) place.parent = GetWorldEffectRoot();
            return std::make_unique<BaseEffect>(row, place);
    }
}

BaseEffect* EffectModule::Get(int uid) const
{
    const auto found = live.find(uid);
    return found == live.end() ? nullptr : found->second.get();
}

double EffectModule::GetEffectDuration(int uid) const
{
    // 0 can mean an unknown uid as well as an effect that stays until it is closed.
    const BaseEffect* effect = Get(uid);
    return effect ? effect->Config.duration : 0;
}

void EffectModule::Update(float, float)
{
    // Done in one pass, since calling Close from a loop over live would invalidate the loop's
    // iterator.
    std::erase_if(live, [](const auto& each) { return each.second->IsLost(); });
}

void EffectModule::Shutdown()
{
    CloseAll();
    rows.clear();
    for (const auto& root : {worldRoot, uiRoot, lineRoot}) engine::Destroy(root.Get());
}

// --- the table -------------------------------------------------------------------------------------------------

const EffectData* EffectModule::GetEffectDataById(int id)
{
    ReadEffectData();
    const EffectData* row = rows.Find(id);
    // Before the table is read, each failed lookup is logged and the id stays out of missing, so
    // it can still be found later. Afterwards insert is true only the first time, which gives one
    // line for each id.
    if (!row && (!isRead || missing.insert(id).second)) CLog::Error(engine::Format("未找到ID[{0}]为的特效", id));
    return row;
}

void EffectModule::ReadEffectData()
{
    if (isRead) return;
    // Returns with isRead still false, so the next lookup tries again.
    if (!core::AppSetting::UseNewRes && !core::ConfigRead::configRes) return CLog::Error("Effect:配置文件AB资源为null");
    CLog::EffectLog("Effect:设置特效数据");
    // Between two games the old tables are gone: then the next effect asks again.
    if (auto list = core::ConfigRead::ReadConfigList<EffectData>(kTable)) SetEffectData(*std::move(list));
}

void EffectModule::SetEffectData(std::vector<EffectData> list)
{
    rows.clear();
    // An id that the old table lacked may be in the new one.
    missing.clear();
    for (EffectData& row : list) {
        const int id = row.id;
        if (!rows.Add(id, std::move(row))) CLog::Error(engine::Format("表[EffectConfig]中有相同键({0})", id));
    }
    isRead = true;
}

// --- where they are shown --------------------------------------------------------------------------------------

engine::SceneObject* EffectModule::GetWorldEffectRoot()
{
    if (!worldRoot) {
        worldRoot = engine::SceneObject::Create("__WorldEffectRoot");
        engine::World::Get().KeepAcrossScenes(*worldRoot);
    }
    return worldRoot.Get();
}

engine::SceneObject* EffectModule::GetUIEffectRoot()
{
    if (!uiRoot) uiRoot = engine::SceneObject::Create("_UIEffectRoot", ui::UIModule::I().canvas.Get());
    return uiRoot.Get();
}

engine::SceneObject* EffectModule::GetLineEffectRoot()
{
    if (lineRoot) return lineRoot.Get();
    const engine::RectTransform* windows = ui::UIModule::I().UIRoot.Get();
    lineRoot = engine::SceneObject::Create("_LineEffectRoot", windows ? &windows->GetObject() : nullptr);
    lineRoot->AddComponent<engine::RectTransform>();
    auto& canvas = lineRoot->AddComponent<engine::Canvas>();
    canvas.SetOwnSorting(true);
    canvas.SetSortingLayer(kTopLayer);
    canvas.SetOrder(kLineOrder);
    return lineRoot.Get();
}

glm::vec3 EffectModule::MiddleOfScene()
{
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return glm::vec3(0);
    const engine::Ray ray = camera->ScreenToRay(glm::vec2(camera->Pixels()) * 0.5f);
    // Solves origin.y + t * direction.y = 0 for the floor at y = 0: from a height of 10 with
    // direction.y = -0.5, t is 20. The camera has to be tilted towards the floor for this.
    return ray.At(-ray.origin.y / ray.direction.y);
}

glm::vec2 EffectModule::WorldToRectLocalPoint(const glm::vec3& point) const
{
    const engine::Camera* camera = ui::UIModule::I().UICamera.Get();
    const auto* root = lineRoot ? lineRoot->GetComponent<engine::RectTransform>() : nullptr;
    // The point is measured in the line root, which is there only after a Line effect has been
    // asked for; until then, or without the interface's camera, the answer is (0, 0).
    if (!camera || !root) return glm::vec2(0);
    return root->FromScreen(glm::vec2(camera->WorldToScreen(point)), camera);
}

}  // namespace media
