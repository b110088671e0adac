/*
 * Keeps the transport places of the current map by id and passes questions and rides on to them.
 * LoadTransPortData comes first; then IsNeedTransition yields the id that the other calls expect.
 */
#include "game/shop/floor/TransPortControl.h"

#include <algorithm>

#include "core/log/CLog.h"

namespace game {

void TransPortControl::LoadTransPortData(const engine::SceneObject* root)
{
    // The places of the last map must go first, or their ids would block the new ones: try_emplace
    // keeps the first place under an id and drops later ones with a warning.
    transPorts.clear();
    for (TransPort* port : root ? root->GetComponentsBelow<TransPort>() : std::vector<TransPort*>())
        if (!transPorts.try_emplace(port->TransPortID, port).second) core::CLog::Warning("尝试添加重复的传送点");
}

const TransPort* TransPortControl::Find(int transPortId) const
{
    const auto found = transPorts.find(transPortId);
    if (found != transPorts.end() && found->second) return found->second.Get();
    core::CLog::Warning("未找到传送点ID:{transPortID}");
    return nullptr;
}

bool TransPortControl::IsNeedTransition(int kitchenwareId, int& transPortId) const
{
    const auto found = std::ranges::find_if(
        transPorts, [&](const auto& each) { return each.second && each.second->IsShouldTransPort(kitchenwareId); });
    // Go by the return value, since 0 is also the default id of a place. If places 2 and 5 both
    // serve a machine, the map's order gives 2.
    transPortId = found == transPorts.end() ? 0 : found->first;
    return found != transPorts.end();
}

std::pair<glm::vec3, glm::vec3> TransPortControl::GetDoubleSideTransportPos(int transPortId, int kitchenwareId,
                                                                            bool toIsland) const
{
    const TransPort* port = Find(transPortId);
    return port ? port->GetDoubleSideTransportPos(kitchenwareId, toIsland) : std::pair(glm::vec3(0), glm::vec3(0));
}

void TransPortControl::Transition(int transPortId, int kitchenwareId, engine::SceneObject& role, bool toIsland,
                                  BaseTransport::Departed departed, BaseTransport::Done done) const
{
    if (const TransPort* port = Find(transPortId))
        port->Transition(kitchenwareId, role, toIsland, std::move(departed), std::move(done));
}

}  // namespace game
