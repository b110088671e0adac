#include "ui/lang/LangText.h"

#include "ui/lang/GameFrameWorkLang.h"

namespace ui {

void LangComponent::Describe(engine::TypeBuilder<LangComponent>& type)
{
    type.Name("GameFrame.LangComponent").Base<engine::Component>().Field<&LangComponent::key>("key");
}

void LangText::Describe(engine::TypeBuilder<LangText>& type) { type.Name("GameFrame.LangText").Base<LangComponent>(); }

void LangText::SetKey(const std::string& value)
{
    if (value == key) return;
    key = value;
    Refresh();
}

void LangText::SetValue(const std::string& value)
{
    if (!label) label = GetObject().GetComponent<engine::Label>();
    if (label) label->SetText(value);
}

void LangText::Refresh()
{
    MarkShown();
    SetValue(Find(key));
}

std::string GFUILangText::Find(const std::string& key) const { return GameFrameWorkLang::Get(key); }

}  // namespace ui
