/*
 * Carries an effect from the loading of its template to its end. Start loads and places the copy,
 * applies what was asked meanwhile, and calls Play, which flying and line effects replace. An
 * effect that ends by itself goes through Complete, which disposes of it and then tells the owner;
 * Stop and Dispose end it without that call.
 */
#include "media/effects/BaseEffect.h"

#include "engine/motion/ObjectTweens.h"
#include "engine/render/Renderer.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Canvas.h"
#include "media/effects/EffectModule.h"

namespace media {
namespace {

constexpr float kLineUnits = 256;
constexpr glm::vec3 kUp{0, 1, 0};

}  // namespace

engine::Task<> BaseEffect::Start()
{
    load = resources::UILoads::Get().LoadPrefab(Config.Path());
    co_await engine::Done(load);
    // Dispose may have run during the wait and given up the handle, so it must be checked before
    // the handle is used.
    if (m_isDispose) co_return;
    isMissing = load->Failed();
    // If the parent is gone no copy is made, and the effect completes at once, so its owner still
    // hears of the end.
    if (place.parent) object = load->Instantiate();
    if (!object) co_return Complete();
    object->SetParent(place.parent.Get(), engine::Keep::LocalPlace);
    object->transform.SetLocalPosition(m_pos);
    object->transform.SetLocalEuler(place.rotation);
    // Comes after the local position, which would otherwise overwrite it.
    if (worldPosition) object->transform.SetPosition(*worldPosition);
    isLoaded = true;
    SetComponent();
    object->SetActive(m_isActive);
    // Comes last, because flying and line effects work from the placed transform.
    Play();
}

void BaseEffect::Play()
{
    // With a duration of 0 no timer runs, and the effect stays until it is stopped.
    if (Config.duration > 0) EndLater();
}

engine::Task<> BaseEffect::EndLater()
{
    co_await engine::Seconds(Config.duration);
    Complete();
}

void BaseEffect::Complete()
{
    // A timer or flight that finishes after Dispose ends here, so completion is reported at most
    // once.
    if (m_isDispose) return;
    Dispose();
    // Calls a copy, since the callback may destroy the effect and its member with it. Nothing of
    // the effect may be touched after the call.
    if (const auto completed = onComplete) completed();
}

void BaseEffect::Dispose()
{
    m_isDispose = true;
    engine::Destroy(object.Get());
    // Emptying the handle as it is released lets Dispose run again, as it does from the
    // destructor.
    if (load) std::exchange(load, nullptr)->Release();
}

// --- its place -------------------------------------------------------------------------------------------------

void BaseEffect::SetPosition(const glm::vec3& position)
{
    // Kept as well as applied: while the template loads there is no object, and Start uses the
    // stored value.
    m_pos = position;
    if (object) object->transform.SetLocalPosition(position);
}

void BaseEffect::SetWorldPosition(const glm::vec3& position)
{
    worldPosition = position;
    if (object) object->transform.SetPosition(position);
}

void BaseEffect::SetActive(bool on)
{
    m_isActive = on;
    if (object) object->SetActive(on);
}

// --- what it lies on -------------------------------------------------------------------------------------------

void BaseEffect::SetComponent()
{
    // An order already set by SetOrder wins. Otherwise the effect goes one above the canvas it
    // lies on, so order 5 gives 6; without a canvas the template's sorting stays.
    if (!sorting && place.order != EffectPlace::kOwn)
        if (const auto* canvas = object->GetComponentInParents<engine::Canvas>())
            sorting = {std::string(canvas->SortingLayer()), canvas->Order() + 1};
    if (sorting) SetOrder(sorting->layer, sorting->order);
}

void BaseEffect::SetOrder(std::string_view layer, int order)
{
    sorting = {std::string(layer), order};
    if (!object) return;
    for (engine::Renderer* renderer : object->GetComponentsBelow<engine::Renderer>()) {
        renderer->SetSortingLayer(layer);
        renderer->SetOrder(order);
    }
    for (engine::Canvas* canvas : object->GetComponentsBelow<engine::Canvas>()) {
        // Added to the canvas's own order, so that canvases keep their sequence: with order 6,
        // those at 0 and 2 go to 6 and 8.
        canvas->SetOrder(order + canvas->Order());
        canvas->SetSortingLayer(layer);
    }
}

// --- those that go somewhere -----------------------------------------------------------------------------------

void FlyEffect::Play()
{
    engine::Transform& transform = Object()->transform;
    transform.SetRotation(engine::FromTo(kUp, place.target - transform.Position()));
    // The arrival ends the effect, not the configured duration, as the base Play isn't called.
    engine::TweenPosition(*Object(), place.target, place.flyTime)
        .Then(engine::Callback<void()>::To<&FlyEffect::Complete>(this));
}

void LineEffect::Play()
{
    engine::Transform& transform = Object()->transform;
    const EffectModule& module = EffectModule::I();
    // The length is measured in the interface's coordinates, while the direction below is taken in
    // the world.
    const glm::vec2 from = module.WorldToRectLocalPoint(m_startPos), to = module.WorldToRectLocalPoint(place.target);
    const glm::vec3 scale = transform.LocalScale();
    transform.SetRotation(engine::FromTo(kUp, place.target - m_startPos));
    // Only the height is stretched: points 512 units apart give a scale of 2.
    transform.SetLocalScale({scale.x, glm::distance(from, to) / kLineUnits, scale.z});
    transform.SetPosition(m_startPos);
    // Starts the timer, so a line ends after its configured duration.
    BaseEffect::Play();
}

}  // namespace media
