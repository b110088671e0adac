/*
 * Has the World keep its object across scenes, but only from Start on; before that the object has
 * no such protection.
 */
#pragma once

#include "engine/scene/World.h"

namespace game {

/// Its object outlives the scene.
class DonotDestory : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<DonotDestory>& type)
    {
        type.Name("Game.DonotDestory").Base<engine::Component>();
    }
    void Start() override { engine::World::Get().KeepAcrossScenes(GetObject()); }
};

}  // namespace game
