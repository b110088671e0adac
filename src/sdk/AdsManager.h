#pragma once

#include "core/settings/GlobalData.h"
#include "engine/base/Callback.h"

namespace sdk {

/// Advertisements. Here there are none to show.
class AdsManager {
public:
    static bool IsOpenRemoveAds_Override() { return false; }  ///< the player has paid to see none
    static bool isVideoReady() { return false; }
    /// Tells whether a rewarded video was seen. Testers may skip them.
    static void ShowVide(const engine::Callback<void(bool)>& ended) { ended(core::GlobalData::JumpVideo()); }
};

}  // namespace sdk
