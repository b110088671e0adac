#pragma once

#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace core {

/// The classes of one layer that can be found by name.
struct Assembly {
    std::string name;  ///< the layer's folder
    std::vector<const engine::Type*> types;
};

/// Answers from the tables to which the layers add their classes at start-up.
class AssemblyUtility {
public:
    static void AddTable(const engine::TypeTable& table);
    /// None for a layer that has no such class. What was found once is remembered.
    static const Assembly* LoadAssembly(const std::string& name);
    static const Assembly* LoadGameAssembly();
};

}  // namespace core
