#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "engine/tasks/Task.h"

namespace resources {

using LoadProgressHandler = engine::Callback<void(float progress)>;

/// Loads a scene from its bundle, for its owner, and writes to the log how that went. Progress comes once a frame, and
/// 1 at the end. False if it failed.
engine::Task<bool> LoadSceneFromBundle(engine::TaskOwner& owner, std::string path, bool isAdditive,
                                       LoadProgressHandler progress);

}  // namespace resources
