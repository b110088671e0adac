#pragma once

namespace core {

/// Makes the core's modules and components known by name. Once, at start-up.
void RegisterCoreTypes();

}  // namespace core
