#pragma once

namespace sdk {

/// What the layers below ask of the platform: their ports lead to the managers while they are installed.
struct CoreServices {
    static void Install();
    static void Uninstall();
};

}  // namespace sdk
