/*
 * Walks the call stack and writes one line per frame: the demangled symbol if the dynamic linker
 * knows one, else module and offset, else the bare address.
 */
#include "engine/base/StackTrace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/format.h>

namespace engine {
namespace {

std::string NameOf(void* address)
{
    Dl_info info{};
    if (!dladdr(address, &info) || !info.dli_fname) return fmt::format("{}", address);
    if (info.dli_sname) {
        int status = 0;
        // The demangler allocates with malloc, hence free. It gives null for names that aren't
        // mangled C++, which are then written as they are.
        const std::unique_ptr<char, decltype(&std::free)> name(
            abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), &std::free);
        return name ? name.get() : info.dli_sname;
    }
    // Functions of one source file have no name at run time; the offset is what addr2line takes.
    const std::string_view module = info.dli_fname;
    return fmt::format("{}+{:#x}", module.substr(module.rfind('/') + 1),
                       static_cast<char*>(address) - static_cast<char*>(info.dli_fbase));
}

}  // namespace

__attribute__((noinline)) std::string StackTrace(int skip)
{
    std::array<void*, 32> frames;
    const int count = backtrace(frames.data(), static_cast<int>(frames.size()));
    std::string text;
    // Frame 0 is this function itself, kept as a frame of its own by noinline.
    for (int i = 1 + skip; i < count; ++i) text += NameOf(frames[static_cast<std::size_t>(i)]) + '\n';
    return text;
}

}  // namespace engine
