#pragma once

namespace core {

/// Base of the records that tell listeners of an event. They come from the `ReferencePool`.
class FrameworkEventArgs {
public:
    virtual ~FrameworkEventArgs() = default;
    virtual void Clear() = 0;
};

}  // namespace core
