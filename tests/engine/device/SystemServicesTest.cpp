/*
 * Checks which links are opened: http and https in upper or lower case, with an address after the
 * slashes.
 */
#include "engine/device/SystemServices.h"

#include <gtest/gtest.h>

#include "engine/QuietLog.h"

namespace engine {
namespace {

TEST(SystemServices, OnlyWebAddressesAreOpened)
{
    QuietLog quiet;
    SystemServices services;
    for (const char* address : {"https://example.org/a?b=c", "HTTP://example.org"})
        EXPECT_TRUE(services.OpenLink(address)) << address;
    // A space in front or a line break inside is enough for a refusal.
    for (const char* address : {"", "https://", "file:///etc/passwd", "example.org", "-https://x", " https://x",
                                "https://x\nfile:///y", "javascript:alert(1)"})
        EXPECT_FALSE(services.OpenLink(address)) << address;
}

}  // namespace
}  // namespace engine
