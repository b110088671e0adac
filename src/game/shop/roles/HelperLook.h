#pragma once

#include "game/progression/decorations/CatLook.h"

namespace game {

/// Tells an invited cat from the manager, who has the same model: another coat, and a place to tap. It lies below the
/// model and counts while its object is active.
class HelperLook : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<HelperLook>& type)
    {
        type.Name("Game.HelperLook").Base<engine::Component>().Field<&HelperLook::colors>("colors");
    }
    /// Models are pooled: whoever puts it on takes it off again.
    static void Show(const engine::SceneObject& cat, bool on);

    void OnEnabled() override;
    void OnDisabled() override;

    Coat::Colors colors;  ///< by the manager's

private:
    Coat::Covered covered;
};

}  // namespace game
