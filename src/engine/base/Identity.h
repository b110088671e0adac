#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// Digests and identifiers. Any thread.

std::string Hex(std::string_view bytes);  ///< two lower-case digits a byte
std::string Md5(std::string_view bytes);  ///< 32 lower-case hex digits
std::string NewIdentifier();              ///< a random one, as 32 lower-case hex digits

/// Bytes that nobody can foresee, for keys and identifiers. The game's own chance is `Random`.
std::string SecureBytes(std::size_t count);

/// Never twice the same one in this process, and never 0.
std::uint32_t NextNumber();

}  // namespace engine
