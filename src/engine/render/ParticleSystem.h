#pragma once

#include <vector>

#include "engine/assets/Sprite.h"
#include "engine/base/Random.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Many small pictures that are thrown out, fly and fade: steam, coins, sparks. Scaled time.
///
/// They start round the object and fly along its own y axis. Sizes and speeds count in units of the object's own place
/// when they start; from then on they fly free of it, unless `attached`.
class ParticleSystem final : public Renderer {
public:
    static void Describe(TypeBuilder<ParticleSystem>& type);

    /// From the start, with all systems below. Those that fly already end by themselves.
    void Play();
    /// No new ones; those that fly end by themselves.
    void Stop();
    bool IsPlaying() const { return emitting || !particles.empty(); }
    int Count() const { return int(particles.size()); }

    /// The first system on an object or below starts again, with all below it. None: nothing happens.
    static void Restart(const SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;
    void LateUpdate() override;
    void Draw(Batch& batch, const View& view) const override;

private:
    struct Particle {
        glm::vec3 position, velocity;
        float angle, spin, flip, size, age, lifetime;
    };
    void Begin();
    void Emit(float passed);
    void Throw();
    void Move(float passed);
    glm::vec4 ColorAt(float share) const;

    std::shared_ptr<Sprite> sprite;  ///< none: a soft dot
    float duration = 1;
    bool loops = false;
    bool playsByItself = true;
    float rate = 10;  ///< for each second
    int burst = 0;    ///< at once, at the start and with each loop
    float delay = 0;
    int most = 200;

    // From … to: each particle gets a value between them.
    glm::vec2 lifetime{1}, speed{1}, size{0.2f}, angle{0}, spin{0};
    glm::vec2 flip{0};  ///< turns each second about their upright axis, as a coin shows its edge
    glm::vec3 area{0};  ///< size of the box in which they start
    float spread = 0;   ///< by how many degrees their directions differ from the axis
    float gravity = 0;  ///< down, in world units per second²
    float drag = 0;     ///< share of the speed that is lost each second
    bool attached = false;

    glm::vec4 color{1}, endColor{1, 1, 1, 0};
    float fadeIn = 0;   ///< share of the life
    float fadeOut = 0;  ///< the same at its end
    float endSize = 1;  ///< times the size at the start

    bool emitting = false;
    float time = 0, owed = 0;
    Random random{1};
    std::vector<Particle> particles;
};

}  // namespace engine
