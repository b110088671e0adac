/*
 * Checks the tables of levels, staff duties, chapters, machines, shop facilities and cats against
 * what the game code relies on. CheckLevelTables at the end runs all the groups. A check goes
 * through a Must, made for a table or a row, which gets a condition and the words that say what
 * must hold. Code that needs another row looks it up and skips its part if the row is missing,
 * since a check of its own covers that. Prices are computed with LevelsInShop where a shop's rates
 * count.
 */
#include <set>

#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/base/BigInteger.h"
#include "game/base/Contains.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameDefine.h"
#include "game/base/tables/KitchenLevels.h"
#include "game/base/tables/Must.h"
#include "game/base/tables/StoreTables.h"
#include "game/base/tables/TableRules.h"

// Levels, what stands in them and who works there. What they have to agree on with their maps stands in `MapRules.cpp`.

namespace game {
namespace {

using core::ContentTables;
using engine::BigInteger;

// This facility row has to belong to level 1; CheckFirstMinute reckons with its cost.
constexpr int kFirstFacility = 10001;
/// Who comes to a new shop in its first minute, and pays.
constexpr int kFirstMinuteGuests = 2;

// Uses the pattern by which the game itself finds these tables, so both read the same one.
std::string LevelTableName(int table) { return fmt::format(KitchenLevelUpConfig::kTables, table); }

/// Below the line in a shop, above it in an activity, never on it.
bool IsOnItsSide(int id, int line, int level) { return GameDefine::IsActivity(level) ? id > line : id < line; }

bool HasMachine(const LevelConfig& level, int id)
{
    // The pairs hold a machine's id and the number of its level table: "101,1;102,2" gives 101
    // with table 1 and 102 with table 2.
    const auto machines = level.Machines();
    return std::any_of(machines.begin(), machines.end(), [&](const auto& machine) { return machine.first == id; });
}

// --- LevelConfig -----------------------------------------------------------------------------------------------

/// The gold that a level begins with buys its first machine and no other.
void CheckFirstPurchase(const ContentTables& tables, const LevelConfig& level, const Must& must)
{
    // An empty settings table gives default values, so the check can still run.
    const SettingConfig settings =
        tables.Rows<SettingConfig>().empty() ? SettingConfig() : tables.Rows<SettingConfig>()[0];
    bool isFirst = true;
    for (const auto& [id, table] : level.Machines()) {
        const auto* machine = Must::FindRow<KitchenwareConfig>(tables, id);
        const auto& rows = tables.Rows<KitchenLevelUpConfig>(LevelTableName(table));
        // Stands before the guard, so that a machine without a row is reported and not just
        // skipped.
        must(level.KitchenwareMap).HaveRow<KitchenwareConfig>(id);
        if (!machine || rows.empty()) continue;
        // Row 0 after scaling is what the purchase costs in this shop. It exists, because empty
        // tables were skipped above.
        const std::string cost = LevelsInShop(rows, *machine, level, level.ExpandLevel, settings).front().LevelUpCost;
        const bool pays = level.InitGoldNum >= ExtensionMethod::ToBigInteger(cost);
        // The first machine must be affordable and the later ones not. With 100 gold, costs of 80
        // and 500 pass; costs of 80 and 90 fail at the second.
        must(level.InitGoldNum, pays == isFirst,
             fmt::format("{}pay for machine {}, which costs {}", isFirst ? "" : "not ", id, cost));
        // Reached only for machines whose cost is known, so a skipped one doesn't count as the
        // first.
        isFirst = false;
    }
}

void CheckLevel(const ContentTables& tables, const LevelConfig& level)
{
    const Must must(tables, level);
    // IsActivity takes 1000 for a shop, but the id checks below need levels clearly on one side.
    must(level.ID, level.ID != GameDefine::ActivityLevelDivideLine, "lie below or above 1000");
    must(level.ID).BeIn<LevelResponsibilityConfig>();
    must(level.ChapterID).BeIn<ChapterConfig>();
    must(level.ShopName).BeText();
    must(level.ShopIcon).LeadTo<engine::Sprite>("Textures/" + level.ShopIcon);
    must(level.InitCustomerNum).BeAbove(0);
    must(level.InitWaiterNum).BeAbove(0);
    must(level.ExpandLevel).BeAbove(0);
    // Holds for the last level too, whose successor need not have a row.
    must(level.NextLevel).Be(level.ID + 1);
    // In these patterns # stands for a whole number and % for one that may have a fraction. The
    // price is in diamonds, item 1001, or left empty.
    must(level.ExpandPrice).BeEmptyOrLookLike({"1001_#"});
    // Rewards are vintage or luxurious keys; a normal key, 2001, doesn't fit.
    must(level.ExpandReward).BeEmptyOrLookLike({"2002_#", "2003_#"});
    if (!level.ExpandReward.empty())
        must(level.ExpandReward).HaveRow<PropsTypeConfig>(Numbers(level.ExpandReward).front());
    // An empty list needs its own check, as the loop below would pass it without a word.
    must(level.MapPrams, !level.MapPrams.empty(), "describe a grid");
    for (const std::string& grid : level.MapPrams)
        must(level.MapPrams, IsLike(grid, "#_#_%"), "hold texts like \"50_56_0.4\"");
    // A rate of 0 is allowed: for machine costs and food prices it leaves the amounts as they are.
    for (const int* rate : {&level.ShopFacilityRate, &level.KitchenLevelUpRate, &level.FoodPriceRate})
        must(*rate).BeAtLeast(0);
    must(level.KitchenwareMap, !level.Machines().empty(), "name machines: \"101,1;102,2\"");
    for (const auto& [id, table] : level.Machines())
        must(level.KitchenwareMap, IsOnItsSide(id, GameDefine::KitchenActivityIDLine, level.ID),
             "name machines below 100000 in a shop, above it in an activity");
    CheckFirstPurchase(tables, level, must);
}

void CheckLevels(const ContentTables& tables)
{
    const auto& levels = tables.Rows<LevelConfig>();
    const auto isShop = [](const LevelConfig& level) { return !GameDefine::IsActivity(level.ID); };
    const auto shops = static_cast<int>(std::count_if(levels.begin(), levels.end(), isShop));
    // Shops are expected from id 1 without a gap: with ids 1, 2 and 4 there are three shops, so 3
    // is missed. Activities don't count, and the lower bound of 1 keeps an empty table from
    // passing.
    Must(tables, "LevelConfig").HaveRows<LevelConfig>(1, std::max(shops, 1));
    for (const LevelConfig& level : levels) CheckLevel(tables, level);
}

// --- LevelResponsibilityConfig ---------------------------------------------------------------------------------

void CheckResponsibilities(const ContentTables& tables)
{
    /// An entry may name tables behind its number: "1#1&3_5".
    const auto numbers = [](const std::vector<std::string>& entries) {
        std::vector<int> all;
        // Only the number before the first # counts, so "1#1&3_5" gives 1.
        for (const std::string& entry : entries) all.push_back(Numbers(entry, '#').front());
        std::ranges::sort(all);
        return all;
    };
    for (const LevelResponsibilityConfig& work : tables.Rows<LevelResponsibilityConfig>()) {
        const Must must(tables, work);
        // Sorted numbers make the order of entries irrelevant, while a missing or repeated one
        // still fails: 1, 2, 2 is not 1, 2, 3.
        for (const auto* staff : {&work.ShopManagerResp, &work.WaiterResp})
            must(*staff, numbers(*staff) == std::vector{1, 2, 3}, "name each of 1, 2, 3 once");
        // Here the texts are compared as they stand, so the order counts too.
        const std::vector<std::string> visit = {"101", "102", "103", "104", "105"};
        must(work.CustomerResp, work.CustomerResp == visit, "be 101 to 105");
    }
}

// --- KitchenwareConfig and its level tables --------------------------------------------------------------------

void CheckMachines(const ContentTables& tables)
{
    const auto& machines = tables.Rows<KitchenwareConfig>();
    // Asked of the whole table, since a check of single rows can't notice that a type is absent.
    for (const int type : {1, 2, 3})
        Must(tables, "KitchenwareConfig")(std::ranges::count(machines, type, &KitchenwareConfig::OrderType) > 0,
                                          fmt::format("have a machine of OrderType {}", type));
    for (const KitchenwareConfig& machine : machines) {
        const Must must(tables, machine);
        must(machine.ID, machine.ID != GameDefine::KitchenActivityIDLine, "lie below or above 100000");
        must(machine.FacilityName).BeText();
        must(machine.IconRes).LeadTo<engine::Sprite>("Textures/" + machine.IconRes);
        must(machine.OrderType).BeBetween(1, 3);
        must(machine.ProductionTime).BeAbove(0);
        // The test for an empty list comes first and keeps the access to entry 0 valid.
        must(machine.AddMachineLevel, !machine.AddMachineLevel.empty() && machine.AddMachineLevel[0] == 1,
             "start with 1");
        must(machine.AddMachineLevel).Ascend();
        must(machine.LevelUpStars, !machine.LevelUpStars.empty() && machine.LevelUpStars.size() <= 25,
             "have 1 to 25 entries");
        must(machine.LevelUpStars).Ascend();
        must(machine.SPEffPosOffset).HaveEntries(3);
        must(machine.CEffPosOffset).HaveEntries(3);
    }
}

/// Beyond its end a table goes on by factors that fit between the third and the fourth star.
void CheckMachineLevels(const ContentTables& tables, const LevelConfig& level, int machineId, int table)
{
    const std::string name = LevelTableName(table);
    const auto& rows = tables.Rows<KitchenLevelUpConfig>(name);
    const auto* machine = Must::FindRow<KitchenwareConfig>(tables, machineId);
    // An unreadable or absent table shows up as one without rows. It is reported against the level
    // that names it, before the guard leaves.
    Must(tables, level)(level.KitchenwareMap, !rows.empty(), fmt::format("name a level table, not {}", table));
    if (!machine || rows.empty()) return;
    const Must must(tables, name);
    const int count = static_cast<int>(rows.size());
    // CheckFirstMinute takes its price and cost from the second row.
    must(count >= 2, "have at least 2 rows");
    // Rows hold levels 0 to count - 1, and LevelsInShop adds none when count equals the highest
    // level. With 25 rows and an ExpandLevel of 25, level 25 would have no row.
    must(count != level.ExpandLevel, fmt::format("have more or less than {} rows: level {} has one too", count, count));
    // The price factor for further levels is 2 to the power of stars minus 3. It is 1 right after
    // the table only if the table ends at 3 stars, and prices then go on without a jump.
    if (count < level.ExpandLevel)
        must(machine->StarsAt(count - 1) == 3,
             fmt::format("end between the third and fourth star of machine {}", machineId));
    // Level and id both equal the row's index, so that levels added behind the table continue its
    // numbering.
    for (int i = 0; i < count; ++i) {
        const Must rowMust(tables, rows[i], name);
        rowMust(rows[i].Level).Be(i);
        rowMust(rows[i].id).Be(i);
        rowMust(rows[i].LevelUpCost).LookLike({"#"});
        rowMust(rows[i].LevelUpFoodPrice).LookLike({"#"});
        if (i == 0) rowMust(rows[i].LevelUpFoodPrice).Be("0");  // closed machines earn nothing, also while nobody plays
    }
}

// --- ShopFacilityConfig ----------------------------------------------------------------------------------------

void CheckFacility(const ContentTables& tables, const ShopFacilityConfig& step)
{
    const Must must(tables, step);
    must(step.ID, IsOnItsSide(step.ID, GameDefine::ShopFacilityActivityIDLine, step.LevelID),
         "lie below 1000000 in a shop, above it in an activity");
    must(step.LevelID).BeIn<LevelConfig>();
    // 100003 comes in two forms, with and without a machine; the number of parts tells them apart
    // below.
    must(step.LevelUpCondition)
        .LookLike({"100000_#_#", "100001_#_%", "100002_#", "100003_#_#", "100003_#", "100005_#", "100006_%"});
    must(step.LevelUpCost).LookLike({"#"});
    must(step.LevelUpDes).BeText();

    const std::vector<int> parts = Numbers(step.LevelUpCondition);
    // The first number is the kind of condition, the second what it is about, or 0 if there is
    // none.
    const int kind = parts[0], subject = parts.size() > 1 ? parts[1] : 0;
    const auto* level = Must::FindRow<LevelConfig>(tables, step.LevelID);
    // "100003_101_2" names machine 101, but in "100003_5" the 5 is no machine, hence the test for
    // three parts. Without the level's row the machine can't be looked up, and BeIn has reported
    // that above.
    if (kind == 100000 || kind == 100001)
        must(step.LevelUpCondition, subject == 1 || subject == 2, "be about role 1 or 2");
    else if (level && (kind == 100002 || (kind == 100003 && parts.size() == 3)))
        must(step.LevelUpCondition, HasMachine(*level, subject), "be about a machine of its level");
}

/// Until both are bought, nothing else can be done in the first shop.
void CheckFirstMinute(const ContentTables& tables)
{
    const auto* facility = Must::FindRow<ShopFacilityConfig>(tables, kFirstFacility);
    const auto* shop = Must::FindRow<LevelConfig>(tables, 1);
    // A missing first level gives an empty list, which the guard below catches.
    const auto machines = shop ? shop->Machines() : std::vector<std::pair<int, int>>();
    Must(tables, "ShopFacilityConfig")(facility && facility->LevelID == 1,
                                       fmt::format("have a row {} of level 1", kFirstFacility));
    if (!facility || machines.empty()) return;
    const auto& levels = tables.Rows<KitchenLevelUpConfig>(LevelTableName(machines.front().second));
    // Too short a table is reported by CheckMachineLevels.
    if (levels.size() < 2) return;
    const auto gold = &ExtensionMethod::ToBigInteger;
    // What the guests pay at the price of the machine's level 1, which is the second row.
    const BigInteger earned = gold(levels[1].LevelUpFoodPrice) * kFirstMinuteGuests;
    // With a price of 10 two guests bring 20. A facility for 8 and a level for 12 just pass; a
    // level for 13 doesn't.
    Must(tables, *facility)(facility->LevelUpCost, gold(facility->LevelUpCost) + gold(levels[1].LevelUpCost) <= earned,
                            fmt::format("leave enough of the first minute's {} gold for machine {}'s second level",
                                        engine::ToText(earned), machines.front().first));
}

// --- cats and chapters -----------------------------------------------------------------------------------------

void CheckCats(const ContentTables& tables)
{
    // Pairs of a cat type and the least number of such cats, counted anew for every chapter.
    constexpr std::pair<int, int> kWanted[] = {{1, 6}, {2, 2}, {3, 1}, {4, 1}};  // how many of each type
    const Must all(tables, "CatConfig");
    for (const ChapterConfig& chapter : tables.Rows<ChapterConfig>())
        for (const auto& [type, least] : kWanted) {
            // The type is copied into the lambda by name, because not every compiler lets a lambda
            // capture a structured binding directly.
            const auto isSeen = [&, type = type](const CatConfig& cat) {
                const auto& chapters = cat.ChapterIDs;
                // A cat without a list of chapters counts for all of them.
                return cat.Type == type && (chapters.empty() || Contains(chapters, chapter.ID));
            };
            all(std::ranges::count_if(tables.Rows<CatConfig>(), isSeen) >= least,
                fmt::format("have {} of type {} for chapter {}", least == 1 ? "a cat" : fmt::format("{} cats", least),
                            type, chapter.ID));
        }
    for (const CatConfig& cat : tables.Rows<CatConfig>())
        Must(tables, cat)(cat.CarModel).LeadTo<engine::Template>("Prefabs/" + cat.CarModel);

    Must(tables, "CatNameConfig")(tables.Rows<CatNameConfig>().size() >= 12, "have at least 12 rows");
    for (const CatNameConfig& cat : tables.Rows<CatNameConfig>()) Must(tables, cat)(cat.Name).BeText();

    Must(tables, "CarConfig")(!tables.Rows<CarConfig>().empty(), "have a row");
    for (const CarConfig& car : tables.Rows<CarConfig>())
        Must(tables, car)(car.ModelResPath).LeadTo<engine::Template>("Prefabs/" + car.ModelResPath);
}

void CheckChapters(const ContentTables& tables)
{
    for (const ChapterConfig& chapter : tables.Rows<ChapterConfig>()) {
        const Must must(tables, chapter);
        must(chapter.ChapterName).BeText();
        must(chapter.IconResPath).LeadTo<engine::Sprite>("Textures/" + chapter.IconResPath);
    }
}

}  // namespace

// The groups don't build on each other's results, so their order only decides the order of
// reports.
void CheckLevelTables(const ContentTables& tables)
{
    CheckLevels(tables);
    CheckResponsibilities(tables);
    CheckChapters(tables);
    CheckMachines(tables);
    for (const LevelConfig& level : tables.Rows<LevelConfig>())
        for (const auto& [machine, table] : level.Machines())
            for (const int edition : std::set{table, FirstEdition(table)})
                CheckMachineLevels(tables, level, machine, edition);
    for (const ShopFacilityConfig& step : tables.Rows<ShopFacilityConfig>()) CheckFacility(tables, step);
    CheckFirstMinute(tables);
    CheckCats(tables);
}

}  // namespace game
