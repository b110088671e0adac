#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace app {

/// Rings once, when the first shop can be seen.
class DoorBell : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<DoorBell>& type) { type.Name("App.DoorBell").Base<engine::Component>(); }
    void OnCreated() override { Ring(); }

private:
    engine::Task<> Ring();
};

}  // namespace app
