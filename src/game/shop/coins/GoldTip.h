/*
 * Declares the coin that GoldTipControl pools and pays out.
 */
#pragma once

#include "engine/base/BigInteger.h"
#include "engine/scene/Component.h"

namespace game {

class TxtEarnItem;

/// A coin on the table, with its amount above it.
class GoldTip : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<GoldTip>& type);
    void OnDisabled() override;

    void SetData(const engine::BigInteger& amount, const glm::vec3& position);
    void AddGold(const engine::BigInteger& amount);
    const engine::BigInteger& FoodPrice() const { return foodPrice; }

private:
    // Either may be unset; SetData shows the one that fits the shop and hides the other.
    engine::Ref<engine::SceneObject> normalGoldTip, activityGoldTip;
    // The running total, which Recycle pays.
    engine::BigInteger foodPrice;
    // Borrowed from SetData until OnDisabled; may be empty.
    engine::Ref<TxtEarnItem> text;
};

}  // namespace game
