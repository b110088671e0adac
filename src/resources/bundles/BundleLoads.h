#pragma once

#include "resources/UILoads.h"

namespace resources {

/// The game's loads out of bundles, by way of `ResLoadHelper`.
class BundleLoads final : public UILoads {
public:
    Handle LoadAsset(const std::string& path, Loaded loaded) override;
    Handle LoadAssetNow(const std::string& path, Loaded loaded) override;
    Handle LoadScene(const std::string& name, Loaded loaded) override;
    std::shared_ptr<engine::Asset> FindLoaded(const std::string& path) override;
    std::string GetPlainFile(const std::string& path) override;
    core::DebugReport GetDebugReport() override;
};

}  // namespace resources
