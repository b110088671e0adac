#pragma once

#include "core/messages/MessageListeners.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Component.h"

namespace ui {

/// Brings the atlases that sprites wait for. On the package road others do.
class AtlasLoader final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AtlasLoader>& type);

    static inline bool IsDisabled = false;  ///< then requests go unanswered
    bool isAutoLoaderAtlas = true;          ///< whether an atlas that isn't there yet is loaded

    void OnEnabled() override;
    void OnDisabled() override { listeners.Clear(); }

private:
    void Request(const std::string& tag, const engine::Assets::AtlasAnswer& answer);

    core::MessageListeners listeners;
};

}  // namespace ui
