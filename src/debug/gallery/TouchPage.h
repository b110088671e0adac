#pragma once

#include <functional>

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
#include "engine/device/Input.h"

namespace debug {

/// Writes down what fingers, mouse and keys are reported to do. Below are buttons that answer to them in their own
/// ways, badges that follow their triggers, and a cat that can be tapped beside a window but not through it.
class TouchPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<TouchPage>& type) { type.Name("Gallery.TouchPage").Base<GalleryPage>(); }
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    struct Note {
        std::string what, how;
        int times = 1;
    };
    void Write(const std::string& what, const std::string& how);
    void Listen();
    void WatchPresses();
    void ShowBadges();
    void ShowCat();

    std::vector<Note> notes;
    engine::Ref<CatStage> stage;
    const bool gameTakesManyFingers = engine::Input::MultiTouch();
};

}  // namespace debug
