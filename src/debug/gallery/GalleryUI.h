#pragma once

#include <deque>

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "ui/windows/BaseUI.h"

namespace debug {

/// Shows every part of the interface at work, a page for each. Opened with the class of a page it begins there. The
/// windows of the game hide meanwhile, and don't count among those of the pages.
class GalleryUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GalleryUI>& type) { type.Name("Gallery.GalleryUI").Base<ui::BaseUI>(); }
    GalleryUI() { UINode = ui::EUINode::UIMain; }  // below all that the pages open
    ~GalleryUI() override;

    void ShowPage(int number);
    const GalleryPage* Page() const { return page.get(); }  ///< none while it loads

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void TurnBack() { ShowPage(number - 1); }
    void TurnOn() { ShowPage(number + 1); }
    void OnPageLoaded(const engine::Type& type, const engine::SceneObject* original);
    void LeavePage();
    void ChangeLanguage();
    void SetSlow(bool on, engine::Toggle&);
    void Add(const std::string& line);
    engine::Task<> Count();
    engine::Task<> Begin();
    void PutGameAway();

    ui::Outlet<> space{this, "Page"}, back{this, "Back"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"}, backButton{this, "BtnBack"}, nextButton{this, "BtnNext"},
        languageButton{this, "BtnLanguage"};
    ui::Outlet<engine::Toggle> slow{this, "Slow"};
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, reportText{this, "TxtReport"}, countsText{this, "TxtCounts"};
    int number = -1;
    std::unique_ptr<GalleryPage> page;
    std::shared_ptr<resources::LoadHandle> pageLoad;
    std::deque<std::string> lines;
    struct GameWindow {
        engine::Ref<ui::BaseUI> window;
        ui::EUINode layer;
        bool visible;
    };
    std::vector<GameWindow> gameWindows;
};

}  // namespace debug
