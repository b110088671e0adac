#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"

namespace core {

/// Small operations on scene objects and values. None in, none out, unless it says otherwise.
class Utils {
public:
    // --- scene objects
    template <class T>
    static T* FindInParents(const engine::SceneObject* object)  ///< on the object itself or the nearest above
    {
        return object ? object->GetComponentInParents<T>() : nullptr;
    }
    static engine::SceneObject* Child(const engine::SceneObject* parent, std::string_view path);
    /// A sibling, or something below one. Throws for an object without a parent.
    static engine::SceneObject* Peer(const engine::SceneObject* object, std::string_view path);
    static void ClearChild(engine::SceneObject* parent);
    /// Keeps the local place, or puts the child at the parent's own place and on its layer.
    static void SetParent(engine::SceneObject* parent, engine::SceneObject* child, bool resetLocal);
    static engine::SceneObject* AddChildByGUI(engine::SceneObject* parent, const engine::SceneObject* original);
    static engine::SceneObject& NewSceneObject(engine::SceneObject* parent, const std::string& name);

    // --- values
    static int Int(const engine::Value& value) { return value.ToInt(); }
    static std::int64_t Long(const engine::Value& value) { return value.ToLong(); }
    static float Float(const engine::Value& value);  ///< with two decimals

    static float Random(float min, float max);  ///< both ends included
    static int Random(int min, int max);        ///< without `max`; `min` if that is nothing
    /// One of min … max − 1 that isn't used yet. Throws if all are.
    static int RandomId(int min, int max, std::span<const int> used);
    static std::string_view Uid(std::string_view text);  ///< what follows the last "_"

    template <class... Args>
    static void LogForMat(std::string_view format, const Args&... arguments)
    {
        if (CLog::IsShowLog()) CLog::GFDefaultLog(engine::Format(format, arguments...));
    }
    /// Whether the first finger lies on the interface.
    static bool IsClickOnUI();
};

}  // namespace core
