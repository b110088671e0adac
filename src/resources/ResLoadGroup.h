#pragma once

#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/tasks/Task.h"
#include "resources/UILoads.h"

namespace resources {

/// Assets that are loaded together: tells how far they are, and can be awaited. A load that has failed is over too; who
/// needs to know looks into `LoadDict`.
class ResLoadGroup : public engine::TaskOwner {
public:
    struct ResLoadOne {
        std::string location;
        UILoads::Handle loader;
        bool isComplete() const { return loader && loader->Done(); }
    };
    using ProgressHandler = engine::Callback<void(float progress)>;

    explicit ResLoadGroup(ProgressHandler progress = {}) : progress(std::move(progress)) {}

    /// Begins at once. Each location is loaded once, whatever its letters' case.
    void AddResLoad(const std::string& location);
    engine::Task<> WaiteComplete();
    const engine::OrderedMap<std::string, ResLoadOne>& LoadDict() const { return loads; }

private:
    void OnLoadComplete(const UILoads::Handle&);
    float Progress();

    engine::OrderedMap<std::string, ResLoadOne> loads;
    bool allDone = false;
    ProgressHandler progress;
};

}  // namespace resources
