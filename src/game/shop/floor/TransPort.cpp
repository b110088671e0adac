/*
 * Finds the transport that takes a role to a machine one can't walk to, and hands the ride over to
 * it. Start gives the transports the shop's side of the way; the position query and Transition
 * then look a transport up by the machine's id.
 */
#include "game/shop/floor/TransPort.h"

#include "core/log/CLog.h"
#include "game/base/Contains.h"

namespace game {

void TransPort::Describe(engine::TypeBuilder<TransPort>& type)
{
    type.Name("Game.TransPort").Base<engine::Component>().Field<&TransPort::transPortStartPoint>("transPortStartPoint");
    type.Field<&TransPort::TransPortID>("TransPortID").Field<&TransPort::outPutTransport>("outPutTransport");
}

void TransPort::Start()
{
    // The position is copied once, so a start point that moves later is not followed. Without one
    // the transports keep their zero default.
    for (const auto& object : outPutTransport)
        if (auto* transport = object ? object->GetComponent<BaseTransport>() : nullptr;
            transport && transPortStartPoint)
            transport->TransportStartPointPos = transPortStartPoint->transform.Position();
}

BaseTransport* TransPort::Find(int kitchenwareId) const
{
    for (const auto& object : outPutTransport) {
        auto* transport = object ? object->GetComponent<BaseTransport>() : nullptr;
        if (transport && Contains(transport->TransPortKitchenwareIDs(), kitchenwareId)) return transport;
    }
    return nullptr;
}

BaseTransport* TransPort::FindOrWarn(int kitchenwareId) const
{
    BaseTransport* found = Find(kitchenwareId);
    if (!found) core::CLog::Warning("出现异常：未找到正确的传送点");
    return found;
}

std::pair<glm::vec3, glm::vec3> TransPort::GetDoubleSideTransportPos(int kitchenwareId, bool toIsland) const
{
    const BaseTransport* transport = FindOrWarn(kitchenwareId);
    const glm::vec3 shore = transPortStartPoint ? transPortStartPoint->transform.Position() : glm::vec3(0);
    const glm::vec3 island = transport ? transport->TransportPointPos() : glm::vec3(0);
    // The pair is always from and to: for the way back the island comes first. An end that is not
    // found is the zero point.
    return toIsland ? std::pair(shore, island) : std::pair(island, shore);
}

void TransPort::Transition(int kitchenwareId, engine::SceneObject& role, bool toIsland,
                           BaseTransport::Departed departed, BaseTransport::Done done) const
{
    // Without a transport it only warns, and neither callback is called.
    if (BaseTransport* transport = FindOrWarn(kitchenwareId))
        transport->Transition(role, toIsland, std::move(departed), std::move(done));
}

}  // namespace game
