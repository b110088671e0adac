/*
 * Checks the maps of the shops, first alone and then against the tables, and only reports what it
 * finds. CheckMap looks at a single map for the tags, machine parts and table orders that a shop
 * relies on. CheckLevelMaps goes through the levels, finds the map of each and compares its
 * machines, islands and seats with the rows. AddMapRules registers both and is the only way in
 * from outside.
 */
#include "game/flow/MapRules.h"

#include <set>

#include "engine/assets/Template.h"
#include "game/base/GameNames.h"
#include "game/base/tables/Must.h"
#include "game/shop/floor/TransPort.h"
#include "game/shop/machines/Kitchenware.h"
#include "game/shop/map/GlobalSetting.h"

namespace game {
namespace {

using core::ContentTables;
using engine::SceneObject;

constexpr auto kAll = SceneObject::Search::All;

/// By these the shop finds its way about a map.
constexpr std::string_view kWanted[] = {GameTags::StartPos,      GameTags::EndPos,         GameTags::Table,
                                        GameTags::WaiterArea,    GameTags::ChefArea,       GameTags::FortuneCatArea,
                                        GameTags::BusyChefArea,  GameTags::CatHelperArea,  GameTags::SceneUpSide,
                                        GameTags::SceneDownSide, GameTags::WaiterSpawnPos, GameTags::CameraInitPos,
                                        GameTags::MapCenter};

// Searches depth first, the object itself before its children, and stops at the first match. If a
// map has two halls, the checks below see only the first; null means the tag is nowhere.
const SceneObject* FindTag(const SceneObject& object, std::string_view tag)
{
    if (object.Tag() == tag) return &object;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (const SceneObject* found = FindTag(object.Child(i), tag)) return found;
    return nullptr;
}

// --- a map alone -----------------------------------------------------------------------------------------------

void CheckMap(const SceneObject& map, const engine::TemplateRule::Complain& complain)
{
    // No complaint ends the check, so one run reports everything that is wrong with a map.
    if (!map.GetComponent<GlobalSetting>()) complain(map, "has no GlobalSetting");
    for (const std::string_view tag : kWanted)
        if (!FindTag(map, tag)) complain(map, fmt::format("has nothing with the tag \"{}\"", tag));

    for (const Kitchenware* machine : map.GetComponentsBelow<Kitchenware>(kAll)) {
        const SceneObject& object = machine->GetObject();
        if (object.Tag() != GameTags::Kitchenware) complain(object, "lacks the tag \"Kitchenware\"");
        for (const char* child : {"TagIcon/Unlock", "TagIcon/KitchenwareTag"})
            if (!object.Find(child)) complain(object, fmt::format("has no {}", child));
    }

    const SceneObject* hall = FindTag(map, GameTags::Table);
    std::set<int> orders;
    // Without a hall the loop has nothing to do; the missing tag was reported above.
    for (const Table* table : hall ? hall->GetComponentsBelow<Table>(kAll) : std::vector<Table*>()) {
        const SceneObject& object = table->GetObject();
        if (object.GetComponentInParents<Kitchenware>())
            complain(object, "belongs to a machine, so nobody may wait there");
        else if (table->SpecialTableID == 0 && !orders.insert(table->Order).second)
            complain(object, fmt::format("has the Order {} of another table", table->Order));
    }
}

// --- a map and its level ---------------------------------------------------------------------------------------

int SeatsForWaiting(const SceneObject& map)
{
    const SceneObject* hall = FindTag(map, GameTags::Table);
    std::size_t seats = 0;
    // Counts places, not tables: three tables with two positions each and one without a layout
    // give 6.
    for (const Table* table : hall ? hall->GetComponentsBelow<Table>(kAll) : std::vector<Table*>())
        if (table->layout) seats += table->layout->TablePositions.size();
    return static_cast<int>(seats);
}

/// With all that its facilities bring.
int MostGuests(const ContentTables& tables, const LevelConfig& level)
{
    int guests = level.InitCustomerNum;
    // Counts the matching facility steps of this level as if each had been bought. An
    // InitCustomerNum of 4 with the conditions "100000_1_2" and "100000_1_3" gives 4 + 2 + 3 = 9.
    for (const ShopFacilityConfig& step : tables.Rows<ShopFacilityConfig>())
        if (step.LevelID == level.ID && IsLike(step.LevelUpCondition, "100000_1_#"))
            guests += Numbers(step.LevelUpCondition).back();
    return guests;
}

void CheckMachines(const ContentTables& tables, const LevelConfig& level, const SceneObject& map, const Must& must)
{
    std::set<int> standing, listed;
    for (const auto& [id, table] : level.Machines()) listed.insert(id);
    for (const Kitchenware* machine : map.GetComponentsBelow<Kitchenware>(kAll)) {
        const int id = machine->KitchenwareID();
        // Entered before the row is looked up, so a machine without a row still takes part in the
        // comparison below.
        standing.insert(id);
        const auto* row = Must::FindRow<KitchenwareConfig>(tables, id);
        if (!row) continue;
        // AddMachineLevel needs one entry for each stage: a machine with 3 stages on the map and 2
        // entries in its row is reported.
        Must(tables, *row)(row->AddMachineLevel, std::ssize(row->AddMachineLevel) == machine->StageCount(),
                           fmt::format("have an entry for each of its {} stages on the map", machine->StageCount()));
    }
    // Compares both ways: a machine only in the row fails just like one only on the map. As these
    // are sets, order and repetition don't matter.
    must(level.KitchenwareMap, standing == listed,
         fmt::format("name the machines on the map: {}", fmt::join(standing, ", ")));
}

/// Nobody of the staff gets over the water.
void CheckIslands(const ContentTables& tables, const SceneObject& map)
{
    // A machine may stand on an island only if its order type is SelfService. Numbers without a
    // row are passed over here.
    for (const BaseTransport* island : map.GetComponentsBelow<BaseTransport>(kAll))
        for (const int id : island->TransPortKitchenwareIDs())
            if (const auto* row = Must::FindRow<KitchenwareConfig>(tables, id))
                Must(tables, *row)(row->OrderType, row->OrderType == int(OrderType::SelfService),
                                   "be 3, since it stands on an island");
}

void CheckLevelMaps(const ContentTables& tables)
{
    for (const LevelConfig& level : tables.Rows<LevelConfig>()) {
        const Must must(tables, level);
        const std::string name = fmt::format("Prefabs/Maps/Map{}", level.ID);
        const SceneObject* map = tables.findTemplate(name);
        must(level.ID, map, "have a map, " + name);
        // The missing map has just been reported, and the checks below can't do without one.
        if (!map) continue;
        CheckMachines(tables, level, *map, must);
        CheckIslands(tables, *map);
        const int seats = SeatsForWaiting(*map), guests = MostGuests(tables, level);
        // Reported at InitCustomerNum, though facilities count too: 4 guests at first and 5 more
        // from facilities are too many for 8 seats, while 9 seats are enough.
        must(level.InitCustomerNum, guests <= seats,
             fmt::format("leave a seat for everybody: facilities make it {} guests for {} seats", guests, seats));
    }
}

}  // namespace

void AddMapRules(engine::ContentTypes& types)
{
    // CheckMap needs no more than the map and is registered for the path where maps lie.
    // CheckLevelMaps needs the tables as well, so it goes to the table rules.
    types.rules.push_back({"Prefabs/Maps/", &CheckMap});
    core::TableTypes::Get().AddRules({&CheckLevelMaps});
}

}  // namespace game
