#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A file that is read or written piece by piece, and closes itself. `Files` is for whole ones.
class OpenFile {
public:
    OpenFile(const std::string& path, int flags);  ///< those of the system, such as O_RDONLY
    /// Empty at first, in place of one that was there.
    static OpenFile Anew(const std::string& path);
    OpenFile(OpenFile&& other) noexcept;
    ~OpenFile();

    explicit operator bool() const { return descriptor >= 0; }

    bool Write(std::string_view bytes) const;
    bool ReadAll(std::string& bytes) const;
    bool FlushToDisk() const;

private:
    int descriptor;
};

}  // namespace engine
