/*
 * Keeps a record of the player's starts, versions, days and time of use on disk. Open comes first:
 * it loads the record, counts the start and sets the path, without which Save does nothing.
 * Changes only raise savesDue, and each Save that finds it above zero lowers it by one and writes.
 */
#include "sdk/phone/Memory.h"

#include "core/log/CLog.h"
#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/base/Files.h"
#include "engine/base/Identity.h"
#include "engine/base/Record.h"

namespace sdk {
namespace {

constexpr int kFileAndCopy = 2;
// A day in milliseconds: 24 * 3600 * 1000.
constexpr std::int64_t kDay = 86'400'000;

}  // namespace

void Memory::Record::Describe(engine::TypeBuilder<Record>& type)
{
    type.Name("Phone.Record").Field<&Record::deviceId>("deviceId").Field<&Record::firstLaunch>("firstLaunch");
    type.Field<&Record::lastLaunch>("lastLaunch").Field<&Record::days>("days").Field<&Record::starts>("starts");
    type.Field<&Record::secondsOfUse>("secondsOfUse").Field<&Record::version>("version");
    type.Field<&Record::previousVersion>("previousVersion").Field<&Record::firstVersion>("firstVersion");
    type.Field<&Record::startsOfVersion>("startsOfVersion").Field<&Record::sentOnce>("sentOnce");
}

void Memory::Open(const std::string& file, const std::string& version)
{
    path = file;
    const auto read = [&](std::string_view text) {
        const auto stored = engine::ReadRecord<Record>(text, {.mustBeOwn = true});
        // Assigned only if the text could be read, so a damaged one leaves the record as it was.
        if (stored) record = *stored;
        return stored.has_value();
    };
    std::string text;
    engine::Files::ReadReplaced(path, read, text);
    const std::int64_t now = engine::Clock::LocalMilliseconds();
    if (record.deviceId.empty()) record.deviceId = engine::NewIdentifier();
    // Tests the count before this start, so the first launch and version are set when it was 0 and
    // then stay.
    if (record.starts++ == 0) {
        record.firstLaunch = now;
        record.firstVersion = version;
    }
    // 0 on the first start, as there was no launch before.
    launchBefore = std::exchange(record.lastLaunch, now);
    // An update from 1.0 to 1.1 leaves previousVersion at 1.0, and startsOfVersion at 1 after the
    // increment below.
    if (record.version != version) {
        record.previousVersion = std::exchange(record.version, version);
        record.startsOfVersion = 0;
    }
    ++record.startsOfVersion;
    savesDue = kFileAndCopy;
}

bool Memory::IsNew(const std::string& event)
{
    auto& sent = record.sentOnce;
    if (std::find(sent.begin(), sent.end(), event) != sent.end()) return false;
    sent.push_back(event);
    savesDue = kFileAndCopy;
    return true;
}

int Memory::Days()
{
    const auto date = [](std::int64_t time) { return engine::DateTime::FromUnixMilliseconds(time).Date(); };
    // Both times are cut to their dates before the subtraction, so from 23:50 to 00:10 is one day.
    const auto passed = date(engine::Clock::LocalMilliseconds()) - date(record.firstLaunch);
    const int days = std::max(record.days, static_cast<int>(passed / kDay));
    if (std::exchange(record.days, days) != days) savesDue = kFileAndCopy;
    return days;
}

// Asks for one save, but never lowers two that are still due.
void Memory::Touch() { savesDue = std::max(savesDue, 1); }

void Memory::Save(core::When when)
{
    if (savesDue == 0 || path.empty()) return;
    --savesDue;
    // Path and text are copied into the lambda, so a write that runs later needs nothing of this
    // object and sees the record as it is now.
    const auto write = [path = path, text = engine::WriteRecord(record)] {
        return engine::Files::Replace(path, text, engine::Files::Keep::LastCopy);
    };
    core::SaveQueue::Save(when, write, [path = path] { core::CLog::Warning("can't write " + path); });
}

}  // namespace sdk
