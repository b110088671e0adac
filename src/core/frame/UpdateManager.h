#pragma once

#include <map>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace core {

/// Calls others every frame or every fixed step, and is the home of tasks that belong to no window or object. It
/// survives scene changes; destroying its object ends all of that.
class UpdateManager : public engine::Component {
public:
    using UpdateHandle = engine::Callback<void()>;

    static void Describe(engine::TypeBuilder<UpdateManager>& type);
    static UpdateManager& Instance();
    static UpdateManager* Find();  ///< none if there is none yet

    // Each gives a number by which the handle can be removed.
    static int AddHandle(UpdateHandle handle) { return Instance().Add(Instance().handles, std::move(handle)); }
    static int AddForceHandle(UpdateHandle handle) { return Instance().Add(Instance().forced, std::move(handle)); }
    static int AddFixedHandle(UpdateHandle handle) { return Instance().Add(Instance().fixed, std::move(handle)); }
    // Both take effect at the start of the next frame.
    static void RemoveHandle(const UpdateHandle& handle);
    static void RemoveHandleById(int id);
    /// What a number stands for, for those who look into the program.
    static void AddUpdateData(int id, const std::string& actionName, const std::string& handle);

    void Update() override;
    void FixedUpdate() override;

    bool isPause = false;
    int TimePreFrame = 16;

private:
    using Handles = std::vector<UpdateHandle>;
    struct UpdateData {
        std::string actionName, handle;
    };
    int Add(Handles& list, UpdateHandle handle);
    int NewId();
    void ApplyRemovals();
    void Remove(const UpdateHandle& handle);
    static void Call(const Handles& list);

    std::map<int, UpdateHandle> byId;
    Handles forced, handles, fixed;
    int lastId = 0;
    std::vector<int> removedIds;
    Handles removedHandles;
    std::map<int, UpdateData> records;
};

}  // namespace core
