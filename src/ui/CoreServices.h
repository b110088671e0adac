#pragma once

#include "core/Ports.h"

namespace ui {

/// What the core asks of this layer.
class CoreServices final : public core::WindowsPort {
public:
    void HideTransition(std::function<void()> hidden) override;
    std::string GetText(const std::string& key) override;
    std::string GetLangText(const std::string& key) override;
    std::string GetLangText(const std::string& key, core::ELangType language) override;
    void CloseAllNow() override;
    void ShowNotice(const std::string& text) override;
    void ShowMissing(const std::string& content) override;
    bool IsPointerOverUIObject(float x, float y) override;
    void SetLocalLangLibrary(int library, int defaultLanguage) override;
    void ShutdownInput() override;

private:
    std::string missing;  ///< all of it, a line each
};

}  // namespace ui
