/*
 * Checks the tables of map passes, activities, tasks, buffs and decorations, each row by itself
 * and against the tables that it refers to. CheckProgressTables calls one function for each group;
 * they share nothing but the tables, so their order only decides the order of the complaints.
 * Where a row is absent, the rule is put to the whole table, since there is no row to name. Buffs
 * and decoration qualities each lead on to a level table of their own, whose name is made from the
 * row's number.
 */
#include <map>

#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "game/base/GameDefine.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/Must.h"
#include "game/base/tables/ProgressTables.h"
#include "game/base/tables/StoreTables.h"
#include "game/base/tables/TableRules.h"

// What the player works towards.

namespace game {
namespace {

using core::ContentTables;

// --- MapPassConfig, MapPassUIConfig ----------------------------------------------------------------------------

void CheckMapPass(const ContentTables& tables)
{
    // Filled in the order of LevelConfig, so moving a level within that table changes the LevelId
    // that is expected of it.
    std::map<int, int> places;  // how many levels of each chapter have come so far
    for (const LevelConfig& level : tables.Rows<LevelConfig>()) {
        // Activities need no step in the map pass and take no place in the count.
        if (GameDefine::IsActivity(level.ID)) continue;
        // Counted before the step is looked up, so a level without one still takes its place and
        // the later levels aren't blamed for it. Two levels of chapter 1 followed by one of
        // chapter 2 get the places 1, 2 and 1.
        const int place = ++places[level.ChapterID];
        const auto* step = Must::FindRow<MapPassConfig>(tables, level.ID);
        if (!step) {
            Must(tables, "MapPassConfig")(false, fmt::format("have a row {}, for the level", level.ID));
            continue;
        }
        const Must must(tables, *step);
        must(step->ChapterId).Be(level.ChapterID);
        must(step->LevelId).Be(place);
        must(step->NormalReward).BeAbove(0);
        must(step->AdvancedReward).BeAbove(0);
    }
}

void CheckMapPassWindows(const ContentTables& tables)
{
    // First and last are the same number, which asks for just one row.
    for (const ChapterConfig& chapter : tables.Rows<ChapterConfig>())
        if (!GameDefine::IsActivity(chapter.ID))
            Must(tables, "MapPassUIConfig").HaveRows<MapPassUIConfig>(chapter.ID, chapter.ID);
    for (const MapPassUIConfig& pass : tables.Rows<MapPassUIConfig>()) {
        const Must must(tables, pass);
        must(pass.ChapterId).Be(pass.id);
        // The second search starts one character further on, so "a{0}b" passes and "{0}{0}" fails.
        // It runs only if the first one found something.
        const auto place = pass.FontColor.find("{0}");
        must(pass.FontColor, place != std::string::npos && pass.FontColor.find("{0}", place + 1) == std::string::npos,
             "be a text with one {0}");
        must(pass.PassName).BeText();
        must(pass.MapName).BeText();
        must(pass.Price).BeText();
        must(pass.BGRes).LeadTo<engine::Sprite>("Textures/UI/MapPassUI/" + pass.BGRes);
    }
}

// --- ActivityMapConfig, TaskConfig, TaskConditionConfig --------------------------------------------------------

void CheckActivities(const ContentTables& tables)
{
    const auto& activities = tables.Rows<ActivityMapConfig>();
    const auto isActive = [](const ActivityMapConfig& activity) { return activity.ActiveActivityMap == 1; };
    // One active row is enough; several are accepted.
    Must(tables, "ActivityMapConfig")(std::ranges::any_of(activities, isActive), "have an active row");
    for (const ActivityMapConfig& activity : activities) {
        const Must must(tables, activity);
        must(activity.ID, GameDefine::IsActivity(activity.ID), "be a level above 1000");
        // An activity has the same number as its level, so its own key is looked up among the
        // levels.
        must(activity.ID).BeIn<LevelConfig>();
        must(activity.ActivityTime).BeAbove(0);
        must(activity.ActivityPrepareTime).BeAbove(0);
        must(activity.ActivityName).BeText();
        must(activity.ActivityDes).BeText();
        must(activity.IconBtnResPath).LeadTo<engine::Sprite>("UIAtlas/GameUI:" + activity.IconBtnResPath);
        must(activity.IconResPath).LeadTo<engine::Sprite>("Textures/" + activity.IconResPath);
        for (const std::string& range : activity.ActivityTask) {
            // The whole list is passed and not the single text, because only the list is a field
            // of the row that can be named.
            must(activity.ActivityTask, IsLike(range, "#") || IsLike(range, "#_#"), "hold texts like \"2001_2005\"");
            // A single number is first and last at once: "2001" asks for one task, "2001_2005" for
            // five.
            const std::vector<int> ends = Numbers(range);
            for (int task = ends.front(); task <= ends.back(); ++task)
                must(activity.ActivityTask).HaveRow<TaskConfig>(task);
        }
    }
}

void CheckTasks(const ContentTables& tables)
{
    for (const TaskConfig& task : tables.Rows<TaskConfig>()) {
        const Must must(tables, task);
        // The first number is the kind of condition, and each kind has its own count of numbers
        // after it.
        must(task.TaskCondition).LookLike({"1001_#", "1002_#_#", "1003_#"});
        must(task.TaskReward).LookLike({"1000_#", "1001_#", "2002_#", "2003_#"});
        // Numbers gives at least one entry, so there is always a front. "1001_50" looks for the
        // row 1001.
        must(task.TaskReward).HaveRow<PropsTypeConfig>(Numbers(task.TaskReward).front());
        const std::vector<int> condition = Numbers(task.TaskCondition);
        must(task.TaskCondition).HaveRow<TaskConditionConfig>(condition.front());
        // These two kinds have a machine as their second number: "1002_101_5" needs a row 101 in
        // KitchenwareConfig.
        const bool wantsMachine = condition.front() == 1001 || condition.front() == 1002;
        if (wantsMachine) must(task.TaskCondition).HaveRow<KitchenwareConfig>(condition.at(1));
    }
    for (const TaskConditionConfig& condition : tables.Rows<TaskConditionConfig>())
        Must(tables, condition)(condition.TaskDes).BeText();
}

// --- ShopBuffConfig and its level tables -----------------------------------------------------------------------

void CheckBuffs(const ContentTables& tables)
{
    constexpr int kFirst = 1001;        // a player without diamonds has to get it, too
    constexpr int kAcceptOrder = 1006;  // its time is divided by the addition
    Must(tables, "ShopBuffConfig").HaveRows<ShopBuffConfig>(1001, 1006);
    for (const ShopBuffConfig& buff : tables.Rows<ShopBuffConfig>()) {
        const Must must(tables, buff);
        // Pointers keep the addresses inside the row, by which Must finds the field's name.
        for (const std::string* text : {&buff.BuffDes, &buff.BuffLevelUpDes, &buff.BuffFullLevelDes})
            must(*text).BeText();
        must(buff.BuffIcon).LeadTo<engine::Sprite>("Textures/" + buff.BuffIcon);

        const std::string name = fmt::format(ShopBuffLevelUpConfig::kTables, buff.ID);
        const auto& levels = tables.Rows<ShopBuffLevelUpConfig>(name);
        Must(tables, name)(!levels.empty(), "have a row for level 0");
        for (const ShopBuffLevelUpConfig& row : levels) {
            const Must rowMust(tables, row, name);
            // The position in the table is the level, counted from 0, so gaps, repeats and a wrong
            // order all show up. The loop has to go by reference: a copy's address would give no
            // position.
            rowMust(row.Level).Be(static_cast<int>(&row - levels.data()));
            rowMust(row.LevelUpCost).BeAtLeast(0);
            // Only the first step of this buff has to be free; its later levels may cost
            // something.
            if (buff.ID == kFirst && row.Level == 0) rowMust(row.LevelUpCost).Be(0);
            // Above 0 and not just at least 0, as it serves as a divisor.
            if (buff.ID == kAcceptOrder) rowMust(row.LevelUpAddition).BeAbove(0);
        }
    }
}

// --- decorations -----------------------------------------------------------------------------------------------

void CheckDecorations(const ContentTables& tables)
{
    const auto& decorations = tables.Rows<DecorationConfig>();
    for (const int kind : {1, 2, 3}) {
        // The thousands are the kind: 2003 / 1000 is 2.
        const auto count =
            std::ranges::count(decorations, kind, [](const DecorationConfig& row) { return row.ID / 1000; });
        // With four rows of kind 2, the numbers 2000 to 2003 have to be there, which leaves no
        // gap. The lower bound of 1 asks for 2000 and 2001 even if the kind has no rows: the one
        // for wearing nothing and at least one real decoration.
        Must(tables, "DecorationConfig")
            .HaveRows<DecorationConfig>(kind * 1000, kind * 1000 + std::max<int>(count - 1, 1));
    }
    for (const DecorationConfig& decoration : decorations) {
        const Must must(tables, decoration);
        const bool isNothing = decoration.ID % 1000 == 0;  // what a cat wears that wears none of this kind
        // Keeps out kinds other than the three that are counted above.
        must(decoration.ID).BeBetween(1000, 3999);
        must(decoration.DecrorationName).BeText();
        // The row for wearing nothing may have any number of properties, but those it does list
        // have to exist as well.
        if (!isNothing) must(decoration.DecrorationPropertiesID).HaveEntries(4);
        for (const int property : decoration.DecrorationPropertiesID)
            must(decoration.DecrorationPropertiesID).HaveRow<DecorationPropertyConfig>(property);
        must(decoration.ModelPositionOffset).HaveEntries(3);
        must(decoration.ModelRotationOffset).HaveEntries(3);
        must(decoration.IconResPath).LeadTo<engine::Sprite>("Textures/" + decoration.IconResPath);
        // Leaves out kind 1 altogether, and 3000 by the second condition: 2001 needs a model, 1005
        // and 3000 don't.
        const bool hasModel = decoration.ID > 2000 && !isNothing;  // clothes are parts of the cats
        if (hasModel) must(decoration.ModelResPath).LeadTo<engine::Template>("Prefabs/" + decoration.ModelResPath);
    }
}

void CheckDecorationQualities(const ContentTables& tables)
{
    // Together with the range below, this allows the qualities 1 to 6 and no others.
    Must(tables, "DecorationQualityConfig").HaveRows<DecorationQualityConfig>(1, 6);
    for (const DecorationQualityConfig& quality : tables.Rows<DecorationQualityConfig>()) {
        const Must must(tables, quality);
        must(quality.ID).BeBetween(1, 6);
        must(quality.QualityName).BeText();
        must(quality.IconResPath).LeadTo<engine::Sprite>("Textures/" + quality.IconResPath);

        const std::string name = fmt::format(DecorationLevelUpConfig::kTables, quality.ID);
        const auto& levels = tables.Rows<DecorationLevelUpConfig>(name);
        Must(tables, name)(!levels.empty(), "have a row for level 1");
        for (const DecorationLevelUpConfig& row : levels) {
            const Must rowMust(tables, row, name);
            // Levels start at 1 here, unlike those of the buffs, so the row at position 0 has to
            // be level 1.
            rowMust(row.Level).Be(static_cast<int>(&row - levels.data()) + 1);
            rowMust(row.LevelUpCost).BeAtLeast(0);
        }
    }
}

}  // namespace

void CheckProgressTables(const ContentTables& tables)
{
    CheckMapPass(tables);
    CheckMapPassWindows(tables);
    CheckTasks(tables);
    CheckBuffs(tables);
    CheckActivities(tables);
    // Nothing reads them yet.
    Must(tables, "GuideConfig")(!tables.Rows<GuideConfig>().empty(), "have a row");
    Must(tables, "SkinConfig")(!tables.Rows<SkinConfig>().empty(), "have a row");
    CheckDecorations(tables);
    CheckDecorationQualities(tables);
}

}  // namespace game
