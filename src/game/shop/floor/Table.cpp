/*
 * Builds a table's seats from its layout, opens and closes it, and shows the effects and stage
 * parts that belong to it. OnCreated works out the seat positions once, so they don't follow a
 * table that is moved later. Effects and animations come from the TableMachine found among the
 * parents, with fallbacks where there is none. InitHideStageObj has to run before
 * SetFacilityEffectVisible can show anything, since it collects the effects. Staff and customers
 * have an effect id each, so one can be hidden without the other.
 */
#include "game/shop/floor/Table.h"

#include "core/log/CLog.h"
#include "engine/render/ParticleSystem.h"
#include "engine/tasks/Wait.h"
#include "game/base/ExtensionMethod.h"
#include "game/shop/floor/CookingEvents.h"
#include "game/shop/floor/TableMachine.h"
#include "media/effects/EffectModule.h"

namespace game {
namespace {

constexpr const char* kNoKitchenware = "该桌子不存在依赖的厨具";

void SetActive(const std::vector<engine::Ref<engine::SceneObject>>& objects, bool active)
{
    for (const auto& object : objects)
        if (object) object->SetActive(active);
}

// A table at (2, 0, 3) with an offset of (1, 0, 0) gives (3, 0, 3). Without offsets the table's
// own place is used, so the result is never empty; FindShorestWaiterPosition relies on that.
std::vector<glm::vec3> Placed(const glm::vec3& table, const std::vector<glm::vec3>& offsets)
{
    std::vector<glm::vec3> places;
    for (const glm::vec3& offset : offsets) places.push_back(table + offset);
    if (places.empty()) places.push_back(table);
    return places;
}

// Sums the two axes instead of taking the straight line: 3 across and 4 along make 7, not 5.
// Height doesn't count.
float GroundSteps(const glm::vec3& a, const glm::vec3& b) { return std::abs(a.x - b.x) + std::abs(a.z - b.z); }

}  // namespace

void ChairData::Describe(engine::TypeBuilder<ChairData>& type)
{
    type.Name("Game.ChairData").Field<&ChairData::animType>("animType");
    type.Field<&ChairData::tableChairDirection>("tableChairDirection")
        .Field<&ChairData::PosChairOffset>("PosChairOffset");
    type.Field<&ChairData::PosWaiterOffset>("PosWaiterOffset");
}

void TableScriptObject::Describe(engine::TypeBuilder<TableScriptObject>& type)
{
    type.Name("Game.TableScriptObject")
        .Base<engine::Asset>()
        .Field<&TableScriptObject::GoldTipOnTable>("GoldTipOnTable");
    type.Field<&TableScriptObject::CustomTipPos>("CustomTipPos").Field<&TableScriptObject::TipPos>("TipPos");
    type.Field<&TableScriptObject::TablePositions>("TablePositions");
}

void Table::Describe(engine::TypeBuilder<Table>& type)
{
    // The member `layout` is described under another name, "tableScriptObject".
    type.Name("Game.Table").Base<engine::Component>().Field<&Table::layout>("tableScriptObject");
    type.Field<&Table::Order>("Order").Field<&Table::SpecialTableID>("SpecialTableID");
    type.Field<&Table::stageObjLest>("stageObjLest").Field<&Table::serviceObject>("serviceObject");
}

// --- seats -----------------------------------------------------------------------------------------------------

TableChair::TableChair(Table& table, const glm::vec3& tablePosition, const ChairData& data)
    : chairDirection(data.tableChairDirection),
      position(tablePosition + data.PosChairOffset),
      waiterPositions(Placed(tablePosition, data.PosWaiterOffset)),
      animType(data.animType),
      table(table)
{
}

glm::vec3 TableChair::FindShorestWaiterPosition(const glm::vec3& from) const
{
    const glm::vec3* nearest = &waiterPositions.front();
    // Only a strictly shorter way replaces the choice, so on a tie the earlier place stays.
    for (const glm::vec3& place : waiterPositions)
        if (GroundSteps(place, from) < GroundSteps(*nearest, from)) nearest = &place;
    return *nearest;
}

glm::vec3 TableChair::GetGoldTipPos() const
{
    // The table's own place comes first, then the layout's custom tip, and the centre is the
    // fallback.
    if (table.GoldTipOnTable()) return table.GetTransform().Position();
    return table.CustomTipPos() ? table.TipPos() : GetTableCenter();
}

// --- the table -------------------------------------------------------------------------------------------------

void Table::OnCreated()
{
    // Without a layout the table gets no seats, so GetChair returns null.
    if (!layout) return core::CLog::Error("a table without a layout: " + GetObject().Path());
    const glm::vec3 place = GetTransform().Position();
    tipPos = place + layout->TipPos;
    for (const ChairData& chair : layout->TablePositions) seats.emplace_back(*this, place, chair);
}

// Doesn't mark the seat: until isUsing is set, the next call returns the same one.
TableChair* Table::GetChair()
{
    for (TableChair& seat : seats)
        if (!seat.isUsing) return &seat;
    return nullptr;
}

void Table::Active()
{
    // A table that is already open returns here, so it isn't entered into the path graph again.
    if (std::exchange(isActive, true)) return;
    GetObject().SetActive(true);
    JoinObstacles();
}

/// Whoever stands here has a moment to step aside.
engine::Task<> Table::JoinObstacles()
{
    if (!co_await engine::Frames(10)) co_return;
    ExtensionMethod::UpdateGraphWithChildrenCollider(&GetObject(), true);
}

void Table::DeActive()
{
    isActive = false;
    GetObject().SetActive(false);
}

// Looks upward, as the table is part of the machine's object. Null is a normal answer that callers
// have to handle.
TableMachine* Table::Machine() const
{
    auto* machine = GetObject().GetComponentInParents<TableMachine>();
    if (!machine) core::CLog::Warning(kNoKitchenware);
    return machine;
}

Kitchenware* Table::GetDependentKitchenware() const
{
    TableMachine* machine = Machine();
    return machine ? &machine->Self() : nullptr;
}

AnimationType Table::GetAnimaType(bool isShopRole) const
{
    const TableMachine* machine = Machine();
    return machine ? machine->GetAnimType(isShopRole) : AnimationType::Idle;
}

// --- looks -----------------------------------------------------------------------------------------------------

void Table::ShowEffect(bool isShopRole, const glm::vec3& place)
{
    const TableMachine* machine = Machine();
    const int id = machine ? machine->EffectID(isShopRole) : 0;
    // An id of 0 means there is nothing to show, be it for want of a machine or of an effect.
    if (id == 0) return;
    media::EffectModule& effects = media::EffectModule::I();
    // A reference, so that a new id lands in the right member and the next call can reuse the
    // effect while it still exists.
    int& uid = isShopRole ? shopRoleEffectId : customerEffectId;
    if (!effects.Get(uid)) uid = effects.Show(id, {.parent = GetObject()});
    media::BaseEffect* effect = effects.Get(uid);
    // Asked for again after Show, which may not have yielded an effect.
    if (!effect) return;
    effect->SetWorldPosition(place + machine->EffPosOffset(isShopRole));
    effect->SetActive(true);
    // HideEffect only stops the particles and leaves the object active, so activating it wouldn't
    // start them again.
    if (effect->Object()) engine::ParticleSystem::Restart(*effect->Object());
}

engine::Task<> Table::ShowShopRoleEffect(glm::vec3 place, float seconds)
{
    ShowEffect(true, place);
    // Hidden only if the wait reports success.
    if (co_await engine::Seconds(seconds)) HideEffect(true);
}

void Table::HideEffect(bool isShopRole)
{
    media::BaseEffect* effect = media::EffectModule::I().Get(isShopRole ? shopRoleEffectId : customerEffectId);
    if (!effect) return;
    // With no object there are no particles to fade out, so the effect is switched off outright.
    if (!effect->Object()) return effect->SetActive(false);
    // What has risen vanishes by itself.
    for (auto* steam : effect->Object()->GetComponentsBelow<engine::ParticleSystem>()) steam->Stop();
}

void Table::InitHideStageObj()
{
    for (const auto& object : stageObjLest) {
        if (!object) continue;
        if (engine::SceneObject* effect = object->Find("EffObj")) {
            facilityEffects.emplace_back(effect);
            // Switched off by itself as well as with its parent, so ShowStageObj brings up the
            // part without its effect. SetFacilityEffectVisible turns it on later.
            effect->SetActive(false);
        }
        object->SetActive(false);
    }
}

void Table::ShowStageObj() { SetActive(stageObjLest, true); }

void Table::SetFacilityEffectVisible(bool visible)
{
    SetActive(facilityEffects, visible);
    // Events run only on a change. A second BeforeCooking would make a fish basket remember its
    // lowered place as the upper one, and an AfterCooking before any descent would send it to the
    // origin.
    if (std::exchange(isRunning, visible) == visible) return;  // nothing comes up that never went down
    for (auto* event : GetObject().GetComponentsBelow<BaseMachineCookingEvent>())
        visible ? event->BeforeCooking() : event->AfterCooking();
}

void Table::SetServiceObjectVisibility(bool visible)
{
    if (serviceObject) serviceObject->SetActive(visible);
}

}  // namespace game
