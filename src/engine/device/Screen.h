#pragma once

#include <glm/glm.hpp>

#include "engine/base/Single.h"

namespace engine {

/// The picture that the program draws, in pixels. In a wide window it is narrower than the window.
class Screen : public Single<Screen> {
public:
    static int Width() { return Get().size.x; }
    static int Height() { return Get().size.y; }
    static glm::ivec2 Size() { return Get().size; }
    static float Density() { return Get().density; }  ///< dots per inch; 0 if unknown

    static bool StaysAwake() { return Get().awake; }
    static void SetStaysAwake(bool on) { Get().awake = on; }

    void Resize(glm::ivec2 pixels) { size = pixels; }
    void SetDensity(float dotsPerInch) { density = dotsPerInch; }

private:
    glm::ivec2 size{1080, 1920};
    float density = 0;
    bool awake = false;
};

}  // namespace engine
