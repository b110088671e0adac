#pragma once

#include "engine/scene/Component.h"

namespace core {

/// Stands in the scene between two games: gives back all that the old one held and opens the scene of the next, whose
/// `GameStartEntry` brings the modules up again.
class GameFrameworkLoad : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<GameFrameworkLoad>& type)
    {
        type.Name("GameFrame.GameFrameworkLoad").Base<engine::Component>();
    }
    void OnCreated() override;
    void Start() override;
};

}  // namespace core
