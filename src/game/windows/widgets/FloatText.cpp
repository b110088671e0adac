#include "game/windows/widgets/FloatText.h"

namespace game {

bool FloatText::DoMove(float lift)
{
    this->lift = lift;
    const bool isRoundOver = ++current > characters;
    if (isRoundOver) current = 0;
    MarkDirty();
    return isRoundOver;
}

void FloatText::Build(engine::VertexList& mesh)
{
    Label::Build(mesh);
    characters = static_cast<int>(mesh.vertices.size()) / 4;
    const auto raise = [&](int character, float height) {
        if (character < 1 || character > characters) return;
        for (int corner = 0; corner < 4; ++corner) mesh.vertices[(character - 1) * 4 + corner].position.y += height;
    };
    raise(current, lift);
    raise(current - 1, lift / 2);
}

}  // namespace game
