#include "engine/base/Identity.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

TEST(IdentityTest, DigestsAndIdentifiersAreLowerCaseHex)
{
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5("The quick brown fox jumps over the lazy dog"), "9e107d9d372bb6826bd81d3542a419d6");
    EXPECT_THAT(NewIdentifier(), testing::MatchesRegex("[0-9a-f]{32}"));
    EXPECT_NE(NewIdentifier(), NewIdentifier());
}

}  // namespace
}  // namespace engine
