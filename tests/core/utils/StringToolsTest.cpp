#include "core/utils/StringTools.h"

#include <gmock/gmock.h>

#include "core/utils/Utils.h"
#include "engine/Player.h"
#include "engine/base/FrameworkException.h"

namespace core {
namespace {

using testing::ElementsAre;

TEST(StringTools, CutsFindsAndReplaces)
{
    EXPECT_EQ(StringTools::GetFirstMatch("a1b22", "[0-9]+"), "1");
    EXPECT_EQ(StringTools::GetFirstMatch("", "x"), "");
    EXPECT_THAT(StringTools::GetAllMatchs("a1b22", "[0-9]+"), ElementsAre("1", "22"));
    EXPECT_THAT(StringTools::Split("a1b22c", "[0-9]+"), ElementsAre("a", "b", "c"));
    EXPECT_THAT(StringTools::SplitStr("a,,b,", ','), ElementsAre("a", "", "b", ""));
    EXPECT_EQ(StringTools::Replace("a1b22", "[0-9]+", "-"), "a-b-");
    EXPECT_EQ(StringTools::RemoveReturn("a\r\nb\nc"), "abc");
    EXPECT_EQ(StringTools::SubstringIndexOf("a.b.c", '.', 0), "a");
    EXPECT_EQ(StringTools::SubstringIndexOf("a.b.c", '.', 1), "a.b");
    EXPECT_EQ(StringTools::SubstringIndexOf("a.b.c", '.', 5), "a.b");
    EXPECT_EQ(StringTools::SubstringIndexOf("abc", '.', 0), "abc");
    EXPECT_EQ(StringTools::GetExName("file.tar.gz"), "gz");
    EXPECT_EQ(StringTools::RemoveExName("file.tar.gz"), "file.tar");
    EXPECT_EQ(StringTools::GetExName("a/b.c/d"), "c/d");
}

TEST(StringTools, FillsPlaceholdersUpToTheirNumber)
{
    const engine::Value two[] = {"x", 5};
    EXPECT_EQ(StringTools::Format("{0}{0}", two), "xx");
    EXPECT_EQ(StringTools::Format("{0} {1}", two), "x 5");
    EXPECT_EQ(StringTools::Format("only {1}", two), "only {1}");
}

TEST(StringTools, KnowsNumbersAndVersions)
{
    for (const char* number : {"-12", "3.", "3.5"}) EXPECT_TRUE(StringTools::IsNumber(number)) << number;
    for (const char* text : {".5", "1e5", "+1", ""}) EXPECT_FALSE(StringTools::IsNumber(text)) << text;
    EXPECT_TRUE(StringTools::isNeedUpdata("2.0", ""));
    EXPECT_TRUE(StringTools::isNeedUpdata("1.2.10", "1.2.9"));
    EXPECT_FALSE(StringTools::isNeedUpdata("1.0.0", "1.0.1"));
    EXPECT_FALSE(StringTools::isNeedUpdata("1.2", "1.2.0"));
    EXPECT_EQ(StringTools::String2Unicode("猫"), 0x732B);
    EXPECT_THAT(StringTools::String2Unicodes("a猫"), ElementsAre('a', 0x732B));
}

TEST(Utils, DrawsOnlyFreeIds)
{
    const std::vector<int> used{2, 3, 3, 5, 99};
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) drawn.insert(Utils::RandomId(1, 7, used));
    EXPECT_THAT(drawn, ElementsAre(1, 4, 6));
    EXPECT_THROW(Utils::RandomId(2, 4, used), engine::FrameworkException);
    EXPECT_EQ(Utils::RandomId(8, 8, used), 8);
    EXPECT_EQ(Utils::Uid("item_12_7"), "7");
    EXPECT_EQ(Utils::Float(3.14159), 3.14f);
}

TEST(Utils, FindsAndPlacesSceneObjects)
{
    engine::Player player;
    auto& shop = Utils::NewSceneObject(nullptr, "shop");
    shop.SetLayer(3);
    auto& table = Utils::NewSceneObject(&shop, "table");
    auto& chair = engine::SceneObject::Create("chair");
    chair.transform.SetPosition({1, 2, 3});
    Utils::SetParent(&shop, &chair, true);
    EXPECT_EQ(chair.transform.LocalPosition(), glm::vec3(0));
    EXPECT_EQ(chair.Layer(), 3);
    EXPECT_EQ(Utils::Peer(&chair, "table"), &table);
    EXPECT_THROW(Utils::Peer(&shop, "table"), engine::FrameworkException);
    EXPECT_EQ(Utils::AddChildByGUI(&shop, &table)->Parent(), &shop);
    Utils::ClearChild(&shop);
    EXPECT_EQ(shop.ChildCount(), 0);
}

}  // namespace
}  // namespace core
