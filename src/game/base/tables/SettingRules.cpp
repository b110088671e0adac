/*
 * Checks the settings row, the names of large numbers and the translations against the rules that
 * the game relies on. CheckSettingTables is the way in and runs the three groups in turn. Each
 * check binds a Must to the tables and a row or table name, then hands it a value or condition,
 * often with words for what is expected. The settings also feed the check of large numbers, since
 * the dearest price depends on them.
 */
#include <cmath>

#include "engine/base/Split.h"
#include "engine/base/Text.h"
#include "game/base/tables/KitchenLevels.h"
#include "game/base/tables/Must.h"
#include "game/base/tables/TableRules.h"
#include "ui/lang/LanguageTables.h"

// The settings row, and what is written everywhere: numbers and texts.

namespace game {
namespace {

using core::ContentTables;

// --- SettingConfig ---------------------------------------------------------------------------------------------

/// "quality_chance" of each quality that a box may hold.
void CheckChances(const Must& must, const std::vector<std::string>& chances)
{
    // An empty list leaves the sum at 0 and so breaks the rule on the total.
    double sum = 0;
    for (const std::string& chance : chances) {
        must(chances, IsLike(chance, "#_%"), "hold texts like \"3_0.25\"");
        // The part after the last '_' is the chance: "3_0.25" adds 0.25, and the quality 3 plays
        // no part in the sum. A text that can't be parsed counts as 0.
        sum += engine::ParseFloat(engine::Split(chance, '_').back()).value_or(0);
    }
    // Decimals such as 0.1 have no exact binary form, so the total is compared with a small
    // tolerance and not with ==.
    must(chances, std::abs(sum - 1) < 0.0001, "add up to 1");
}

/// Who buys all facilities of the first shop with a piggy bank has filled it.
void CheckPiggyBank(const ContentTables& tables, const SettingConfig& settings, const Must& must)
{
    // Counts the facilities of the shop whose level is PiggyBankUnlockLevel, so moving the unlock
    // to another shop changes the number tested below.
    const auto facilities = std::ranges::count(tables.Rows<ShopFacilityConfig>(), settings.PiggyBankUnlockLevel,
                                               &ShopFacilityConfig::LevelID);
    // With 20 facilities and 5 diamonds each, 100 diamonds come in, which is enough for a maximum
    // of 100 but not of 120.
    must(settings.PiggyBankSaveDiamondNum,
         settings.PiggyBankSaveDiamondNum * facilities >= settings.PiggyBankMaxSaveDiamondNum,
         fmt::format("fill the piggy bank with {} facilities", facilities));
}

void CheckSettings(const ContentTables& tables, const SettingConfig& settings)
{
    const Must must(tables, settings);
    must(settings.InitRoleSpeed).HaveEntries(4);  // by type of role
    must(settings.FortuneCat).HaveEntries(3);
    must(settings.IdleToRelaxTime).HaveEntries(2);
    must(settings.MaxOfflineRewardTime).BeAtLeast(3600);
    // A float equals its floor only when it has no fraction: 2.0 passes, 1.5 is compared with 1
    // and fails.
    must(settings.EarnsBuffBaseRate, settings.EarnsBuffBaseRate == std::floor(settings.EarnsBuffBaseRate), "be whole");
    must(settings.EvaluateLevel).Be(2);
    must(settings.ShopBuffUnlockLevel).Be(2);  // the first shop has other guides
    // Beyond the end of a machine's table the cost is multiplied by this from level to level; at 1
    // or less it would stop growing.
    must(settings.UpgradeConsumptionRatio).BeAbove(1);
    must(settings.PriceRatio).BeAbove(1);
    CheckChances(must, settings.VintageBoxTierAppearChance);
    CheckChances(must, settings.LuxuriousBoxTierAppearChance);
    CheckPiggyBank(tables, settings, must);
    // The list holds addresses so that *unlockLevel is the settings' own member, as in the calls
    // above, and not a copy. A new unlock level has to be added here to be checked.
    for (const int* unlockLevel :
         {&settings.ShopUnlockLevel, &settings.PiggyBankUnlockLevel, &settings.ShopBuffUnlockLevel,
          &settings.PublicityUnlockLevel, &settings.DecorationUnlockLevel, &settings.ActivityUnlockLevel,
          &settings.InviteUnlockLevel, &settings.MapPassUnlockLevel, &settings.RemoveADPackEntryUnlockLevel})
        must(*unlockLevel).BeBetween(1, 3);
}

// --- LargeNumConfig --------------------------------------------------------------------------------------------

/// Digits of the dearest thing that a level sells.
int LongestPrice(const ContentTables& tables, const SettingConfig& settings)
{
    // Costs are texts, and their length stands for the number of digits: "1500" counts as 4. This
    // holds only for plain whole numbers.
    std::size_t digits = 0;
    for (const ShopFacilityConfig& step : tables.Rows<ShopFacilityConfig>())
        digits = std::max(digits, step.LevelUpCost.size());
    for (const LevelConfig& level : tables.Rows<LevelConfig>())
        for (const auto& [id, table] : level.Machines()) {
            const auto* machine = Must::FindRow<KitchenwareConfig>(tables, id);
            const auto& rows = tables.Rows<KitchenLevelUpConfig>(fmt::format(KitchenLevelUpConfig::kTables, table));
            // An unknown machine or an empty table gives no price, and going on would dereference
            // a null pointer.
            if (!machine || rows.empty()) continue;
            // Only the last level reached in the shop is measured, which finds the longest cost as
            // long as costs don't fall from level to level. The result of LevelsInShop must not be
            // empty, as back() needs an element.
            digits = std::max(
                digits, LevelsInShop(rows, *machine, level, level.ExpandLevel, settings).back().LevelUpCost.size());
        }
    return static_cast<int>(digits);
}

void CheckLargeNumbers(const ContentTables& tables, const SettingConfig& settings)
{
    constexpr int kStep = 3;
    const auto& names = tables.Rows<LargeNumConfig>();
    for (const LargeNumConfig& name : names) {
        const Must must(tables, name);
        // The row's position comes from its address, so the loop must go by reference. The first
        // row needs 3, the second 6, the third 9; a gap or a swapped pair breaks the rule.
        must(name.mag).Be(kStep * (static_cast<int>(&name - names.data()) + 1));
        must(name.magName, !name.magName.empty(), "be a name");
    }
    // Each name covers three digits, and numbers below the first need none: 5 names reach 18
    // digits. The dearest price gets three digits of headroom, so 15 digits pass with 5 names and
    // 16 don't.
    const int named = kStep * (static_cast<int>(names.size()) + 1), reached = LongestPrice(tables, settings) + kStep;
    Must(tables, "LargeNumConfig")(named >= reached, fmt::format("name numbers of {} digits", reached));
}

// --- LanguageConfig --------------------------------------------------------------------------------------------

void CheckTranslations(const ContentTables& tables)
{
    for (const ui::LangData& text : tables.Rows<ui::LangData>("LanguageConfig")) {
        const Must must(tables, text, "LanguageConfig");
        // Languages are counted up from 0 until Find returns null, so the loop needs no count of
        // them. It stops at the first gap, and languages after one would go unchecked.
        for (int language = 0; const auto* translation = text.Find(static_cast<core::ELangType>(language)); ++language)
            must(*translation, !translation->empty(), "be translated");
    }
}

}  // namespace

void CheckSettingTables(const ContentTables& tables)
{
    const auto& rows = tables.Rows<SettingConfig>();
    // Without a row the defaults stand in, so the large numbers can still be checked. With several
    // rows the first one supplies the values, though the loop below checks them all.
    const SettingConfig settings = rows.empty() ? SettingConfig() : rows.front();
    Must(tables, "SettingConfig")(!rows.empty(), "be there");
    for (const SettingConfig& row : rows) CheckSettings(tables, row);
    CheckLargeNumbers(tables, settings);
    CheckTranslations(tables);
}

}  // namespace game
