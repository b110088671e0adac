/*
 * Plays an account server in memory that can be told to misbehave. A request enters
 * Answer(request), which copies the fault, tells of the request, and then either acts the fault
 * out or hands path, token and body to the second Answer, which finds the user by the token and
 * reads or stores records. One mutex guards the fault, the users and the old tokens; the second
 * Answer, Login and Update don't lock it, so their caller must hold it. Faults in records are
 * worked on copies and leave the stored ones whole.
 */
#include "net/server/AccountServer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Identity.h"

namespace {

using engine::Payload;

// The name must be spelled as in the request, case included. A match behind the blank line belongs
// to the body and doesn't count. The 4 skips the line break before the name and the colon and
// space after it: for "token" the value starts 9 behind the match.
std::string HeaderOf(const std::string& request, const std::string& name)
{
    const auto at = request.find("\r\n" + name + ": ");
    if (at == request.npos || at > request.find("\r\n\r\n")) return "";
    const auto start = at + name.size() + 4;
    return request.substr(start, request.find("\r\n", start) - start);
}

std::string Refuse(int code) { return fmt::format(R"({{"msg":"no","code":{}}})", code); }

std::string Accept(const Payload& data)
{
    return engine::ToText(Payload{{"msg", std::string()}, {"code", std::int64_t{0}}, {"data", data}});
}

// A lacking key and a value of another type both give T(), so a malformed body reads as an empty
// list, an empty text or 0.
template <class T>
T Of(const Payload& payload, const std::string& key)
{
    const engine::Value* value = payload.Find(key);
    return value && value->Is<T>() ? value->Get<T>() : T();
}

Payload VersionsOf(const AccountServer::Records& records)
{
    Payload versions;
    for (const auto& [key, record] : records) versions[key] = std::int64_t{record.version};
    return versions;
}

AccountServer::Records Chosen(const AccountServer::Records& records, const Payload& body)
{
    AccountServer::Records chosen;
    for (const engine::Value& key : Of<engine::PayloadList>(body, "keys"))
        if (const auto found = records.find(key.ToText()); found != records.end()) chosen.insert(*found);
    return chosen;
}

void Spoil(AccountServer::Records& records, const std::string& fault)
{
    if (records.empty()) return;
    if (fault == "lacking") records.erase(records.begin());
    if (fault == "none") records.clear();
    // "lacking" may have taken the only record, and rbegin below needs one.
    if (records.empty()) return;
    std::string& last = records.rbegin()->second.text;
    if (fault == "empty") records.begin()->second.text.clear();
    if (fault == "torn") last.resize(last.size() / 2);
    if (fault != "objects" && fault != "lists" && fault != "swapped") return;
    std::string text = fault == "swapped" ? last : fault == "lists" ? "[]" : "{}";
    for (auto& [key, record] : records) {
        record.version += 1000;
        // With "swapped" each record gets the text of the one before it and the first gets the
        // last one's: A, B, C become C, A, B. A lone record keeps its own text.
        fault == "swapped" ? record.text.swap(text) : void(record.text = text);
    }
}

Payload Packed(const AccountServer::Records& records)
{
    Payload texts;
    for (const auto& [key, record] : records) texts[key] = record.text;
    return {{"data", texts}, {"version", VersionsOf(records)}};
}

std::string Contents(const Payload& body)
{
    std::string text;
    for (const engine::Value& key : Of<engine::PayloadList>(body, "keys")) text += " " + key.ToText();
    for (const auto& [key, record] : Of<Payload>(body, "Datas"))
        text += fmt::format(" {}[{}]", key, record.ToText().size());
    return text;
}

}  // namespace

// Both servers are declared last in the class, so they are built after the mutex and the users
// that their handlers touch, and destroyed before them.
AccountServer::AccountServer(std::string certificate, Tell tell)
    : tell(std::move(tell)),
      other([this](const std::string& request) {
          const std::lock_guard lock(mutex);
          wasBetrayed |= !HeaderOf(request, "token").empty();
          return TestServer::Ok("{}");
      }),
      server([this](const std::string& request) { return Answer(request); }, std::move(certificate))
{
}

// Wakes the requests that wait in WaitFor, which might else sleep for kForEver, more than 11 days.
// The lock is released when this body ends, before the members are destroyed, so the sleepers can
// take it and leave.
AccountServer::~AccountServer()
{
    const std::lock_guard lock(mutex);
    isEnding = true;
    ending.notify_all();
}

void AccountServer::SetFault(const std::string& text)
{
    const std::lock_guard lock(mutex);
    const auto blank = text.find(' ');
    // "slow 2.5" gives the fault "slow" and the number 2.5, as atof skips the blank. Without a
    // blank the whole text is the fault and the number is 0.
    fault = text.substr(0, blank);
    faultNumber = blank == text.npos ? 0 : std::atof(text.c_str() + blank);
}

AccountServer::Records AccountServer::RecordsOf(const std::string& userId) const
{
    const std::lock_guard lock(mutex);
    const auto user = users.find(userId);
    return user == users.end() ? Records() : user->second.records;
}

void AccountServer::SetRecords(const std::string& userId, const Records& records)
{
    const std::lock_guard lock(mutex);
    users[userId].records = records;
}

void AccountServer::LogOut(const std::string& userId)
{
    const std::lock_guard lock(mutex);
    // The old token is kept, so a client that still uses it is refused with kReplaced rather than
    // kInvalid.
    oldTokens[std::exchange(users[userId].token, "")] = userId;
}

bool AccountServer::WasBetrayed() const
{
    const std::lock_guard lock(mutex);
    return wasBetrayed;
}

// Gives up the mutex while it waits, so other requests and SetFault go on. It takes the mutex
// itself, and a thread can't lock that twice: call it only without the lock.
bool AccountServer::WaitFor(double seconds)
{
    std::unique_lock lock(mutex);
    return !ending.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return isEnding; });
}

std::string AccountServer::Answer(const std::string& request)
{
    // For "POST /auth/login HTTP/1.1" blank is 5 and the next space is at 16, which leaves the 11
    // characters of the path.
    const auto blank = request.find(' ') + 1;
    const std::string path = request.substr(blank, request.find(' ', blank) - blank);
    const std::string text = request.substr(request.find("\r\n\r\n") + 4);
    const Payload body = engine::ReadPayload(text);
    std::unique_lock lock(mutex);
    const std::string trouble = fault;
    const double number = faultNumber;
    lock.unlock();

    if (tell)
        tell(
            fmt::format("{}{} ({} bytes){}", path, Contents(body), text.size(), trouble.empty() ? "" : ": " + trouble));
    constexpr double kForEver = 1e6;
    if (trouble == "silent") return WaitFor(kForEver), "";
    if (trouble == "slow" && !WaitFor(number)) return "";
    if (trouble == "page") return TestServer::Ok("<html><body>Please log in to this network</body></html>");
    if (trouble == "blank") return TestServer::Ok(Accept({}));
    if (trouble == "status") return TestServer::Ok("", fmt::format("{} Trouble", static_cast<int>(number)));
    if (trouble == "elsewhere")
        return fmt::format("HTTP/1.1 307 Elsewhere\r\nContent-Length: 0\r\nLocation: {}\r\n\r\n", other.Address(path));
    if (trouble == "code") return TestServer::Ok(Refuse(static_cast<int>(number)));
    if (path == "/big" || trouble == "endless") return TestServer::Ok(std::string(300'000'000, 'x'));

    lock.lock();
    const std::string answer = Answer(path, HeaderOf(request, "token"), body);
    lock.unlock();
    // Stands behind the call of Answer because the upload has to be stored although the client
    // hears nothing of it; "silent" returns before anything is stored.
    if (trouble == "mute" && path == "/data/private/update") return WaitFor(kForEver), "";
    return TestServer::Ok(trouble == "cut" ? answer.substr(0, answer.size() / 2) : answer);
}

std::string AccountServer::Answer(const std::string& path, const std::string& token, const Payload& body)
{
    constexpr int kNoToken = 1004, kInvalid = 1006, kReplaced = 1019;
    if (path == "/sys/nowTime") return Accept({{"nowTime", std::int64_t{1'800'000'000}}});
    if (path == "/auth/login") return Login(body);
    if (token.empty()) return Refuse(kNoToken);
    const auto found = std::find_if(users.begin(), users.end(), [&](auto& each) { return each.second.token == token; });
    if (found == users.end()) return Refuse(oldTokens.contains(token) ? kReplaced : kInvalid);
    User& user = found->second;

    if (path == "/data/private/version") {
        Records records = Chosen(user.records, body);
        Spoil(records, fault);
        return Accept({{"version", VersionsOf(records)}});
    }
    if (path == "/data/private/update") return Update(user, Of<Payload>(body, "Datas"));
    if (path == "/data/private/get") {
        Records records = Chosen(user.records, body);
        Spoil(records, fault);
        return Accept(Packed(records));
    }
    if (path == "/data/visit/get") {
        const auto uid = Of<std::int64_t>(body, "uid");
        // A uid that nobody has falls through to the empty yes at the end. No fault in records
        // applies to visits.
        for (const auto& [id, visited] : users)
            if (visited.uid == uid)
                return Accept({{"uid", uid}, {"data", Of<Payload>(Packed(Chosen(visited.records, body)), "data")}});
    }
    if (path == "/data/bind" || path == "/auth/unsafe/bind")
        return Accept({{"uid", user.uid}, {"userId", Of<std::string>(body, "userId")}, {"token", user.token}});
    if (path == "/data/unreg") return Accept({{"uid", user.uid}, {"state", std::int64_t{1}}});
    if (path == "/data/attachment/get") return Accept({{"list", engine::PayloadList()}});
    return Accept({});
}

/// Who logs in elsewhere is logged out here.
std::string AccountServer::Login(const Payload& body)
{
    const auto userId = Of<std::string>(body, "userId");
    // Has to be asked before the next line makes the entry. A user made by SetRecords has uid 0
    // and still counts as new; the uids given here start at 1.
    const bool isNew = !users.contains(userId) || users[userId].uid == 0;
    User& user = users[userId];
    // Devices remember it, so it has to be the same when this program starts again.
    if (isNew) user.uid = 1 + static_cast<std::int64_t>(std::hash<std::string>()(userId) % 1'000'000'000);
    if (!user.token.empty()) oldTokens[user.token] = userId;
    user.token = engine::NewIdentifier();
    return Accept({{"uid", user.uid},
                   {"userId", userId},
                   {"token", user.token},
                   {"isNewPlayer", isNew},
                   {"isDataUploaded", !user.records.empty()}});
}

std::string AccountServer::Update(User& user, const Payload& datas) const
{
    Records changed;
    for (const auto& [key, text] : datas) {
        if (!text.Is<std::string>()) return Refuse(1);
        // Versions run from 1 to 1000000 and then start over: a new record gets 1, 999999 becomes
        // 1000000, and 1000000 becomes 1.
        changed[key] = {text.Get<std::string>(), std::max(user.records[key].version, 0) % 1000000 + 1};
    }
    for (const auto& [key, record] : changed) user.records[key] = record;
    return Accept({{"version", VersionsOf(changed)}});
}
