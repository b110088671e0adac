#pragma once

#include "engine/motion/ClipPlayer.h"
#include "game/base/GameDefine.h"

namespace game {

struct AnimationSOItem {
    AnimationType animationType = AnimationType::Idle;
    std::vector<std::shared_ptr<engine::AnimationClip>> clips;
    static void Describe(engine::TypeBuilder<AnimationSOItem>& type);
};

/// The clips of one kind of model, by what they are for.
class AnimationScriptObject : public engine::Asset {
public:
    static void Describe(engine::TypeBuilder<AnimationScriptObject>& type);
    std::vector<AnimationSOItem> AnimationClips;
};

/// Plays what a cat does: one clip of a kind at a time, from its beginning. It runs on while the game stands still.
class AnimationPlayable : public engine::ClipPlayer {
public:
    static void Describe(engine::TypeBuilder<AnimationPlayable>& type);
    void OnCreated() override;

    /// An index outside the list is a random clip. A kind without clips changes nothing.
    void Play(AnimationType type, float speed = 1, int index = -1);
    /// Back to `Idle`; a model without it freezes in the first pose of its clip.
    void Stop();

    std::shared_ptr<AnimationScriptObject> animationSO;

private:
    const AnimationSOItem* Find(AnimationType type) const;
};

}  // namespace game
