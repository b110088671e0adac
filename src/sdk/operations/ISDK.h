#pragma once

#include "engine/base/Ref.h"
#include "sdk/operations/Signatures.h"

namespace sdk {

/// Another platform's services, for builds that run on one: it overrides what that platform can do. The rest does
/// nothing.
class ISDK : public engine::Tracked {
public:
#define SDK_OPERATION(manager, road, result, name, ...) \
    virtual result name(SDK_PARAMETERS(__VA_ARGS__)) { return result(); }
#include "sdk/operations/Operations.inc"

    // The storage of mini-games, and the application.
    virtual void WebGlSetStringSync(const Text& key, const Text& value) {}
    virtual Text WebGlGetStringSync(const Text& key, const Text& defaultValue) { return defaultValue; }
    virtual void CleanAllFileCache() {}
    virtual void AppQuit() {}
};

}  // namespace sdk
