/*
 * Holds the shaders by name, builds their programs, and keeps the values that materials give them.
 * A shader's code is only a `Shade` function, which `Shader::Program` sets into a common frame
 * when it is first needed. A material finds its shader by name through `GetShader`. Failures on
 * either way end at the plain shader, so drawing goes on.
 */
#include "engine/render/Material.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

namespace engine {
namespace {

// Colours leave here multiplied by their alpha: red at half alpha becomes (0.5, 0, 0, 0.5).
// `onScreen` takes w along, so that `ScreenPlace` can divide at each pixel.
constexpr std::string_view kVertexCode = R"(#version 300 es
uniform mat4 _ToClip;
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;
out vec2 uv;
out vec4 tint;
out vec3 onScreen;
void main()
{
    gl_Position = _ToClip * vec4(vertexPosition, 1.0);
    onScreen = gl_Position.xyw;
    uv = vertexUv;
    tint = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
})";

constexpr std::string_view kFragmentCode = R"(#version 300 es
precision highp float;
uniform sampler2D _MainTex;
uniform float _Time;
in vec2 uv;
in vec4 tint;
in vec3 onScreen;
out vec4 result;
vec2 ScreenPlace() {{ return onScreen.xy / onScreen.z * 0.5 + 0.5; }}
#line 1
{}
void main()
{{
    result = Shade(texture(_MainTex, uv), tint);
    {}
}})";

// Other shaders must define `Shade` with these same parameters, as the frame calls it. Plain and
// Glow share this code and differ only in how they blend.
constexpr const char* kPlainCode = "vec4 Shade(vec4 texel, vec4 color) { return texel * color; }";

// Made at the first call, so shaders can be registered while other statics are still being set up.
std::map<std::string, std::shared_ptr<Shader>, std::less<>>& Registered()
{
    static std::map<std::string, std::shared_ptr<Shader>, std::less<>> shaders{
        {Shader::Plain()->Name(), Shader::Plain()}, {Shader::Glow()->Name(), Shader::Glow()}};
    return shaders;
}

// Held weakly: whoever sets a texture for all must keep it alive, or `FindForAll` gives null.
std::map<std::string, std::weak_ptr<const Texture>, std::less<>>& TexturesForAll()
{
    static std::map<std::string, std::weak_ptr<const Texture>, std::less<>> textures;
    return textures;
}

template <class Map>
typename Map::mapped_type ValueIn(const Map& values, std::string_view name, typename Map::mapped_type absent)
{
    const auto found = values.find(name);
    return found == values.end() ? absent : found->second;
}

}  // namespace

Shader::Shader(std::string name, std::string code, Blend blend)
    : name(std::move(name)), code(std::move(code)), blend(blend)
{
}

const std::shared_ptr<Shader>& Shader::Plain()
{
    static const auto plain = std::make_shared<Shader>("Plain", kPlainCode);
    return plain;
}

const std::shared_ptr<Shader>& Shader::Glow()
{
    static const auto glow = std::make_shared<Shader>("Glow", kPlainCode, Blend::Add);
    return glow;
}

void Shader::Register(std::shared_ptr<Shader> shader)
{
    // Copied first, because the pointer is moved away in the next call. A shader of the same name
    // is replaced, but a material that has already found the old one keeps it.
    const std::string name = shader->Name();
    Registered().insert_or_assign(name, std::move(shader));
}

std::shared_ptr<Shader> Shader::Find(std::string_view name) { return ValueIn(Registered(), name, nullptr); }

std::vector<std::shared_ptr<Shader>> Shader::All()
{
    std::vector<std::shared_ptr<Shader>> all;
    for (const auto& [name, shader] : Registered()) all.push_back(shader);
    return all;
}

void Shader::SetForAll(std::string_view name, const std::shared_ptr<const Texture>& texture)
{
    TexturesForAll().insert_or_assign(std::string(name), texture);
}

std::shared_ptr<const Texture> Shader::FindForAll(std::string_view name)
{
    return ValueIn(TexturesForAll(), name, {}).lock();
}

const ShaderProgram& Shader::Program(bool cutting) const
{
    // One program for each way of drawing, with and without cutting.
    ShaderProgram& program = programs[cutting];
    // One failed build marks the whole shader as broken, so it isn't tried again each frame and
    // both variants fall back to Plain.
    if (!program && !broken) {
        // An alpha of 0.5 stays and 0.49 goes, the same half that `Batch` sets for masks.
        const char* cut = cutting ? "if (result.a < 0.5) discard;" : "";
        broken = !program.Build(name, kVertexCode, fmt::format(kFragmentCode, code, cut));
    }
    return broken ? Plain()->Program(cutting) : program;
}

void Material::Describe(TypeBuilder<Material>& type)
{
    type.Name("Engine.Material").Base<Asset>().Field<&Material::shaderName>("shader");
    type.Field<&Material::floats>("floats").Field<&Material::vectors>("vectors").Field<&Material::textures>("textures");
}

const Shader& Material::GetShader() const
{
    // Looked up once and then kept. A missing shader is therefore reported only the first time,
    // since Plain takes its place; an empty name means Plain without a report.
    if (!shader) shader = Shader::Find(shaderName);
    if (!shader && !shaderName.empty()) Log::Error("material {}: there is no shader {}", Name(), shaderName);
    if (!shader) shader = Shader::Plain();
    return *shader;
}

void Material::SetTexture(std::string_view name, std::shared_ptr<Texture> texture)
{
    textures.insert_or_assign(std::string(name), std::move(texture));
}

// A value that was never set reads as zero, and a texture as null, without a message.
float Material::GetFloat(std::string_view name) const { return ValueIn(floats, name, 0.0f); }
glm::vec4 Material::GetVector(std::string_view name) const { return ValueIn(vectors, name, glm::vec4(0)); }
std::shared_ptr<Texture> Material::GetTexture(std::string_view name) const { return ValueIn(textures, name, {}); }

}  // namespace engine
