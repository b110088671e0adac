#pragma once

#include <optional>
#include <string>

#include "core/log/CLog.h"

namespace core {

/// What the player takes part in, and how far it has gone.
struct Activity {
    std::string id, name, stage;
    int progress = 0;
    int total = 0;
};

class ActivityManager {
public:
    void EnterActivity(Activity activity) { current = std::move(activity); }
    void ChangeProgress(int progress, int total)
    {
        if (!current) return CLog::Log("Activity:请先进入某个活动");
        current->progress = progress;
        current->total = total;
    }
    const std::optional<Activity>& Current() const { return current; }

private:
    std::optional<Activity> current;
};

}  // namespace core
