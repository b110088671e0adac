#pragma once

#include <map>
#include <vector>

#include "core/data/ConfigRead.h"
#include "engine/base/BigInteger.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/ProgressTables.h"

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

/// Costs and prices of a machine's levels in one shop: the rows of the file, scaled for it, and further ones up to the
/// highest level that machines have there. Made anew on every request.
class KitchenLevelUpConfigMgr : LevelUpConfigMgr<KitchenLevelUpConfig> {
public:
    static KitchenLevelUpConfigMgr& Instance();
    Rows LazyLoad(int tableId, int kitchenwareId, const LevelConfig& shop, int highestLevel) const;
};

}  // namespace game
