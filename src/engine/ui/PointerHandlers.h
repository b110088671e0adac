#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// What an object learns of a finger, or of the held left mouse button, which is the same to it. Code may make one.
struct PointerEvent {
    int finger = 0;
    glm::vec2 position{0};  ///< in pixels from the bottom left
    glm::vec2 delta{0};     ///< since the last frame
    glm::vec2 pressPosition{0};
    glm::vec2 wheel{0};
    float held = 0;            ///< seconds since the press, however long the frames between
    Ref<SceneObject> target;   ///< the topmost object under the pointer
    Ref<SceneObject> pressed;  ///< who was told of the press and not yet of its end
    Ref<SceneObject> dragged;  ///< who takes the drag, if it becomes one
    bool dragging = false;
};

struct SelectionEvent {
    Ref<SceneObject> selected;
};

struct MoveEvent {
    Ref<SceneObject> selected;
    glm::vec2 direction{0};  ///< of an arrow key
};

// What components implement to hear of the pointer. Each kind goes to the nearest object, from the topmost one under
// the pointer upward, that has an enabled component for it, and there to all of them.

class HoverHandler {
public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(const PointerEvent& event) {}
    virtual void OnPointerExit(const PointerEvent& event) {}  ///< also after each release
};

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const PointerEvent& event) {}
    virtual void OnPointerUp(const PointerEvent& event) {}  ///< wherever the pointer is by then
};

/// Pressed and released on the same object, and no other object has taken it for a drag.
class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnDragPossible(const PointerEvent& event) {}  ///< pressed on it or on something that it carries
    virtual void OnBeginDrag(const PointerEvent& event) {}
    virtual void OnDrag(const PointerEvent& event) {}
    virtual void OnEndDrag(const PointerEvent& event) {}
};

class DropHandler {
public:
    virtual ~DropHandler() = default;
    virtual void OnDrop(const PointerEvent& event) = 0;
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void OnWheel(const PointerEvent& event) = 0;
};

/// A press selects the nearest object that has one. What follows goes to the selected object alone.
class SelectHandler {
public:
    virtual ~SelectHandler() = default;
    virtual void OnSelect(const SelectionEvent& event) {}
    virtual void OnDeselect(const SelectionEvent& event) {}
    virtual void OnUpdateSelected(const SelectionEvent& event) {}  ///< each frame
};

class MoveHandler {
public:
    virtual ~MoveHandler() = default;
    virtual void OnMove(const MoveEvent& event) = 0;
};

class SubmitHandler {
public:
    virtual ~SubmitHandler() = default;
    virtual void OnSubmit(const SelectionEvent& event) = 0;
};

}  // namespace engine
