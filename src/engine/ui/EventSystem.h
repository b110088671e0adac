#pragma once

#include <vector>

#include "engine/device/Input.h"
#include "engine/ui/PointerHandlers.h"

namespace engine {

/// Tells the objects on all canvases what the pointer and the keys do to them. Without an enabled one nothing on a
/// canvas can be operated.
///
/// A press sends enter, then down; its end sends up, click, drop, end drag and exit. The topmost graphic that takes the
/// pointer covers what lies under it.
class EventSystem final : public Component {
public:
    static void Describe(TypeBuilder<EventSystem>& type);

    /// The enabled one; none if there is none.
    static EventSystem* Current();

    SceneObject* Selected() const { return selected.Get(); }
    void Select(SceneObject* object);  ///< none: nothing is selected

    /// The frame loop's step, after the input of the frame is known.
    static void Step();

    void OnEnabled() override;
    /// Ends all presses without a click.
    void OnDisabled() override;

private:
    struct Press {
        PointerEvent event;
        double begun = 0;  ///< by the device's clock
        Ref<SceneObject> entered;
        Ref<SceneObject> clickable;
    };

    void FollowTouches();
    void FollowWheel();
    void FollowKeys();
    void Begin(Press& press);
    void Move(Press& press) const;
    static void BeginDrag(Press& press);
    static void End(Press& press);
    static void Cancel(Press& press);
    static void Enter(Press& press, SceneObject* object);

    float dragThreshold = 10;  // pixels
    Ref<SceneObject> selected;
    std::vector<Press> presses;
};

}  // namespace engine
