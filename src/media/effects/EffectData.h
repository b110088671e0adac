#pragma once

#include <span>
#include <string>

#include "core/data/BaseConfig.h"

namespace media {

/// Where an effect belongs: on a window, in flight, stretched between two points, or in the scene.
enum class EffectType { Normal, Fly, Line, Scene };
std::span<const engine::EnumEntry> EnumNames(EffectType);

/// A row of "EffectConfig": an effect that the game shows by its number.
struct EffectData : core::BaseConfig {
    int id = 0;
    EffectType type = EffectType::Normal;
    std::string res;      ///< its template, in the folder of its type
    double duration = 0;  ///< seconds; 0: until it is closed

    std::string Path() const;  ///< "Effect/Scene/Steam"
    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<EffectData>& type);
};

}  // namespace media
