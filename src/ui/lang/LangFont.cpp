/*
 * Tells the text shaper which regional forms of Han characters to use: ZH_TW, JA and KO have their
 * own, and the other languages get the simplified Chinese ones. It reads LangTypeStatic, so it has
 * to run after that is set.
 */
#include "ui/lang/LangFont.h"

#include "engine/ui/text/Typesetter.h"
#include "ui/lang/LangModule.h"

namespace ui {
namespace {

using core::ELangType;

std::string_view HanLanguageOf(ELangType language)
{
    if (language == ELangType::ZH_TW) return "zh-Hant";
    if (language == ELangType::JA) return "ja";
    return language == ELangType::KO ? "ko" : "zh-Hans";
}

}  // namespace

void LangFont::SetLangFont()
{
    engine::Typesetter::Get().shaper.SetHanLanguage(HanLanguageOf(LangModule::LangTypeStatic));
}

}  // namespace ui
