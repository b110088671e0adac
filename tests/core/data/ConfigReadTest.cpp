/*
 * Feeds configuration texts from memory to ConfigRead and checks which rows arrive, under which
 * keys, and what is logged. A row type supplies its table's name through Describe, where the part
 * after "Test." is the name looked up, and its key through UniqueID. ConfigRead gets the texts
 * through a static resource pointer that the fixture sets and clears, so the tests cannot overlap.
 * Bad input shows up as a logged error and missing rows, not as an exception.
 */
#include "core/data/ConfigRead.h"

#include <gmock/gmock.h>

#include "engine/LogLines.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

struct Food : BaseConfig {
    int ID = 0;
    std::string Name;
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<Food>& type)
    {
        type.Name("Test.Food").Base<BaseConfig>().Field<&Food::ID>("ID").Field<&Food::Name>("Name");
    }
};
// Hides the integer UniqueID of Food with a string one, so its table is keyed by name. The fields
// are described only in Food and reach Lamp through Base.
struct Lamp : Food {
    std::string UniqueID() const { return Name; }
    static void Describe(engine::TypeBuilder<Lamp>& type) { type.Name("Test.Lamp").Base<Food>(); }
};

// Each index makes a separate type with its own table name, which gives many tables without
// writing them out.
template <int kIndex>
struct Numbered : BaseConfig {
    int ID = 0;
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<Numbered>& type)
    {
        static const std::string name = "Test.Table" + std::to_string(kIndex);
        type.Name(name).template Base<BaseConfig>().template Field<&Numbered::ID>("ID");
    }
};

struct Texts : IResCallBackInfo {
    // An unknown name gives null, which is how a missing file is simulated.
    std::shared_ptr<const std::string> GetText(std::string_view name) override
    {
        const auto found = texts.find(std::string(name));
        return found == texts.end() ? nullptr : std::make_shared<std::string>(found->second);
    }
    std::map<std::string, std::string> texts;
};

struct ConfigReadTest : testing::Test {
    ConfigReadTest() { ConfigRead::configRes = tables; }
    // Both settings are static and would otherwise carry over into the next test.
    ~ConfigReadTest() override
    {
        ConfigRead::configRes = nullptr;
        ConfigRead::IsUseEngineJson = false;
    }
    LogLines log;
    std::shared_ptr<Texts> tables = std::make_shared<Texts>();
};

TEST_F(ConfigReadTest, RowsAreFiledByTheirKeysAndTheFirstOneStays)
{
    // The reader has to skip the UTF-8 byte order mark and the word before the brace. Of the two
    // rows with ID 3 the first is kept, and the second is reported as a duplicate key.
    tables->texts["Food"] = "\xEF\xBB\xBFtable {\"Datas\":[{\"ID\":3,\"Name\":\"fish\"},{\"ID\":1},{\"ID\":3}]}";
    ConfigTable<Food> foods;
    ConfigRead::readConfigByEngineJson(foods);
    ASSERT_EQ(foods.size(), 2u);
    EXPECT_EQ(foods.Find(3)->Name, "fish");
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("表[Food]中有相同键(3)")));

    tables->texts["Lamp"] = R"([{"Name":"red"},{"Name":"green"}])";
    ConfigTable<Lamp> lamps;
    ConfigRead::readConfig(lamps);
    EXPECT_TRUE(lamps.Contains("green"));
    EXPECT_EQ(ConfigRead::readConfigV<Lamp>()->Name, "red");
    EXPECT_EQ(ConfigRead::ReadConfigList<Lamp>("Lamp")->size(), 2u);
    ConfigRead::IsUseEngineJson = true;
    // A list has no keys, so the duplicate row counts here and the size is 3.
    EXPECT_EQ(ConfigRead::ReadConfigList<Food>("Food")->size(), 3u);
}

template <int... kIndices>
int ReadableTables(std::integer_sequence<int, kIndices...>)
{
    const auto isRead = [](auto rows) {
        ConfigRead::readConfigByEngineJson(rows);
        return rows.size() == 2;
    };
    // Adds up one for each table that arrived with both of its rows.
    return (0 + ... + isRead(ConfigTable<Numbered<kIndices>>()));
}

TEST_F(ConfigReadTest, BrokenTablesLeaveTheOthersAlone)
{
    const std::string table = "{\"Datas\":[{\"ID\":1},\n{\"ID\":2}]}";
    for (int i = 0; i < 10; ++i) tables->texts["Table" + std::to_string(i)] = table;
    tables->texts.erase("Table3");
    // Half of the 30 characters ends inside the first row, right after "ID", so the JSON cannot be
    // parsed. With Table3 missing as well, 8 of 10 remain.
    tables->texts["Table7"].resize(table.size() / 2);
    EXPECT_EQ(ReadableTables(std::make_integer_sequence<int, 10>()), 8);
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("配置文件不存在Table3"), HasSubstr("is broken: Table7")));
}

TEST_F(ConfigReadTest, ATextWithoutATableCostsOneLine)
{
    ConfigTable<Food> foods;
    tables->texts["Food"] = "nothing";
    ConfigRead::readConfigByEngineJson(foods);
    EXPECT_TRUE(foods.empty());
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("is broken: Food")));
}

TEST_F(ConfigReadTest, RowsBetweenCaretsGoByTheirFirstValue)
{
    tables->texts["Food"] = R"({"ID":1,"a":2}^{"ID":"two","a":2}^{"ID":"","a":3}^{"ID":4,"a":4})";
    // Keys are text even for the number 1. The row with an empty first value logs the single
    // error, and the row after it does not arrive either.
    EXPECT_THAT(*ConfigRead::readConfigB<Food>(),
                ElementsAre(Pair("1", R"({"ID":1,"a":2})"), Pair("two", R"({"ID":"two","a":2})")));
    EXPECT_EQ(log.TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace core
