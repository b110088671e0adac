#include "game/windows/helpers/HelperPicture.h"

#include <set>

#include "engine/tasks/Wait.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/shop/helpers/HelperLook.h"

namespace game {
namespace {

constexpr int kPixels = 512;
constexpr float kBetweenStages = 10;

/// Counted from 1 on: the shop itself is at 0.
std::set<int> takenPlaces;

int TakePlace()
{
    int place = 1;
    while (!takenPlaces.insert(place).second) ++place;
    return place;
}

}  // namespace

HelperPicture::~HelperPicture()
{
    StopTasks();
    takenPlaces.erase(place);
    if (stage) stage->GetObject().Destroy();
    if (load) load->Release();
}

void HelperPicture::BindCatHelper(const CatHelper& cat, engine::RawImage& image)
{
    image.SetEnabled(false);
    SetStage(cat.Clothes(), image);
}

engine::Task<> HelperPicture::SetStage(std::vector<int> clothes, engine::Ref<engine::RawImage> image)
{
    load = resources::UILoads::Get().LoadPrefab("Prefabs/Decoration/DecorationDisplay");
    co_await engine::Done(load);
    engine::SceneObject* object = image ? load->Instantiate() : nullptr;
    if (!object) co_return;
    place = TakePlace();
    object->transform.SetPosition({0, kBetweenStages * static_cast<float>(place), 0});
    stage = object->GetComponent<DecorationDisplay>();
    const auto picture = std::make_shared<engine::RenderTexture>(kPixels, kPixels);
    stage->SetRT(picture);
    HelperLook::Show(*stage->CatModel(), true);
    DecorationChange::DecorateCat(*stage->CatModel(), clothes);
    image->SetTexture(picture);
    Draw(image);
}

/// All six in each frame would cost more than the shop, so they take turns.
engine::Task<> HelperPicture::Draw(engine::Ref<engine::RawImage> image)
{
    auto& camera = *stage->GetObject().GetComponentBelow<engine::Camera>();
    camera.SetShadows(false);
    while (stage && image) {
        const int turns = std::max(static_cast<int>(takenPlaces.size()) / 2, 1);
        const bool isDrawn = (engine::Clock::Frame() + place) % turns == 0;
        camera.SetEnabled(isDrawn);
        co_await engine::NextFrame();
        if (isDrawn && image) image->SetEnabled(true);  // before, there was nothing to see
    }
}

}  // namespace game
