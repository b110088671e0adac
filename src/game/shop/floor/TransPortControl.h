#pragma once

#include <map>

#include "core/frame/IControl.h"
#include "game/shop/floor/TransPort.h"

namespace game {

/// Knows by which way one gets to machines that nobody can walk to.
class TransPortControl : public core::ControlBase<TransPortControl> {
public:
    void LoadTransPortData(const engine::SceneObject* root);  ///< none: a map without such machines
    bool IsNeedTransition(int kitchenwareId, int& transPortId) const;
    std::pair<glm::vec3, glm::vec3> GetDoubleSideTransportPos(int transPortId, int kitchenwareId, bool toIsland) const;
    void Transition(int transPortId, int kitchenwareId, engine::SceneObject& role, bool toIsland,
                    BaseTransport::Departed departed, BaseTransport::Done done) const;

private:
    const TransPort* Find(int transPortId) const;
    std::map<int, engine::Ref<TransPort>> transPorts;
};

}  // namespace game
