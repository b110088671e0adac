/*
 * Moves the parts of an object by a clip, always starting from the rest poses noted when a part
 * was first needed. Play and ShowPose switch clips and set the time; Pose then leaves the parts'
 * transforms to the player, and Settle writes them, once for however many changes of time came
 * before. Each run of the loop has the enabled players advance, pose and send the events that they
 * passed.
 */
#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// By path, or the first of this name at any depth.
SceneObject* FindPart(const SceneObject& object, std::string_view name)
{
    // Tried before the children, so a direct match wins over a deeper one of the same name.
    if (SceneObject* found = object.Find(name)) return found;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (SceneObject* found = FindPart(object.Child(i), name)) return found;
    return nullptr;
}

}  // namespace

void ClipPlayer::Describe(TypeBuilder<ClipPlayer>& type)
{
    type.Name("Engine.ClipPlayer")
        .Base<Component>()
        .Field<&ClipPlayer::speed>("speed")
        .Field<&ClipPlayer::unscaled>("unscaled")
        .Unstored<&ClipPlayer::rests>("rests");
}

void ClipPlayer::Rest::Describe(TypeBuilder<Rest>& type)
{
    type.Name("Engine.RestPose")
        .Field<&Rest::part>("part")
        .Field<&Rest::position>("position")
        .Field<&Rest::rotation>("rotation")
        .Field<&Rest::scale>("scale");
}

void ClipPlayer::OnEnabled()
{
    place.player = this;
    AnimationLoop::Get().players.Append(place);
}

void ClipPlayer::OnDisabled()
{
    // Writes a pose that is still owed, so that no part waits for a disabled player.
    Settle();
    place.Leave();
}

void ClipPlayer::Play(std::shared_ptr<AnimationClip> next)
{
    if (!next) return;
    // The same clip keeps its parts and simply starts again from 0.
    Switch(std::move(next));
    playing = true;
    SetTime(0);
}

void ClipPlayer::ShowPose(std::shared_ptr<AnimationClip> next, float seconds)
{
    if (!next) return;
    Switch(std::move(next));
    playing = false;
    SetTime(seconds);
}

void ClipPlayer::SetTime(float seconds)
{
    time = seconds;
    Pose();
}

void ClipPlayer::Switch(std::shared_ptr<AnimationClip> next)
{
    if (next == clip) return;
    // Settle now returns at once and can't write the old clip over the rest poses restored below.
    settled = true;  // nobody has asked for the last pose, and nobody will
    for (const Rest& rest : rests)
        if (rest.part) rest.part->transform.SetLocal(rest.position, rest.rotation, rest.scale);
    clip = std::move(next);
    length = clip->Length();
    moved.clear();
    // Names without a part are passed over. Rests are kept by index because their list may grow;
    // the pointers into the clip hold as long as the player keeps it.
    for (const auto& [name, part] : clip->parts)
        if (SceneObject* found = FindPart(GetObject(), name)) moved.push_back({RestOf(*found), &part});
}

std::size_t ClipPlayer::RestOf(SceneObject& part)
{
    // A part's rest is noted once: later it may stand in some clip's pose.
    const auto known = std::find_if(rests.begin(), rests.end(), [&](const Rest& rest) { return rest.part == &part; });
    if (known != rests.end()) return known - rests.begin();
    const Transform& place = part.transform;
    rests.push_back({&part, place.LocalPosition(), place.LocalRotation(), place.LocalScale()});
    return rests.size() - 1;
}

void ClipPlayer::Pose()
{
    // If a pose is owed already, the parts have been left to the player, and Settle will read the
    // newest time.
    if (!std::exchange(settled, false)) return;
    if (!IsActiveAndEnabled()) return Settle();
    for (const auto& [index, part] : moved)
        if (SceneObject* object = rests[index].part.Get()) object->transform.LeaveTo(*this);
}

void ClipPlayer::Settle()
{
    // Marked before the writing, so that a call from within it returns at once.
    if (std::exchange(settled, true)) return;
    for (const auto& [index, part] : moved) {
        const Rest& rest = rests[index];
        if (!rest.part) continue;
        const auto at = [&](const Track& track, float none) {
            return track.Empty() ? glm::vec3(none) : track.At(time, clip->loop);
        };
        // Computed from the rest each time, so nothing adds up: a rest at 2 with a move of 0.5 is
        // at 2.5 however often it is settled. An empty track adds 0 or scales by 1.
        rest.part->transform.SetLocal(rest.position + at(part->move, 0),
                                      part->turn.Empty() ? rest.rotation : rest.rotation * FromEuler(at(part->turn, 0)),
                                      rest.scale * at(part->scale, 1));
    }
}

void ClipPlayer::Advance()
{
    if (!playing) return;
    const float from = time;
    time += speed * (unscaled ? Clock::UnscaledDelta() : Clock::Delta());
    const bool over = time >= length;
    // With length 1, a step from 0.9 to 1.2 goes on at 0.2 and sends the events from 0.9 through
    // 1, then those from 0 to before 0.2. A loop of length 0 stops below instead.
    if (over && clip->loop && length > 0) {
        time = std::fmod(time, length);
        Pose();
        const auto looping = clip;
        SendEvents(from, length, true);
        if (clip == looping) SendEvents(0, time, false);  // unless a listener plays another
        return;
    }
    if (over) {
        time = length;
        // Before the events, so that a listener who plays something isn't stopped again.
        playing = false;
    }
    Pose();
    SendEvents(from, time, over);
}

/// From the first moment on, up to the last, which belongs to the next frame unless the clip ends there.
void ClipPlayer::SendEvents(float from, float to, bool withEnd)
{
    if (clip->events.empty()) return;
    const auto sent = clip;  // a listener may play another
    for (const auto& event : sent->events) {
        // An event at 0.3 is left out of a step from 0.1 to 0.3 and sent by the one from 0.3 to
        // 0.5, so it goes out once.
        if (event.time < from || event.time > to || (event.time == to && !withEnd)) continue;
        for (AnimationListener* listener : GetObject().GetComponents<AnimationListener>()) {
            listener->OnAnimationEvent(event.name);
            if (clip != sent) return;
        }
    }
}

void AnimationLoop::Run()
{
    players.ForEachNow([](const ClipPlayer::Place& place) {
        // One player's exception is logged under its object's path, and the others still get their
        // turn.
        try {
            place.player->Advance();
        } catch (...) {
            Log::Exception(place.player->GetObject().Path(), std::current_exception());
        }
    });
}

void Animator::OnCreated()
{
    // The first state is the default, unless a clip has already been set.
    if (!Clip() && !states.empty()) Play(states.front().clip);
}

void Animator::Play(std::string_view state)
{
    const auto found =
        std::find_if(states.begin(), states.end(), [&](const State& each) { return each.name == state; });
    // An unknown name leaves the current clip running.
    if (found != states.end()) Play(found->clip);
}

}  // namespace engine
