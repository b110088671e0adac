#pragma once

#include "engine/ui/Label.h"

namespace game {

/// A text whose letters hop one after the other.
class FloatText final : public engine::Label {
public:
    static void Describe(engine::TypeBuilder<FloatText>& type) { type.Name("Game.FloatText").Base<engine::Label>(); }
    /// On to the next letter. True once all have hopped: then none is in the air.
    bool DoMove(float lift);

protected:
    void Build(engine::VertexList& mesh) override;

private:
    int current = 0;  ///< counted from 1
    int characters = 0;
    float lift = 0;
};

}  // namespace game
