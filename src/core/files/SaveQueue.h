#pragma once

#include <functional>

namespace core {

/// When a save is on the disk.
enum class When {
    Now,   ///< before the call returns
    Later  ///< soon: another thread writes it, so that no picture waits for the disk
};

/// Saves, one after the other in the order of their calls, whichever thread writes them. Main thread only.
///
/// Whether a later one has failed is told five seconds after its call, or earlier if somebody waits for it: at the same
/// moment in all runs with one seed, however fast the disk is.
class SaveQueue {
public:
    /// `write` says whether it worked; if it didn't, `onFailure` follows, on the main thread. False if that has
    /// happened already.
    static bool Save(When when, std::function<bool()> write, std::function<void()> onFailure);
    /// Waits for all of them. Whoever reads such files, deletes them or compares with them does it first.
    static void End();
};

}  // namespace core
