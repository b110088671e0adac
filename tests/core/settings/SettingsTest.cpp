#include <gmock/gmock.h>

#include <atomic>

#include "TestPaths.h"
#include "core/SaveFolder.h"
#include "core/files/XXTEAHelper.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/settings/FrameworkSettings.h"
#include "core/settings/KeywordEncryption.h"
#include "engine/QuietLog.h"
#include "engine/base/FrameworkException.h"
#include "engine/web/TestServer.h"
#include "engine/web/Web.h"

namespace core {
namespace {

struct SettingsTest : testing::Test {
    /// The path of a file that came with the program.
    static std::string Shipped(const std::string& name) { return engine::Paths::Get().data + "/assets/" + name; }
    void Await(const engine::Task<>& task)
    {
        for (int i = 0; i < 100 && !task.Done(); ++i) saves.player.Frame({.passed = 0.1});
        EXPECT_TRUE(task.Done());
    }
    QuietLog quiet;
    SaveFolder saves;
};

TEST_F(SettingsTest, TheShippedOnesHaveKeysAndNoAddressOutside)
{
    FrameworkSettings::Load(TestFile("../content/settings.json"));
    EXPECT_EQ(FrameworkSettings::Get().domainTable, "");
    EXPECT_EQ(FrameworkSettings::Get().logCollector, "");
    const std::string bad = saves.folder / "bad.json";
    FileManager::Instance().SaveFile(bad, R"({"keys":{"saveRecords":"short"}})");
    EXPECT_THROW(FrameworkSettings::Load(bad), engine::FrameworkException);
}

TEST_F(SettingsTest, WhatCameWithTheProgramIsReadAndDamageDoesntStopTheStart)
{
    FileManager& files = FileManager::Instance();
    const std::string keywords = Shipped("Android/buildpackege");
    Await(KeywordEncryption::LoadKeywords());  // missing
    files.SaveFile(keywords, "damaged");
    Await(KeywordEncryption::LoadKeywords());
    EXPECT_EQ(KeywordEncryption::GetValue("cats"), "cats");
    files.SaveFileByEncrypt(keywords, "cats|a1 \ndogs|b|c\ncats|d");
    Await(KeywordEncryption::LoadKeywords());
    EXPECT_EQ(KeywordEncryption::GetValue("cats"), "a1");
    EXPECT_EQ(KeywordEncryption::GetValue("dogs"), "dogs");
    KeywordEncryption::Clear();

    files.SaveFile(Shipped("ProjectSetting.json"), R"({"langLibrary":5,"defaultLang":2})");
    Await(AppSetting::LoadProjectSetting());
    ASSERT_TRUE(AppSetting::PSetting);
    EXPECT_TRUE(AppSetting::PSetting->VerifyLangValue());
    EXPECT_EQ(AppSetting::PSetting->DefaultLang, ELangType::EN);
    AppSetting::PSetting.reset();
}

TEST_F(SettingsTest, TheDomainTableIsAskedForOnlyWhereTheSettingsSay)
{
    const std::string certificate = TestServer::Certify(saves.folder / "certificate");
    const std::string settings = saves.folder / "settings.json";
    const std::string table =
        R"({"Datas":[{"GN":"cats","BN":"login","TD":"old"},{"GN":"cats","BN":"login","TD":"new"}]})";
    std::atomic<int> asked = 0;
    const TestServer server(
        [&](const std::string&) {
            return TestServer::Ok(++asked == 1 ? XXTEAHelper::Encrypt(table, "Abcdefgh") : "no");
        },
        certificate);
    const engine::Web web(certificate);
    auto& host = GameFrameWorkMono::GetInstance();
    const auto load = [&](const std::string& address) {
        const std::string keys = R"({"keys":{"saveRecords":"Abcdef","files":"Abcdefgh","bundles":"Abcdefghij"},)";
        FileManager::Instance().SaveFile(settings, keys + "\"domainTable\":\"" + address + "\"}");
        FrameworkSettings::Load(settings);
        const auto loading = host.LoadDomainConfig();
        while (!loading.Done()) {
            engine::Web::Get().Pump();
            saves.player.Frame({});
        }
    };
    load("");
    load("http" + server.Address("/domains").substr(5));
    EXPECT_EQ(asked, 0);
    load(server.Address("/domains"));
    EXPECT_EQ(host.GetDomainValue("cats", DType::TD, "login"), "new");
    load(server.Address("/domains"));
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(host.GetDomainValue("cats", DType::TD, "login"), "new") << "a broken table changes nothing";
    EXPECT_EQ(host.GetDomainValue("cats", DType::RD, "login"), "");
    FrameworkSettings::Load(TestFile("../content/settings.json"));
}

}  // namespace
}  // namespace core
