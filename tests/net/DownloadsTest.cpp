#include "engine/web/TestServer.h"
#include "net/NetFixture.h"
#include "net/downloads/BundleDownloads.h"
#include "net/downloads/DownloadManager.h"

namespace net {
namespace {

using engine::Files;
using testing::ElementsAre;
using testing::IsEmpty;

struct DownloadsTest : NetFixture {
    int Fetch(const std::string& uri)
    {
        return manager.AddDownload(path, uri, 0, {}, [this](int kind, const engine::Value& result) {
            const auto& record = *result.Get<const DownloadEventArgs*>();
            told.push_back(fmt::format("{} {}{}", kind, record.CurrentLength, record.ErrorMessage));
        });
    }
    bool IsOver() const { return manager.HaveDownTask(address) == -1; }

    const std::string path = saves.folder / "files/big.bin";
    std::string address;
    std::vector<std::string> told;
    DownloadManager& manager = DownloadManager::Instance();
};

TEST_F(DownloadsTest, AnOldFileStaysUntilTheNewOneIsWhole)
{
    const std::string large(5'000'000, 'x');
    std::string answer = "HTTP/1.1 200 OK\r\nContent-Length: 9000000\r\n\r\n" + large;
    const TestServer server([&](const std::string&) { return answer; });
    Files::CreateFolders(saves.folder / "files");
    Files::Write(path, "old");
    address = server.Address("/big");

    Fetch(address);
    ASSERT_TRUE(RunUntil([&] { return IsOver(); }));
    ASSERT_EQ(told.size(), 2u);
    EXPECT_TRUE(told[1].starts_with("2 0")) << told[1];
    EXPECT_EQ(Files::Read(path), "old");

    answer = TestServer::Ok(large);
    told.clear();
    Fetch(address);
    EXPECT_EQ(manager.HaveDownTask(address), Fetch(server.Address("/other")) - 1);
    EXPECT_THAT(told, ElementsAre("2 0The path is being downloaded to."));
    ASSERT_TRUE(RunUntil([&] { return IsOver(); }));
    EXPECT_EQ(told.back(), "1 5000000");
    EXPECT_TRUE(Files::Read(path) == large);
    EXPECT_THAT(Files::List(saves.folder / "files"), ElementsAre(path));
}

TEST_F(DownloadsTest, ADownloadGoesOnHoweverLongTheProgramStoodStill)
{
    const TestServer server([&](const std::string&) { return TestServer::Ok("new"); });
    address = server.Address("/new");
    Fetch(address);
    ASSERT_TRUE(RunUntil([&] { return !told.empty(); }));
    saves.player.Frame({.passed = 600, .draws = false});
    ASSERT_TRUE(RunUntil([&] { return IsOver(); }));
    EXPECT_THAT(told, ElementsAre("0 0", "1 3"));
}

TEST_F(DownloadsTest, ADownloadThatIsDroppedAsItStartsIsNotCarriedOut)
{
    const TestServer server([&](const std::string&) { return TestServer::Ok("new"); });
    manager.DownloadStart.Add([&](const DownloadEventArgs& started) { manager.RemoveDownload(started.SerialId); });
    Fetch(server.Address("/unwanted"));
    Frame();
    EXPECT_THAT(told, ElementsAre("0 0"));
    EXPECT_THAT(manager.GetAllDownloadInfos(), IsEmpty());
}

TEST_F(DownloadsTest, MissingBundlesComeThroughThePool)
{
    const TestServer server([&](const std::string&) { return TestServer::Ok("bundle"); });
    Files::CreateFolders(saves.folder / "files");
    address = server.Address("/bundle");
    BundleDownloads downloads;
    std::vector<bool> ends;
    const int number = downloads.AddDownload(path, address, 0, [&](bool success) { ends.push_back(success); });
    EXPECT_EQ(downloads.HaveDownTask(address), number);
    ASSERT_TRUE(RunUntil([&] { return IsOver(); }));
    EXPECT_THAT(ends, ElementsAre(true));
    EXPECT_EQ(Files::Read(path), "bundle");
}

TEST(DownloadCounter, ShowsTheSpeedOfTheLastTenSeconds)
{
    DownloadCounter counter(1, 10);
    const auto run = [&](int seconds, std::int64_t bytesPerSecond) {
        for (int tenth = 0; tenth < seconds * 10; ++tenth) {
            counter.RecordDeltaLength(bytesPerSecond / 10);
            counter.Update(0.1f);
        }
    };
    run(12, 100'000);
    EXPECT_NEAR(counter.CurrentSpeed(), 100'000, 11'000);
    run(12, 5'000'000'000);
    EXPECT_NEAR(counter.CurrentSpeed(), 5e9, 6e8);
    run(11, 0);
    EXPECT_EQ(counter.CurrentSpeed(), 0);
}

}  // namespace
}  // namespace net
