#include "core/utils/Address.h"

#include <gtest/gtest.h>

namespace core {
namespace {

TEST(Address, OnlyThisMachineIsSpokenToInTheClear)
{
    for (const char* safe : {"https://example.org/", "http://127.0.0.1:80/x", "http://localhost"})
        EXPECT_TRUE(IsSafeAddress(safe)) << safe;
    for (const char* unsafe :
         {"http://example.org/", "http://127.0.0.1.example.org/", "http://127.0.0.1:80@example.org/",
          "http://localhost@example.org", "ftp://127.0.0.1/", "file:///etc/hostname", ""})
        EXPECT_FALSE(IsSafeAddress(unsafe)) << unsafe;
}

TEST(Address, AServerEndsWhereItsNameDoes)
{
    EXPECT_TRUE(IsBelow("https://a.org/x", "https://a.org"));
    EXPECT_TRUE(IsBelow("https://a.org/api/x", "https://a.org/api/"));
    EXPECT_FALSE(IsBelow("https://a.org.b.org/x", "https://a.org"));
    EXPECT_FALSE(IsBelow("https://a.org@b.org/x", "https://a.org"));
    EXPECT_FALSE(IsBelow("https://a.org:81/x", "https://a.org:8"));
    EXPECT_FALSE(IsBelow("https://a.org/", ""));
}

}  // namespace
}  // namespace core
