#include "engine/base/Record.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/base/BigInteger.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Payload.h"
#include "engine/base/Xml.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

enum class Mood { Calm, Hungry };
std::span<const EnumEntry> EnumNames(Mood)
{
    static constexpr EnumEntry names[] = {{"Calm", 0}, {"Hungry", 1}};
    return names;
}

struct Toy {
    std::string name;
    int price = 3;
    static void Describe(TypeBuilder<Toy>& type)
    {
        type.Name("Test.Toy").Field<&Toy::name>("name").Field<&Toy::price>("price");
    }
};

struct Cat {
    std::int64_t id = 0;
    std::string name;
    Mood mood = Mood::Calm;
    std::vector<Toy> toys;
    OrderedMap<std::string, std::vector<int>> visits;
    std::optional<std::string> owner;
    BigInteger gold;
    std::uint8_t active = 0;
    float weight = 0;
    glm::vec3 place{0};
    bool running = false;
    static void Describe(TypeBuilder<Cat>& type)
    {
        type.Name("Test.Cat").Field<&Cat::id>("id").Field<&Cat::name>("name").Field<&Cat::mood>("mood");
        type.Field<&Cat::toys>("toys").Field<&Cat::visits>("visits").Field<&Cat::owner>("owner");
        type.Field<&Cat::gold>("gold").Field<&Cat::active>("active").Field<&Cat::weight>("weight");
        type.Field<&Cat::place>("place").Unstored<&Cat::running>("running");
    }
};

TEST(Record, EveryFieldSurvivesARoundTrip)
{
    Cat cat;
    cat.id = 9007199254740993;  // no double holds it
    cat.name = "Mi\"a\\\n\x01\U0001F431";
    cat.mood = Mood::Hungry;
    cat.toys = {{"ball", 1}, {"", 2}};
    cat.visits["10"] = {1, 2};
    cat.visits["9"] = {};
    cat.owner = "";
    cat.gold = *BigInteger::Parse("123456789012345678901234567890");
    cat.active = 255;
    cat.weight = 0.1f;
    cat.place = {1, -2.5f, 1e20f};
    cat.running = true;

    const std::string json = WriteRecord(cat);
    EXPECT_EQ(
        json,
        R"({"id":9007199254740993,"name":"Mi\"a\\\n\u0001🐱","mood":1,"toys":[{"name":"ball","price":1},)"
        R"({"name":"","price":2}],"visits":{"10":[1,2],"9":[]},"owner":"","gold":"123456789012345678901234567890",)"
        R"("active":255,"weight":0.1,"place":[1,-2.5,1E+20]})");
    const auto read = ReadRecord<Cat>(json);
    ASSERT_TRUE(read);
    EXPECT_EQ(WriteRecord(*read), json);
    EXPECT_FALSE(read->running);
}

TEST(Record, AbsentFieldsKeepTheirDefaultsAndUnknownOnesArePassedOver)
{
    const auto toy = ReadRecord<Toy>(R"( {"colour": {"a": [1, {}]}, "price": null, "name": "ball"} )");
    ASSERT_TRUE(toy);
    EXPECT_EQ(toy->name, "ball");
    EXPECT_EQ(toy->price, 3);
    EXPECT_EQ(WriteRecord(Cat()), R"({"id":0,"name":"","mood":0,"toys":[],"visits":{},"owner":null,"gold":"0",)"
                                  R"("active":0,"weight":0,"place":[0,0,0]})");
}

TEST(Record, BrokenTextsGiveNone)
{
    const std::string whole = R"([{"name": "ball", "price": 1}, {"name": "mouse", "price": 2}])";
    ASSERT_TRUE(ReadRecord<std::vector<Toy>>(whole));
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_FALSE(ReadRecord<std::vector<Toy>>(whole.substr(0, length))) << length;
    for (const char* text : {"null", "7", "{} {}", "[] x", "{\"name\" \"ball\"}", "[{}}"})
        EXPECT_FALSE(ReadRecord<std::vector<Toy>>(text)) << text;
}

TEST(Record, ATextOfAnotherRecordCanBeToldByItsFields)
{
    const auto isToy = [](const char* text) { return ReadRecord<Toy>(text, {.mustBeOwn = true}).has_value(); };
    EXPECT_TRUE(isToy(R"({"price":4})")) << "from before toys had names";
    EXPECT_FALSE(isToy("{}"));
    EXPECT_FALSE(isToy(R"({"id":1,"toys":[{"price":4}]})"));
    EXPECT_TRUE(ReadRecord<Cat>(R"({"toys":[{}]})", {.mustBeOwn = true})) << "only the outermost one is asked";
}

TEST(Record, ErrorsNameTheirLineAndPlace)
{
    std::vector<RecordError> errors;
    const auto cat = ReadRecord<Cat>(R"({
        "name": 5,
        "toys": [{"name": "ball"}, {"prize": {"x": [1]}, "price": 99999999999}],
        "visits": {"a": [1, 1.5, 2.0]}, "active": 256,
        "mood": "Angry", "gold": "much", "place": [1, 2], "weight": 4.5
    })",
                                     {.errors = &errors});
    ASSERT_TRUE(cat);
    EXPECT_EQ(cat->weight, 4.5f);
    EXPECT_THAT(*cat->visits.Find("a"), ElementsAre(1, 0, 2));
    std::vector<std::string> lines;
    for (const auto& [line, place, problem] : errors) lines.push_back(fmt::format("{}: {} {}", line, place, problem));
    EXPECT_THAT(lines, ElementsAre("2: name is no text", "3: toys[1].prize is no field of Toy",
                                   "3: toys[1].price is out of range", "4: visits.a[1] is no whole number",
                                   "4: active is out of range", "5: mood doesn't know \"Angry\"",
                                   "5: gold doesn't know \"much\"", "5: place needs 3 numbers"));
}

TEST(Record, ABrokenTextNamesItsLine)
{
    std::vector<RecordError> errors;
    EXPECT_FALSE(ReadRecord<Toy>("{\n\"name\": \"ball\",\n\"price\" 5\n}", {.errors = &errors}));
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_EQ(errors[0].line, 3);
}

TEST(Payload, HoldsWhateverTheAnswerSays)
{
    const std::string json = R"({"code":1,"rate":0.5,"ok":true,"msg":"x\"y","list":[1,null,{"a":2.0}],"big":1e3})";
    const Payload payload = ReadPayload(json);
    EXPECT_EQ(*payload.Find("code"), Value(std::int64_t{1}));
    EXPECT_EQ(*payload.Find("rate"), Value(0.5));
    EXPECT_EQ(*payload.Find("big"), Value(1000.0));
    EXPECT_EQ(payload.Find("list")->Get<PayloadList>()[2].Get<Payload>().Find("a")->ToInt(), 2);
    EXPECT_EQ(ToText(payload), R"({"code":1,"rate":0.5,"ok":true,"msg":"x\"y","list":[1,null,{"a":2}],"big":1000})");
    for (const char* text : {"", "[1]", "5", "null", "{\"a\":1", "{\"a\":tru}", "{\"a\":nul}", "{\"a\":1} x"})
        EXPECT_TRUE(ReadPayload(text).empty()) << text;
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    EXPECT_TRUE(ReadPayload("{\"a\":" + deep + "}").empty());
    EXPECT_EQ(ReadPayloads(R"([{"a":1}, 2, {"b":3}])")->size(), 2u);
    EXPECT_FALSE(ReadPayloads("{}"));
}

TEST(Xml, ReadsElementsAndNothingFromOutside)
{
    const auto root = ReadXml(R"(<?xml version="1.0"?><!DOCTYPE a [<!ENTITY file SYSTEM "file:///etc/passwd">]>
        <Products ProductKey="a&amp;b"><!-- note --><Item GameKey="gems"/>text<Item GameKey="&file;"/></Products>)");
    ASSERT_TRUE(root);
    EXPECT_EQ(root->Attribute("ProductKey"), "a&b");
    ASSERT_EQ(root->children.size(), 2u);
    EXPECT_EQ(root->children[1].Attribute("GameKey"), "&file;");
    EXPECT_EQ(root->Attribute("Missing"), "");
    for (const char* text : {"", "cat", "<a>", "<a></b>"}) EXPECT_FALSE(ReadXml(text)) << text;
    std::string opened, closed;
    for (int i = 0; i < 100'000; ++i) opened += "<a>", closed += "</a>";
    EXPECT_FALSE(ReadXml(opened + closed));
}

}  // namespace
}  // namespace engine
