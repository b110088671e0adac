#pragma once

#include <string_view>

namespace core {

/// Whether anything may be sent there: what travels in the clear stays on this machine, and only testers need that.
bool IsSafeAddress(std::string_view address);
/// Whether an address leads to this server, at or below its own address.
bool IsBelow(std::string_view address, std::string_view server);

constexpr const char* kUnsafeAddress = "the address is neither https nor on this machine";

}  // namespace core
