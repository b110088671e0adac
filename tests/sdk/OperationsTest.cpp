#include "sdk/AdsManager.h"
#include "sdk/IapManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/SdkStage.h"
#include "sdk/operations/Operation.h"

namespace sdk {
namespace {

using testing::ElementsAre;

/// Another platform: it writes down what it is asked, and has an answer to everything.
class Recorder : public ISDK {
public:
    std::vector<std::string> asked;

#define SDK_OPERATION(manager, road, result, name, ...)                                                  \
    result name(SDK_PARAMETERS(__VA_ARGS__)) override                                                    \
    {                                                                                                    \
        asked.push_back(#name);                                                                          \
        const auto write = [&](const auto&... values) { ((asked.back() += ' ' + Shown(values)), ...); }; \
        write(SDK_NAMES(__VA_ARGS__));                                                                   \
        return Own<result>();                                                                            \
    }
#include "sdk/operations/Operations.inc"

    void WebGlSetStringSync(const Text& key, const Text& value) override { asked.push_back("set " + key + value); }
    Text WebGlGetStringSync(const Text& key, const Text&) override { return "stored " + key; }
    void CleanAllFileCache() override { asked.push_back("clean"); }

private:
    template <class T>
    static T Own()
    {
        if constexpr (std::is_void_v<T>)
            return;
        else if constexpr (std::is_same_v<T, Text>)
            return "7";
        else
            return T(7);
    }
};

class OperationsTest : public SdkStage {
protected:
    ~OperationsTest() override { VorqSDKManager::SetOtherPlatformSdk(nullptr); }

    static Texts Arguments(const OperationEntry& operation)
    {
        return Texts(operation.arguments, "1");  // a number, a text and a truth at once
    }
    Recorder other;
};

TEST_F(OperationsTest, AnotherPlatformIsAskedForAllOfThem)
{
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPWebGL_DY;
    VorqSDKManager::SetOtherPlatformSdk(&other);
    Run(0);
    for (const OperationEntry& operation : AllOperations()) {
        SCOPED_TRACE(operation.name);
        other.asked.clear();
        const std::string answer = operation.run(Arguments(operation));
        ASSERT_EQ(other.asked.size(), 1u);
        EXPECT_TRUE(other.asked[0].starts_with(operation.name));
        EXPECT_EQ(std::count(other.asked[0].begin(), other.asked[0].end(), ' '), std::ptrdiff_t(operation.arguments));
        EXPECT_THAT(answer, testing::AnyOf("", "7", "True"));
    }
    EXPECT_TRUE(IapManager::IsSupportPayStatic());
}

TEST_F(OperationsTest, OnAndroidEachFindsItsJavaMethodOrHasNone)
{
    for (const bool common : {true, false}) {
        AndroidClass::useCommonGameActHelper = common;
        for (const OperationEntry& operation : AllOperations()) operation.run(Arguments(operation));
    }
    AndroidClass::useCommonGameActHelper = true;
    EXPECT_THAT(log.TakeErrors(), testing::Not(testing::Contains(testing::HasSubstr("Java"))));

    engine::JavaBridge::Get().Define(AndroidClass::kCommon).Method("isAppInstalled", [](int) { return 1; });
    EXPECT_FALSE(SDKToolManager::IsAppInstalled(1));
    EXPECT_EQ(log.TakeErrors().size(), 1u) << "an answer of another type is an error and the default";
}

TEST_F(OperationsTest, NobodyIsAskedWhenThePlatformIsIgnored)
{
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPWebGL_DY;
    core::AppSetting::IsIgnoreSDK = true;
    VorqSDKManager::SetOtherPlatformSdk(&other);
    for (const OperationEntry& operation : AllOperations())
        EXPECT_THAT(operation.run(Arguments(operation)), testing::AnyOf("", "0", "False")) << operation.name;
    EXPECT_THAT(other.asked, testing::IsEmpty());
    EXPECT_FALSE(IapManager::IsSupportPayStatic());
}

TEST_F(OperationsTest, AnotherPlatformStoresTextsWhateverTheMode)
{
    auto& files = core::FileManager::Instance();
    files.SaveWebGLFile("a", "b");
    EXPECT_EQ(files.ReadWebGLFile("a"), "");
    VorqSDKManager::SetOtherPlatformSdk(&other);
    files.SaveWebGLFile("a", "b");
    EXPECT_EQ(files.ReadWebGLFile("a"), "stored a");
    SDKToolManager::CleanAllFileCache();
    EXPECT_THAT(other.asked, ElementsAre(testing::StartsWith("set a"), "clean"));
}

TEST_F(OperationsTest, TheLogNamesArgumentsButNoSecrets)
{
    const auto last = [&](const char* word) {
        for (auto line = log.all.rbegin(); line != log.all.rend(); ++line)
            if (const auto at = line->find(word); at != std::string::npos) return line->substr(at);
        return std::string();
    };
    SDKToolManager::IsAppInstalled(3);
    EXPECT_EQ(last("调用安卓"), "调用安卓isAppInstalled:: id[3] 返回值为：[False]");
    SDKToolManager::CopyMsgToClipboard("password");
    EXPECT_EQ(last("调用安卓"), "调用安卓copyMsgToClipboard: msg");
    AdsManager::IsInterstitialReadyStatic("cats", "0");
    EXPECT_EQ(last("调用代理层"), "调用代理层isInterstitialReadyStatic:game[cats]mtype[0] 结果为:[True]");
}

}  // namespace
}  // namespace sdk
