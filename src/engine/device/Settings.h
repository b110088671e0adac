#pragma once

#include <array>
#include <cstdint>

#include <glm/glm.hpp>

#include "engine/base/Single.h"

namespace engine {

/// What the program is configured for, whatever it runs on: it decides names and folders. Whether fingers or a mouse
/// are to be read is another question: `Input::IsTouchDevice`.
enum class Platform { Android, IOS, WebGL, OSX, Windows };

enum class ShadowMode { ShadowMask, DistanceShadowMask };
enum class Shadows { Off, Hard, All };
enum class ShadowResolution { Low, Medium, High, VeryHigh };

/// Which layers' bodies may meet; all of them at first.
class CollisionMatrix {
public:
    CollisionMatrix() { rows.fill(~0u); }
    bool Collide(int layer, int other) const { return rows.at(layer) >> other & 1; }
    void SetCollide(int layer, int other, bool on)
    {
        Set(layer, other, on);
        Set(other, layer, on);
    }

private:
    void Set(int layer, int other, bool on)
    {
        const std::uint32_t bit = 1u << other;
        rows.at(layer) = on ? rows.at(layer) | bit : rows.at(layer) & ~bit;
    }
    std::array<std::uint32_t, 32> rows;
};

/// Settings that games make and read back. Apart from the platform nothing here follows them: there is one quality of
/// drawing, and nothing falls.
struct Settings : Single<Settings> {
    Platform platform = Platform::Android;

    int qualityLevel = 0;
    int pixelLights = 0;
    ShadowMode shadowMode = ShadowMode::ShadowMask;
    Shadows shadows = Shadows::Off;
    ShadowResolution shadowResolution = ShadowResolution::Low;
    float shadowDistance = 50;
    float shadowNearPlaneOffset = 3;
    bool depthTexture = false;  ///< whether the scene's camera should make one

    glm::vec3 gravity{0, -9.81f, 0};
    float sleepThreshold = 0.005f;
    CollisionMatrix collisions;
};

}  // namespace engine
