#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/GpuObject.h"

namespace engine {

/// A compiled pair of shaders and the places of its values. For the sources of this folder.
class ShaderProgram {
public:
    struct Value {
        std::string name;
        int place;
        unsigned type;
        int unit;  ///< of a texture; -1 for numbers
    };

    /// False if it doesn't compile; the log then has the compiler's words.
    bool Build(std::string_view name, std::string_view vertexCode, std::string_view fragmentCode);

    explicit operator bool() const { return bool(program); }
    void Use() const;
    int PlaceOf(std::string_view value) const;  ///< -1 if it has none of that name
    const std::vector<Value>& Values() const { return values; }

private:
    GpuObject program{GpuKind::Program};
    std::vector<Value> values;
};

}  // namespace engine
