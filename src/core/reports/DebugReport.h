#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace core {

/// A bundle that another one depends on.
struct DependBundle {
    std::string BundleName;
    int RefCount = 0;
    int Status = 0;  ///< 5 if it isn't loaded
    static void Describe(engine::TypeBuilder<DependBundle>& type);
};

struct DebugProviderInfo {
    std::string BundleName;
    int DependCount = 0;
    std::string SpawnTime;  ///< seconds
    int RefCount = 0;
    int Status = 0;
    std::vector<DependBundle> DependBundleInfos;  ///< not part of the report's text

    /// By name, as code units: upper-case letters first.
    static int Compare(const DebugProviderInfo& a, const DebugProviderInfo& b);
    int CompareTo(const DebugProviderInfo& other) const { return Compare(*this, other); }
    static void Describe(engine::TypeBuilder<DebugProviderInfo>& type);
};

/// Which bundles are loaded in one frame, as a text for tools outside the program.
struct DebugReport {
    std::vector<DebugProviderInfo> ProviderInfos;
    int FrameCount = 0;
    int BundleCount = 0;
    int AssetCount = 0;

    static std::string Serialize(const DebugReport& report);
    /// What can't be read gives an empty report.
    static DebugReport Deserialize(std::string_view bytes);
    static void Describe(engine::TypeBuilder<DebugReport>& type);
};

}  // namespace core
