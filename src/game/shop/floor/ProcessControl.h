#pragma once

#include "core/frame/IControl.h"
#include "game/shop/floor/Table.h"

namespace game {

/// The tables of the running shop: which are open, and who may sit where.
class ProcessControl : public core::ControlBase<ProcessControl> {
public:
    void Clear();

    /// Opens as many as so many customers need.
    void AddDefaultTables(const engine::SceneObject& root, bool showAll, int customers);
    /// Opens one more if so many customers fill the open seats.
    void AddTable(int customers);
    int MaxCustomer() const { return maxCustomer; }
    /// A free seat, of the special tables with these ids if any are given; whoever asks has to hold it at once.
    TableChair* GetTableChair(std::span<const int> tableIds);

    // --- counters, whose seats may be given to several customers
    void AddDefaultCounters(const engine::SceneObject& root);
    /// The nearest seat that nobody was given yet, else the first one.
    TableChair* GetCounterChair(const glm::vec3& from);
    void TakeAwayFoodFromCounter(const TableChair& seat);

private:
    int* CustomersAt(const TableChair& seat);

    std::vector<engine::Ref<Table>> defaultTables;  // by their order
    std::vector<engine::Ref<Table>> specialTables;
    std::vector<engine::Ref<Table>> counterTables;
    int maxCustomer = 0;
    int lastOpenTableIndex = 0;
    std::vector<std::pair<glm::vec3, int>> counterSeatOccupancy;  // by the seat's place
};

}  // namespace game
