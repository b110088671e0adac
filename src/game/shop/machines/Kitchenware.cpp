/*
 * Runs one machine of a shop: its level, its price and serving time, the stages with tables that
 * it opens, and the tag above it. InitData has to come first, as it brings the config and level
 * rows that the rest reads. Level and number of opened stages live in the save record behind
 * Record(), while price multiplier and production time are held here and start anew with each
 * InitData. LevelUp pays, raises the level and refreshes price and tag; a stage earned by it is
 * opened through KitchenwareControl::UnPackBox, which calls back into UnPack.
 */
#include "game/shop/machines/Kitchenware.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/tasks/Wait.h"
#include "game/base/Contains.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/base/GameNames.h"
#include "game/base/GameSound.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/TipItems.h"
#include "game/shop/tips/UITipsControl.h"
#include "resources/UILoads.h"

namespace game {
namespace {

using Self = Kitchenware;

constexpr float kOverTag = 10;  // on the canvas

/// Only upwards: what it covers of the ground counts from its first moment.
void GrowUp(engine::SceneObject* stage)
{
    constexpr float kSeconds = 0.4f;
    if (!stage) return;
    // Read before the flattening, because the tween has to end there: a height of 2 starts at 0.02
    // and grows back to 2.
    const glm::vec3 size = stage->transform.LocalScale();
    stage->transform.SetLocalScale(size * glm::vec3(1, 0.01f, 1));
    engine::TweenLocalScale(*stage, size, kSeconds).Eased(engine::Ease::OutBack);
}

}  // namespace

void Kitchenware::Describe(engine::TypeBuilder<Kitchenware>& type)
{
    type.Name("Game.Kitchenware").Base<TableMachine>().Field<&Kitchenware::kitchenwareID>("kitchenwareID");
    type.Field<&Kitchenware::UnlockStageList>("UnlockStageList").Field<&Kitchenware::BeLocked>("BeLocked");
}

void Kitchenware::OnCreated()
{
    // Either marker may be absent from the object, so BindTag and ShowTag test them before use.
    unlockMarker = GetObject().Find("TagIcon/Unlock");
    levelTag = GetObject().Find("TagIcon/KitchenwareTag");
    listeners.Add<&Self::OnRaiseFoodPrice>(this, GlobalEventType::RaiseFoodPrice);
    listeners.Add<&Self::OnRaiseAllFoodPrices>(this, GlobalEventType::RaiseAllFoodPrices);
    listeners.Add<&Self::OnRecudeFoodMakingTime>(this, GlobalEventType::RecudeFoodMakingTime);
    listeners.Add<&Self::OnGoldRefresh>(this, GlobalEventType::ShowTagItem);
}

void Kitchenware::InitData(const KitchenwareConfig& row, std::vector<KitchenLevelUpConfig> levelRows)
{
    core::CLog::Log(engine::Format("Init: kitchenwareType:{0}", kitchenwareID));
    config = row;
    levels = std::move(levelRows);
    productionTime = config.ProductionTime;
    orderType = static_cast<game::OrderType>(config.OrderType);
    // Raises received before this point end here; the two price listeners multiply from 1 again.
    priceMultiplier = 1;
    if (const KitchenLevelUpConfig* level = CurrentRow())
        foodPrice = ExtensionMethod::ToBigInteger(level->LevelUpFoodPrice);

    // All stages are closed first and UnlockPos is emptied, so that the loop over AddFacilityStage
    // below enters each open table afresh.
    UnlockPos.clear();
    for (const auto& stage : UnlockStageList) {
        if (auto* table = stage ? stage->GetComponentBelow<Table>(engine::SceneObject::Search::All) : nullptr) {
            table->SetServiceObjectVisibility(false);
            table->InitHideStageObj();
        }
        if (stage) stage->SetActive(false);
    }
    const int stages = static_cast<int>(config.AddMachineLevel.size());
    // The saved count is lifted to what the level has earned and capped at the entries of
    // AddMachineLevel. With entries {1, 10, 25}, level 12 and a saved count of 1, EarnedStages
    // gives 2 and the count becomes 2. EarnedStages cannot exceed the number of entries, so the
    // bounds of the clamp keep their order.
    Record().unlockMachineNum = std::clamp(UnlockMachineNum(), EarnedStages(), stages);
    for (int i = 0; i < UnlockMachineNum(); ++i) AddFacilityStage(i);
    // Not awaited: the tag is bound without waiting for its picture.
    LoadTagIcon();
    BindTag();
    // Comes after BindTag, since without a tagItem it does nothing.
    SetTagState(CanLevelUp());
}

// --- levels ----------------------------------------------------------------------------------------------------

/// An activity that ends takes its records away while its machines still stand: they go on with what they had.
KitchenwareData& Kitchenware::Record() const
{
    // The copy is taken on each successful lookup, before the caller writes, so a change appears
    // in it with the next call. Once the record is gone, writes through the returned reference
    // land in the copy and no longer in the save.
    KitchenwareData* record = PlayerDataControl::I().GetKitchenwareDataByID(config.ID);
    if (!record) return lastRecord;
    lastRecord = *record;
    return *record;
}

const KitchenLevelUpConfig* Kitchenware::CurrentRow() const
{
    // Without a row of its own a level is answered by the nearest one below.
    const KitchenLevelUpConfig* nearest = nullptr;
    const int level = Level();
    // The rows may stand in any order. With rows for 1, 5 and 10, level 7 gets the row of 5; a
    // level below all of them gets null.
    for (const KitchenLevelUpConfig& row : levels)
        if (row.Level <= level && (!nearest || row.Level > nearest->Level)) nearest = &row;
    return nearest;
}

/// A later table may open them at other levels than the one that a save knows. Nobody loses a stage by that.
int Kitchenware::EarnedStages() const
{
    return static_cast<int>(std::ranges::count_if(config.AddMachineLevel, [&](int level) { return level <= Level(); }));
}

// A saved level beyond the limit counts as full too.
bool Kitchenware::IsFullLevel() const { return Level() >= KitchenwareControl::I().ExpandLevel; }

engine::BigInteger Kitchenware::NextCost() const
{
    // The row of the present level holds the price of leaving it. Raising the level therefore
    // changes the answer, and the cost has to be read before that.
    const KitchenLevelUpConfig* row = CurrentRow();
    if (!row) return 0;
    return core::BigNumExtension::MulityWithFloat(ExtensionMethod::ToBigInteger(row->LevelUpCost),
                                                  DecorationSpecialPropertyControl::I().ReduceKitchenwarePriceAddition);
}

// The row is tested separately because NextCost answers 0 without one, which would otherwise pass
// as affordable.
bool Kitchenware::CanAfford() const { return CurrentRow() && PlayerDataControl::I().CheckGoldEnoughState(NextCost()); }

std::optional<KitchenLevelInfo> Kitchenware::Info() const
{
    // The price given here is the food price times priceMultiplier, without a decoration
    // percentage.
    if (!CurrentRow()) return std::nullopt;
    return KitchenLevelInfo{config.ID,      Level(),    config.LevelUpStars, BasePrice(),
                            productionTime, NextCost(), IsFullLevel()};
}

void Kitchenware::LevelUp()
{
    if (IsFullLevel()) return core::CLog::Log(engine::Format("Level is Full==={0}", Level()));
    if (!CanAfford()) return core::CLog::Warning(engine::Format("{0}: not enough gold", kitchenwareID));
    // Paid before the increment below, while NextCost still refers to the level being left.
    PlayerDataControl::I().ReduceGold(NextCost());
    const int level = ++Record().level;
    PlaySound(GameSound::LevelUp);
    ReportControl::Report_develop_levelup(std::to_string(config.ID), level, ReportType::Kitchenware);
    if (Contains(config.LevelUpStars, level)) EarnStar();
    ShowLevel();
    // One stage opens per call; if more are owed, later level-ups or the clamp in InitData catch
    // up. The way through KitchenwareControl also puts the machine on its list of open ones.
    if (EarnedStages() > UnlockMachineNum()) {
        KitchenwareControl::I().UnPackBox(kitchenwareID);
        // Level 1 opens the machine itself, so the message about a further one starts at level 2.
        if (level >= 2) GlobalEventType::AddNewMachine.Send();
    }
    if (ShopExpansion::I().IsCanShopExpand()) GlobalEventType::ShopExpandAble.Send(true);
    if (IsFullLevel()) core::CLog::Log(engine::Format("Level is Full==={0}", level));
    // Both gold and cost have changed by now, so the mark is decided anew.
    SetTagState(CanLevelUp());
    TaskControl::I().ExecuteTask();
    core::CLog::Log(engine::Format("{0}:LevelUp   Level:{1}", kitchenwareID, level));
}

void Kitchenware::FollowRecord()
{
    ShowLevel();
    // Bounded by the record and by the list: a count of 5 with 3 stages stops at 3. Active stages
    // are skipped, as AddFacilityStage would enter their tables into UnlockPos twice. A lower
    // count closes nothing.
    for (int i = 0; i < std::min(UnlockMachineNum(), StageCount()); ++i)
        if (UnlockStageList[i] && !UnlockStageList[i]->ActiveSelf()) AddFacilityStage(i);
    SetTagState(CanLevelUp());
}

void Kitchenware::ShowLevel()
{
    if (const KitchenLevelUpConfig* row = CurrentRow())
        foodPrice = ExtensionMethod::ToBigInteger(row->LevelUpFoodPrice);
    BindTag();
    // Going from 0 to 1 is an unlocking and sends no level-up message here.
    if (Level() >= 2) LevelUpKitchenSuccess.Send(*Info());
}

void Kitchenware::EarnStar() const
{
    FlyProp(
        {.propNum = KitchenwareControl::I().KitchenStarDiamondNum, .flyTime = 1, .scale = 0.6f, .isSpreadOut = false});
    GlobalEventType::KitchenwareAddStar.Send();
}

// --- stages ----------------------------------------------------------------------------------------------------

void Kitchenware::UnPack()
{
    TaskControl::I().ExecuteTask();
    ReportControl::Report_develop_unlock(std::to_string(config.ID), ReportType::Kitchenware);
    PlaySound(GameSound::NewMachine);
    // The old count is the index of the stage to open: with 2 open, stage is 2, the third one, and
    // the record then says 3.
    const int stage = Record().unlockMachineNum++;
    AddFacilityStage(stage);
    // AddFacilityStage logs an index past the end and returns; this test keeps the list from being
    // read there.
    if (stage < StageCount()) GrowUp(UnlockStageList[stage].Get());
}

void Kitchenware::AddFacilityStage(int index)
{
    if (index < 0 || index >= static_cast<int>(UnlockStageList.size()) || !UnlockStageList[index])
        return core::CLog::Error(engine::Format("设施阶段设置错误 不存在第{0} 阶段", index + 1));
    engine::SceneObject& stage = *UnlockStageList[index];
    stage.SetActive(true);
    if (auto* table = stage.GetComponentBelow<Table>()) {
        table->ShowStageObj();
        // Only stages with a table are entered. The seat searches follow this order, so tables
        // opened earlier are tried first.
        UnlockPos.emplace_back(table);
        if (auto* bed = table->GetObject().GetComponentBelow<Bed>()) bed->SetBedState(true);
    }
    // UnPack calls GrowUp only after this, so the colliders still have their full size here.
    ExtensionMethod::UpdateGraphWithChildrenCollider(&stage, true);
}

// The seat is not reserved by this call: until the caller changes its state, the next call returns
// the same one.
TableChair* Kitchenware::GetAvailableTableChair() const
{
    for (const auto& table : UnlockPos)
        for (TableChair& seat : table->TableChairs())
            if (!seat.isUsing && seat.chairState == TableChair::TableChairState::Clean) return &seat;
    return nullptr;
}

TableChair* Kitchenware::GetDirtyTableChair() const
{
    for (const auto& table : UnlockPos)
        for (TableChair& seat : table->TableChairs())
            if (seat.chairState == TableChair::TableChairState::Dirty) return &seat;
    return nullptr;
}

AnimationType Kitchenware::GetAnimType(bool isShopRole) const
{
    const int index = isShopRole ? config.ShopRoleAnimIndex : config.CustomerAnimIndex;
    // An index that the check refuses becomes Idle and is never cast.
    return GameDefine::CheckAnimIndexAvailable(index) ? static_cast<AnimationType>(index) : AnimationType::Idle;
}

glm::vec3 Kitchenware::EffPosOffset(bool isShopRole) const
{
    return ExtensionMethod::ToVector3(isShopRole ? config.SPEffPosOffset : config.CEffPosOffset);
}

// Goes by position, not by level number: the second row, or an empty text when there are fewer
// than two.
std::string Kitchenware::GuideLevelUpCost() const { return levels.size() > 1 ? levels[1].LevelUpCost : ""; }

// --- the tag over it -------------------------------------------------------------------------------------------

void Kitchenware::BindTag()
{
    // Level 0 hangs the tag on the unlock marker, any higher level on levelTag. One tagItem serves
    // both and is moved, not made again. If the anchor is absent, an existing tag stays bound
    // where it was.
    const bool open = Level() > 0;
    ShowTag(open);
    const engine::Ref<engine::SceneObject>& anchor = open ? levelTag : unlockMarker;
    if (!anchor) return;
    if (tagItem)
        UITipsControl::I().ChangeBind(*tagItem, *anchor, Upwards(kOverTag));
    else
        tagItem = UITipsControl::I().KitchenwareTag(*anchor, Upwards(kOverTag));
}

void Kitchenware::ShowTag(bool open)
{
    if (unlockMarker) unlockMarker->SetActive(!open);
    if (!levelTag) return;
    levelTag->SetActive(open);
    levelTag->transform.SetLocalScale(glm::vec3(KitchenwareControl::I().DefaultKitchenTagSize));
}

engine::Task<> Kitchenware::LoadTagIcon()
{
    const engine::SceneObject* place = levelTag ? levelTag->Find("KitchenwareTagIcon") : nullptr;
    const engine::Ref<engine::SpriteRenderer> icon = place ? place->GetComponent<engine::SpriteRenderer>() : nullptr;
    if (!icon) co_return;
    const auto load = resources::UILoads::Get().LoadTexture(config.IconRes);
    // After this wait only the local icon and load are used, no member. The icon is tested again
    // because it may have been destroyed in the meantime.
    co_await engine::Done(load);
    if (icon) icon->SetSprite(load->GetWhole(glm::vec2(0.5f)));
    // Reached with or without the icon, so the load is given back either way.
    load->Release();
}

/// It beckons only while a tap on the machine counts.
void Kitchenware::SetTagState(bool marked)
{
    if (tagItem) tagItem->SetTagState(marked && GuideControl::I().IsCanOperation());
}

// Null until BindTag has found an anchor and made the tag.
const engine::RectTransform* Kitchenware::Marker() const { return tagItem ? tagItem->rectTransform.Get() : nullptr; }

void Kitchenware::OnGoldRefresh() { SetTagState(CanLevelUp()); }

void Kitchenware::ShowDetailInfo()
{
    const auto info = Info();
    if (BeLocked || !info) return;
    const bool open = Level() > 0;
    // The panel is sent the same object that BindTag uses as anchor.
    PreLevelUpKitchen.Send(open ? KitchenwareState::LevelUp : KitchenwareState::Unlock,
                           (open ? levelTag : unlockMarker).Get(), *info);
    core::CLog::Log(engine::Format("{0}:ShowDetailInfo", kitchenwareID));
    if (!open || !levelTag) return;
    // Built at the first tap and kept for replay. The moves of 0.1 up and 0.1 down are relative
    // and cancel out, so a full run leaves the tag where it began.
    if (!bounce)
        bounce = engine::Sequence()
                     .Append(engine::TweenLocalPosition(*levelTag, engine::Along::Y, 0.1f, 0.1f).Relative())
                     .Append(engine::TweenLocalPosition(*levelTag, engine::Along::Y, -0.1f, 0.1f).Relative())
                     .Kept();
    bounce.Restart();
}

// --- facilities ------------------------------------------------------------------------------------------------

void Kitchenware::OnRaiseFoodPrice(int machine, int factor)
{
    // Factors multiply up: 2 for this machine and 3 for all of them make 6.
    if (machine == config.ID) priceMultiplier *= factor;
}

void Kitchenware::OnRecudeFoodMakingTime(int machine)
{
    // Halvings add up too: 8 seconds become 4, then 2, until InitData restores the configured
    // time.
    if (machine == config.ID) productionTime *= 0.5f;
}

}  // namespace game
