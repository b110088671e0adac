#pragma once

#include "engine/scene/Component.h"
#include "game/base/GameDefine.h"

namespace game {

class Kitchenware;

/// The machine to which tables belong, as far as they need it.
class TableMachine : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TableMachine>& type)
    {
        type.Name("Game.TableMachine").Base<engine::Component>();
    }
    /// What its staff or its customers play.
    virtual AnimationType GetAnimType(bool isShopRole) const = 0;
    // What rises from it while it is used, and where that is seen from the cat; 0: nothing.
    virtual int EffectID(bool isShopRole) const = 0;
    virtual glm::vec3 EffPosOffset(bool isShopRole) const = 0;
    virtual Kitchenware& Self() = 0;  ///< for those who know machines
};

}  // namespace game
