#pragma once

namespace resources {

/// Makes the layer's modules known by name, and its loads to the core. Once, at start-up.
void RegisterResourcesTypes();

}  // namespace resources
