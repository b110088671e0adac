// Reads one large table into rows, and for comparison fills the same rows by a loop written by hand for them.

#include "engine/base/Record.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <simdjson.h>

#include <stdexcept>

namespace engine {
namespace {

// ReadByHand looks up the names given in Describe as literals, so a name changed here has to
// change there too.
struct Row {
    std::int32_t id = 0;
    std::int32_t level = 0;
    std::string cost;
    std::string price;
    std::string icon;
    float time = 0;
    std::vector<std::int32_t> stars;
    static void Describe(TypeBuilder<Row>& type)
    {
        type.Name("Bench.Row").Field<&Row::id>("id").Field<&Row::level>("Level").Field<&Row::cost>("LevelUpCost");
        type.Field<&Row::price>("LevelUpFoodPrice").Field<&Row::icon>("IconRes").Field<&Row::time>("ProductionTime");
        type.Field<&Row::stars>("LevelUpStars");
    }
};

// Made by the first caller and then shared, so both benchmarks read the same bytes. Row 3 has
// level 3, cost 9000, price 21, time 0.75 and the stars 10, 25, 50, 3. The cost is worked out in
// 64 bits, because row 4999 reaches 24,990,001,000. Quarters are exact in a float.
const std::string& Table()
{
    static const std::string table = [] {
        std::vector<Row> rows;
        for (int i = 0; i < 5000; ++i)
            rows.push_back({i,
                            i % 100,
                            fmt::format("{}", 1000LL * i * i),
                            fmt::format("{}", 7 * i),
                            fmt::format("Icons/Kitchenware/{}", i),
                            i * 0.25f,
                            {10, 25, 50, i}});
        return WriteRecord(rows);
    }();
    return table;
}

std::vector<Row> ReadByHand(const std::string& json)
{
    // Kept between calls so that its buffers are reused; this also limits the function to one
    // thread at a time.
    static simdjson::ondemand::parser parser;
    // The parser reads some bytes past the end, which a plain string does not provide for. The
    // copy counts towards the measured time.
    const simdjson::padded_string text(json);
    auto document = parser.iterate(text);
    std::vector<Row> rows;
    for (simdjson::ondemand::object object : document.get_array()) {
        Row& row = rows.emplace_back();
        row.id = static_cast<std::int32_t>(object["id"].get_int64());
        row.level = static_cast<std::int32_t>(object["Level"].get_int64());
        // The view points into memory of the parser, so the row takes a copy of the characters.
        row.cost = std::string_view(object["LevelUpCost"]);
        row.price = std::string_view(object["LevelUpFoodPrice"]);
        row.icon = std::string_view(object["IconRes"]);
        row.time = static_cast<float>(double(object["ProductionTime"]));
        for (auto star : object["LevelUpStars"].get_array())
            row.stars.push_back(static_cast<std::int32_t>(star.get_int64()));
    }
    return rows;
}

void TableByHand(benchmark::State& state)
{
    // Before the clock runs, the rows are written back and must give the table again; a loop that
    // skipped a field would look faster than it is.
    if (WriteRecord(ReadByHand(Table())) != Table()) throw std::runtime_error("the loop reads other rows");
    for (auto _ : state) benchmark::DoNotOptimize(ReadByHand(Table()));
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * Table().size()));
}
BENCHMARK(TableByHand)->Unit(benchmark::kMicrosecond);

void TableByDescription(benchmark::State& state)
{
    if (WriteRecord(*ReadRecord<std::vector<Row>>(Table())) != Table()) throw std::runtime_error("other rows");
    for (auto _ : state) benchmark::DoNotOptimize(ReadRecord<std::vector<Row>>(Table()));
    // The same bytes per pass as in TableByHand, so the two rates can be compared directly.
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * Table().size()));
}
BENCHMARK(TableByDescription)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
