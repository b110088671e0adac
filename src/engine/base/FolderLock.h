#pragma once

#include <string>

namespace engine {

/// Keeps a folder to one program at a time. The system gives it back when that program ends, however it ends.
class FolderLock {
public:
    FolderLock() = default;
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    /// False if another program has it. Where the disk knows no locks, everybody gets it.
    bool Take(const std::string& folder);

private:
    int descriptor = -1;
};

}  // namespace engine
