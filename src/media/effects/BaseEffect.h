#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "media/effects/EffectData.h"
#include "resources/UILoads.h"

namespace media {

/// Where an effect is shown, and how it is sorted. Vectors that a type has no use for don't count.
struct EffectPlace {
    static constexpr int kTopLayer = -1;
    static constexpr int kAutomatic = -1;  ///< above the canvas that it lies on; elsewhere as its template says
    static constexpr int kOwn = -9999;     ///< as its template says

    glm::vec3 position{0}, rotation{0};            ///< below the parent; the rotation in degrees
    glm::vec3 target{0};                           ///< in the world: where it flies, or where a line ends
    float flyTime = 0;                             ///< seconds
    engine::Ref<engine::SceneObject> parent = {};  ///< none: a root that the module has for each type
    int layer = kTopLayer;                         ///< the id of a sorting layer; it counts with an order of its own
    int order = kAutomatic;
};

/// One effect that is shown: a copy of its template that goes when its time is up. All that is asked of it before that
/// has loaded holds afterwards. The effect module makes it.
class BaseEffect : public engine::TaskOwner {
public:
    BaseEffect(const EffectData& config, const EffectPlace& place) : UID(++s_uidCounter), Config(config), place(place)
    {
    }
    ~BaseEffect() override { Dispose(); }

    const int UID;  ///< from 1; no two have the same
    const EffectData Config;
    /// Called when it ends by itself. The effect may be destroyed inside.
    std::function<void()> onComplete;

    engine::Task<> Start();
    void SetPosition(const glm::vec3& position);  ///< below its parent
    void SetWorldPosition(const glm::vec3& position);
    void SetActive(bool on);
    void SetOrder(std::string_view layer, int order);
    void Stop() { Dispose(); }
    void Dispose();

    engine::SceneObject* Object() const { return object.Get(); }  ///< none while it loads
    bool Failed() const { return isMissing; }
    /// What it is shown on, or the effect itself, was destroyed by somebody else.
    bool IsLost() const { return !place.parent || (isLoaded && !object); }

protected:
    /// Its object stands in its place.
    virtual void Play();
    void Complete();

    const EffectPlace place;

private:
    void SetComponent();
    engine::Task<> EndLater();

    static inline int s_uidCounter = 0;
    resources::UILoads::Handle load;
    engine::Ref<engine::SceneObject> object;
    glm::vec3 m_pos = place.position;
    std::optional<glm::vec3> worldPosition;
    struct Sorting {
        std::string layer;
        int order;
    };
    std::optional<Sorting> sorting;
    bool m_isActive = true, isLoaded = false, isMissing = false, m_isDispose = false;
};

/// On the interface.
class UIEffect final : public BaseEffect {
public:
    using BaseEffect::BaseEffect;
};

/// Flies to its target with its head in front, and ends there.
class FlyEffect final : public BaseEffect {
public:
    using BaseEffect::BaseEffect;

private:
    void Play() override;
};

/// Stretched over the interface, from one point of the world to another. Its template is 256 units high.
class LineEffect final : public BaseEffect {
public:
    LineEffect(const EffectData& config, const EffectPlace& place, const glm::vec3& start)
        : BaseEffect(config, place), m_startPos(start)
    {
    }

private:
    void Play() override;
    const glm::vec3 m_startPos;
};

}  // namespace media
