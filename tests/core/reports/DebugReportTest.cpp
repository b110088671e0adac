/*
 * Checks the exact JSON of a debug report and the order of its providers.
 */
#include "core/reports/DebugReport.h"

#include <gtest/gtest.h>

namespace core {
namespace {

TEST(DebugReport, SurvivesARoundTripWithoutItsDependencies)
{
    DebugReport report{.FrameCount = 7, .BundleCount = 1, .AssetCount = 3};
    // The font dependency shows in the text only as DependCount.
    report.ProviderInfos.push_back({"ui.zentra3d", 1, "2.5", 4, 5, {{"font.zentra3d", 1}}});
    const std::string text = DebugReport::Serialize(report);
    EXPECT_EQ(text, R"({"ProviderInfos":[{"BundleName":"ui.zentra3d","DependCount":1,"SpawnTime":"2.5","RefCount":4,)"
                    R"("Status":5}],"FrameCount":7,"BundleCount":1,"AssetCount":3})");
    EXPECT_EQ(DebugReport::Serialize(DebugReport::Deserialize(text)), text);
    // "B" sorts before "a" because letters compare by character code, 66 against 97; ignoring case
    // would reverse it.
    EXPECT_LT(DebugProviderInfo{.BundleName = "B"}.CompareTo({.BundleName = "a"}), 0);
}

}  // namespace
}  // namespace core
