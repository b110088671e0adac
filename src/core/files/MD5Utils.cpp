/*
 * Computes MD5 digests of texts, bytes and files by handing the whole content to engine::Md5.
 */
#include "core/files/MD5Utils.h"

#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Identity.h"

namespace core {

std::string MD5Utils::MD5(std::string_view text) { return engine::Md5(text); }
std::string MD5Utils::MD5ByteFile(std::string_view bytes) { return engine::Md5(bytes); }

std::string MD5Utils::MD5File(const std::string& path, std::int64_t& size)
{
    const auto bytes = engine::Files::Read(path);
    if (!bytes) throw engine::FrameworkException("The file can't be read: " + path);
    // Taken from the bytes that are hashed, so length and digest belong together; on a throw it
    // stays untouched.
    size = static_cast<std::int64_t>(bytes->size());
    return engine::Md5(*bytes);
}

}  // namespace core
