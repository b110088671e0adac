/*
 * Calls registered handles every frame or fixed step from one persistent component. Adding puts a
 * handle into one of three lists and into byId under a fresh number. Removing only queues the
 * request; the next Update that isn't paused works off the queues, then calls the forced handles
 * and after them the ordinary ones. So no list shrinks while Call is walking it.
 */
#include "core/frame/UpdateManager.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/utils/Helper.h"

namespace core {
namespace {

constexpr const char* kHostName = "UpdateManager";
constexpr int kLastId = 2147483645;  // 2^31 − 3: then counting starts again

engine::Ref<UpdateManager> instance;

template <class T>
bool EraseFirst(std::vector<T>& list, const T& item)
{
    const auto place = std::find(list.begin(), list.end(), item);
    if (place == list.end()) return false;
    list.erase(place);
    return true;
}

}  // namespace

void UpdateManager::Describe(engine::TypeBuilder<UpdateManager>& type)
{
    type.Name("GameFrame.UpdateManager").Base<engine::Component>();
}

UpdateManager* UpdateManager::Find() { return instance.Get(); }

UpdateManager& UpdateManager::Instance()
{
    // Made on demand whenever the reference is empty; Find gives the same reference without making
    // anything.
    if (!instance) instance = Helper::PersistentHelper<UpdateManager>(kHostName);
    return *instance;
}

int UpdateManager::NewId()
{
    int id = lastId;
    do ++id;
    while (byId.contains(id));
    // Numbers begin at 1. After 2147483646 was given out, which is above kLastId, lastId goes back
    // to 0 and the search starts at 1 again, passing over numbers still in byId.
    lastId = id > kLastId ? 0 : id;
    return id;
}

int UpdateManager::Add(Handles& list, UpdateHandle handle)
{
    const int id = NewId();
    byId.emplace(id, handle);
    list.push_back(std::move(handle));
    return id;
}

void UpdateManager::RemoveHandle(const UpdateHandle& handle)
{
    Handles& removed = Instance().removedHandles;
    if (std::find(removed.begin(), removed.end(), handle) == removed.end()) removed.push_back(handle);
}

void UpdateManager::RemoveHandleById(int id)
{
    std::vector<int>& removed = Instance().removedIds;
    if (std::find(removed.begin(), removed.end(), id) == removed.end()) removed.push_back(id);
}

void UpdateManager::AddUpdateData(int id, const std::string& actionName, const std::string& handle)
{
    if (!Instance().records.emplace(id, UpdateData{actionName, handle}).second) CLog::Error("重复添加：", id);
}

void UpdateManager::Update()
{
    if (isPause) return;
    ApplyRemovals();
    Call(forced);
    Call(handles);
}

// Queued removals aren't applied here, so a fixed handle may still be called until the next Update
// that isn't paused.
void UpdateManager::FixedUpdate()
{
    if (!isPause) Call(fixed);
}

/// Handles that are added meanwhile are first called in the next frame.
void UpdateManager::Call(const Handles& list)
{
    const std::size_t count = list.size();
    for (std::size_t i = 0; i < count; ++i) {
        const UpdateHandle handle = list[i];  // the list may grow and move meanwhile
        handle();
    }
}

void UpdateManager::ApplyRemovals()
{
    // The queue is emptied before the walk, so each request is handled once. Unknown numbers are
    // passed over.
    for (const int id : std::exchange(removedIds, {})) {
        const auto place = byId.find(id);
        if (place == byId.end()) continue;
        // Remove gets a copy, because it erases from byId, where the handle is stored.
        Remove(UpdateHandle(place->second));
        records.erase(id);
    }
    for (const UpdateHandle& handle : std::exchange(removedHandles, {})) Remove(handle);
}

void UpdateManager::Remove(const UpdateHandle& handle)
{
    if (!EraseFirst(handles, handle)) EraseFirst(forced, handle);
    EraseFirst(fixed, handle);
    const auto place = std::find_if(byId.begin(), byId.end(), [&](const auto& each) { return each.second == handle; });
    if (place != byId.end()) byId.erase(place);
}

}  // namespace core
