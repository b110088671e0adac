#include "ui/lang/SystemLanguage.h"

#include <cstdlib>
#include <map>
#include <string_view>

namespace ui {
namespace {

constexpr int kEnglish = 0, kSimplifiedChinese = 1, kTraditionalChinese = 2;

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
    const std::string_view locale = Locale();
    for (const std::string_view traditional : {"zh_TW", "zh_HK", "zh_MO"})
        if (locale.starts_with(traditional)) return kTraditionalChinese;
    static const std::map<std::string_view, int> codes{{"zh", kSimplifiedChinese},
                                                       {"fr", 3},
                                                       {"it", 4},
                                                       {"de", 5},
                                                       {"es", 6},
                                                       {"nl", 8},
                                                       {"ru", 9},
                                                       {"ko", 10},
                                                       {"ja", 11},
                                                       {"pt", 13},
                                                       {"ar", 14},
                                                       {"nb", 15},
                                                       {"nn", 15},
                                                       {"no", 15},
                                                       {"pl", 16},
                                                       {"tr", 17},
                                                       {"ro", 19},
                                                       {"id", 22},
                                                       {"vi", 23},
                                                       {"ms", 25},
                                                       {"th", 26},
                                                       {"sv", 27},
                                                       {"fi", 28}};
    const auto found = codes.find(locale.substr(0, locale.find_first_of("_.@")));
    return found == codes.end() ? kEnglish : found->second;
}

std::string SystemLanguage::Region()
{
    const std::string_view locale = Locale(), country = locale.substr(std::min(locale.find('_'), locale.size()));
    return country.size() < 3 ? "" : std::string(country.substr(1, 2));
}

int SystemLanguage::GetSystemLanguage() { return GetLocaleLanguageCode() == kSimplifiedChinese ? 1 : 0; }

}  // namespace ui
