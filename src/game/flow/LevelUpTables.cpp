/*
 * Reads level-up tables from text resources, each into a list of rows. Decorations and shop buffs
 * use them as read and keep them through the base class. Those of the kitchen are made anew on
 * each request: LazyLoad reads the file, scales its rows by the current level's rates and appends
 * computed rows up to the kitchen's ExpandLevel.
 */
#include "game/flow/LevelUpTables.h"

#include <cmath>

#include "core/utils/BigNumExtension.h"
#include "game/flow/ConfigMgr.h"
#include "game/flow/ExtensionMethod.h"
#include "game/flow/LevelControl.h"
#include "game/progression/KitchenwareControl.h"

namespace game {
namespace {

using core::BigNumExtension;
using engine::BigInteger;

std::string Scaled(const std::string& amount, int percent)
{
    // A rate of 150 multiplies by 1.5; 0 returns the text untouched, without turning it into a
    // number and back.
    if (percent == 0) return amount;
    return engine::ToText(
        BigNumExtension::MulityWithFloat(ExtensionMethod::ToBigInteger(amount), static_cast<float>(percent) / 100));
}

/// A rate of 0 leaves the amount as it is.
double Factor(int percent) { return percent >= 1 ? percent / 100.0 : 1.0; }

}  // namespace

// A missing or unreadable file is logged and gives an empty list, so callers must expect one. Rows
// with a key already taken are logged too.
template <class Row>
typename LevelUpConfigMgr<Row>::Rows LevelUpConfigMgr<Row>::Read(int id) const
{
    const std::string name = engine::Format(assetName, id);
    core::ConfigTable<Row> byKey;
    const auto text = core::ConfigRead::configRes ? core::ConfigRead::configRes->GetText(name) : nullptr;
    if (!text) {
        core::CLog::Error("配置文件不存在" + name);
        return {};
    }
    // Whatever stands before the first bracket is skipped; without a bracket the text counts as
    // unreadable.
    const auto start = text->find('[');
    const auto rows = start == std::string::npos ? std::nullopt : engine::ReadRecord<Rows>(text->substr(start));
    if (!rows) core::CLog::Error(name + " can't be read");
    for (const Row& row : rows.value_or(Rows()))
        if (!byKey.Add(row.UniqueID(), row))
            core::CLog::Error(engine::Format("表[{0}]中有相同键({1})", name, row.UniqueID()));
    Rows table;
    for (const auto& [key, row] : byKey) table.push_back(row);
    return table;
}

// Read is defined here and not in the header, so a further row type needs its own line here, or it
// won't link.
template class LevelUpConfigMgr<DecorationLevelUpConfig>;
template class LevelUpConfigMgr<ShopBuffLevelUpConfig>;
template class LevelUpConfigMgr<KitchenLevelUpConfig>;

DecorationLevelUpConfigMgr& DecorationLevelUpConfigMgr::Instance()
{
    static DecorationLevelUpConfigMgr instance;
    return instance;
}

ShopBuffLevelUpConfigMgr& ShopBuffLevelUpConfigMgr::Instance()
{
    static ShopBuffLevelUpConfigMgr instance;
    return instance;
}

KitchenLevelUpConfigMgr& KitchenLevelUpConfigMgr::Instance()
{
    static KitchenLevelUpConfigMgr instance;
    return instance;
}

KitchenLevelUpConfigMgr::Rows KitchenLevelUpConfigMgr::LazyLoad(int tableId, int kitchenwareId) const
{
    Rows rows = Read(tableId);
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    const auto& settings = ConfigMgr::Instance().settingConfig;
    // Without a current level or settings there are no rates to apply, and the rows are returned
    // as the file has them.
    if (rows.empty() || !level || !settings) return rows;

    // Taken before the loop scales the rows. The computed rows apply the rate themselves through
    // Factor, so starting from scaled amounts would apply it twice.
    const BigInteger lastCost = ExtensionMethod::ToBigInteger(rows.back().LevelUpCost);
    const BigInteger lastPrice = ExtensionMethod::ToBigInteger(rows.back().LevelUpFoodPrice);
    for (KitchenLevelUpConfig& row : rows) {
        row.LevelUpCost = Scaled(row.LevelUpCost, level->KitchenLevelUpRate);
        row.LevelUpFoodPrice = Scaled(row.LevelUpFoodPrice, level->FoodPriceRate);
    }

    const KitchenwareControl& kitchen = KitchenwareControl::I();
    const int count = static_cast<int>(rows.size());
    if (count >= kitchen.ExpandLevel) return rows;
    // With 25 rows and an ExpandLevel of 27, steps 1, 2 and 3 make the levels 25, 26 and 27.
    for (int step = 1; count + step - 1 <= kitchen.ExpandLevel; ++step) {
        KitchenLevelUpConfig row;
        row.id = row.Level = count + step - 1;
        const double cost = std::pow(settings->UpgradeConsumptionRatio, step) * Factor(level->KitchenLevelUpRate);
        const int stars = kitchen.GetStarLevelByKitchenLevel(kitchenwareId, row.Level);
        // Three stars leave the price alone, and each further star doubles it. With a PriceRatio
        // of 1.2, step 2, four stars and a rate of 0, the last price is multiplied by 1.44 × 2 × 1
        // = 2.88.
        const double price =
            std::pow(settings->PriceRatio, step) * std::pow(2.0, stars - 3) * Factor(level->FoodPriceRate);
        row.LevelUpCost = engine::ToText(BigNumExtension::MulityWithFloat(lastCost, cost));
        row.LevelUpFoodPrice = engine::ToText(BigNumExtension::MulityWithFloat(lastPrice, price));
        rows.push_back(std::move(row));
    }
    return rows;
}

}  // namespace game
