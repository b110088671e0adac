#pragma once

#include <string>

#include "core/Ports.h"
#include "engine/base/Type.h"

namespace core {

/// A text by its key.
struct Lang {
    std::string key;
    std::string Value() const { return Port<WindowsPort>::Get().GetLangText(key); }  ///< in the language chosen now
    std::string GetValue(ELangType language) const { return Port<WindowsPort>::Get().GetLangText(key, language); }
    static void Describe(engine::TypeBuilder<Lang>& type) { type.Name("GameFrame.Lang").Field<&Lang::key>("key"); }
};

}  // namespace core
