#pragma once

#include <map>

#include "engine/scene/SceneObject.h"
#include "game/progression/decorations/DecorationControl.h"
#include "resources/UILoads.h"

namespace game {

/// Dresses a cat. Clothes are parts of its model that show one at a time, named in its `ModelOutlet`; hats and things
/// to hold are models of their own, which hang on the bones of its `BoneParent`.
class DecorationChange : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<DecorationChange>& type)
    {
        type.Name("Game.DecorationChange").Base<engine::Component>();
    }
    void OnDestroyed() override;

    /// An id without a row changes nothing. What has to be loaded shows once it is there, unless another piece was
    /// chosen meanwhile.
    void RefreshEquipDisplay(DecorationType kind, int id);
    /// For a cat with pieces of its own: it no longer follows the player's.
    static void DecorateCat(engine::SceneObject& cat, const std::vector<int>& ids);

private:
    struct Piece {
        int id = 0;
        resources::UILoads::Handle load;
        engine::Ref<engine::SceneObject> model;
    };
    void ShowCloth(const std::string& name);
    engine::Task<> Place(DecorationType kind, int id);
    void TakeOff(Piece& piece);

    engine::Ref<engine::SceneObject> currentCloth;
    std::map<DecorationType, Piece> pieces;
};

/// Has a cat wear what the player has chosen, as long as it is active.
class DecorationChangeBind : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<DecorationChangeBind>& type)
    {
        type.Name("Game.DecorationChangeBind").Base<engine::Component>();
    }
    void OnEnabled() override;
    void OnDisabled() override { listeners.Clear(); }

private:
    core::MessageListeners listeners;
};

}  // namespace game
