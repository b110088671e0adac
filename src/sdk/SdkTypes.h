#pragma once

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace sdk {

/// Lets the platform's messages reach the managers. Once, at start-up.
void RegisterSdkTypes();

/// The components and kinds of assets that this layer adds to content.
void AddSdkContent(engine::ContentTypes& types);

/// What testers can ask the platform, and make it say.
void AddSdkActions(engine::Actions& actions);

}  // namespace sdk
