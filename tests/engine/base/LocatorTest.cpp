#include "engine/base/Locator.h"

#include <gmock/gmock.h>

#include "engine/base/Paths.h"

namespace engine {
namespace {

TEST(LocatorTest, FindsEveryFormOfAddressAndRefusesWhatClimbsOut)
{
    const Paths before = Paths::Get();
    Paths::Set({.data = "/games/cat/../shop/"});
    const struct {
        std::string address;
        std::optional<std::string> path;
    } cases[] = {
        {"/a/b c.txt", "/a/b c.txt"},
        {"a/b..c", "a/b..c"},
        {"file:///a/b", "/a/b"},
        {"file:////a/b", "/a/b"},
        {Paths::Get().streamingAssets + "/Android/list.txt", "/games/shop/assets/Android/list.txt"},
        {"jar:file:////games/shop!/assets/x", "/games/shop/assets/x"},
        {"jar:file:///games/shop!/assets", "/games/shop/assets"},
        {"jar:file:///games/shop!/assets2/x", std::nullopt},
        {"jar:file:///games/other!/assets/x", std::nullopt},
        {"jar:file:///games/shop!/assets/../saves", std::nullopt},
        {"/a/../b", std::nullopt},
        {"file:///a/..", std::nullopt},
        {"a\\..\\b", std::nullopt},
        {std::string("a\0b", 3), std::nullopt},
        {"https://example.org/a", std::nullopt},
        {"", std::nullopt},
    };
    for (const auto& [address, path] : cases) EXPECT_EQ(Locate(address), path) << address;
    Paths::Set(before);
}

}  // namespace
}  // namespace engine
