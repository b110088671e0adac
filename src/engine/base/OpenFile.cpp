#include "engine/base/OpenFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <utility>

namespace engine {

OpenFile::OpenFile(const std::string& path, int flags) : descriptor(open(path.c_str(), flags | O_CLOEXEC, 0666)) {}

OpenFile OpenFile::Anew(const std::string& path) { return OpenFile(path, O_WRONLY | O_CREAT | O_TRUNC); }

OpenFile::OpenFile(OpenFile&& other) noexcept : descriptor(std::exchange(other.descriptor, -1)) {}

OpenFile::~OpenFile()
{
    if (descriptor >= 0) close(descriptor);
}

bool OpenFile::Write(std::string_view bytes) const
{
    while (!bytes.empty()) {
        const auto written = write(descriptor, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

bool OpenFile::ReadAll(std::string& bytes) const
{
    struct stat info {};
    if (fstat(descriptor, &info) != 0 || S_ISDIR(info.st_mode)) return false;
    bytes.clear();
    for (std::size_t size = static_cast<std::size_t>(info.st_size) + 1;; size = bytes.size() + 65536) {
        const auto start = bytes.size();  // the file may grow meanwhile, and some don't know their size
        bytes.resize(size);
        const auto count = read(descriptor, bytes.data() + start, size - start);
        bytes.resize(start + static_cast<std::size_t>(std::max<ssize_t>(count, 0)));
        if (count < 0 && errno != EINTR) return false;
        if (count == 0) return true;
    }
}

/// EINVAL: this disk can't be asked to, as in folders that a virtual machine shares with its host. It isn't a failure.
bool OpenFile::FlushToDisk() const { return fsync(descriptor) == 0 || errno == EINVAL; }

}  // namespace engine
