#pragma once

#include <string>

#include "core/Ports.h"
#include "engine/base/Type.h"

namespace core {

/// A text by its key: it reads as the language that is chosen now.
struct Lang {
    std::string key;
    std::string Value() const { return Port<WindowsPort>::Get().GetLangText(key); }
    static void Describe(engine::TypeBuilder<Lang>& type) { type.Name("GameFrame.Lang").Field<&Lang::key>("key"); }
};

}  // namespace core
