#include "app/Finger.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace app {

void Finger::AddActions(engine::Actions& actions)
{
    actions.Add({"press", "X Y [SECONDS [X Y]]: touches the picture there, for so long, while moving to …",
                 [this](const auto& arguments) { Press(arguments); }});
}

void Finger::Press(const std::vector<std::string>& arguments)
{
    std::vector<float> numbers;
    for (const std::string& argument : arguments)
        if (const auto number = engine::ParseFloat(argument)) numbers.push_back(*number);
    if (numbers.size() < 2 || numbers.size() != arguments.size())
        return engine::Log::Error("press needs at least two numbers, and nothing else");
    constexpr float kTap = 0.1f;
    from = to = {numbers[0], numbers[1]};
    seconds = numbers.size() > 2 ? numbers[2] : kTap;
    if (numbers.size() > 4) to = {numbers[3], numbers[4]};
    began = engine::Clock::Unscaled();
}

void Finger::Play(engine::FrameInput& frame)
{
    using Kind = engine::InputEvent::Kind;
    if (!began) return;
    const double passed = engine::Clock::Unscaled() - *began;
    glm::vec2 place = glm::mix(from, to, seconds > 0 ? static_cast<float>(std::min(passed / seconds, 1.0)) : 1.0f);
    place.y = static_cast<float>(frame.screen.y) - place.y;
    frame.events.push_back({.kind = Kind::MouseMove, .position = place});
    if (!isDown) {
        frame.events.push_back({.kind = Kind::MouseDown, .position = place});
        isDown = true;
    } else if (passed >= seconds) {
        frame.events.push_back({.kind = Kind::MouseUp, .position = place});
        isDown = false;
        began.reset();
    }
}

}  // namespace app
