#include "engine/base/Paths.h"

namespace engine {
namespace {

Paths& OfThisProgram()
{
    static Paths paths;
    return paths;
}

void MakeAbsolute(std::string& folder)
{
    if (folder.empty()) return;
    folder = std::filesystem::weakly_canonical(std::filesystem::absolute(folder)).string();
    if (folder.ends_with('/')) folder.pop_back();
}

}  // namespace

const Paths& Paths::Get() { return OfThisProgram(); }

void Paths::Set(Paths paths)
{
    MakeAbsolute(paths.data);
    MakeAbsolute(paths.persistent);
    MakeAbsolute(paths.temporary);
    if (paths.streamingAssets.empty()) paths.streamingAssets = "jar:file://" + paths.data + "!/assets";
    OfThisProgram() = std::move(paths);
}

}  // namespace engine
