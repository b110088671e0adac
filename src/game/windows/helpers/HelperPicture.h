#pragma once

#include "engine/ui/Image.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "resources/UILoads.h"

namespace game {

/// A live picture of an invited cat, for as long as this exists. Each has a stage of its own, high above the shop.
class HelperPicture : public engine::TaskOwner {
public:
    ~HelperPicture() override;
    void BindCatHelper(const CatHelper& cat, engine::RawImage& image);

private:
    engine::Task<> SetStage(std::vector<int> clothes, engine::Ref<engine::RawImage> image);
    engine::Task<> Draw(std::shared_ptr<engine::RenderTexture> picture, engine::Ref<engine::RawImage> image);

    int place = 0;
    resources::UILoads::Handle load;
    engine::Ref<DecorationDisplay> stage;
};

}  // namespace game
