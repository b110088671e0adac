#pragma once

#include <memory>

#include "app/Absence.h"
#include "app/AutoPlayer.h"
#include "app/Firsts.h"
#include "app/Ledger.h"
#include "app/Options.h"
#include "app/ShopWatch.h"
#include "app/TimeAway.h"
#include "engine/Player.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundRecorder.h"
#include "engine/base/FolderLock.h"
#include "engine/device/EndSignals.h"
#include "engine/render/GraphicsDevice.h"

namespace app {

/// The one place where everything is put together: a host, a player and what it plays.
class Program {
public:
    explicit Program(const Options& options);
    ~Program();

    /// The status for the shell: 0, or 1 if an error was logged that nobody handled.
    int Run();

private:
    bool OpenFolders();
    void PrintHelp() const;
    void OpenDisplay();
    void Play();
    void RunOrders();

    const Options options;
    engine::FolderLock saves;
    engine::EndSignals signals;
    engine::Player player;
    std::unique_ptr<engine::GraphicsDevice> device;
    std::unique_ptr<engine::Host> host;
    std::unique_ptr<engine::SoundDevice> sound;
    std::unique_ptr<engine::SoundRecorder> recorder;
    AutoPlayer autoPlayer;
    Absence absence;
    ShopWatch watch;
    Firsts firsts;
    TimeAway timeAway;
    Ledger ledger;
    bool shopIsWell = true;  ///< nobody is stuck, and whoever was to play has played
    std::size_t ordersDone = 0;
};

}  // namespace app
