/*
 * Passes the core's requests on to the windows, language and input code, so that the core needs to
 * know only the port. The object's own state is the list of missing content, which grows with each
 * report. Texts come from two sources: GetText asks the framework's own texts, GetLangText the
 * language module.
 */
#include "ui/CoreServices.h"

#include "core/settings/GlobalData.h"
#include "engine/Player.h"
#include "engine/base/Format.h"
#include "ui/input/ClickIsOverUI.h"
#include "ui/input/InputManager.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/lang/LangModule.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/TransitionAnima.h"
#include "ui/windows/UIModule.h"

namespace ui {

void CoreServices::HideTransition(std::function<void()> hidden)
{
    TransitionAnima::I().Hide([hidden] {
        // The function may be empty, and calling an empty std::function throws.
        if (hidden) hidden();
    });
}

std::string CoreServices::GetText(const std::string& key) { return GameFrameWorkLang::Get(key); }
std::string CoreServices::GetLangText(const std::string& key) { return LangModule::I().Get(key); }
std::string CoreServices::GetLangText(const std::string& key, core::ELangType language)
{
    return LangModule::I().Get(key, language);
}

void CoreServices::CloseAllNow()
{
    // HaveModule can give null; without a window module there is nothing to close.
    if (auto* windows = core::GameFrameEntry::HaveModule<UIModule>()) windows->CloseAllNow();
}

void CoreServices::ShowNotice(const std::string& text)
{
    WindowsPort::ShowNotice(text);
    ConfirmTips::ShowNotice(text);
}

void CoreServices::ShowMissing(const std::string& content)
{
    WindowsPort::ShowMissing(content);
    using core::GlobalData;
    if (!core::GameFrameEntry::IsStarted())  // nobody has asked yet what the player speaks
        LangModule::I().SetLocalLangLibrary(GlobalData::localELangLibrary, GlobalData::appDefaultLangType);
    // The list isn't cleared, so each notice shows everything so far: after "a" and then "b" it
    // reads "a", line break, "b".
    missing += (missing.empty() ? "" : "\n") + content;
    ConfirmTips::ShowNotice(engine::Format(GetText("GF.ContentMissing"), missing), &engine::Player::Quit);
}

bool CoreServices::IsPointerOverUIObject(float x, float y) { return ClickIsOverUI::IsPointerOverUIObject({x, y}); }
void CoreServices::ShutdownInput() { InputManager::Shutdown(); }

void CoreServices::SetLocalLangLibrary(int library, int defaultLanguage)
{
    // The port carries plain numbers, and the casts don't check them: callers must pass values of
    // these two enums.
    LangModule::I().SetLocalLangLibrary(static_cast<core::LocalELangLibrary>(library),
                                        static_cast<core::ELangType>(defaultLanguage));
}

}  // namespace ui
