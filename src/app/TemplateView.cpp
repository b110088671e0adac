/*
 * Loads one prefab by its name and sets up a camera that shows it. `Open` starts the framework and
 * two modules in turn, then asks for the prefab; `ShowLoaded` receives it, passes it to `Present`
 * and clears `pending`, for which `IsComplete` waits. `Present` puts an object with a rect on a
 * canvas and lets `Fit` aim the camera at anything else.
 */
#include "app/TemplateView.h"

#include "app/Framework.h"
#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/SolidPart.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "resources/bundles/AssetbundleModule.h"
#include "resources/bundles/VersionMondule.h"

namespace app {
namespace {

using core::GameFrameEntry;
using engine::SceneObject;

constexpr glm::vec4 kBackground{0.17f, 0.16f, 0.30f, 1};
constexpr float kDown = 46.4f;  ///< how the game's camera looks at a shop, in degrees
constexpr float kFar = 60;
constexpr float kMargin = 1.03f;

bool pending = false;

/// A box round everything that is drawn, as the turned camera sees it.
struct Bounds {
    glm::quat toCamera;
    // Starts inside out, so that the first point sets both ends. If none is added, the size stays
    // negative, which `Fit` takes as nothing to see.
    glm::vec3 least{std::numeric_limits<float>::max()}, most{std::numeric_limits<float>::lowest()};

    void Add(const engine::Transform& transform, const glm::vec3& size)
    {
        for (int corner = 0; corner < 8; ++corner) {
            // Each bit of `corner` picks a side of one axis: 5 is binary 101 and gives (0.5, -0.5,
            // 0.5).
            const glm::vec3 sides(corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f);
            const glm::vec3 point = toCamera * transform.ToWorld(sides * size);
            least = glm::min(least, point);
            most = glm::max(most, point);
        }
    }
};

void Fit(engine::Camera& camera, const SceneObject& object)
{
    const glm::quat turned = engine::FromEuler({kDown, 0, 0});
    Bounds bounds{glm::inverse(turned)};
    for (const auto* part : object.GetComponentsBelow<engine::SolidPart>())
        bounds.Add(part->GetTransform(), part->Size());
    // A sprite of 200 by 100 counts as a flat 2 by 1 before its transform is applied.
    for (const auto* picture : object.GetComponentsBelow<engine::SpriteRenderer>())
        if (picture->GetSprite()) bounds.Add(picture->GetTransform(), {picture->GetSprite()->Size() / 100.0f, 0});
    const glm::vec3 size = bounds.most - bounds.least, centre = (bounds.least + bounds.most) * 0.5f;
    if (size.x < 0) return;  // there is nothing to see
    // The box is measured along the camera's axes, so its centre has to be turned back into the
    // world. The camera stands `kFar` in front of the nearest point, so that nothing lies behind
    // it.
    camera.GetTransform().SetPosition(turned * glm::vec3(centre.x, centre.y, bounds.least.z - kFar));
    camera.GetTransform().SetRotation(turned);
    // The size is half the height of the view. At an aspect of 0.5, a box 4 wide and 6 high needs
    // a height of 8 for its width, which gives 4, or 4.12 with the margin.
    camera.SetOrthographicSize(std::max(size.y, size.x / camera.Aspect()) * 0.5f * kMargin);
}

void ShowLoaded(SceneObject* object)
{
    if (object) TemplateView::Present(*object);
    // Also after a failed load, or `IsComplete` would go on waiting for it.
    pending = false;
}

}  // namespace

void TemplateView::Open(const std::string& name)
{
    // Set before the loading starts: a callback that came before the end of `Open` would otherwise
    // have its result overwritten.
    pending = true;
    StartFramework({});
    core::AppSetting::SetMineGameName(kGameName);
    // Holds copies of the name, and is itself copied below, since the callbacks may run after
    // `Open` has returned.
    const auto load = [name] {
        GameFrameEntry::GetModule<resources::AssetbundleModule>().SynLoadPrefab(name, &ShowLoaded);
    };
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<resources::VersionMondule>(), [load] {
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<resources::AssetbundleModule>(), load);
    });
}

void TemplateView::Present(SceneObject& object)
{
    SceneObject& eye = SceneObject::Create("Camera");
    eye.SetTag("MainCamera");
    auto& camera = eye.AddComponent<engine::Camera>();
    camera.SetClearColor(kBackground);
    if (object.GetComponent<engine::RectTransform>()) {
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.AddComponent<engine::Canvas>();
        canvas.AddComponent<engine::CanvasScaler>();
        object.SetParent(&canvas, engine::Keep::LocalPlace);
    } else {
        Fit(camera, object);
    }
}

// Any logged error ends the wait, even one that has nothing to do with the prefab.
bool TemplateView::IsComplete() { return !pending || engine::Log::ErrorCount() > 0; }

}  // namespace app
