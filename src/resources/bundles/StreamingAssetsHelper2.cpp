#include "resources/bundles/StreamingAssetsHelper2.h"

#include "engine/base/Files.h"
#include "engine/base/Paths.h"

namespace resources {
namespace {

constexpr const char* kPlayerClass = "com.common.game.GamePlayer";
constexpr const char* kActivityClass = "com.common.game.GamePlayerActivity";
constexpr const char* kCurrentActivity = "currentActivity";
constexpr const char* kCheckAssetExist = "CheckAssetExist";

}  // namespace

bool StreamingAssetsHelper2::FileExists(const std::string& path)
{
    if (const auto known = Answers().find(path); known != Answers().end()) return known->second;
    const bool exists = CurrentActivity().Call<bool>(kCheckAssetExist, path);
    return Answers()[path] = exists;
}

const engine::JavaObject& StreamingAssetsHelper2::CurrentActivity()
{
    static const auto activity = PlayerClass().GetField<engine::JavaObject>(kCurrentActivity);
    return activity;
}

const engine::JavaObject& StreamingAssetsHelper2::PlayerClass()
{
    static const engine::JavaObject player(kPlayerClass);
    return player;
}

void StreamingAssetsHelper2::DefineHostActivity()
{
    auto& bridge = engine::JavaBridge::Get();
    bridge.Define(kActivityClass).Method(kCheckAssetExist, [](const std::string& path) {
        return engine::Files::Exists(engine::Paths::Get().streamingAssets + "/" + path);
    });
    bridge.Define(kPlayerClass).Field(kCurrentActivity, engine::JavaObject(kActivityClass));
}

std::unordered_map<std::string, bool>& StreamingAssetsHelper2::Answers()
{
    static std::unordered_map<std::string, bool> answers = [] {
        std::unordered_map<std::string, bool> empty;
        empty.reserve(1000);
        return empty;
    }();
    return answers;
}

}  // namespace resources
