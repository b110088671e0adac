#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// A value over time, written as "0: 20 0 0, 0.4: -20 0 0": seconds, then x, y and z, or one number for all three.
/// It runs smoothly from key to key and never beyond them.
class Track {
public:
    struct Key {
        float time;
        glm::vec3 value;
    };

    Track() = default;
    explicit Track(std::vector<Key> keys);
    bool Empty() const { return keys.empty(); }
    float Length() const { return keys.empty() ? 0 : keys.back().time; }
    const std::vector<Key>& Keys() const { return keys; }
    glm::vec3 At(float time, bool loops) const;

private:
    glm::vec3 SlopeAt(std::size_t key, bool loops) const;
    std::vector<Key> keys;          // by time
    std::vector<glm::vec3> slopes;  // through the keys
    glm::vec3 seamSlope{0};         // through the first and the last key of a loop whose ends meet
};

template <>
struct CustomText<Track> {
    static std::string Write(const Track& track);
    static bool Read(Track& track, std::string_view text);
};

/// How the parts of a model move, measured from their places in the template:
///
///     {"loop": true,
///      "parts": {"Body": {"move": "0: 0 0 0, 0.2: 0 0.1 0, 0.4: 0 0 0"},
///                "Tail/Tip": {"turn": "0: 0 20 0, 0.4: 0 -20 0, 0.8: 0 20 0"}},
///      "events": [{"time": 0.3, "name": "Step"}]}
class AnimationClip : public Asset {
public:
    struct Part {
        Track move;   ///< added to the position
        Track turn;   ///< degrees, on top of the rotation
        Track scale;  ///< times the scale
        static void Describe(TypeBuilder<Part>& type)
        {
            type.Name("Engine.AnimationPart")
                .Field<&Part::move>("move")
                .Field<&Part::turn>("turn")
                .Field<&Part::scale>("scale");
        }
    };
    struct Event {
        float time = 0;
        std::string name;
        static void Describe(TypeBuilder<Event>& type)
        {
            type.Name("Engine.AnimationEvent").Field<&Event::time>("time").Field<&Event::name>("name");
        }
    };
    static void Describe(TypeBuilder<AnimationClip>& type)
    {
        type.Name("Engine.AnimationClip")
            .Base<Asset>()
            .Field<&AnimationClip::loop>("loop")
            .Field<&AnimationClip::length>("length")
            .Field<&AnimationClip::parts>("parts")
            .Field<&AnimationClip::events>("events");
    }

    /// Seconds: as given, else up to the last key or event.
    float Length() const;
    std::size_t HeldBytes() const override;

    bool loop = false;
    std::optional<float> length;
    std::map<std::string, Part> parts;  ///< by name, or by path "a/b" below the animated object
    std::vector<Event> events;
};

}  // namespace engine
