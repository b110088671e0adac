/*
 * Checks the short text forms for solids and for sorting. A solid's text is expanded to JSON by
 * the shorthand registered under its key and then read into a live component, so expansion and
 * reading are tested together.
 */
#include "engine/render/SolidPart.h"

#include <gtest/gtest.h>

#include "engine/Player.h"
#include "engine/render/SolidShorthands.h"
#include "engine/render/SpriteRenderer.h"

namespace engine {
namespace {

std::string Expanded(std::string_view key, std::string_view json)
{
    for (const Shorthand& shorthand : SolidShorthands())
        if (shorthand.key == key) return shorthand.expand(json);
    return "";
}

TEST(SolidPart, TemplatesWriteOneInALine)
{
    const Player player;
    auto& part = SceneObject::Create("Nose").AddComponent<SolidPart>();
    ASSERT_TRUE(ReadRecord(part.GetType(), &part, Expanded("tube", R"("2 0.5 2 0.04 #ff0080 bare")")));
    EXPECT_EQ(part.GetSolid(), Solid::Tube);
    EXPECT_EQ(part.Size(), glm::vec3(2, 0.5f, 2));
    EXPECT_EQ(ToColor32(part.Color()), Color32(255, 0, 128, 255));
    ASSERT_TRUE(ReadRecord(part.GetType(), &part, Expanded("ball", R"("0.3")")));
    EXPECT_EQ(part.Size(), glm::vec3(0.3f));

    // Refused in turn: no text, two sizes where one or three are accepted above, a colour without
    // "#", and an array in place of a string. Expanded also gives "" for an unknown key, so the
    // successful "ball" above matters.
    for (const char* wrong : {R"("")", R"("1 2 #ff0000")", R"("1 1 1 red")", "[1, 1, 1]"})
        EXPECT_EQ(Expanded("ball", wrong), "") << wrong;
}

TEST(Sorting, IsWrittenAsLayerAndOrder)
{
    const Player player;
    auto& sprite = SceneObject::Create("Coin").AddComponent<SpriteRenderer>();
    ASSERT_TRUE(ReadRecord(sprite.GetType(), &sprite, R"({"sorting": "UIPopup -4"})"));
    EXPECT_EQ(sprite.SortingLayer(), "UIPopup");
    EXPECT_EQ(sprite.Order(), -4);

    Sorting sorting;
    for (const char* wrong : {"", "Nowhere 3", "UIPopup", "UIPopup x"})
        EXPECT_FALSE(CustomText<Sorting>::Read(sorting, wrong)) << wrong;
}

}  // namespace
}  // namespace engine
