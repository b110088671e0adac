/*
 * Settles which language the app runs in and looks up texts and pictures for it.
 * SetLocalLangLibrary decides at the start: a saved choice of the player comes first, then the
 * device's language if the library has it, then a fallback. SetLangType changes the language later
 * and saves the choice. The module's language serves its own lookups, while the static
 * LangTypeStatic serves code without the module, such as LangFont. Tables are read at the first
 * lookup unless they were handed in before.
 */
#include "ui/lang/LangModule.h"

#include "core/data/ConfigRead.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "ui/lang/LangFont.h"
#include "ui/lang/SystemLanguage.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

using core::CLog;
using core::ELangType;
using core::LocalELangLibrary;
using engine::Log;

constexpr const char* kChoice = "ELangType";
constexpr int kNeverChosen = -1;
constexpr int kNoTexts = 1003;

/// By the codes of the platform's services. Some stand for languages that the game has never had.
constexpr std::optional<ELangType> kByLocaleCode[] = {
    ELangType::EN, ELangType::ZH_CN, ELangType::ZH_TW, ELangType::Fr, ELangType::It, ELangType::Ge,
    ELangType::SP, ELangType::SP,    ELangType::Nl,    ELangType::RU, ELangType::KO, ELangType::JA,
    std::nullopt,  ELangType::Po,    ELangType::AR,    ELangType::Nb, ELangType::PL, ELangType::Tr,
    std::nullopt,  ELangType::Ro,    std::nullopt,     std::nullopt,  ELangType::In, ELangType::Vi,
    std::nullopt,  ELangType::Ma,    ELangType::Th,    ELangType::Sv, ELangType::Fi,
};

// The language with number 2 gets the bit 1 << 2 = 4.
constexpr LocalELangLibrary BitOf(ELangType language) { return LocalELangLibrary(1 << static_cast<int>(language)); }

// The saved number is the position in ELangType, so reordering that enum would change what saved
// choices mean. A missing entry reads as -1 and, like a number past the last language, counts as
// no choice.
std::optional<ELangType> ChosenByPlayer()
{
    const int choice = engine::Preferences::Get().GetInt(kChoice, kNeverChosen);
    const bool isLanguage = choice >= 0 && choice < int(EnumNames(ELangType()).size());
    CLog::LangLog(engine::Format("检查APP 是否主动设置过语言=[{0}]", isLanguage));
    if (!isLanguage) return std::nullopt;
    CLog::LangLog(engine::Format("APP主动设置的语言:{0}", choice));
    return static_cast<ELangType>(choice);
}

// A code without a language, such as 12, gives the default whatever the library holds. With a
// library of EN and ZH_TW and the default EN, a device with code 1, ZH_CN, gets ZH_TW, and one
// with code 3, Fr, gets EN.
ELangType LanguageOfDevice(LocalELangLibrary library, ELangType defaultLanguage)
{
    const int code = SystemLanguage::Get().GetLocaleLanguageCode();
    CLog::LangLog(engine::Format("系统语言：{0}", code));
    // The range is tested before the array is read; an empty entry counts as unknown too.
    const bool isKnown = code >= 0 && code < int(std::size(kByLocaleCode)) && kByLocaleCode[code];
    const ELangType spoken = isKnown ? *kByLocaleCode[code] : defaultLanguage;
    if (spoken == defaultLanguage) CLog::LangLog(engine::Format("不属于5大语言，使用默认语言：{0}", defaultLanguage));

    const ELangType needed = isKnown ? spoken : ELangType::EN;
    if (Contains(library, needed)) return spoken;
    Log::Info(engine::Format("本地未配置{0}语言库，准备回退到默认语言库--{1}", BitOf(needed), defaultLanguage));
    const bool readsTraditional = needed == ELangType::ZH_CN && Contains(library, ELangType::ZH_TW);
    if (readsTraditional) Log::Info("本地配置繁体语言库，简体手机使用繁体语言库");
    const ELangType instead = readsTraditional ? ELangType::ZH_TW : defaultLanguage;
    CLog::LangLog(engine::Format("本地版本库没有当前语言[{0}]：回退到默认语言[{1}]", BitOf(needed), instead));
    return instead;
}

}  // namespace

std::string WithLineFeeds(std::string text)
{
    // The search goes on behind the line feed just put in, so one pass is enough: the four
    // characters a, backslash, n, b become three.
    for (auto place = text.find("\\n"); place != std::string::npos; place = text.find("\\n", place + 1))
        text.replace(place, 2, "\n");
    return text;
}

// --- the module ------------------------------------------------------------------------------------------------

void LangModule::Init(Arguments) { Ready(); }

void LangModule::Shutdown() { texts.rows.clear(); }

// --- the language ----------------------------------------------------------------------------------------------

void LangModule::SetLocalLangLibrary(LocalELangLibrary library, ELangType defaultLanguage)
{
    core::GlobalData::appDefaultLangType = defaultLanguage;
    core::GlobalData::localELangLibrary = library;
    // Has to precede the next two calls, which read the LangTypeStatic that it sets.
    language = GetAPPLangType(library, defaultLanguage);
    LangFont::SetLangFont();
    CheckIsChinaPhone();
}

// Settings that pass VerifyLangValue replace both arguments. The values that hold in the end are
// kept in defaultLanguage and library for SetLangType; the member language is left for the caller
// to set.
ELangType LangModule::GetAPPLangType(LocalELangLibrary offered, ELangType standard)
{
    if (auto& settings = core::AppSetting::PSetting; settings && settings->VerifyLangValue()) {
        standard = settings->DefaultLang;
        offered = settings->LangLibrary;
        CLog::LangLog(engine::Format("使用工程配置文件里面填写的语言设置：DefaultLang=[{0}] LangLibrary=[{1}]",
                                     standard, offered));
    }
    defaultLanguage = standard;
    library = offered;
    const auto chosen = ChosenByPlayer();
    // The library is consulted only for the device's language; a saved choice is taken as it is.
    LangTypeStatic = chosen ? *chosen : LanguageOfDevice(offered, standard);
    CLog::LangLog(engine::Format("APP语言环境为:{0}", LangTypeStatic));
    return LangTypeStatic;
}

// Can only turn the flag off: once false, it isn't set again here, even if a later call finds both
// conditions met.
bool LangModule::CheckIsChinaPhone()
{
    const bool isChinese = SystemLanguage::Get().GetSystemLanguage() == 1;
    const bool speaksChinese = LangTypeStatic == ELangType::ZH_CN;
    Log::Info(engine::Format("是否为简体地区：{0}", isChinese));
    Log::Info(engine::Format("是否为简体语言：{0}", speaksChinese));
    if (!isChinese || !speaksChinese) IsChinaPhone = false;
    return IsChinaPhone;
}

void LangModule::SetLangType(ELangType value)
{
    if (value == language) return;
    if (!Contains(library, value)) {
        CLog::LangLog("当前选择的语言，本地没有相应的语言库，即将使用默认语言");
        language = defaultLanguage;
        return;
    }
    // Both are set before the font and the windows are refreshed, so that these already find the
    // new language.
    language = LangTypeStatic = value;
    LangFont::SetLangFont();
    if (UIModule* windows = core::GameFrameEntry::HaveModule<UIModule>()) windows->RefreshLang();
    // ChosenByPlayer reads this at the next start, where it wins over the device's language.
    engine::Preferences::Get().SetInt(kChoice, static_cast<int>(value));
    engine::Preferences::Get().Flush();
    CLog::LangLog(engine::Format("主动设置语言={0}", value));
}

// --- texts and pictures ----------------------------------------------------------------------------------------

/// A table that isn't there or can't be read counts as an empty one: it isn't asked for again.
template <class Row>
void LangModule::Load(Table<Row>& table, const char* asset, const char* kind, const char* progress)
{
    if (table.isLoaded) return;
    // Returns before isLoaded is set, so a lookup made too early is logged and a later one tries
    // again.
    if (!core::ConfigRead::configRes && !core::AppSetting::UseNewRes)
        return CLog::Error(engine::Format("Lang:配置文件AB资源为null ({0})", asset));
    CLog::Log(progress);
    table.isLoaded = true;
    auto rows = core::ConfigRead::ReadConfigList<Row>(asset);
    if (!rows) return;
    for (Row& row : *rows)
        if (const std::string id = row.id; !table.rows.Add(id, std::move(row)))
            CLog::Error(engine::Format("表[{0}]中有相同键({1})", kind, id));
}

std::string LangModule::Get(const std::string& key) { return WithLineFeeds(Get(key, language)); }

// Falls back to the key in three cases: the module isn't initialized, the key has no row, or the
// row has nothing for the language. Line feeds stay the two characters written in the table.
std::string LangModule::Get(const std::string& key, ELangType language)
{
    if (!Initialized) {
        core::Port<core::PlatformPort>::Get().Reportclient_error(kNoTexts, "多语言集合为空");
        return key;
    }
    Load(texts, "LanguageConfig", "语言表", "Lang:设置多语言数据");
    const LangData* row = texts.rows.Find(key);
    const std::string* text = row ? row->Find(language) : nullptr;
    return text ? *text : key;
}

std::string LangModule::GetFormat(const std::string& key, ELangType language, std::span<const engine::Value> values)
{
    // Line feeds are put in before the values, so WithLineFeeds doesn't touch a backslash and n
    // inside a value.
    return engine::Format(WithLineFeeds(Get(key, language)), values);
}

const LangModule::ImagePair& LangModule::GetImageData(const std::string& key, ELangType language)
{
    // Static because the method returns a reference, which must outlive the call.
    static const ImagePair kNone(2);
    Load(images, "MLanguageImageConfig", "多语言图片表", "Lang:设置多语言数据图片");
    const ImageData* row = images.rows.Find(key);
    const ImagePair* pair = row ? row->Find(language) : nullptr;
    return pair && !pair->empty() ? *pair : kNone;
}

// Without data the present rows stay, but the table still counts as loaded, so Load won't read the
// asset.
void LangModule::SetLangData(std::optional<core::ConfigTable<LangData>> data)
{
    if (data) texts.rows = *std::move(data);
    texts.isLoaded = true;
}

// Sets rows and flag together, so that Load doesn't read the asset over the data handed in.
void LangModule::SetImageData(core::ConfigTable<ImageData> data) { images = {std::move(data), true}; }

}  // namespace ui
