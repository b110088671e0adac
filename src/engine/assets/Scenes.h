#pragma once

#include <memory>
#include <string>

#include "engine/assets/Load.h"
#include "engine/assets/Template.h"
#include "engine/base/Single.h"

namespace engine {

class Bundle;

enum class SceneMode {
    Replace,  ///< destroys all that isn't kept across scenes
    Beside,   ///< adds to what is there
};

/// A scene on its way. It is done once its objects stand and their first hooks have run. Without its bundle it never
/// appears, and has failed.
class SceneLoad : public Load {
public:
    SceneLoad(Ref<Bundle> bundle, std::string name, SceneMode mode) : bundle(bundle), name(std::move(name)), mode(mode)
    {
    }
    bool Failed() const { return failed; }

private:
    void Finish() override;

    Ref<Bundle> bundle;
    std::string name;
    SceneMode mode;
    bool failed = false;
};

/// What stands in the world comes from scenes: assets in bundles, found by their names.
class Scenes : public Single<Scenes> {
public:
    /// From whichever open bundle has it, or else the built-in one, at once; false, with a line in the log, if none
    /// does.
    bool Load(std::string_view name, SceneMode mode = SceneMode::Replace);
    std::shared_ptr<SceneLoad> LoadAsync(Bundle& bundle, std::string name, SceneMode mode = SceneMode::Replace);

    /// The name of the last scene that replaced the others.
    const std::string& Active() const { return active; }
    double ActiveSince() const { return activeSince; }  ///< by `Clock::Scaled`

private:
    friend class SceneLoad;
    void Open(const SceneTemplate& scene, SceneMode mode);
    std::string active;
    double activeSince = 0;
};

}  // namespace engine
