#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/frame/GameFrameModule.h"
#include "resources/bundles/BundleServices.h"

namespace resources {

/// The first module to start: finds the game's bundle list, built in or in a pack from the store, and tells the
/// resources module where its files lie. Without a list it never gets ready; the player reads why.
class VersionMondule : public core::GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<VersionMondule>& type) { type.Name("GameFrame.VersionMondule"); }

    int Priority() const override { return core::ModulePriority::VersionMondule; }
    void Init(Arguments) override;
    void Shutdown() override { Initialized = false; }

    static void Reset() { builtIn.clear(); }  ///< the next game reads its list again

private:
    using Services = std::shared_ptr<IBundleServices>;

    engine::Task<> ReadSettings();
    engine::Task<> FindList();
    // Each throws what the player should read.
    engine::Task<Services> OpenPack(std::string game, core::GPAssetPackType kind);
    engine::Task<std::string> FetchPackList(std::string folder);
    engine::Task<Services> OpenBuiltIn(std::string game);

    static inline std::map<std::string, Services> builtIn;  ///< by game, for as long as the program runs
};

}  // namespace resources
