#pragma once

#include "engine/render/Solid.h"
#include "engine/scene/Component.h"

namespace engine {

/// One part of a model: a soft solid of some size and colour that stands, turns and scales with its object.
class SolidPart final : public Component {
public:
    static void Describe(TypeBuilder<SolidPart>& type);

    Solid GetSolid() const { return solid; }
    const glm::vec3& Size() const { return size; }
    const glm::vec4& Color() const { return color; }
    void SetSolid(Solid value) { solid = value, Changed(); }
    void SetSize(const glm::vec3& value) { size = value, Changed(); }
    void SetColor(const glm::vec4& value) { color = value, Changed(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class SolidScene;
    void Changed() { restedFrames = 0; }
    SolidShape Shape() const;

    Solid solid = Solid::Ball;
    glm::vec3 size{1};
    float rounding = 0.05f;
    glm::vec4 color{1};
    bool twoTones = true, outline = true, shadow = true;

    std::uint32_t placeVersion = 0;
    int restedFrames = 0;  ///< since it or its place last changed
    bool merged = false;
};

}  // namespace engine
