#pragma once

#include "engine/scene/Companion.h"
#include "engine/ui/Label.h"
#include "ui/lang/IUILang.h"
#include "ui/lang/LangModule.h"

namespace ui {

/// Notices on its way back to the screen that the language has changed meanwhile: the window manager only tells what
/// lies below its canvas, and a cell may wait in a pool.
class LangComponent : public engine::Component, public engine::Companion, public IUILang {
public:
    static void Describe(engine::TypeBuilder<LangComponent>& type);

    const std::string& Key() const override { return key; }
    void OnEnabled() override
    {
        if (shownIn != LangModule::LangTypeStatic) Refresh();
    }

protected:
    void MarkShown() { shownIn = LangModule::LangTypeStatic; }
    std::string key;

private:
    std::optional<core::ELangType> shownIn;
};

/// Keeps the text of its key in the label on the same object.
class LangText : public LangComponent {
public:
    static void Describe(engine::TypeBuilder<LangText>& type);

    const engine::Type& Needs() const override { return engine::TypeOf<engine::Label>(); }
    void SetKey(const std::string& value) override;
    std::string Value() const override { return label ? label->Text() : ""; }
    void SetValue(const std::string& value) override;
    void Refresh() override;

protected:
    virtual std::string Find(const std::string& key) const = 0;

private:
    engine::Ref<engine::Label> label;
};

/// A text of the game.
class UILangText : public LangText {
public:
    static void Describe(engine::TypeBuilder<UILangText>& type) { type.Name("GameFrame.UILangText").Base<LangText>(); }

protected:
    std::string Find(const std::string& key) const override { return LangModule::I().Get(key); }
};

/// The same under the name that it has on labels with tags.
class RichLangText final : public UILangText {
public:
    static void Describe(engine::TypeBuilder<RichLangText>& type)
    {
        type.Name("GameFrame.RichLangText").Base<UILangText>();
    }
};

/// A text of the framework.
class GFUILangText final : public LangText {
public:
    static void Describe(engine::TypeBuilder<GFUILangText>& type)
    {
        type.Name("GameFrame.GFUILangText").Base<LangText>();
    }

protected:
    std::string Find(const std::string& key) const override;
};

}  // namespace ui
