#include "ui/lang/SystemLanguage.h"

#include <algorithm>
#include <cstdlib>

namespace ui {
namespace {

struct Language {
    std::string_view locale;
    int code;
    std::string_view name;
};

constexpr int kEnglish = 0, kSimplifiedChinese = 1;

/// What fits first counts.
constexpr Language kLanguages[] = {
    {"en", kEnglish, "English"},
    {"zh_TW", 2, "ChineseTraditional"},
    {"zh_HK", 2, "ChineseTraditional"},
    {"zh_MO", 2, "ChineseTraditional"},
    {"zh", kSimplifiedChinese, "ChineseSimplified"},
    {"fr", 3, "French"},
    {"it", 4, "Italian"},
    {"de", 5, "German"},
    {"es", 6, "Spanish"},
    {"nl", 8, "Dutch"},
    {"ru", 9, "Russian"},
    {"ko", 10, "Korean"},
    {"ja", 11, "Japanese"},
    {"pt", 13, "Portuguese"},
    {"ar", 14, "Arabic"},
    {"nb", 15, "Norwegian"},
    {"nn", 15, "Norwegian"},
    {"no", 15, "Norwegian"},
    {"pl", 16, "Polish"},
    {"tr", 17, "Turkish"},
    {"ro", 19, "Romanian"},
    {"id", 22, "Indonesian"},
    {"vi", 23, "Vietnamese"},
    {"ms", 25, "Malay"},
    {"th", 26, "Thai"},
    {"sv", 27, "Swedish"},
    {"fi", 28, "Finnish"},
};

/// "pt_BR.UTF-8"; empty where nothing is set.
std::string_view Locale()
{
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = std::getenv(variable); locale && *locale) return locale;
    return {};
}

}  // namespace

int SystemLanguage::GetLocaleLanguageCode()
{
    const std::string_view locale = Locale(), language = locale.substr(0, locale.find_first_of("_.@"));
    const auto* found = std::ranges::find_if(kLanguages, [&](const Language& known) {
        return known.locale == language || known.locale == locale.substr(0, 5);
    });
    return found == std::end(kLanguages) ? kEnglish : found->code;
}

std::string_view SystemLanguage::Name()
{
    const auto* found = std::ranges::find(kLanguages, GetLocaleLanguageCode(), &Language::code);
    return found == std::end(kLanguages) ? "Unknown" : found->name;
}

std::string SystemLanguage::Region()
{
    const std::string_view locale = Locale(), country = locale.substr(std::min(locale.find('_'), locale.size()));
    return country.size() < 3 ? "" : std::string(country.substr(1, 2));
}

int SystemLanguage::GetSystemLanguage() { return GetLocaleLanguageCode() == kSimplifiedChinese ? 1 : 0; }

}  // namespace ui
