/*
 * Chooses clips for a model by kind of action and hands them to the clip player. The asset lists
 * items, each with a kind and its clips; `Find` picks the item, `Play` picks a clip in it and sets
 * the speed. A missing asset or kind leaves the present clip running.
 */
#include "game/shop/roles/AnimationPlayable.h"

#include "core/utils/RandomHelper.h"

namespace game {

void AnimationSOItem::Describe(engine::TypeBuilder<AnimationSOItem>& type)
{
    type.Name("Game.AnimationSOItem").Field<&AnimationSOItem::animationType>("animationType");
    type.Field<&AnimationSOItem::clips>("clips");
}

void AnimationScriptObject::Describe(engine::TypeBuilder<AnimationScriptObject>& type)
{
    type.Name("Game.AnimationScriptObject").Base<engine::Asset>();
    type.Field<&AnimationScriptObject::AnimationClips>("AnimationClips");
}

void AnimationPlayable::Describe(engine::TypeBuilder<AnimationPlayable>& type)
{
    type.Name("Game.AnimationPlayable").Base<engine::ClipPlayer>();
    type.Field<&AnimationPlayable::animationSO>("animationSO");
}

void AnimationPlayable::OnCreated()
{
    SetUnscaled(true);
    Play(AnimationType::Idle);
}

const AnimationSOItem* AnimationPlayable::Find(AnimationType type) const
{
    if (!animationSO) return nullptr;
    // The first item of the kind that has clips wins. Empty ones are passed over, so `Play` can
    // count on at least one clip.
    for (const AnimationSOItem& item : animationSO->AnimationClips)
        if (item.animationType == type && !item.clips.empty()) return &item;
    return nullptr;
}

void AnimationPlayable::Play(AnimationType type, float speed, int index)
{
    constexpr float kRunsFaster = 1.2f;
    const AnimationSOItem* item = Find(type);
    if (!item) return;
    const int count = static_cast<int>(item->clips.size());
    if (index < 0 || index >= count) index = core::RandomHelper::Random(0, count - 1);
    // Only running is sped up: a speed of 1.5 becomes 1.8.
    SetSpeed(type == AnimationType::Run ? speed * kRunsFaster : speed);
    // Qualified, because this class's own `Play` hides the base's.
    ClipPlayer::Play(item->clips[index]);
}

void AnimationPlayable::Stop()
{
    // Asked beforehand, since `Play` gives no sign when it finds no clip.
    if (Find(AnimationType::Idle))
        Play(AnimationType::Idle);
    else if (Clip())
        ShowPose(Clip(), 0);
}

}  // namespace game
