#pragma once

namespace engine {

struct InputEvent;

/// What lies above everything else that the program shows, such as the testers' console. One at a time; the rest of
/// the program can't tell that it is there.
class Overlay {
public:
    Overlay() { current = this; }
    Overlay(const Overlay&) = delete;
    virtual ~Overlay()
    {
        if (current == this) current = nullptr;
    }
    static Overlay* Find() { return current; }

    /// Hears each event before everybody else, and keeps it by returning true. Who got a press also gets its moves and
    /// its release.
    virtual bool Take(const InputEvent& event) = 0;
    /// Once a frame, after the layout, also when nobody will see the frame.
    virtual void Advance() = 0;
    /// Into the frame's picture, over all that was drawn.
    virtual void Draw() = 0;

private:
    static inline Overlay* current = nullptr;
};

}  // namespace engine
