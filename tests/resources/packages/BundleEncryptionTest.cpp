#include "resources/packages/BundleEncryption.h"

#include <gtest/gtest.h>

#include "core/files/XXTEAHelper.h"
#include "core/settings/FrameworkSettings.h"

namespace resources {
namespace {

TEST(BundleEncryption, HidesTablesWholeAndOthersBehindAsManyZerosAsTheirNameIsLong)
{
    const auto hide = IEncryptionServices::Make("VorqEncryption");
    const auto shop = hide->Encrypt("ui_shop", "content");
    EXPECT_EQ(shop.method, LoadMethod::FileOffset);
    EXPECT_EQ(shop.bytes, std::string(7, '\0') + "content");

    const auto tables = hide->Encrypt("my_data_config", "content");
    EXPECT_EQ(tables.method, LoadMethod::Memory);
    EXPECT_EQ(core::XXTEAHelper::Decrypt(tables.bytes, core::FrameworkSettings::Get().keys.files), "content");
}

}  // namespace
}  // namespace resources
