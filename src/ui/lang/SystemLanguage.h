#pragma once

#include <string>
#include <string_view>

#include "core/Ports.h"

namespace ui {

/// The language of the device, in the numbers of the platform's services. They install themselves as the port; until
/// then the machine's own settings answer.
class SystemLanguage {
public:
    virtual ~SystemLanguage() = default;
    static SystemLanguage& Get() { return core::Port<SystemLanguage>::Get(); }

    virtual int GetLocaleLanguageCode();
    virtual int GetSystemLanguage();  ///< 1: simplified Chinese
    std::string_view Name();          ///< "German"

    /// The machine's country, as "BR"; empty if it doesn't say.
    static std::string Region();
};

}  // namespace ui
