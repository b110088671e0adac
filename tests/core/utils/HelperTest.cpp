#include "core/utils/Helper.h"

#include <gmock/gmock.h>

#include "core/CoreTypes.h"
#include "core/log/RemoteLogManager.h"
#include "core/time/TimeModule.h"
#include "core/utils/ActivityManager.h"
#include "core/utils/AssemblyUtility.h"
#include "core/utils/GlobalEngineAPI.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"

namespace core {
namespace {

class HelperTest : public testing::Test {
protected:
    HelperTest() { RegisterCoreTypes(); }
    QuietLog quiet;
    engine::Player player;
};

TEST_F(HelperTest, ALayersClassesAreFoundByItsName)
{
    const Assembly* assembly = AssemblyUtility::LoadAssembly("core");
    ASSERT_TRUE(assembly);
    EXPECT_THAT(assembly->types, testing::Contains(&engine::TypeOf<TimeModule>()));
    EXPECT_EQ(AssemblyUtility::LoadAssembly("core"), assembly);
    EXPECT_EQ(AssemblyUtility::LoadAssembly("nowhere"), nullptr);
}

TEST_F(HelperTest, AHelperBearsTheNameOfItsClassAndCanBeCopied)
{
    auto& shown = Helper::CreateHelper<ReleaseVerSwitch>();
    EXPECT_EQ(shown.GetObject().Name(), "ReleaseVerSwitch");
    player.Frame({});
    EXPECT_TRUE(shown.GetObject().ActiveSelf()) << "this is a test version";
    ReleaseVerSwitch* copy = GlobalEngineAPI::Instantiate(&shown);
    EXPECT_NE(copy, &shown);
    engine::Ref<engine::SceneObject> object = copy->GetObject();
    GlobalEngineAPI::Destroy(object.Get(), 0.5f);
    player.Frame({.passed = 0.3});
    EXPECT_TRUE(object);
    player.Frame({.passed = 0.3});
    GlobalEngineAPI::Destroy(object.Get());
    EXPECT_FALSE(object);
}

TEST_F(HelperTest, OnlyAnEnteredActivityMakesProgress)
{
    ActivityManager activities;
    activities.ChangeProgress(1, 2);
    EXPECT_FALSE(activities.Current());
    activities.EnterActivity({"summer", "Summer", "first", 0, 5});
    activities.ChangeProgress(3, 5);
    EXPECT_EQ(activities.Current()->progress, 3);
}

}  // namespace
}  // namespace core
