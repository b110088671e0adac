/*
 * Checks that described types and untyped trees survive being written as JSON and read back, and
 * pins down which malformed texts are tolerated. Entry and Prefs name their fields in Describe,
 * which links members to JSON keys.
 */
#include "core/data/Json.h"

#include <gmock/gmock.h>

namespace core {
namespace {

struct Entry {
    std::string Key;
    std::optional<std::string> StrVar;
    int IntVar = 0;
    float FloatVar = 0;
    static void Describe(engine::TypeBuilder<Entry>& type)
    {
        // The written text keeps this order of fields, and the first test compares it literally.
        type.Name("Test.Entry").Field<&Entry::Key>("Key").Field<&Entry::StrVar>("StrVar");
        type.Field<&Entry::IntVar>("IntVar").Field<&Entry::FloatVar>("FloatVar");
    }
};
struct Prefs {
    std::vector<Entry> UserDataList;
    std::map<std::string, int> Counts;
    bool Loud = true;
    static void Describe(engine::TypeBuilder<Prefs>& type)
    {
        type.Name("Test.Prefs").Field<&Prefs::UserDataList>("UserDataList").Field<&Prefs::Counts>("Counts");
        type.Field<&Prefs::Loud>("Loud");
    }
};

TEST(Json, WhatItWritesItReads)
{
    Prefs prefs;
    // The text holds quotes, a literal backslash before u0041, control characters and braces, so
    // faulty escaping would change it on the way back.
    prefs.UserDataList = {{"MusicGameVolume", std::nullopt, 0, 1}, {"a", "say \"\\u0041\"\n\t猫 { , }", -3, 0.1f}};
    prefs.Counts = {{"x", 2}};
    prefs.Loud = false;
    prefs.UserDataList.push_back({"b", "", 0, std::numeric_limits<float>::infinity()});
    const std::string json = Json::ToJson(prefs);
    EXPECT_TRUE(json.starts_with(
        R"({"UserDataList":[{"Key":"MusicGameVolume","StrVar":null,"IntVar":0,"FloatVar":1},{"Key":"a",)"))
        << json;
    const auto read = Json::ToObject<Prefs>(json);
    ASSERT_TRUE(read);
    EXPECT_EQ(Json::ToJson(*read), json);
    EXPECT_EQ(read->UserDataList[1].StrVar, prefs.UserDataList[1].StrVar);
    EXPECT_EQ(read->UserDataList[2].FloatVar, 0) << "JSON has no infinity";
    EXPECT_EQ(Json::ToJson(Json::ToObject(json)), json);
}

TEST(Json, ReadsLeniently)
{
    const struct {
        std::string_view text, json;
    } cases[] = {
        {R"( { "a" : TRUE, b: tru, "c": nothing ,"d":1.50 } )", R"({"a":true,"b":false,"c":null,"d":1.5})"},
        {"[1,,2,null]", "[1,2]"},
        {R"({"a":"C:\u4e2d\n","b":{},"c":[]})", R"({"a":"C:\u005cu4e2d\u005cn","b":{},"c":[]})"},
        {"{\"a\":\r\n 1}", R"({"a":1})"},
        {R"({"a":{"b":[1,{"c":"x"}]},"d":2})", R"({"a":{"b":[1,{"c":"x"}]},"d":2})"},
        {R"({"a":1)", R"({"a":1})"},
        {"{}", "{}"},
        {"5", ""},
        {"", ""},
        {"{\"a\":1x}", ""},
        {"[1}", ""},
    };
    for (const auto& [text, json] : cases) EXPECT_EQ(Json::ToJson(Json::ToObject(text)), json) << text;
    // Nesting this deep must be turned down with null instead of using up the stack.
    EXPECT_EQ(Json::ToObject(std::string(100000, '[')), nullptr);
}

TEST(Json, AFractionForAWholeNumberFailsTheWholeText)
{
    EXPECT_FALSE(Json::ToObject<Entry>(R"({"Key":"a","IntVar":1.5})"));
    // 2.0 passes as a whole number, and a number given for a text field becomes its text.
    EXPECT_EQ(Json::ToObject<Entry>(R"({"Key":7,"IntVar":2.0})")->Key, "7");
}

}  // namespace
}  // namespace core
