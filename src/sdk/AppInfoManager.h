#pragma once

namespace sdk {

/// What the platform knows of this app.
class AppInfoManager {
public:
    static int GetDesignModeStatic() { return 0; }  ///< else the store is reviewing the app
};

}  // namespace sdk
