#pragma once

#include "core/frame/IControl.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Short effects of the shop, such as coins that burst. There are none yet.
class EffectControl : public core::ControlBase<EffectControl> {
public:
    enum class EffectType { None, GoldTip, GoldTipInActivity, GoldCollect, GoldCollectInActivity, Fog };

    void PreLoad();
    void PlayEffect(EffectType type, const glm::vec3& place);
};

}  // namespace game
