#pragma once

#include <vector>

#include "core/frame/IControl.h"
#include "core/pools/NormalPool.h"
#include "engine/base/BigInteger.h"
#include "game/base/GameNames.h"
#include "game/shop/coins/GoldTip.h"
#include "game/shop/map/ISceneClickControl.h"

namespace game {

/// Coins that guests leave beside what they pay. One lies there until it is tapped or the shop is left.
class GoldTipControl : public core::ControlBase<GoldTipControl>, public ISceneClickControl {
public:
    void OnInit() override;
    void OnDispose() override;
    void Clear();  ///< what lies there pays nothing

    /// A guest has paid this price here: the buff decides whether it leaves a coin. One that lies there already grows.
    void GetGoldTip(const engine::BigInteger& price, const glm::vec3& position);
    void Recycle(GoldTip& tip);  ///< pays it out
    const std::vector<engine::Ref<GoldTip>>& Tips() const { return tips; }

    std::string_view GameSceneClickTag() const override { return GameTags::GoldTip; }
    void OnClickCallback(engine::SceneObject& clicked) override;

private:
    engine::Task<> Add(engine::BigInteger amount, glm::vec3 position);

    engine::Ref<engine::SceneObject> root;
    core::NormalPool pool;
    std::vector<engine::Ref<GoldTip>> tips;
};

}  // namespace game
