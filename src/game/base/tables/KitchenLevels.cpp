/*
 * Works out what a machine's levels cost and earn in one shop. Rows of the table are scaled by the
 * shop's percentages; levels beyond the table grow by fixed ratios from its last row. It keeps no
 * state, so the table rules can use the same calculation as the game.
 */
#include "game/base/tables/KitchenLevels.h"

#include <cmath>

#include "core/utils/BigNumExtension.h"
#include "game/base/ExtensionMethod.h"

namespace game {
namespace {

using core::BigNumExtension;
using engine::BigInteger;

// Amounts are texts of big integers. With 150 percent "200" becomes "300"; 0 percent means
// unchanged, not free.
std::string Scaled(const std::string& amount, int percent)
{
    if (percent == 0) return amount;
    return engine::ToText(
        BigNumExtension::MulityWithFloat(ExtensionMethod::ToBigInteger(amount), static_cast<float>(percent) / 100));
}

/// A rate of 0 leaves the amount as it is.
double Factor(int percent) { return percent >= 1 ? percent / 100.0 : 1.0; }

}  // namespace

std::vector<KitchenLevelUpConfig> LevelsInShop(std::vector<KitchenLevelUpConfig> rows, const KitchenwareConfig& machine,
                                               const LevelConfig& shop, int highest, const SettingConfig& settings)
{
    if (rows.empty()) return rows;
    // Taken before the loop scales the rows, because the further levels apply the shop's rates
    // themselves and would otherwise get them twice.
    const BigInteger lastCost = ExtensionMethod::ToBigInteger(rows.back().LevelUpCost);
    const BigInteger lastPrice = ExtensionMethod::ToBigInteger(rows.back().LevelUpFoodPrice);
    for (KitchenLevelUpConfig& row : rows) {
        row.LevelUpCost = Scaled(row.LevelUpCost, shop.KitchenLevelUpRate);
        row.LevelUpFoodPrice = Scaled(row.LevelUpFoodPrice, shop.FoodPriceRate);
    }

    const int count = static_cast<int>(rows.size());
    // A longer table is not cut. With exactly as many rows as the highest level nothing is added
    // either, and the last row is one level below it.
    if (count >= highest) return rows;
    // Rows start at level 0, so 50 rows end at level 49. With a highest level of 100 this adds 50
    // to 100, and level 50 is step 1.
    for (int level = count; level <= highest; ++level) {
        const int step = level - count + 1;  // beyond the last row of the table
        KitchenLevelUpConfig row;
        row.id = row.Level = level;
        const double cost = std::pow(settings.UpgradeConsumptionRatio, step) * Factor(shop.KitchenLevelUpRate);
        // Stars double the price: a level with 3 stars has factor 1, with 4 stars 2, with 5 stars
        // 4. This fits a table that ends at 3 stars.
        const double price = std::pow(settings.PriceRatio, step) * std::pow(2.0, machine.StarsAt(row.Level) - 3) *
                             Factor(shop.FoodPriceRate);
        row.LevelUpCost = engine::ToText(BigNumExtension::MulityWithFloat(lastCost, cost));
        row.LevelUpFoodPrice = engine::ToText(BigNumExtension::MulityWithFloat(lastPrice, price));
        rows.push_back(std::move(row));
    }
    return rows;
}

}  // namespace game
