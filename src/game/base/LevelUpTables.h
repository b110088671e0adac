#pragma once

#include <map>
#include <vector>

#include "core/data/ConfigRead.h"
#include "engine/base/BigInteger.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/ProgressTables.h"

namespace game {

/// The rows of a level-up table, in the order of their keys. None, with an error, if there is no such table.
template <class Row>
std::vector<Row> ReadLevelUpTable(int id);

/// A level-up table of each id, read when it is first asked for and kept until the next start of the game.
template <class Row>
class LevelUpConfigMgr {
public:
    using Rows = std::vector<Row>;
    static LevelUpConfigMgr& Instance()
    {
        static LevelUpConfigMgr instance;
        return instance;
    }
    const Rows& LazyLoad(int id)
    {
        const auto cached = tables.find(id);
        return cached != tables.end() ? cached->second : tables.emplace(id, ReadLevelUpTable<Row>(id)).first->second;
    }
    void Clear() { tables.clear(); }

private:
    std::map<int, Rows> tables;
};
using DecorationLevelUpConfigMgr = LevelUpConfigMgr<DecorationLevelUpConfig>;
using ShopBuffLevelUpConfigMgr = LevelUpConfigMgr<ShopBuffLevelUpConfig>;

/// Costs and prices of a machine's levels in one shop: the rows of the file, scaled for it, and further ones up to the
/// highest level that machines have there. Made anew on every request.
class KitchenLevelUpConfigMgr {
public:
    using Rows = std::vector<KitchenLevelUpConfig>;
    static KitchenLevelUpConfigMgr& Instance();
    Rows LazyLoad(int tableId, int kitchenwareId, const LevelConfig& shop, int highestLevel) const;
};

}  // namespace game
