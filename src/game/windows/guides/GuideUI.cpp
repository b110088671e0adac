#include "game/windows/guides/GuideUI.h"

#include "engine/motion/ObjectTweens.h"

namespace game {
namespace {

constexpr float kRimCorner = 24;  // that of the picture round the hole

}  // namespace

void GuideUI::InitializeComponent()
{
    if (dark) dark->realtimeRefresh = true;
    if (hand && hand->GetObject().ChildCount() > 0) Beckon(hand->GetObject().Child(0));
}

/// The paw taps once a second.
void GuideUI::Beckon(engine::SceneObject& paw)
{
    constexpr float kNear = 30, kSeconds = 0.2f, kPause = 0.6f;
    engine::Sequence()
        .Append(engine::TweenLocalPosition(paw, engine::Along::Y, kNear, kSeconds).Relative())
        .Append(engine::TweenLocalPosition(paw, engine::Along::Y, -kNear, kSeconds).Relative())
        .Append(engine::TweenLocalPosition(paw, engine::Along::Y, 0, kPause).Relative())
        .Looped(engine::Loops::Restart)
        .Unscaled();
}

void GuideUI::PointAt(const engine::RectTransform* target)
{
    if (!gameObject || !inner) return;
    gameObject->SetActive(target);
    if (!target) {
        shown = nullptr;
        return;
    }
    const engine::Rect now = rectTransform->BoundsOf(*target);
    const bool isNew = shown != target;
    if (!isNew && place == now) return;
    shown = target;
    place = now;
    inner->SetSize(place.size);
    if (dark) dark->Radius = place.size.x / kRimCorner;
    inner->GetTransform().SetLocalPosition({place.Center(), 0});
    if (isNew) MoveTo();
    PlaceHand();
}

/// The hole closes in on its target, also while the game stands still.
void GuideUI::MoveTo()
{
    constexpr float kFrom = 2, kTo = 1.1f, kSeconds = 0.5f;
    inner->GetTransform().SetLocalScale({kFrom, kFrom, 1});
    closingIn.Kill();
    closingIn = engine::TweenLocalScale(inner->GetObject(), glm::vec3(kTo), kSeconds).Unscaled();
}

/// Below the hole, or above it where there is no room.
void GuideUI::PlaceHand()
{
    if (!hand) return;
    const float away = place.size.y / 2;
    const bool below = place.min.y - hand->Height() > -rectTransform->Height() / 2;
    hand->GetTransform().SetLocalPosition({place.Center() + glm::vec2(0, below ? -away : away), 0});
    hand->GetTransform().SetLocalScale({1, below ? 1 : -1, 1});
}

}  // namespace game
