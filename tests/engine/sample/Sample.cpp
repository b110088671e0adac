/*
 * Supplies the components of a small sample scene: a cat that walks to where the floor is clicked,
 * a button that drops or removes a parcel in its way, a button that loads and opens a window, and
 * parts that fit the picture to the screen. AddComponents registers the types and the messages;
 * after that, callbacks and per-frame updates drive everything. Components find their neighbours
 * with GetComponent and use the result unchecked, so each object must carry the parts its
 * component asks for.
 */
#include "Sample.h"

#include <fmt/format.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/base/Text.h"
#include "engine/bridge/ObjectMessages.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/nav/PathGrids.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"

namespace sample {

using namespace engine;

void AddComponents(ContentTypes& types)
{
    types.components.Add<Cat, Floor, ParcelButton, WindowButton, DiaryWindow, StopWatch, NoticeLog, WholePicture>();
    ObjectMessages::Get().Add<&DiaryWindow::Meow>("meow");
    ObjectMessages::Get().Add<&DiaryWindow::Close>("close");
}

// --- the room --------------------------------------------------------------------------------------------------

void Cat::Describe(TypeBuilder<Cat>& type)
{
    type.Name("Sample.Cat").Base<Component>().Field<&Cat::walk>("walk").Field<&Cat::idle>("idle");
}

void Cat::WalkTo(const glm::vec3& place)
{
    auto& follower = *GetObject().GetComponent<Follower>();
    follower.SetDestination(place);
    follower.SearchPath();
}

// False before the first destination is set as well as after arrival, so a cat that was never sent
// anywhere plays `idle`.
bool Cat::Walks() const
{
    const auto& follower = *GetObject().GetComponent<Follower>();
    return follower.Destination() != Follower::kNowhere && !follower.Reached();
}

void Cat::Update()
{
    auto& player = *GetObject().GetComponent<ClipPlayer>();
    const auto& clip = Walks() ? walk : idle;
    // Play is called only when the clip changes, not on every frame.
    if (player.Clip() != clip) player.Play(clip);
}

void Floor::Describe(TypeBuilder<Floor>& type)
{
    type.Name("Sample.Floor").Base<Component>().Field<&Floor::cat>("cat");
}

// Remembered from the press, so a click counts for the floor only if it began outside the
// canvases, even when what covered the floor is gone by the release.
void Floor::OnColliderPressed() { covered = !Canvases::Get().HitTest(Input::PointerPosition()).empty(); }

void Floor::OnColliderClicked()
{
    if (covered || !cat) return;
    const Ray ray = Camera::Main()->ScreenToRay(Input::PointerPosition());
    const float ground = cat->GetTransform().Position().y;
    // Solves for the distance at which the ray meets the cat's own height: from y 10 down to 0
    // with direction.y -0.5 it is -10 / -0.5 = 20. The ray must not run level.
    cat->WalkTo(ray.At((ground - ray.origin.y) / ray.direction.y));
}

void ParcelButton::Describe(TypeBuilder<ParcelButton>& type)
{
    type.Name("Sample.ParcelButton").Base<Component>();
    type.Field<&ParcelButton::cat>("cat").Field<&ParcelButton::parcel>("parcel");
}

void ParcelButton::OnCreated()
{
    GetObject().GetComponent<Button>()->onClick.Add(Callback<void()>::To<&ParcelButton::Press>(this));
}

void ParcelButton::Press()
{
    GetObject().GetComponent<AudioSource>()->Play();
    const auto& collider = *parcel->GetComponent<BoxCollider>();
    if (parcel->ActiveSelf()) {
        // The bounds are taken while the parcel still stands there; the rescan has to come after
        // it is switched off, so that the grid finds the place free.
        const Bounds covered = collider.WorldBounds();
        parcel->SetActive(false);
        PathGrids::Active()->Rescan(covered);
        return;
    }
    const glm::vec3 from = cat ? cat->GetTransform().Position() : glm::vec3(0, 0, 3);
    // Places the parcel two units from the cat towards the origin: from (3, 0, 4), inwards is
    // (-0.6, 0, -0.8) and the place (1.8, 0, 2.4). Within one unit of the origin a fixed direction
    // is used, as a zero vector can't be normalized.
    const glm::vec3 inwards = glm::length(from) > 1 ? -glm::normalize(from) : glm::vec3(0, 0, 1);
    const glm::vec3 place = from + inwards * 2.0f;
    parcel->transform.SetPosition({place.x, 0, place.z});
    parcel->SetActive(true);
    // Scanned while the parcel is on the ground, before it is lifted to 4 for the fall. The way is
    // thus blocked from the start of the fall, not from its end.
    PathGrids::Active()->Rescan(collider.WorldBounds());
    parcel->transform.SetPosition({place.x, 4, place.z});
    TweenLocalPosition(*parcel, Along::Y, 0, 0.35f).Eased(Ease::OutBack);
}

// --- windows ---------------------------------------------------------------------------------------------------

void WindowButton::Describe(TypeBuilder<WindowButton>& type)
{
    type.Name("Sample.WindowButton").Base<Component>();
    type.Field<&WindowButton::window>("window").Field<&WindowButton::sheet>("sheet");
}

void WindowButton::OnCreated()
{
    GetObject().GetComponent<Button>()->onClick.Add(Callback<void()>::To<&WindowButton::Press>(this));
}

// A press does one of three things: calls off a load under way, closes the open window, or starts
// a load. `coming` must be set before Open runs, because Open clears it, and may do so without
// waiting when the bundle is already there.
void WindowButton::Press()
{
    GetObject().GetComponent<AudioSource>()->Play();
    if (std::exchange(coming, false)) return wish.Cancel();
    if (open) return open->Destroy();
    wish = CancelSource();
    coming = true;
    Open(wish.Token());
}

// For a `window` of "Ui/Diary" the file is "ui/diary.prefab" plus the bundle ending, and the asset
// is "Diary" in its own case. Without a slash, rfind gives npos, and adding 1 wraps to 0, which
// keeps the whole name.
Task<> WindowButton::Open(CancelToken token)
{
    const std::string bundle = ToLower(window) + ".prefab" + std::string(Bundle::kEnding);
    if (!Assets::Get().FindBundle(bundle)) {
        const auto opening = Assets::Get().OpenFile(Paths::Get().streamingAssets + "/" + bundle);
        // When cancelled, leaves `coming` alone: Press has cleared it already, and a newer load
        // may have set it again.
        if (!co_await Done(opening, token)) co_return;
        if (!opening->Get()) Log::Error("{}", opening->Error());
    }
    coming = false;
    Bundle* opened = Assets::Get().FindBundle(bundle);
    const auto loaded = opened ? opened->LoadAsset<Template>(window.substr(window.rfind('/') + 1)) : nullptr;
    if (loaded) open = SceneObject::Copy(loaded->Root(), {.parent = sheet.Get()});
}

void DiaryWindow::Describe(TypeBuilder<DiaryWindow>& type)
{
    type.Name("Sample.DiaryWindow").Base<Component>().Field<&DiaryWindow::panel>("panel");
    type.Field<&DiaryWindow::line>("line").Field<&DiaryWindow::meows>("meows").Field<&DiaryWindow::notes>("notes");
}

void DiaryWindow::OnCreated()
{
    for (int day = kDays; day > 0; --day) {
        SceneObject& row = SceneObject::Copy(*line, {.parent = line->Parent(), .active = true});
        row.Find("Day")->GetComponent<Label>()->SetText(fmt::format("{}", day));
        // Steps through the notes by five: with 7 of them, days 1, 2 and 3 take notes 5, 3 and 1.
        // There must be at least one note, and a count divisible by five would leave some unused.
        row.Find("Text")->GetComponent<Label>()->SetText(notes[day * 5 % notes.size()]);
    }
    panel->transform.SetLocalScale(glm::vec3(0.6f));
    TweenLocalScale(*panel, glm::vec3(1), 0.3f).Eased(Ease::OutBack);
    auto& group = *GetObject().GetComponent<CanvasGroup>();
    group.alpha = 0;
    Tween::To(group, &CanvasGroup::alpha, 1, 0.2f);
}

void DiaryWindow::Meow()
{
    GetObject().GetComponent<AudioSource>()->Play();
    meows->SetText(fmt::format("喵 Meow! {}", ++count));
}

Task<> DiaryWindow::FadeOut()
{
    GetObject().GetComponent<AudioSource>()->Play();
    auto& group = *GetObject().GetComponent<CanvasGroup>();
    TweenLocalScale(*panel, glm::vec3(0.6f), 0.2f).Eased(Ease::InBack);
    // Waits for the fade, which lasts as long as the shrinking, so the window is destroyed only
    // once it can't be seen.
    co_await Tween::To(group, &CanvasGroup::alpha, 0, 0.2f).Wait();
    GetObject().Destroy();
}

// --- the screen ------------------------------------------------------------------------------------------------

void StopWatch::Describe(TypeBuilder<StopWatch>& type)
{
    type.Name("Sample.StopWatch").Base<Component>().Field<&StopWatch::label>("label");
}

void StopWatch::Update()
{
    // The cast cuts off the fraction, and sixty added steps of 1/60 can end just below 1; the
    // small addition keeps that from showing a second late. 125 seconds show as 2:05.
    const int seconds = static_cast<int>(Clock::Scaled() + 1e-6);  // 60 frames are a second
    label->SetText(fmt::format("{}:{:02}", seconds / 60, seconds % 60));
}

void NoticeLog::OnFocus(bool focused) { Log::Info("{}", focused ? "focus" : "no focus"); }
void NoticeLog::OnPause(bool paused) { Log::Info("{}", paused ? "pause" : "no pause"); }
void NoticeLog::OnQuit() { Log::Info("quit"); }

void WholePicture::Describe(TypeBuilder<WholePicture>& type)
{
    type.Name("Sample.WholePicture").Base<Component>();
    type.Field<&WholePicture::width>("width").Field<&WholePicture::height>("height");
}

void WholePicture::Update()
{
    const float shape = float(Screen::Width()) / float(Screen::Height());
    // The size is half the visible height. With width 8 and height 10, a screen of shape 0.5 needs
    // 8 / 0.5 = 16 and gets 8, while one of shape 2 needs only 4, so the height decides and it
    // gets 5.
    GetObject().GetComponent<Camera>()->SetOrthographicSize(std::max(height, width / shape) / 2);
    for (CanvasScaler* scaler : World::Get().FindComponents<CanvasScaler>())
        scaler->match = shape > scaler->reference.x / scaler->reference.y ? 1 : 0;
}

}  // namespace sample
