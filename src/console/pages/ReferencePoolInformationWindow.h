#pragma once

#include "console/pages/ScrollableDebuggerWindowBase.h"
#include "core/pools/ReferencePool.h"

namespace console {

/// How the pools of reused records stand, by the module that their classes belong to.
class ReferencePoolInformationWindow final : public ScrollableDebuggerWindowBase {
protected:
    void OnDrawScrollableContent() override;

private:
    std::string NameOf(const core::ReferencePoolInfo& info) const;
    void DrawModule(const std::string& module, std::vector<core::ReferencePoolInfo> infos) const;

    bool showFullClassName = false;
};

}  // namespace console
