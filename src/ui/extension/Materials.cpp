/*
 * Builds four shared materials from short pieces of shader code. Each piece defines Shade, which
 * gets the texel and the tint, multiplies them and changes the colour but not the alpha. An
 * accessor wraps its piece through Make at the first call and hands out the same material from
 * then on, so a uniform set on it shows on every picture that wears it.
 */
#include "ui/extension/Materials.h"

namespace ui {
namespace {

// The weights add up to 1, so white stays white, while pure red (1, 0, 0) becomes a grey of 0.30.
constexpr const char* kGray = R"(
vec4 Shade(vec4 texel, vec4 color) {
    vec4 c = texel * color;
    return vec4(vec3(dot(c.rgb, vec3(0.30, 0.59, 0.11))), c.a);
})";

constexpr const char* kMarkGray = R"(
vec4 Shade(vec4 texel, vec4 color) {
    vec4 c = texel * color;
    return vec4(dot(c.rgb, vec3(0.30, 0.59, 0.11)) * vec3(0.62, 0.58, 0.60), c.a);
})";

// Colour is capped at alpha, as premultiplied blending needs. At alpha 0.5 and _Bright 1.5, a
// channel of 0.4 would reach 0.6 and is held at 0.5.
constexpr const char* kLight = R"(
uniform float _Bright;
vec4 Shade(vec4 texel, vec4 color) {
    vec4 c = texel * color;
    return vec4(min(c.rgb * _Bright, vec3(c.a)), c.a);
})";

// The gleam runs across the screen, so that a picture put together from parts shines as one.
constexpr const char* kFlash = R"(
vec4 Shade(vec4 texel, vec4 color) {
    vec4 c = texel * color;
    float place = fract((gl_FragCoord.x + gl_FragCoord.y * 0.5) / 700.0 - _Time * 0.7);
    float gleam = smoothstep(0.0, 0.12, place) * smoothstep(0.24, 0.12, place);
    return vec4(mix(c.rgb, vec3(c.a), 0.15 + 0.5 * gleam), c.a);
})";

std::shared_ptr<engine::Material> Make(const char* name, const char* code)
{
    return std::make_shared<engine::Material>(std::make_shared<engine::Shader>(name, code));
}

}  // namespace

const std::shared_ptr<engine::Material>& Materials::Gray()
{
    static const auto material = Make("UIGray", kGray);
    return material;
}
const std::shared_ptr<engine::Material>& Materials::MarkGray()
{
    static const auto material = Make("UIMarkGray", kMarkGray);
    return material;
}
const std::shared_ptr<engine::Material>& Materials::Light()
{
    static const auto material = Make("UILight", kLight);
    return material;
}
const std::shared_ptr<engine::Material>& Materials::Flash()
{
    static const auto material = Make("UIFlash", kFlash);
    return material;
}

}  // namespace ui
