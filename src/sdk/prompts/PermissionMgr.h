#pragma once

#include <string>

namespace sdk {

enum class PermissionType { Push, IDFA };

/// One permission that the game asks for at a good moment: after the player has come home so many times and has played
/// for so long.
class PermissionRequestBase {
public:
    virtual ~PermissionRequestBase() = default;
    virtual int Priority() const { return 0; }
    virtual bool CheckCondition(int openHomeUITimes, float gameTimes) = 0;
    virtual void RequestPermission() = 0;
    virtual void ActivelyRequestPermission() {}  ///< the player wants to

protected:
    /// "2_60": times at home and seconds. False, with a line in the log, if it is something else.
    bool ParsingParams(const std::string& text);
    std::string Params() const;
    bool IsTime(int openHomeUITimes, float gameTimes) const;

    int needOpenUICount = 2;
    float needGameTimes = 60;
    bool isNeedRequestPermission = false;
};

/// Of all permissions that are wanted and due, the most important one is asked for: at most one at a time.
class PermissionMgr {
public:
    static void DefineRequestPermission(PermissionType type);
    static void TriggerRequestPermission(int openHomeUITimes, float gameTimes);
    static void ActivelyRequestPermission(PermissionType type);
    static bool UserNotificationPermission();
    static bool IDFAPermission();
    static void Shutdown();
};

}  // namespace sdk
