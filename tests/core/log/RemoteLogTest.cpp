/*
 * Runs the remote log against a TLS server on this machine and checks what reaches it. A test logs
 * lines and lets game time pass with Run; Second also pumps the web until a document has arrived
 * at Collector, whose handler stores the body and returns the answer that the test has set. The
 * settings that SetCollector writes and loads say where uploads go, and the fixture does this
 * before a test first asks for RemoteLogManager. LogReader gathers the same lines on the main
 * thread, so that both sides can be checked.
 */
#include <gmock/gmock.h>

#include <mutex>
#include <thread>

#include "core/SaveFolder.h"
#include "core/log/CLog.h"
#include "core/log/RemoteLogManager.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/QuietLog.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "engine/web/TestServer.h"
#include "engine/web/Web.h"

namespace core {
namespace {

using testing::HasSubstr;
using testing::Not;

// Code "0" is what makes the manager let go of a document. Tests answer with "7" or with no JSON
// to have it sent again.
constexpr const char* kAccepts = R"({"code": "0", "msg": ""})";

/// Collects what is sent to it, as the maker's own collector does.
class Collector {
public:
    // Members are built in the order of their declaration: the certificate file must exist before
    // the server takes it, and the server comes last, so that its handler finds the mutex, the
    // documents and the answer ready.
    explicit Collector(const TemporaryFolder& folder)
        : certificate(Certify(folder / "certificate")),
          server(
              [this](const std::string& request) {
                  const std::lock_guard lock(mutex);
                  EXPECT_THAT(request, testing::StartsWith("POST /api/logs/collect HTTP/1.1\r\n"));
                  EXPECT_THAT(request, HasSubstr("Content-Type: application/json\r\n"));
                  // The body begins after the blank line, four characters past the place where the
                  // search finds it.
                  documents.push_back(request.substr(request.find("\r\n\r\n") + 4));
                  return TestServer::Ok(answer);
              },
              certificate)
    {
    }
    std::string Address() const { return server.Address(""); }
    void Answer(std::string text)
    {
        const std::lock_guard lock(mutex);
        answer = std::move(text);
    }
    std::vector<std::string> Take()
    {
        const std::lock_guard lock(mutex);
        return std::exchange(documents, {});
    }
    const std::string certificate;

private:
    static std::string Certify(const std::string& file)
    {
        const std::string command =
            "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 2 -subj /CN=test "
            "-addext subjectAltName=IP:127.0.0.1 -keyout " +
            file + ".key -out " + file + " 2>/dev/null && cat " + file + ".key >> " + file;
        EXPECT_EQ(std::system(command.c_str()), 0);
        return file;
    }

    std::mutex mutex;
    std::vector<std::string> documents;
    std::string answer = kAccepts;
    TestServer server;
};

/// All lines of the log, as the player could read them.
struct LogReader : engine::Tracked {
    LogReader() { engine::Log::AddMainThreadObserver(engine::Log::Observer::To<&LogReader::Read>(this)); }
    ~LogReader() override { engine::Log::RemoveMainThreadObserver(engine::Log::Observer::To<&LogReader::Read>(this)); }
    void Read(const engine::LogLine& line) { text += line.text + "\n"; }
    std::string text;
};

class RemoteLogTest : public testing::Test {
protected:
    RemoteLogTest() { SetCollector(collector.Address()); }
    ~RemoteLogTest() override { SetCollector(""); }

    // The settings take the way through a file, from which Load reads them. The destructor passes
    // an empty address, so that this test's collector doesn't stay behind in them.
    void SetCollector(const std::string& address)
    {
        const FrameworkSettings settings{
            .keys = {"Abcdef", "Abcdefgh", "Abcdefghij"}, .logCollector = address, .deviceId = "test device"};
        engine::Files::Write(device.folder / "settings.json", engine::WriteRecord(settings));
        FrameworkSettings::Load(device.folder / "settings.json");
    }

    void Run(double seconds)
    {
        device.player.Frame({.passed = seconds, .utcMilliseconds = 1'750'000'000'000, .draws = false});
    }

    /// One second of game time, and real time enough for an upload.
    std::vector<std::string> Second()
    {
        Run(1);
        std::vector<std::string> documents;
        // Ends with the first document. At a millisecond or more per round, an upload has at least
        // three seconds before the result stays empty.
        for (int i = 0; i < 3000 && documents.empty(); ++i) {
            web.Pump();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            documents = collector.Take();
        }
        for (int i = 0; i < 20; ++i) {  // until the answer has come back
            web.Pump();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // A frame without game time lets the game handle the answer but brings the next second no
        // nearer.
        Run(0);
        return documents;
    }

    QuietLog quiet;
    SaveFolder device;
    // The order matters: the collector puts its certificate into the device's folder, and the web
    // client below is given that same certificate.
    Collector collector{device.folder};
    engine::Web web{collector.certificate};
};

TEST_F(RemoteLogTest, LinesOfAllThreadsArriveEachSecondAndNothingThatThePlayerKeeps)
{
    constexpr const char* kSecret = "whiskers-4711";
    const LogReader log;
    CLog::ActiveLogTag(static_cast<LogTAG>(~0u));

    RemoteLogManager::Instance();
    std::string received;
    for (int second = 0; second < 3; ++second) {
        // The secret passes through a user data file and through the preferences while all log
        // tags are on, so a line that quoted it would show up in both checks at the end.
        EncryptFileHelper::SaveUserDataFile("Player", kSecret, true);
        EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Player", true), kSecret);
        UserDataPrefs::SetString("name", kSecret);
        UserDataPrefs::OnSave();
        CLog::Log("main line", second);
        // Joined at once, so the line is logged before the second passes.
        std::thread([&] { CLog::Log("other line", second); }).join();
        const auto documents = Second();
        ASSERT_EQ(documents.size(), 1u);
        received += documents[0];
    }
    // A fourth second fetches what was logged too late for the third document. The checks start
    // with round 1; the lines of round 0 aren't asked for.
    received += Second().at(0);
    for (int second = 1; second < 3; ++second) {
        EXPECT_THAT(received, HasSubstr("main line, " + std::to_string(second)));
        EXPECT_THAT(received, HasSubstr("other line, " + std::to_string(second)));
    }
    EXPECT_THAT(received, Not(HasSubstr(kSecret)));
    EXPECT_THAT(log.text, HasSubstr("main line, 2"));
    EXPECT_THAT(log.text, Not(HasSubstr(kSecret)));
    CLog::ActiveLogTag(static_cast<LogTAG>(0xFFFFFF));
}

// Each answer decides about the following upload. "7" refuses the first, so the second brings the
// same document; "no JSON" refuses that one, so even the third, which is accepted, is still the
// same. Only the fourth is new.
TEST_F(RemoteLogTest, ARefusedDocumentComesAgainUntilItIsAccepted)
{
    RemoteLogManager::Instance();
    collector.Answer(R"({"code": "7", "msg": "not now"})");
    const auto first = Second();
    ASSERT_EQ(first.size(), 1u);
    const auto message = engine::ReadRecord<LogMessage>(first[0]);
    ASSERT_TRUE(message);
    EXPECT_GE(message->uuid.size(), 32u + 13u);

    collector.Answer("no JSON");
    EXPECT_EQ(Second(), first);
    collector.Answer(kAccepts);
    EXPECT_EQ(Second(), first);
    const auto next = Second();
    ASSERT_EQ(next.size(), 1u);
    EXPECT_NE(next, first);
    EXPECT_THAT(next[0], HasSubstr("not now")) << "the answers are lines of the log";
}

TEST_F(RemoteLogTest, ACollectorThatNeverAnswersIsGivenUp)
{
    constexpr const char* kTooMany = "远程日志：发送数据过多";
    const TestServer silent([](const std::string&) { return ""; });  // it hears no request, since it knows no TLS
    SetCollector("https" + silent.Address("").substr(4));
    LogReader log;
    RemoteLogManager::Instance().Timeout = 0.2f;
    // These frames run without web.Pump, so lines pile up behind an upload that can't end, until
    // the log itself says that there is too much to send.
    for (int second = 0; second < 25; ++second) Run(1);
    EXPECT_THAT(log.text, HasSubstr(kTooMany));
    // Once the short timeout has ended the upload, the web is idle. One more second must then pass
    // without the complaint, which shows that the silent collector no longer blocks the log.
    for (int i = 0; i < 3000 && web.IsBusy(); ++i) {
        web.Pump();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Run(0);
    log.text.clear();
    Run(1);
    EXPECT_THAT(log.text, Not(HasSubstr(kTooMany)));
}

TEST_F(RemoteLogTest, NothingIsSentUnprotected)
{
    // Drops the five letters of "https", so the same server is named with a plain address. The
    // manager must then stay inactive instead of trying.
    SetCollector("http" + collector.Address().substr(5));  // by an open road
    for (int i = 0; i < 3; ++i) Run(1);
    EXPECT_FALSE(RemoteLogManager::Instance().IsActive());
    EXPECT_TRUE(collector.Take().empty());
}

}  // namespace
}  // namespace core
