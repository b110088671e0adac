/*
 * Throws out particles over time, moves them and draws them as quads that face the camera. Begin
 * sets the clock to minus the delay; from then on LateUpdate moves what flies, then lets Emit call
 * Throw for bursts and for the steady rate. Draw only reads the particles and turns their age into
 * size, colour and width. They are kept in world space, or in the object's own if `attached`, and
 * Throw and Draw must agree on that.
 */
#include "engine/render/ParticleSystem.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// A round spot that fades towards its edge.
const Texture& SoftDot()
{
    // Built once, at first use. Pixels 0 to 63 map to -1 to 1; halfway out `inwards` is 0.5 and
    // alpha 127. The curve 3t² - 2t³ is level at both ends, so no rim shows.
    static const Texture dot = [] {
        constexpr int size = 64;
        std::vector<std::uint8_t> alpha(size * size);
        for (int i = 0; i < size * size; ++i) {
            const glm::vec2 fromMiddle = glm::vec2(i % size, i / size) / (size * 0.5f - 0.5f) - 1.0f;
            const float inwards = std::clamp(1 - glm::length(fromMiddle), 0.0f, 1.0f);
            alpha[i] = std::uint8_t(255 * inwards * inwards * (3 - 2 * inwards));
        }
        Texture texture(size, size, Texture::Format::Alpha);
        texture.Write({0, 0, size, size}, alpha);
        return texture;
    }();
    return dot;
}

/// How much of its width something shows that flips so often; a coin's edge is never quite nothing.
float WidthAfter(float flips)
{
    // After 0.25 flips the cosine is 0 and the width stays at 0.18; after 0.5 the absolute value
    // gives full width again.
    constexpr float kEdge = 0.18f;
    return std::max(std::abs(std::cos(glm::radians(360 * flips))), kEdge);
}

}  // namespace

void ParticleSystem::Describe(TypeBuilder<ParticleSystem>& type)
{
    using P = ParticleSystem;
    type.Name("Engine.ParticleSystem").Base<Renderer>().Field<&P::sprite>("sprite").Field<&P::duration>("duration");
    type.Field<&P::loops>("loops").Field<&P::playsByItself>("playsByItself").Field<&P::rate>("rate");
    type.Field<&P::burst>("burst").Field<&P::delay>("delay").Field<&P::most>("most");
    type.Field<&P::lifetime>("lifetime").Field<&P::speed>("speed").Field<&P::size>("size");
    type.Field<&P::angle>("angle").Field<&P::spin>("spin").Field<&P::flip>("flip");
    type.Field<&P::area>("area").Field<&P::spread>("spread");
    type.Field<&P::gravity>("gravity").Field<&P::drag>("drag").Field<&P::attached>("attached");
    type.Field<&P::color>("color").Field<&P::endColor>("endColor").Field<&P::fadeIn>("fadeIn");
    type.Field<&P::fadeOut>("fadeOut").Field<&P::endSize>("endSize");
}

void ParticleSystem::Play()
{
    for (ParticleSystem* system : GetObject().GetComponentsBelow<ParticleSystem>()) system->Begin();
}

void ParticleSystem::Restart(const SceneObject& object)
{
    if (auto* first = object.GetComponentBelow<ParticleSystem>()) first->Play();
}

void ParticleSystem::Stop()
{
    for (ParticleSystem* system : GetObject().GetComponentsBelow<ParticleSystem>()) system->emitting = false;
}

void ParticleSystem::OnEnabled()
{
    Renderer::OnEnabled();
    random.Seed(Id());
    if (playsByItself) Begin();
}

void ParticleSystem::OnDisabled()
{
    Renderer::OnDisabled();
    emitting = false;
    particles.clear();
}

void ParticleSystem::Begin()
{
    emitting = true;
    // A negative time counts the delay down; Emit throws nothing before it reaches 0.
    time = -delay;
    owed = 0;
}

void ParticleSystem::LateUpdate()
{
    if (!IsPlaying()) return;
    // Moves first, so that new particles are drawn at their start with age 0.
    Move(Clock::Delta());
    if (emitting) Emit(Clock::Delta());
}

void ParticleSystem::Emit(float passed)
{
    if (passed == 0) return;  // while time stands still it would begin again with each frame
    const float before = time;
    time += passed;
    if (time < 0) return;
    const auto throwBurst = [&] {
        for (int i = 0; i < burst; ++i) Throw();
    };
    if (before <= 0) throwBurst();
    // Only time after the delay counts: from -0.05 to 0.05 at rate 10 adds 0.5. The fraction stays
    // owed for later frames.
    owed += rate * (time - std::max(before, 0.0f));
    for (; owed >= 1; --owed) Throw();
    if (time < duration) return;
    emitting = loops;
    // Keeps what ran over: 1.03 with a duration of 1 goes on at 0.03. With a duration of 0 fmod
    // would give NaN.
    time = duration > 0 ? std::fmod(time, duration) : 0;
    if (loops) throwBurst();
}

void ParticleSystem::Throw()
{
    // Emit counts a particle as thrown even if it is dropped here, so a full system builds up no
    // debt.
    if (int(particles.size()) >= most) return;
    const auto between = [&](const glm::vec2& range) { return random.Range(range.x, range.y); };
    const glm::vec3 start(random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f));
    // The root spreads directions about evenly over the cone; without it they would crowd round
    // the axis.
    const float aside = glm::radians(spread) * std::sqrt(random.Unit()), round = random.Range(0.0f, 6.2831853f);
    const glm::vec3 direction(std::sin(aside) * std::cos(round), std::cos(aside), std::sin(aside) * std::sin(round));
    // Applied either here or in Draw; in both, the object's scale would count twice.
    const glm::mat4 place = attached ? glm::mat4(1) : GetTransform().Matrix();
    // The initializers run from top to bottom, so their order settles which random number goes
    // where. The least lifetime of 0.01 keeps Draw from dividing by 0.
    particles.push_back({.position = place * glm::vec4(start * area, 1),
                         .velocity = glm::mat3(place) * direction * between(speed),
                         .angle = between(angle),
                         .spin = between(spin),
                         .flip = between(flip),
                         .size = between(size) * glm::length(place[0]),
                         .age = 0,
                         .lifetime = std::max(between(lifetime), 0.01f)});
}

void ParticleSystem::Move(float passed)
{
    // Exponential, so two steps of half the time keep the same share as one, whatever the frame
    // rate. A drag of 1 leaves about 0.37 after a second.
    const float kept = std::exp(-drag * passed);
    for (Particle& particle : particles) {
        particle.age += passed;
        particle.velocity = particle.velocity * kept - glm::vec3(0, gravity * passed, 0);
        particle.position += particle.velocity * passed;
        particle.angle += particle.spin * passed;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

glm::vec4 ParticleSystem::ColorAt(float share) const
{
    glm::vec4 now = glm::mix(color, endColor, share);
    // With `fadeIn` 0.2 and share 0.1 alpha is halved. A fade of 0 fails its test, so nothing is
    // divided by 0.
    if (share < fadeIn) now.a *= share / fadeIn;
    if (1 - share < fadeOut) now.a *= (1 - share) / fadeOut;
    return now;
}

void ParticleSystem::Draw(Batch& batch, const View& view) const
{
    const Texture& picture = sprite && sprite->GetTexture() ? *sprite->GetTexture() : SoftDot();
    const glm::vec4 uv = sprite ? sprite->Coordinates() : glm::vec4(0, 0, 1, 1);
    const glm::mat4 place = attached ? GetTransform().Matrix() : glm::mat4(1);
    // The transpose of a rotation is its inverse, so columns 0 and 1 are the camera's right and up
    // in world space.
    const glm::mat3 camera = glm::transpose(glm::mat3(view.toCamera));
    const float scale = glm::length(place[0]);
    std::vector<Vertex> corners;
    corners.reserve(particles.size() * 4);
    for (const Particle& particle : particles) {
        const float share = particle.age / particle.lifetime;
        const float half = particle.size * scale * glm::mix(1.0f, endSize, share) * 0.5f;
        const float turn = glm::radians(particle.angle);
        // Only `right` is narrowed, so a flip turns the quad about its own upright axis, tilted by
        // `angle`.
        const glm::vec3 right =
            (camera[0] * std::cos(turn) + camera[1] * std::sin(turn)) * half * WidthAfter(particle.flip * particle.age);
        const glm::vec3 up = (camera[1] * std::cos(turn) - camera[0] * std::sin(turn)) * half;
        const glm::vec3 middle(place * glm::vec4(particle.position, 1));
        const Color32 tint = ToColor32(ColorAt(share));
        corners.push_back({middle - right - up, {uv.x, uv.y}, tint});
        corners.push_back({middle + right - up, {uv.z, uv.y}, tint});
        corners.push_back({middle + right + up, {uv.z, uv.w}, tint});
        corners.push_back({middle - right + up, {uv.x, uv.w}, tint});
    }
    batch.DrawQuads({&picture, SharedMaterial().get()}, corners);
}

}  // namespace engine
