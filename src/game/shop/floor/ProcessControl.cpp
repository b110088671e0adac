/*
 * Decides which tables of a shop are open and hands out their seats. AddDefaultTables sorts the
 * ordinary tables and opens as many as needed; AddTable goes on from there, one table at a time.
 * At tables a seat's own flag says whether it is taken, while counter seats are counted here by
 * position. Only Clear empties those counts, so it has to run before the counters of another shop
 * are used.
 */
#include "game/shop/floor/ProcessControl.h"

#include <algorithm>
#include <cmath>

#include "core/log/CLog.h"

namespace game {
namespace {

constexpr const char* kUnknownSeat = "占用字典不存在该tableChair的position";

int SeatsOf(const std::vector<engine::Ref<Table>>& tables)
{
    int seats = 0;
    for (const auto& table : tables) seats += static_cast<int>(table->TableChairs().size());
    return seats;
}

// Height is left out, so seats at different levels compare by floor distance alone.
float GroundDistance(const glm::vec3& a, const glm::vec3& b) { return std::hypot(a.x - b.x, a.z - b.z); }

}  // namespace

void ProcessControl::Clear()
{
    for (auto* tables : {&defaultTables, &specialTables, &counterTables}) tables->clear();
    counterSeatOccupancy.clear();
    maxCustomer = lastOpenTableIndex = 0;
}

void ProcessControl::AddDefaultTables(const engine::SceneObject& root, bool showAll, int customers)
{
    defaultTables.clear();
    specialTables.clear();
    for (Table* table : root.GetComponentsBelow<Table>())
        (table->SpecialTableID == 0 ? defaultTables : specialTables).emplace_back(table);
    // Stable, so tables of equal Order stay as they were found.
    std::stable_sort(defaultTables.begin(), defaultTables.end(),
                     [](const auto& a, const auto& b) { return a->Order < b->Order; });

    maxCustomer = lastOpenTableIndex = 0;
    // With four seats a table and 6 customers, the sum goes 4, then 8, and stops at index 1. The
    // first table opens even for no customers.
    for (int i = 0; i < static_cast<int>(defaultTables.size()); ++i) {
        maxCustomer += static_cast<int>(defaultTables[i]->TableChairs().size());
        lastOpenTableIndex = i;
        if (maxCustomer >= customers) break;
    }
    if (defaultTables.empty()) maxCustomer = SeatsOf(specialTables);

    for (int i = 0; i < static_cast<int>(defaultTables.size()); ++i) {
        if (showAll || i <= lastOpenTableIndex)
            defaultTables[i]->Active();
        else
            defaultTables[i]->DeActive();
    }
    for (const auto& table : specialTables)
        if (showAll) table->Active();
}

void ProcessControl::AddTable(int customers)
{
    // With 8 open seats, 7 customers open nothing and 8 open the next table.
    if (customers < maxCustomer) return;
    if (lastOpenTableIndex + 1 >= static_cast<int>(defaultTables.size())) return;
    Table& next = *defaultTables[++lastOpenTableIndex];
    next.Active();
    maxCustomer += static_cast<int>(next.TableChairs().size());
}

TableChair* ProcessControl::GetTableChair(std::span<const int> tableIds)
{
    for (const int id : tableIds)
        for (const auto& table : specialTables)
            if (table && table->SpecialTableID == id)
                if (TableChair* seat = table->GetChair()) return seat;
    // Ids were given but their tables are full: the caller gets nothing, not an ordinary seat.
    if (!tableIds.empty()) return nullptr;
    for (const auto& table : defaultTables)
        if (table && table->IsActive())
            if (TableChair* seat = table->GetChair()) return seat;
    return nullptr;
}

// --- counters --------------------------------------------------------------------------------------------------

void ProcessControl::AddDefaultCounters(const engine::SceneObject& root)
{
    counterTables.clear();
    for (Table* table : root.GetComponentsBelow<Table>()) {
        counterTables.emplace_back(table);
        table->Active();
    }
}

// Comparing floats exactly works because the key is a copy of the seat's own position. The pointer
// holds only until the list grows.
int* ProcessControl::CustomersAt(const TableChair& seat)
{
    for (auto& [place, customers] : counterSeatOccupancy)
        if (place == seat.position) return &customers;
    return nullptr;
}

TableChair* ProcessControl::GetCounterChair(const glm::vec3& from)
{
    std::vector<TableChair*> seats;
    for (const auto& table : counterTables)
        for (TableChair& seat : table->TableChairs()) seats.push_back(&seat);
    if (seats.empty()) return core::CLog::Warning(kUnknownSeat), nullptr;
    // Counts are made on the first request, one per distinct position, so seats at the same place
    // share one.
    if (counterSeatOccupancy.empty())
        for (const TableChair* seat : seats)
            if (!CustomersAt(*seat)) counterSeatOccupancy.emplace_back(seat->position, 0);

    TableChair* nearest = nullptr;
    for (TableChair* seat : seats)
        if (*CustomersAt(*seat) == 0 &&
            (!nearest || GroundDistance(seat->position, from) < GroundDistance(nearest->position, from)))
            nearest = seat;
    // Everyone has a customer, so the first seat is shared and its count goes above 1.
    if (!nearest) nearest = seats.front();
    ++*CustomersAt(*nearest);
    return nearest;
}

void ProcessControl::TakeAwayFoodFromCounter(const TableChair& seat)
{
    // Once the count is back at 0, GetCounterChair can pick the seat as unused again.
    if (int* customers = CustomersAt(seat))
        --*customers;
    else
        core::CLog::Warning(kUnknownSeat);
}

}  // namespace game
