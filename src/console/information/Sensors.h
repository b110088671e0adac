#pragma once

#include <vector>

#include <glm/glm.hpp>

namespace console {

/// What a device feels of its own place and movement; reached by `core::Port<Sensors>`. This one lies still on a table
/// and points north; nobody may know where.
class Sensors {
public:
    virtual ~Sensors() = default;

    struct Acceleration {
        glm::vec3 value;  ///< in the earth's own
        float seconds;    ///< that the reading covers
    };
    virtual std::vector<Acceleration> AccelerationEvents() const { return {}; }  ///< of this frame
    virtual glm::vec3 LastAcceleration() const { return {0, 0, -1}; }

    struct Gyroscope {
        float updateInterval = 0.02f;
        glm::vec3 attitude{0};  ///< degrees
        glm::vec3 gravity{0, 0, -1}, rotationRate{0}, rotationRateUnbiased{0}, userAcceleration{0};
    };
    virtual Gyroscope ReadGyroscope() const { return {}; }

    struct Compass {
        float headingAccuracy = 0, magneticHeading = 0;
        glm::vec3 rawVector{0, 1, 0};
        double timestamp = 0;
        float trueHeading = 0;
    };
    virtual Compass ReadCompass() const { return {}; }

    enum class LocationStatus { Stopped, Initializing, Running, Failed };
    struct Location {
        float horizontalAccuracy = 0, verticalAccuracy = 0, longitude = 0, latitude = 0, altitude = 0;
        double timestamp = 0;
    };
    virtual bool IsLocationAllowed() const { return false; }
    virtual void SetLocation(bool on) { location = on ? LocationStatus::Failed : LocationStatus::Stopped; }
    virtual LocationStatus GetLocationStatus() const { return location; }
    virtual Location ReadLocation() const { return {}; }

    bool isGyroscopeOn = false, isCompassOn = false;

protected:
    LocationStatus location = LocationStatus::Stopped;
};

}  // namespace console
