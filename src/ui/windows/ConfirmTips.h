#pragma once

#include <string>

#include "engine/assets/ContentTypes.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/view/UIOutlet.h"

namespace ui {

/// A question that needs no window of the game, and a cover for times when the player has to wait. Both are there
/// before any content has been loaded. A new question takes the place of the one that shows.
class ConfirmTips {
public:
    using Action = engine::Callback<void()>;
    using TextKey = GameFrameWorkLang::GameFrameWorkLangKey;

    // The text is shown as it is; labels are keys, of the game's texts or of the framework's.
    static void ShowConfirm(const std::string& text, Action yes, Action no);
    static void ShowConfirm(const std::string& text, Action yes, const std::string& yesKey, const std::string& noKey,
                            Action no);
    static void ShowConfirm(const std::string& text, Action yes, TextKey yesKey, TextKey noKey, Action no);
    /// With one button.
    static void ShowConfirm(const std::string& text, const std::string& key, Action reconnect);
    static void ShowConfirm(const std::string& text, TextKey key, Action reconnect);
    /// Something to know: the button says "OK".
    static void ShowNotice(const std::string& text, Action read = {});
    static void CloseConfirm();
    /// The text of the question that shows; empty if there is none.
    static std::string Asked();
    static engine::TemplateRule Rule();  ///< for the packer

    static void ShowLoadingUI();
    static void CloseLoadingUI();
};

}  // namespace ui
