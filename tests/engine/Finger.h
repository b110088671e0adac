#pragma once

#include "engine/device/Input.h"

/// A finger on the screen, which is the left mouse button. Whatever it does takes a frame of the stage that has it.
class Finger {
public:
    using Kind = engine::InputEvent::Kind;

    void Press(glm::vec2 at) { Act(Kind::MouseDown, at); }
    void MoveTo(glm::vec2 to) { Act(Kind::MouseMove, to); }
    void Release(glm::vec2 at) { Act(Kind::MouseUp, at); }
    void Click(glm::vec2 at)
    {
        Press(at);
        Release(at);
    }

protected:
    ~Finger() = default;

private:
    virtual void Act(Kind what, glm::vec2 place) = 0;
};
