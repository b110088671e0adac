#include "game/windows/helpers/HelperPicture.h"

#include <set>

#include "engine/tasks/Wait.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/shop/roles/HelperLook.h"

namespace game {
namespace {

constexpr int kPixels = 512;
constexpr int kSamples = 4;  // or the renderer changes the size of its own picture for each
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
    const auto picture = std::make_shared<engine::RenderTexture>(kPixels, kPixels, kSamples);
    stage->SetRT(picture);
    object->GetComponentBelow<engine::Camera>()->SetShadows(false);  // there is nothing for them to fall on
    HelperLook::Show(*stage->CatModel(), true);
    DecorationChange::DecorateCat(*stage->CatModel(), clothes);
    image->SetTexture(picture);
    co_await engine::NextFrame();  // then there is something to see
    if (image) image->SetEnabled(true);
}

}  // namespace game
