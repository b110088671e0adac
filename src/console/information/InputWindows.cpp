/*
 * Shows what the input devices and sensors report, one window to a subject. Keys, pointer and
 * touches come from the engine's input state; location, acceleration, gyroscope and compass come
 * from the Sensors port. Where a sensor can be switched, the window first draws the two buttons
 * and applies a press, then reads the state, so the rows below already show its effect. The on and
 * off states live in Sensors, not in the windows.
 */
#include "console/information/InputWindows.h"

#include <fmt/format.h>

#include "console/information/Sensors.h"
#include "core/Ports.h"
#include "engine/device/Input.h"
#include "engine/device/Machine.h"

namespace console {
namespace {

// Hands out a reference, so that what the windows write to the switches stays in the shared
// object.
Sensors& TheSensors() { return core::Port<Sensors>::Get(); }

/// True or false for what was pressed, nothing otherwise.
std::optional<bool> DrawSwitch()
{
    // Named so that it lives until the function returns and both buttons fall within its life.
    const auto row = Gui::Row({0, 0});
    // Both buttons are drawn before either result is tested. Calling them inside the condition
    // below would skip Disable in the pass in which Enable is pressed.
    const bool on = Gui::Button("Enable"), off = Gui::Button("Disable");
    return on || off ? std::optional(on) : std::nullopt;
}

// Puts a separator before an item if there is text already, so two items give "a; b" and an empty
// list gives an empty string. The writer must return a std::string, because the separator is a
// plain character pointer and can't be added to another one.
template <class Items, class Write>
std::string Join(const Items& items, Write write)
{
    std::string text;
    for (const auto& item : items) text += (text.empty() ? "" : "; ") + write(item);
    return text;
}

}  // namespace

void InputSummaryInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Summary Information", [] {
        const engine::InputState& input = engine::Input::Get().Device();
        DrawInfoRow("Back Button Leaves App", false);
        DrawInfoRow("Device Orientation", "Portrait");
        DrawInfoRow("Mouse Present", engine::Machine::HasMouse());
        // The pointer has no depth; zero fills the third component.
        DrawInfoRow("Mouse Position", glm::vec3(input.pointer, 0));
        DrawInfoRow("Mouse Scroll Delta", input.wheel);
        // Keys and pointer buttons both count, so a held mouse button alone makes this true.
        DrawInfoRow("Any Key", input.keysHeld.any() || input.buttonsHeld.any());
        DrawInfoRow("Any Key Down", input.keysDown.any() || input.buttonsDown.any());
        DrawInfoRow("Input String", input.typed);
        DrawInfoRow("IME Is Selected", false);
        DrawInfoRow("IME Composition Mode", "Auto");
        DrawInfoRow("Compensate Sensors", false);
        DrawInfoRow("Composition Cursor Position", glm::vec2(0));
        DrawInfoRow("Composition String", "");
    });
}

void InputTouchInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Touch Information", [] {
        const std::vector<engine::Touch>& touches = engine::Input::Get().Device().touches;
        DrawInfoRow("Touch Supported", engine::Input::IsTouchDevice());
        DrawInfoRows({"Touch Pressure Supported", "Stylus Touch Supported"}, false);
        DrawInfoRow("Simulate Mouse With Touches", true);
        DrawInfoRow("Multi Touch Enabled", engine::Input::MultiTouch());
        DrawInfoRow("Touch Count", touches.size());
        DrawInfoRow("Touches", Join(touches, [](const engine::Touch& touch) {
                        // Indexed by the number of the phase without a check, so the names must
                        // keep the order of the engine's enum and cover all of it.
                        constexpr const char* kPhases[] = {"Began", "Moved", "Stationary", "Ended", "Canceled"};
                        const std::string position = engine::ToText(touch.position);
                        // The position is written twice, before and after the movement, which
                        // makes five fields: position, movement, position, pressure, phase.
                        return fmt::format("{}, {}, {}, {}, {}", position, engine::ToText(touch.movement), position,
                                           engine::ToText(touch.pressure, "G7"), kPhases[int(touch.phase)]);
                    }));
    });
}

void InputLocationInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Location Information", [] {
        Sensors& sensors = TheSensors();
        // The condition asks whether a button was pressed, not which one: Disable gives an
        // optional that holds false, and still reaches SetLocation. In the basic Sensors, Enable
        // leads to Failed, which the status row shows in this same pass.
        if (const auto on = DrawSwitch()) sensors.SetLocation(*on);
        // In the order of LocationStatus, whose number is the index.
        constexpr const char* kStates[] = {"Stopped", "Initializing", "Running", "Failed"};
        const Sensors::LocationStatus status = sensors.GetLocationStatus();
        DrawInfoRow("Is Enabled By User", sensors.IsLocationAllowed());
        DrawInfoRow("Status", kStates[int(status)]);
        // Leaves just the lambda; the section's box is still closed as usual. There is no place to
        // read unless the service is running.
        if (status != Sensors::LocationStatus::Running) return;
        const Sensors::Location place = sensors.ReadLocation();
        DrawInfoRow("Horizontal Accuracy", place.horizontalAccuracy);
        DrawInfoRow("Vertical Accuracy", place.verticalAccuracy);
        DrawInfoRow("Longitude", place.longitude);
        DrawInfoRow("Latitude", place.latitude);
        DrawInfoRow("Altitude", place.altitude);
        DrawInfoRow("Timestamp", place.timestamp);
    });
}

void InputAccelerationInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Acceleration Information", [] {
        // Copied once, so that the count and the list describe the same events.
        const std::vector<Sensors::Acceleration> events = TheSensors().AccelerationEvents();
        DrawInfoRow("Acceleration", TheSensors().LastAcceleration());
        DrawInfoRow("Acceleration Event Count", events.size());
        DrawInfoRow("Acceleration Events", Join(events, [](const Sensors::Acceleration& event) {
                        return fmt::format("{}, {}", engine::ToText(event.value), engine::ToText(event.seconds, "G7"));
                    }));
    });
}

void InputGyroscopeInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Gyroscope Information", [] {
        // A reference into the shared sensors: assigning to it turns the gyroscope itself on or
        // off. If no button was pressed, value_or gives back the present state and nothing
        // changes.
        bool& isOn = TheSensors().isGyroscopeOn;
        isOn = DrawSwitch().value_or(isOn);
        DrawInfoRow("Enabled", isOn);
        if (!isOn) return;
        const Sensors::Gyroscope read = TheSensors().ReadGyroscope();
        DrawInfoRow("Update Interval", read.updateInterval);
        // Brings each angle into the range from 0 up to, but not including, 360. The result takes
        // the sign of the divisor, so -90 becomes 270.
        DrawInfoRow("Attitude", glm::mod(read.attitude, 360.0f));
        DrawInfoRow("Gravity", read.gravity);
        DrawInfoRow("Rotation Rate", read.rotationRate);
        DrawInfoRow("Rotation Rate Unbiased", read.rotationRateUnbiased);
        DrawInfoRow("User Acceleration", read.userAcceleration);
    });
}

void InputCompassInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Input Compass Information", [] {
        // Works as for the gyroscope, but with a flag of its own, so either can be on without the
        // other.
        bool& isOn = TheSensors().isCompassOn;
        isOn = DrawSwitch().value_or(isOn);
        DrawInfoRow("Enabled", isOn);
        if (!isOn) return;
        // One reading fills all the rows, so that headings and timestamp belong together.
        const Sensors::Compass read = TheSensors().ReadCompass();
        DrawInfoRow("Heading Accuracy", read.headingAccuracy);
        DrawInfoRow("Magnetic Heading", read.magneticHeading);
        DrawInfoRow("Raw Vector", read.rawVector);
        DrawInfoRow("Timestamp", read.timestamp);
        DrawInfoRow("True Heading", read.trueHeading);
    });
}

}  // namespace console
