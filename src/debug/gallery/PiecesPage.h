#pragma once

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/windows/decorations/DecorationItem.h"

namespace debug {

/// Every piece of the wardrobe on a cat that stands, runs, serves and sits. The hat shows as a reward, too.
class PiecesPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<PiecesPage>& type) { type.Name("Gallery.PiecesPage").Base<GalleryPage>(); }
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    /// The choice of one kind, which brings `chosen` as its number.
    void Offer(const engine::Ref<engine::Dropdown>& choice, game::DecorationType kind, int chosen);
    void Dress();
    void Turn(float degrees) const;

    ui::PlacedItem<game::DecorationItem> reward{this, "Reward"};
    ui::Outlet<> stageOriginal{this, "Stage"};
    ui::Outlet<engine::RectTransform> floor{this, "Floor"};
    ui::Outlet<engine::Slider> turn{this, "Turn"};
    ui::Outlet<engine::Dropdown> cloth{this, "Cloth"}, hat{this, "Hat"}, handhold{this, "Handhold"};
    engine::Ref<CatStage> stage;
    std::map<game::DecorationType, int> worn;
};

}  // namespace debug
