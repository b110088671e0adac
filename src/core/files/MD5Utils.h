#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace core {

/// MD5 digests as 32 lower-case hex digits.
class MD5Utils {
public:
    static std::string MD5(std::string_view text);
    static std::string MD5ByteFile(std::string_view bytes);
    /// The digest of a file's content, with its length. Throws if the file can't be read.
    static std::string MD5File(const std::string& path, std::int64_t& size);
};

}  // namespace core
