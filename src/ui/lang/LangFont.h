#pragma once

namespace ui {

/// Chinese, Japanese and Korean write some characters in forms of their own.
struct LangFont {
    /// From now on texts take those of the present language.
    static void SetLangFont();
};

}  // namespace ui
