#pragma once

#include "sdk/SdkManager.h"

namespace sdk {

/// The store's side of purchases.
class IapManager : public SdkManager<IapManager, core::LogTAG::IAP> {
public:
    static void Describe(engine::TypeBuilder<IapManager>& type)
    {
        type.Name("VorqSDK.IapManager").Base<engine::Component>();
    }
#define PURCHASE SDK_DECLARE
#include "sdk/operations/Operations.inc"

    /// Mini-games can always sell something.
    static bool IsSupportPayStatic();
};

}  // namespace sdk
