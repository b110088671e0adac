#pragma once

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "sdk/VorqSDKManager.h"
#include "sdk/operations/Signatures.h"

namespace sdk {

/// One kind of service, a component of the host object. What is simply passed on to the platform is static; the rest
/// belongs to the one component: `SDKToolManager::I()`.
template <class T, core::LogTAG tag>
class SdkManager : public engine::Component {
public:
    static constexpr core::LogTAG kTag = tag;

    static T& I()
    {
        if (!instance) instance = &VorqSDKManager::Instance().AddSdkMonoComponent<T>();
        return *instance;
    }

private:
    static inline engine::Ref<T> instance;
};

}  // namespace sdk
