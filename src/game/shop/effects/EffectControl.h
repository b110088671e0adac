#pragma once

#include <deque>
#include <map>

#include "core/frame/IControl.h"
#include "engine/scene/SceneObject.h"
#include "resources/UILoads.h"

namespace game {

/// Short effects of the shop, such as coins that burst. Each kind has as many instances as were ever played within a
/// second, and one more.
class EffectControl : public core::ControlBase<EffectControl> {
public:
    enum class EffectType { None, GoldTip, GoldTipInActivity, GoldCollect, GoldCollectInActivity, Fog };

    void OnDispose() override;
    /// Before it is called, or before an effect has loaded, nothing shows.
    void PreLoad();
    engine::Task<> PlayEffect(EffectType type, glm::vec3 place);

private:
    void OnLoaded(EffectType type, resources::LoadHandle& load);

    engine::Ref<engine::SceneObject> pool;
    std::map<EffectType, std::deque<engine::Ref<engine::SceneObject>>> idle;
};

}  // namespace game
