/*
 * Holds the GLSL of both stages; its braces are doubled because a formatter fills in {0} and {1}.
 * The vertex stage takes vertices already in place or, with MOVING, builds them from a half size,
 * a rounding and three matrix rows: at a half size of 0.5 and a rounding of 0.1, a core of 1 gives
 * 0.4 and the normal adds the other 0.1. The outline pass then pushes them out along the normal.
 * The surface pass looks up the shadow map from 0.05 outside the surface, lest it shade itself.
 * `tint`, `outward` and `inShadowMap` lead to the fragment stage and need the same names there.
 */
#pragma once

#include <string_view>

namespace engine {

// The programs that draw solids. {0} stands for what tells them apart: PASS is a `SolidPass`, and MOVING means shapes
// that come with their place. {1} is the side of the shadow map in pixels.

inline constexpr std::string_view kSolidVertexCode = R"(#version 300 es
uniform mat4 _ToClip;
uniform mat4 _ToShadow;
uniform float _Outline;
uniform highp float _ShadowPart;
{0}
layout(location = 0) in vec3 core;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
#ifdef MOVING
layout(location = 3) in vec4 size;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
void Place(out vec3 position, out vec3 facing)
{{
    vec4 point = vec4(core * (size.xyz - size.w) + normal * size.w, 1.0);
    vec3 side = size.w > 0.0 ? normal : normalize(normal / size.xyz);
    position = vec3(dot(row0, point), dot(row1, point), dot(row2, point));
    facing = vec3(dot(row0.xyz, side), dot(row1.xyz, side), dot(row2.xyz, side));
}}
#else
void Place(out vec3 position, out vec3 facing)
{{
    position = core;
    facing = normal;
}}
#endif
flat out vec4 tint;
out vec3 outward;
out vec3 inShadowMap;
void main()
{{
    vec3 position, facing;
    Place(position, facing);
#if PASS == 2
    position += facing * _Outline;
    outward = facing;
#elif PASS == 1
    outward = facing;
    inShadowMap = (_ToShadow * vec4(position + facing * 0.05, 1.0)).xyz * 0.5 + 0.5;
    inShadowMap.xy *= _ShadowPart;
#endif
    tint = color;
    gl_Position = _ToClip * vec4(position, 1.0);
}})";

// If the four looks of the outer ring add up to 0 or 4, they agree and no more are taken;
// otherwise twelve are averaged, so rings of 2, 1 and 0 give 3 / 12 = 0.25. A `_ShadowPart` of 0
// leaves only the shading by the normal. `tint.a` is no opacity here: it blends from the plain
// colour at 0 to the shaded one at 1. `Cover` scales colour and alpha alike, as blending with
// multiplied alpha needs, and its 1e-5 prevents a division by zero.
inline constexpr std::string_view kSolidFragmentCode = R"(#version 300 es
precision highp float;
precision highp sampler2DShadow;
{0}
uniform sampler2DShadow _ShadowMap;
uniform vec3 _ToLight;
uniform vec3 _ToEye;
uniform vec3 _Shade;
uniform bool _Fades;
uniform highp float _ShadowPart;
flat in vec4 tint;
in vec3 outward;
in vec3 inShadowMap;
out vec4 result;
float LightOnRing(float radius)
{{
    vec2 side = vec2(radius, 0.4 * radius) * _ShadowPart / {1}.0;
    return texture(_ShadowMap, inShadowMap + vec3(side, 0.0)) + texture(_ShadowMap, inShadowMap - vec3(side, 0.0)) +
           texture(_ShadowMap, inShadowMap + vec3(-side.y, side.x, 0.0)) +
           texture(_ShadowMap, inShadowMap + vec3(side.y, -side.x, 0.0));
}}
// Three rings of four looks: enough steps that the edge of a shadow is soft. Away from the edges the outermost will do.
float Light()
{{
    float light = LightOnRing(4.0);
    if (light == 0.0 || light == 4.0) return light / 4.0;
    return (light + LightOnRing(2.7) + LightOnRing(1.4)) / 12.0;
}}
// How much of the pixel an outline covers. From its outer edge on the square of its slope grows evenly.
float Cover()
{{
    float slope = min(dot(normalize(outward), _ToEye), 0.0);
    float square = slope * slope;
    return clamp(square / max(length(vec2(dFdx(square), dFdy(square))), 1e-5), 0.0, 1.0);
}}
void main()
{{
#if PASS == 0
    result = vec4(1.0);
#elif PASS == 2
    result = vec4(tint.rgb * 0.34, 1.0) * (_Fades ? Cover() : 1.0);
#else
    vec3 normal = normalize(outward);
    float light = smoothstep(0.02, 0.16, dot(normal, _ToLight));
    if (light > 0.0 && _ShadowPart > 0.0) light *= Light();
    float rim = 1.0 - max(dot(normal, _ToEye), 0.0);
    float gleam = smoothstep(0.90, 1.0, dot(normal, normalize(_ToLight + _ToEye)));
    vec3 color = tint.rgb * mix(_Shade, vec3(1.0), light) + (0.10 * rim * rim * rim + 0.09 * gleam * light);
    result = vec4(mix(tint.rgb, color, tint.a), 1.0);
#endif
}})";

}  // namespace engine
