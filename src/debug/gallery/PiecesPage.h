#pragma once

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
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
    void Offer(std::string_view dropdown, game::DecorationType kind, int chosen);
    void Dress();
    void Turn(float degrees) const;

    engine::Ref<CatStage> stage;
    game::DecorationItem reward;
    std::map<game::DecorationType, int> worn;
};

}  // namespace debug
