#include "engine/render/Material.h"

#include <fmt/format.h>

namespace engine {
namespace {

constexpr std::string_view kVertexCode = R"(#version 300 es
uniform mat4 _ToClip;
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;
out vec2 uv;
out vec4 tint;
void main()
{
    gl_Position = _ToClip * vec4(vertexPosition, 1.0);
    uv = vertexUv;
    tint = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
})";

constexpr std::string_view kFragmentCode = R"(#version 300 es
precision highp float;
uniform sampler2D _MainTex;
uniform float _Time;
in vec2 uv;
in vec4 tint;
out vec4 result;
#line 1
{}
void main()
{{
    result = Shade(texture(_MainTex, uv), tint);
    {}
}})";

constexpr const char* kPlainCode = "vec4 Shade(vec4 texel, vec4 color) { return texel * color; }";

std::map<std::string, std::shared_ptr<Shader>, std::less<>>& Registered()
{
    static std::map<std::string, std::shared_ptr<Shader>, std::less<>> shaders{
        {Shader::Plain()->Name(), Shader::Plain()}, {Shader::Glow()->Name(), Shader::Glow()}};
    return shaders;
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
    const std::string name = shader->Name();
    Registered().insert_or_assign(name, std::move(shader));
}

std::shared_ptr<Shader> Shader::Find(std::string_view name)
{
    const auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second;
}

const ShaderProgram& Shader::Program(bool cutting) const
{
    ShaderProgram& program = programs[cutting];
    if (!program && !broken) {
        const char* cut = cutting ? "if (result.a < 0.5) discard;" : "";
        broken = !program.Build(name, kVertexCode, fmt::format(kFragmentCode, code, cut));
    }
    return broken ? Plain()->Program(cutting) : program;
}

void Material::SetTexture(std::string_view name, std::shared_ptr<Texture> texture)
{
    textures.insert_or_assign(std::string(name), std::move(texture));
}

glm::vec4 Material::GetVector(std::string_view name) const
{
    const auto found = vectors.find(name);
    return found == vectors.end() ? glm::vec4(0) : found->second;
}

std::shared_ptr<Texture> Material::GetTexture(std::string_view name) const
{
    const auto found = textures.find(name);
    return found == textures.end() ? nullptr : found->second;
}

}  // namespace engine
