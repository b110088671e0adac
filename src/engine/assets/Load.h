#pragma once

#include <memory>

#include "engine/base/Ref.h"

namespace engine {

/// Something that is being loaded. It ends in a frame after the one in which it began, on the main thread:
///
///     const auto load = Assets::Get().OpenFile(path);
///     co_await Done(load);
class Load {
public:
    virtual ~Load() = default;
    bool Done() const { return done; }
    virtual float Progress() const;  ///< 0…1

protected:
    /// Whether what it waits for is there. `wait`: it may only say no if that will take frames of its own.
    virtual bool IsReady(bool wait) { return true; }
    virtual void Finish() = 0;

private:
    friend class Assets;
    bool done = false;
    double begun = 0;
    double due = 0;
};

}  // namespace engine
