#include "engine/base/Log.h"
namespace engine {
void Log::Write(LogKind, std::string_view text) { fmt::print("{}\n", text); }
}
