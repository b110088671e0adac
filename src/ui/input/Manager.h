#pragma once

#include "engine/device/Input.h"
#include "engine/nav/Follower.h"

namespace ui {

/// For trying out paths: the key P lets a follower search its way anew.
class Manager final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Manager>& type)
    {
        type.Name("GameFrame.UI.Manager").Base<engine::Component>().Field<&Manager::follower>("follower");
    }
    void Update() override
    {
        if (follower && engine::Input::KeyDown(engine::Key::P)) follower->SearchPath();
    }

private:
    engine::Ref<engine::Follower> follower;
};

}  // namespace ui
