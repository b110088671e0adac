#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "ui/windows/BaseUI.h"

namespace debug {

/// A small window that says where it lies, and counts the taps that reach it.
class SampleUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<SampleUI>& type) { type.Name("Gallery.SampleUI").Base<ui::BaseUI>(); }
    std::string UIPath() const override { return "Gallery/SampleUI"; }

protected:
    void Awake() override;
    void Refresh() override;
    virtual int Place() const { return 0; }  ///< beside the others

private:
    void OnTap();

    ui::Outlet<engine::RectTransform> panel{this, "Panel"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, tapButton{this, "BtnTap"};
    ui::Outlet<engine::Label> whereText{this, "TxtWhere"}, tapsText{this, "TxtTaps"};
    int taps = 0;
};

/// One of several, since a class has one window at a time.
template <int Number, ui::EUINode Layer>
class SampleOn final : public SampleUI {
public:
    static void Describe(engine::TypeBuilder<SampleOn>& type)
    {
        static const std::string name = fmt::format("Gallery.Sample{}UI", Number);
        type.Name(name).template Base<SampleUI>();
    }
    SampleOn() { UINode = Layer; }

protected:
    int Place() const override { return Number; }
};

/// Three on `UIWindow`, then one on each later layer.
const engine::TypeTable& SampleWindows();

}  // namespace debug
