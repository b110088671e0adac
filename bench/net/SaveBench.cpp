/*
 * Measures a save of a shop with 2,000 decorations: `upload` 0 saves locally, 1 also goes through
 * the account, version and HTTP singletons. The order of the setup matters: log and save folder
 * first, then the pool and its model, then for an upload the port, the server's versions and a
 * fresh model. A round changes one level and saves; with upload it then runs four HTTP updates,
 * acknowledges the new version and drops the requests before the next save.
 */
#include <benchmark/benchmark.h>

#include "core/SaveFolder.h"
#include "engine/QuietLog.h"
#include "net/NetTypes.h"
#include "net/account/HttpManager.h"
#include "net/cloud/GameDataVersionMgr.h"
#include "net/requests/WebRequestManager.h"

namespace net {
namespace {

/// What a player with 2,000 decorations has.
struct RichShop : core::DataManagerBase {
    static constexpr core::ModelRegister kRegister{"cats", true};
    struct Decoration {
        int ID = 1001, Quality = 5, Level = 60;
        bool BeEquiped = false, IsNew = false;
        static void Describe(engine::TypeBuilder<Decoration>& type)
        {
            type.Field<&Decoration::ID>("ID").Field<&Decoration::Quality>("Quality").Field<&Decoration::Level>("Level");
            type.Field<&Decoration::BeEquiped>("BeEquiped").Field<&Decoration::IsNew>("IsNew");
        }
    };
    struct Content {
        std::vector<Decoration> decorations = std::vector<Decoration>(2000);
        static void Describe(engine::TypeBuilder<Content>& type) { type.Field<&Content::decorations>("decorations"); }
    };
    static void Describe(engine::TypeBuilder<RichShop>& type) { type.Name("Bench.RichShop"); }
    void OnInit() override {}
    void OnSave() override { SaveLocalData(engine::WriteRecord(content)); }
    Content content;
};

struct LoggedIn : core::AccountPort {
    core::AccountType GetAccountType() override { return core::AccountType::Account; }
    bool IsUseServer() override { return true; }
};

/// The game's thread with an upload of each save has to be busy at most twice as long as without. The files lie in
/// memory, where a flush costs nothing.
void SaveOfARichPlayer(benchmark::State& state)
{
    // Has to stay ahead of `saves`: a temporary folder chosen before this would not lie in memory.
    setenv("TMPDIR", "/dev/shm", 1);
    const QuietLog quiet;
    core::SaveFolder saves;
    core::DataManagerPool& pool = core::DataManagerPool::Instance();
    pool.OnInit();
    pool.AddModel(std::make_unique<RichShop>(), true);
    RegisterNetTypes();
    LoggedIn account;
    GameDataVersionMgr& versions = GameDataVersionMgr::Instance();
    if (state.range(0)) {
        core::Port<core::AccountPort>::Install(&account);
        HttpManager::Instance().Init("http://127.0.0.1:1");
        versions.UserLogin(1, false, false, true);
        // The server's version and that of the received data are both 1, where `number` starts
        // too: the first save is acknowledged as 2, the second as 3.
        versions.OnServerVersions({{"RichShop", 1}});
        versions.OnPlayerDataReceived({{"RichShop", "{}", 1}});
        pool.OnInit();
        pool.AddModel(std::make_unique<RichShop>(), true);
    }
    // Fetched after the branch, which adds a second RichShop; a reference taken earlier could
    // point to the first one.
    auto& shop = *pool.GetModel<RichShop>();
    int number = 1;
    for (auto _ : state) {
        ++shop.content.decorations[0].Level;
        pool.SaveData();
        if (!state.range(0)) continue;
        if (!HttpManager::Instance().LoginTransmitter().IsUploading()) state.SkipWithError("nothing is sent");
        for (int frame = 0; frame < 4; ++frame) HttpManager::Instance().Update();
        versions.OnUploadAcknowledged({{"RichShop", ++number}});
        HttpManager::Instance().LoginTransmitter().ForgetRequests();
        WebRequestManager::Instance().RemoveAllWebRequests();
    }
    HttpManager::Instance().Dispose();
    // The port was given the address of a local, so it is emptied before `account` goes.
    core::Port<core::AccountPort>::Install(nullptr);
}
BENCHMARK(SaveOfARichPlayer)->ArgName("upload")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace net
