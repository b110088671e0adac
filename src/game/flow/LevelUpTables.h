#pragma once

#include <map>
#include <vector>

#include "core/data/ConfigRead.h"
#include "engine/base/BigInteger.h"
#include "game/flow/tables/LevelTables.h"
#include "game/flow/tables/ProgressTables.h"

namespace game {

/// A level-up table of each id, read when it is first asked for and kept.
template <class Row>
class LevelUpConfigMgr {
public:
    using Rows = std::vector<Row>;
    const Rows& LazyLoad(int id)
    {
        const auto cached = tables.find(id);
        return cached != tables.end() ? cached->second : tables.emplace(id, Read(id)).first->second;
    }

protected:
    static Rows Read(int id);

private:
    std::map<int, Rows> tables;
};

class DecorationLevelUpConfigMgr : public LevelUpConfigMgr<DecorationLevelUpConfig> {
public:
    static DecorationLevelUpConfigMgr& Instance();
};

class ShopBuffLevelUpConfigMgr : public LevelUpConfigMgr<ShopBuffLevelUpConfig> {
public:
    static ShopBuffLevelUpConfigMgr& Instance();
};

/// Costs and prices of a machine's levels. They follow the current shop, so the table is made anew on every request:
/// the rows of the file, scaled, and further ones up to the shop's highest level.
class KitchenLevelUpConfigMgr : LevelUpConfigMgr<KitchenLevelUpConfig> {
public:
    static KitchenLevelUpConfigMgr& Instance();
    Rows LazyLoad(int tableId, int kitchenwareId) const;
};

}  // namespace game
