#include "game/windows/helpers/HelperPicture.h"

#include <algorithm>
#include <set>

#include "engine/render/SceneRenderer.h"
#include "engine/tasks/Wait.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/shop/roles/HelperLook.h"

namespace game {
namespace {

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

/// False where the processor draws.
bool HasTimeForSamples() { return engine::SceneRenderer::Get().settings.smoothEdges; }

/// Never fewer than are shown. With half as many more along each side edges are smooth without samples, too.
int PixelsFor(const engine::RawImage& image)
{
    constexpr int kEnough = 512;
    const auto& canvas = *image.GetObject().GetComponentInParents<engine::Canvas>();
    const float shown = image.GetObject().GetComponent<engine::RectTransform>()->Width() * canvas.PixelsPerUnit();
    const int least = static_cast<int>(std::ceil(shown));
    return HasTimeForSamples() ? std::max(kEnough, least) : std::clamp(kEnough, least, least * 3 / 2);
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
    const auto picture = std::make_shared<engine::RenderTexture>(1, 1, HasTimeForSamples() ? kSamples : 1);
    stage->SetRT(picture);
    HelperLook::Show(*stage->CatModel(), true);
    DecorationChange::DecorateCat(*stage->CatModel(), clothes);
    image->SetTexture(picture);
    Draw(picture, image);
}

/// Where the processor draws, several take turns: half of them in each frame.
engine::Task<> HelperPicture::Draw(std::shared_ptr<engine::RenderTexture> picture, engine::Ref<engine::RawImage> image)
{
    auto& camera = *stage->GetObject().GetComponentBelow<engine::Camera>();
    camera.SetShadows(false);  // there is nothing for them to fall on
    while (stage && image) {
        const int turns = HasTimeForSamples() || takenPlaces.size() == 1 ? 1 : 2;
        const bool isDrawn = (engine::Clock::Frame() + place) % turns == 0;
        camera.SetEnabled(isDrawn);
        const int pixels = PixelsFor(*image);  // the window may change its size
        if (isDrawn) picture->Resize(pixels, pixels);
        co_await engine::NextFrame();
        if (isDrawn && image) image->SetEnabled(true);  // before, there was nothing to see
    }
}

}  // namespace game
