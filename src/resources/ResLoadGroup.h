#pragma once

#include <memory>
#include <string>

#include "engine/base/OrderedMap.h"
#include "resources/ResLoader.h"

namespace resources {

/// Assets that are loaded together: tells how far they are, and can be awaited. A load that has failed is over too; who
/// needs to know looks into `LoadDict`.
class ResLoadGroup : public engine::Tracked {
public:
    struct ResLoadOne {
        std::string location;
        std::shared_ptr<ResLoader> loader;
        bool isComplete() const { return !loader || loader->isComplete(); }
    };

    explicit ResLoadGroup(LoadProgressHandler progress = {}) : progress(std::move(progress)) {}

    /// Begins at once. Each location is loaded once, whatever its letters' case.
    void AddResLoad(const std::string& location);
    engine::Task<> WaiteComplete();
    const engine::OrderedMap<std::string, ResLoadOne>& LoadDict() const { return loads; }

    void OnLoadComplete(const std::string& location, const std::shared_ptr<ResourcesInfo>& info);

private:
    float Progress();

    engine::OrderedMap<std::string, ResLoadOne> loads;
    bool allDone = false;
    LoadProgressHandler progress;
};

}  // namespace resources
