/*
 * Checks how a language is chosen, how keys turn into texts and pictures, and how bound components
 * follow a change of language. The fixture puts tables held in memory and a made-up device in
 * place of the real ones, then starts the language module with English. Much of this state is
 * static, so the destructor sets it back for the next test. The last test needs no stage: it reads
 * the game's own table and looks for empty texts.
 */
#include "TestPaths.h"
#include "core/data/ConfigRead.h"
#include "core/data/Lang.h"
#include "core/settings/AppSetting.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/BundleFile.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"
#include "engine/base/Preferences.h"
#include "ui/UIStage.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/lang/MLangImage.h"
#include "ui/lang/SystemLanguage.h"

namespace ui {
namespace {

using core::ELangType;
using core::LocalELangLibrary;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// In -1 each bit is set, so no language is left out, whatever bit it has.
constexpr auto kAll = LocalELangLibrary(-1);

std::string ReadContent(const std::string& path)
{
    // A file that cannot be read gives an empty string, and the failure shows in what the caller
    // makes of it.
    return engine::Files::ReadText(TestFile("../content/" + path)).value_or("");
}

struct Tables : core::IResCallBackInfo {
    // Hands out a copy, so a later change to texts does not reach a text already given. An unknown
    // name gives null.
    std::shared_ptr<const std::string> GetText(std::string_view name) override
    {
        const auto found = texts.find(name);
        return found == texts.end() ? nullptr : std::make_shared<std::string>(found->second);
    }
    // The transparent std::less<> lets GetText search with a string_view without building a string
    // first.
    std::map<std::string, std::string, std::less<>> texts;
};

// Stands in the port for as long as it lives and empties it when it goes, so there should be one
// at a time.
struct Device : SystemLanguage {
    Device() { core::Port<SystemLanguage>::Install(this); }
    ~Device() override { core::Port<SystemLanguage>::Install(nullptr); }
    int GetLocaleLanguageCode() override { return code; }
    int GetSystemLanguage() override { return code == 1; }
    int code = 0;
};

class LangTest : public UIStage {
protected:
    LangTest()
    {
        core::ConfigRead::configRes = tables;
        core::ConfigRead::IsUseEngineJson = true;
        // The raw string gives JSON two backslashes, so the stored text holds a backslash and an n
        // instead of a line break. Note also the empty "ko" of Hello and the missing "ko" of Bye.
        tables->texts["LanguageConfig"] = R"({"Datas":[
            {"id":"Hello","en":"Hello {0}\\n!","fr":"Salut {0}","ko":""}, {"id":"Bye","en":"Bye","fr":"Adieu"}]})";
        tables->texts["MLanguageImageConfig"] =
            R"({"Datas":[{"id":"logo","en":["logo_en","Logos"],"fr":["logo_fr","Logos"]}]})";
        core::GameFrameEntry::Initialize(lang);
        lang.SetLocalLangLibrary(kAll, ELangType::EN);
    }
    // Runs before the members are destroyed, so the device is still in its port while the statics
    // are put back.
    ~LangTest() override
    {
        engine::Preferences::Get().Remove("ELangType");
        core::ConfigRead::configRes = nullptr;
        core::ConfigRead::IsUseEngineJson = false;
        core::AppSetting::PSetting.reset();
        LangModule::LangTypeStatic = ELangType::ZH_CN;
    }

    template <class T>
    T& AddBound(engine::SceneObject& parent, const std::string& key)
    {
        // The label goes in before the bound component, which cannot do without one, as a test
        // below shows.
        engine::SceneObject& object = AddRect(parent, key).GetObject();
        object.AddComponent<engine::Label>();
        T& bound = object.AddComponent<T>();
        bound.SetKey(key);
        return bound;
    }
    engine::SceneObject& Root() { return UIModule::I().UIRoot->GetObject(); }

    std::shared_ptr<Tables> tables = std::make_shared<Tables>();
    Device device;
    LangModule& lang = LangModule::I();
};

TEST_F(LangTest, BeginsWithTheBestLanguageThatItHas)
{
    using enum ELangType;
    // With bit 1 in the library a device of code 1 gets ZH_CN; with 2 in its place it gets ZH_TW.
    const auto english = LocalELangLibrary::EN, withChinese = LocalELangLibrary(1 | 4),
               withTraditional = LocalELangLibrary(2 | 4);
    const struct {
        int chosen, device;
        LocalELangLibrary library;
        ELangType standard, expected;
    } cases[] = {
        {-1, 1, withChinese, EN, ZH_CN},
        {-1, 1, withTraditional, EN, ZH_TW},  // better than English to who reads Chinese
        {-1, 3, withChinese, EN, EN},
        {-1, 12, kAll, JA, JA},  // a language that the game has never had
        {-1, 400, kAll, JA, JA},
        {7, 1, english, EN, Fr},   // the player knows
        {99, 1, kAll, EN, ZH_CN},  // a damaged choice is none
    };
    // The choice is written for each case, -1 included, so no case sees the choice of the one
    // before.
    for (const auto& each : cases) {
        engine::Preferences::Get().SetInt("ELangType", each.chosen);
        device.code = each.device;
        EXPECT_EQ(LangModule::GetAPPLangType(each.library, each.standard), each.expected)
            << each.chosen << " " << each.device;
    }

    engine::Preferences::Get().Remove("ELangType");
    // The device code is still 1 from the last case and the caller offers the full library, so EN
    // can come only from the narrower library in the settings.
    core::AppSetting::PSetting = core::ProjectSetting{.langLibrary = int(english), .defaultLang = int(EN)};
    EXPECT_EQ(LangModule::GetAPPLangType(kAll, JA), EN);  // the project's own settings go first
    // A default of 15 ends in ZH_CN, not in the JA that the caller passes.
    core::AppSetting::PSetting->defaultLang = 15;
    EXPECT_EQ(LangModule::GetAPPLangType(kAll, JA), ZH_CN);
}

TEST_F(LangTest, FindsTextsByTheirKeys)
{
    // Without a language the stored backslash and n come out as a line break; with one, the text
    // comes as stored. An empty text stays empty, whereas an unknown key or language gives back
    // the key. GetFormat therefore takes an unknown key as the pattern itself: "Level {0}" becomes
    // "Level 5".
    EXPECT_EQ(lang.Get("Hello"), "Hello {0}\n!");
    EXPECT_EQ(lang.Get("Hello", ELangType::EN), "Hello {0}\\n!");
    EXPECT_EQ(lang.Get("Hello", ELangType::KO), "");
    EXPECT_EQ(lang.Get("Hello", ELangType(23)), "Hello");
    EXPECT_EQ(lang.Get("None"), "None");
    EXPECT_EQ(lang.GetFormat("Hello", 5), "Hello 5\n!");
    EXPECT_EQ(lang.GetFormat("Level {0}", 5), "Level 5");
    EXPECT_EQ(core::Lang{"Bye"}.Value(), "Bye");
    EXPECT_THAT(lang.GetImageData("logo", ELangType::Fr), ElementsAre("logo_fr", "Logos"));
    EXPECT_THAT(lang.GetImageData("logo", ELangType::KO), ElementsAre("", ""));
}

TEST_F(LangTest, ABrokenTableCostsOneLineAndTheTextsShowTheirKeys)
{
    // Cuts the JSON inside its second row. Hello stands complete in the first, yet gives its key
    // and not "Hello {0}", so nothing of a broken table is used. Two lookups leave one error.
    tables->texts["LanguageConfig"].resize(90);
    EXPECT_EQ(lang.Get("Hello"), "Hello");
    EXPECT_EQ(lang.Get("Bye"), "Bye");
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("LanguageConfig")));
}

TEST_F(LangTest, WhatIsBoundFollowsTheLanguage)
{
    auto& shown = AddBound<UILangText>(Root(), "Bye");
    auto& hidden = AddBound<UILangText>(Root(), "Bye");
    hidden.GetObject().SetActive(false);
    engine::SceneObject& pool = engine::SceneObject::Create("Pool");
    auto& pooled = AddBound<RichLangText>(pool, "Bye");
    Frames();
    // The pool lies outside the UI root. Its text is passed over while inactive and catches up
    // when switched on, whereas the hidden text under the root changes at once.
    pool.SetActive(false);

    lang.SetLangType(ELangType::Fr);
    EXPECT_EQ(shown.Value(), "Adieu");
    EXPECT_EQ(hidden.Value(), "Adieu");
    EXPECT_EQ(pooled.Value(), "Bye");
    pool.SetActive(true);
    EXPECT_EQ(pooled.Value(), "Adieu");
    EXPECT_EQ(LangModule::GetAPPLangType(kAll, ELangType::EN), ELangType::Fr);  // the next start
}

TEST_F(LangTest, ALanguageThatTheGameDoesNotHaveIsNoChoice)
{
    // Only Fr is in the library, so a wish for JA changes neither the current language nor the
    // stored choice.
    lang.SetLocalLangLibrary(LocalELangLibrary::Fr, ELangType::Fr);
    lang.SetLangType(ELangType::JA);
    EXPECT_EQ(lang.LangType(), ELangType::Fr);
    EXPECT_FALSE(engine::Preferences::Get().Has("ELangType"));
}

TEST_F(LangTest, APictureKeepsItsSpriteWhereAKeyHasNone)
{
    engine::SceneObject& object = AddRect(Root(), "logo").GetObject();
    object.AddComponent<engine::Image>();
    auto& picture = object.AddComponent<MLangImage>();
    // Slow loads stay in the waiting list, so its size counts the requests made so far.
    loads.slow = true;
    picture.SetKey("logo");
    // The key is already set and its sprite asked for; a refresh must not ask a second time.
    picture.Refresh();
    EXPECT_EQ(loads.waiting.size(), 1u);
    // KO has no picture, which gives two empty names and no new request.
    lang.SetLangType(ELangType::KO);
    EXPECT_EQ(loads.waiting.size(), 1u);
    lang.SetLangType(ELangType::Fr);
    EXPECT_EQ(loads.waiting.size(), 2u);
}

TEST_F(LangTest, ABoundTextNeedsALabelToShowItIn)
{
    AddUIContent(engine::ContentTypes::Get());
    const engine::TemplateObject title{.name = "Title", .components = {{"UILangText", {{R"({"key":"Bye"})"}}}}};
    std::vector<engine::TemplateError> errors;
    engine::BuildTemplate(title, {}, &errors);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_THAT(errors[0].error.problem, HasSubstr("Label"));
}

TEST_F(LangTest, TheFrameworkHasTextsOfItsOwn)
{
    const TemporaryFolder folder;
    const std::string table = ReadContent("Resources/Config/GFLanguageConfig.txt.json");
    const engine::StoredAsset stored[] = {{"Resources/Config/GFLanguageConfig.txt", ".txt", table}};
    engine::Files::Write(folder / "resources.zentra3d", engine::BundleFile::Write("resources.zentra3d", stored));
    const engine::Paths before = engine::Paths::Get();
    // Points the paths at a folder whose only bundle was written above. The old paths are set back
    // before the folder goes at the end of the test.
    engine::Paths::Set({.data = folder.path, .streamingAssets = folder.path});

    auto& bound = AddBound<GFUILangText>(Root(), "Sdk_And");
    EXPECT_EQ(bound.Value(), "and");
    lang.SetLangType(ELangType::Ge);
    EXPECT_EQ(bound.Value(), "und");
    // Th shows the same "and" as EN, not the "und" that was there a moment ago.
    lang.SetLangType(ELangType::Th);
    EXPECT_EQ(bound.Value(), "and");
    EXPECT_EQ(core::Port<core::WindowsPort>::Get().GetText("None"), "None");
    engine::Paths::Set(before);

    using Key = GameFrameWorkLang::GameFrameWorkLangKey;
    // Asked for once the old paths are back. RU gets the "Yes" text, and Count, which closes the
    // list of keys, gets an empty one.
    lang.SetLangType(ELangType::ZH_CN);
    EXPECT_EQ(GameFrameWorkLang::Get(Key::True), "确认");
    lang.SetLangType(ELangType::RU);
    EXPECT_EQ(GameFrameWorkLang::Get(Key::True), "Yes");
    EXPECT_EQ(GameFrameWorkLang::Get(Key::Count), "");
}

TEST(LanguageContentTest, EveryTextIsThereInEveryLanguage)
{
    std::vector<engine::RecordError> errors;
    const auto table = engine::ReadRecord<core::UnSerialization<LangData>>(
        ReadContent("Data/Config/LanguageConfig.json"), {.errors = &errors});
    ASSERT_TRUE(table);
    EXPECT_THAT(errors, IsEmpty());
    // With no rows the loop below would pass without checking anything.
    EXPECT_FALSE(table->Datas.empty());
    for (const LangData& row : table->Datas)
        for (const auto& language : core::EnumNames(ELangType{}))
            EXPECT_FALSE(row.Find(ELangType(language.value))->empty()) << row.id << " " << language.name;
}

}  // namespace
}  // namespace ui
