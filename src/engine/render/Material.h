#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/render/ShaderProgram.h"
#include "engine/render/Texture.h"

namespace engine {

enum class Blend {
    Normal,  ///< covers what lies behind it by its alpha
    Add,     ///< adds its light to what lies behind it
};

/// How a surface gets its colour: a few lines of GLSL ES 3 that define
///
///     vec4 Shade(vec4 texel, vec4 color)
///
/// from the pixel of the drawn picture and the colour of the vertex to the result. In all three, red, green and blue
/// are multiplied by alpha already. The lines may declare floats, vectors and textures (`uniform float _Bright;`), to
/// which a material gives values; `uv` is the place in the drawn picture, `ScreenPlace()` that in the whole view, both
/// from (0, 0) to (1, 1); `_Time` is the scaled time in seconds.
class Shader {
public:
    Shader(std::string name, std::string code, Blend blend = Blend::Normal);

    const std::string& Name() const { return name; }
    Blend BlendMode() const { return blend; }
    const std::string& Code() const { return code; }

    /// The texture times the colour: what is drawn without a material.
    static const std::shared_ptr<Shader>& Plain();
    /// The same, adding its light.
    static const std::shared_ptr<Shader>& Glow();

    /// Materials in files name their shader. Each layer adds its own at start-up; a new one takes the place of an old
    /// one of that name. Absent = null.
    static void Register(std::shared_ptr<Shader> shader);
    static std::shared_ptr<Shader> Find(std::string_view name);
    static std::vector<std::shared_ptr<Shader>> All();

    /// What every shader reads that declares a texture of this name, unless its material has one. It isn't kept.
    static void SetForAll(std::string_view name, const std::shared_ptr<const Texture>& texture);
    static std::shared_ptr<const Texture> FindForAll(std::string_view name);

    /// For those who draw. One that doesn't compile costs a log line and draws as the plain one. `cutting` leaves out
    /// what is less than half opaque.
    const ShaderProgram& Program(bool cutting = false) const;

private:
    std::string name;
    std::string code;
    Blend blend;
    mutable ShaderProgram programs[2];
    mutable bool broken = false;
};

/// A shader with its values. It may be shared: a value then changes for all who show it. `std::make_shared<Material>(
/// shared)` is a copy of one's own.
class Material : public Asset {
public:
    static void Describe(TypeBuilder<Material>& type);

    Material() = default;
    explicit Material(std::shared_ptr<Shader> shader) : shader(std::move(shader)) {}

    const Shader& GetShader() const;  ///< the plain one if there is none of its name

    void SetFloat(std::string_view name, float value) { floats.insert_or_assign(std::string(name), value); }
    void SetTexture(std::string_view name, std::shared_ptr<Texture> texture);

    /// Values that were never set are 0 or none.
    float GetFloat(std::string_view name) const;
    glm::vec4 GetVector(std::string_view name) const;
    std::shared_ptr<Texture> GetTexture(std::string_view name) const;

private:
    template <class T>
    using Values = std::map<std::string, T, std::less<>>;

    std::string shaderName;
    mutable std::shared_ptr<Shader> shader;  ///< found by its name when first drawn
    Values<float> floats;
    Values<glm::vec4> vectors;
    Values<std::shared_ptr<Texture>> textures;
};

}  // namespace engine
