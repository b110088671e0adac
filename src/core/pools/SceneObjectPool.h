#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace core {

/// Copies of built-in templates by name, kept without a limit.
class SceneObjectPool {
public:
    static SceneObjectPool& GetInstance();

    /// None, with a line in the log, if there is no template of that name behind the prefix.
    engine::SceneObject* GetObj(const std::string& name, const glm::vec3& position, const std::string& pathPrefix = {});
    /// Keeps it under the name that it bears now.
    void RecycleObj(engine::SceneObject* instance);

private:
    std::map<std::string, std::vector<engine::Ref<engine::SceneObject>>> free;
};

}  // namespace core
