#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/files/SaveQueue.h"
#include "engine/base/Type.h"

namespace sdk {

/// What a phone knows of its player from start to start. It outlives the game's own files.
class Memory {
public:
    /// Counts this start. A damaged file is replaced by its last good copy.
    void Open(const std::string& path, const std::string& version);
    /// True the first time.
    bool IsNew(const std::string& event);
    void AddSecondsOfUse(double seconds) { record.secondsOfUse += seconds; }
    /// Calendar days since the first launch. They never go back, whatever the clock says.
    int Days();
    /// What has changed reaches the disk, and with the next call its copy too.
    void Save(core::When when);
    void Touch();  ///< lets the next call save

    struct Record {
        std::string deviceId;
        std::int64_t firstLaunch = 0, lastLaunch = 0;  ///< local milliseconds
        int days = 0;
        int starts = 0;
        double secondsOfUse = 0;
        std::string version, previousVersion, firstVersion;
        int startsOfVersion = 0;
        std::vector<std::string> sentOnce;
        static void Describe(engine::TypeBuilder<Record>& type);
    };
    const Record& Get() const { return record; }
    std::int64_t LaunchBefore() const { return launchBefore; }

private:
    std::string path;
    Record record;
    std::int64_t launchBefore = 0;
    int savesDue = 0;
};

}  // namespace sdk
