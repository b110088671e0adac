/*
 * Holds the machines in order of creation and finds them by full name. Destroying one shuts it
 * down at once but parks the object in ended until the next Update, so the machine isn't deleted
 * beneath a call of its own that is still running.
 */
#include "core/fsm/FsmManager.h"

#include <algorithm>

namespace core {

FsmBase* FsmManager::Find(const std::string& fullName) const
{
    for (const auto& fsm : machines)
        if (fsm->FullName() == fullName) return fsm.get();
    return nullptr;
}

std::vector<FsmBase*> FsmManager::GetAllFsms() const
{
    std::vector<FsmBase*> all;
    for (const auto& fsm : machines) all.push_back(fsm.get());
    return all;
}

bool FsmManager::Destroy(const std::string& fullName)
{
    FsmBase* fsm = Find(fullName);
    if (!fsm) return false;
    fsm->Shutdown();
    // Searched only after Shutdown, whose hooks may have changed the list.
    const auto place =
        std::find_if(machines.begin(), machines.end(), [&](const auto& each) { return each.get() == fsm; });
    if (place == machines.end()) return true;  // a state has done it already
    ended.push_back(std::move(*place));
    machines.erase(place);
    return true;
}

void FsmManager::Update(float elapsed, float realElapsed)
{
    ended.clear();
    for (std::size_t i = 0; i < machines.size(); ++i) {
        FsmBase* fsm = machines[i].get();
        if (!fsm->IsDestroyed()) fsm->Update(elapsed, realElapsed);
        // With A, B and C, if B ends itself at index 1, C moves there and index 1 is visited
        // again. At index 0 the unsigned i wraps round and the loop's increment brings it back to
        // 0.
        if (i < machines.size() && machines[i].get() != fsm) --i;  // it has ended, and the next one took its place
    }
}

void FsmManager::Shutdown()
{
    for (std::size_t i = 0; i < machines.size(); ++i) machines[i]->Shutdown();
    machines.clear();
    ended.clear();
    Initialized = false;
}

}  // namespace core
