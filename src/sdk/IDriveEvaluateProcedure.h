#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace sdk {

/// A game's own way to ask for a rating and to thank for it.
class IDriveEvaluateProcedure : public engine::Tracked {
public:
    virtual void StartDriveEvaluate(const std::string& style) = 0;
    virtual void OnDriveEvaluateRated(int stars) = 0;
};

}  // namespace sdk
