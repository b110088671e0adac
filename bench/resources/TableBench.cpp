/*
 * Times two ways from the same JSON to a table of 5,000 rows: the game's reader, which starts from
 * the loaded bundle, and a simdjson loop as the yardstick. `Tables` writes the rows as JSON, packs
 * and loads them, and puts the result in the static `configRes`, since the reader is handed
 * nothing but the table to fill. Both check the number of rows, the loop once before the timing
 * and the reader in each round.
 */
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <stdexcept>

#include "core/data/ConfigRead.h"
#include "resources/ResourcesStage.h"

namespace resources {
namespace {

// From the open bundle to rows by their keys should take at most 1.5 times as long as a loop written by hand that fills
// the same rows.

struct DishConfig : core::BaseConfig {
    int ID = 0;
    int Level = 0;
    std::string Price;
    std::string Icon;
    float Seconds = 0;
    std::vector<int> Stars;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<DishConfig>& type)
    {
        type.Name("DishConfig").Field<&DishConfig::ID>("ID").Field<&DishConfig::Level>("Level");
        type.Field<&DishConfig::Price>("Price").Field<&DishConfig::Icon>("Icon");
        type.Field<&DishConfig::Seconds>("Seconds").Field<&DishConfig::Stars>("Stars");
    }
};
using Dishes = core::ConfigTable<DishConfig>;

constexpr int kDishes = 5000;

struct Tables {
    Tables()
    {
        std::vector<DishConfig> rows(kDishes);
        for (int i = 0; i < kDishes; ++i) {
            rows[i].ID = i;
            rows[i].Level = i % 100;
            // The long long factor comes first, so the product doesn't overflow an int: row 4999
            // gives 24990001000.
            rows[i].Price = std::to_string(1000LL * i * i);
            rows[i].Icon = "Icons/Kitchenware/" + std::to_string(i);
            rows[i].Seconds = static_cast<float>(i) * 0.25f;
            rows[i].Stars = {10, 25, 50, i};
        }
        const std::string text = "{\"Datas\":" + engine::WriteRecord(rows) + "}";
        stage.folder->Pack("data/config.zentra3d", {{"Data/Config/DishConfig", ".txt", text}});
        stage.Start();
        stage.Loads().LoadAsset("data/config", [this](const auto& info) { config = info; });
        stage.RunUntil([&] { return config != nullptr; });
        core::ConfigRead::configRes = config;
    }
    // The static would otherwise keep the config alive after `stage` is gone; this runs before the
    // members are destroyed.
    ~Tables() { core::ConfigRead::configRes.reset(); }

    QuietLog quiet;
    ResourcesStage stage;
    std::shared_ptr<ResourcesInfo> config;
};

Dishes ReadByHand(const std::string& json)
{
    // Kept between calls, so that its buffers are reused. It serves one document at a time, and
    // the string views point into its memory, hence the copies into the row.
    static simdjson::ondemand::parser parser;
    // simdjson may read a little past the end, so it needs this padded copy, whose cost is part of
    // the measured loop.
    const simdjson::padded_string text(json);
    auto document = parser.iterate(text);
    Dishes dishes;
    for (simdjson::ondemand::object object : document["Datas"].get_array()) {
        DishConfig row;
        row.ID = static_cast<int>(object["ID"].get_int64());
        row.Level = static_cast<int>(object["Level"].get_int64());
        row.Price = std::string_view(object["Price"]);
        row.Icon = std::string_view(object["Icon"]);
        row.Seconds = static_cast<float>(double(object["Seconds"]));
        for (auto star : object["Stars"].get_array()) row.Stars.push_back(static_cast<int>(star.get_int64()));
        dishes.Add(row.ID, std::move(row));
    }
    return dishes;
}

void TableByHand(benchmark::State& state)
{
    const Tables tables;
    const auto text = tables.config->GetText("DishConfig");
    if (ReadByHand(*text).size() != kDishes) throw std::runtime_error("the loop reads other rows");
    for (auto _ : state) benchmark::DoNotOptimize(ReadByHand(*text));
}
BENCHMARK(TableByHand)->Unit(benchmark::kMicrosecond);

void TableFromBundle(benchmark::State& state)
{
    const Tables tables;
    for (auto _ : state) {
        Dishes dishes;
        core::ConfigRead::readConfigByEngineJson(dishes);
        if (dishes.size() != kDishes) throw std::runtime_error("there are other rows");
    }
}
BENCHMARK(TableFromBundle)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace resources
