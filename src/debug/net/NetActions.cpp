/*
 * Registers two actions, login and fetch, in the engine's list. Each checks its arguments, logs an
 * error and stops if they don't fit, and otherwise hands the work on: login to TesterLogin, fetch
 * to the DownloadManager. A fetch reports back through two callbacks that write progress and
 * outcome to the log.
 */
#include "debug/net/NetActions.h"

#include "core/frame/GameStartEntry.h"
#include "core/settings/GamePath.h"
#include "core/settings/GlobalData.h"
#include "debug/net/TesterLogin.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "net/downloads/DownloadManager.h"

namespace debug {
namespace {

using Arguments = std::vector<std::string>;
using engine::Log;

void Login(const Arguments& arguments)
{
    // A third word other than "download" leaves this false, and the size check below then refuses
    // the call.
    const bool isDownload = arguments.size() == 3 && arguments[2] == "download";
    if (core::GlobalData::IsReleaseVersion()) return Log::Error("login: only in test versions");
    if (!core::GameStartEntry::EnterGame) return Log::Error("login: the game hasn't begun yet");
    if (arguments.size() != 2 && !isDownload) return Log::Error("login needs ADDRESS USER [download]");
    TesterLogin::Get().Start(arguments[0], arguments[1], isDownload);
}

/// A line each second, and one at the end.
void OnDownload(const net::DownloadEventArgs& record)
{
    // Shared by all downloads: after a line at 12.3 s, records before 13.3 s are skipped,
    // whichever file they belong to.
    static double nextLine = 0;
    if (engine::Clock::Unscaled() < nextLine) return;
    nextLine = engine::Clock::Unscaled() + 1;
    constexpr double kMega = 1e6;
    Log::Info("fetch: {:.1f} MB, {:.1f} MB/s", static_cast<double>(record.CurrentLength) / kMega,
              net::DownloadManager::Instance().CurrentSpeed() / kMega);
}

void OnFetched(int kind, const engine::Value& result)
{
    const auto& record = *result.Get<const net::DownloadEventArgs*>();
    if (kind == 1) Log::Info("fetch: {} is there, {} bytes", record.DownloadPath, record.CurrentLength);
    if (kind == 2) Log::Warning("fetch: {}; {} stays as it was", record.ErrorMessage, record.DownloadPath);
}

void Fetch(const Arguments& arguments)
{
    if (arguments.size() != 2) return Log::Error("fetch needs ADDRESS FILE");
    net::DownloadManager& downloads = net::DownloadManager::Instance();
    // Static, so each fetch looks for the same entry and adds it only if it isn't there; added
    // again and again, it would report each record several times.
    static const net::DownloadManager::Event::Entry listener(&OnDownload);
    if (!downloads.DownloadUpdate.Contains(listener)) downloads.DownloadUpdate.Add(listener);
    const std::string file = engine::Paths::Get().persistent + "/" + core::GamePath::FolderName(arguments[1]);
    downloads.AddDownload(file, arguments[0], 0, {}, &OnFetched);
}

}  // namespace

void AddNetActions(engine::Actions& actions)
{
    actions.Add({"login", "ADDRESS USER [download]: logs in at an account server, or takes its shop over", Login});
    actions.Add({"fetch", "ADDRESS FILE: loads a file into the data folder", Fetch});
}

}  // namespace debug
