/*
 * Turns the text of a numbered level-up table into rows sorted by key. Machine tables take one
 * more step: they are read anew on each request and then scaled and lengthened for one shop.
 */
#include "game/base/LevelUpTables.h"

#include "game/base/ConfigMgr.h"
#include "game/base/tables/KitchenLevels.h"

namespace game {

template <class Row>
std::vector<Row> ReadLevelUpTable(int id)
{
    using Rows = std::vector<Row>;
    // The row type brings the name pattern, and the id fills it in.
    const std::string name = engine::Format(Row::kTables, id);
    core::ConfigTable<Row> byKey;
    const auto text = core::ConfigRead::configRes ? core::ConfigRead::configRes->GetText(name) : nullptr;
    if (!text) {
        core::CLog::Error("配置文件不存在" + name);
        return {};
    }
    // Whatever stands before the first bracket is skipped. Text without a bracket, or with
    // unreadable rows, is logged and gives an empty table.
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

// The template's body is in this file, so a row type that other files ask for needs a line here,
// or linking fails.
template std::vector<DecorationLevelUpConfig> ReadLevelUpTable(int);
template std::vector<ShopBuffLevelUpConfig> ReadLevelUpTable(int);

KitchenLevelUpConfigMgr& KitchenLevelUpConfigMgr::Instance()
{
    static KitchenLevelUpConfigMgr instance;
    return instance;
}

KitchenLevelUpConfigMgr::Rows KitchenLevelUpConfigMgr::LazyLoad(int tableId, int kitchenwareId, const LevelConfig& shop,
                                                                int highestLevel) const
{
    Rows rows = ReadLevelUpTable<KitchenLevelUpConfig>(tableId);
    const KitchenwareConfig* machine = ConfigMgr::Instance().dicKitchenware.Find(kitchenwareId);
    const auto& settings = ConfigMgr::Instance().settingConfig;
    // Without the machine or the settings the rows go back as the file has them, neither scaled
    // nor lengthened.
    if (!machine || !settings) return rows;
    return LevelsInShop(std::move(rows), *machine, shop, highestLevel, *settings);
}

}  // namespace game
