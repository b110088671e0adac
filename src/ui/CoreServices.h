#pragma once

#include "core/Ports.h"

namespace ui {

/// What the core asks of this layer.
class CoreServices final : public core::WindowsPort {
public:
    void HideTransition(std::function<void()> hidden) override;
    std::string GetText(const std::string& key) override;
    std::string GetLangText(const std::string& key) override;
    bool IsPointerOverUIObject(float x, float y) override;
    void SetLocalLangLibrary(int library, int defaultLanguage) override;
    void ShutdownInput() override;
};

}  // namespace ui
