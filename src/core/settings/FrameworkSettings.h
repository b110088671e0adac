#pragma once

#include <map>
#include <string>

#include "core/files/EncryptFileHelper.h"

namespace core {

/// What differs from build to build and stands in no source: "settings.json", which comes with the program and which
/// the packer reads too.
struct FrameworkSettings {
    CipherKeys keys;
    // Addresses outside. Nobody is asked or told anything while they are empty.
    std::string domainTable;
    std::string logCollector;
    std::string packageName;
    std::string versionName;
    std::string deviceId;                        ///< empty: each has one of its own
    std::map<std::string, std::string> links;    ///< pages: "policy", "terms", "feedback", "share", "store"
    std::map<std::string, std::string> domains;  ///< of servers, by key

    static const FrameworkSettings& Get();
    /// Before anything else of the framework. Throws without well-formed keys: saves would be lost or unreadable.
    static void Load(const std::string& path);
    static void Describe(engine::TypeBuilder<FrameworkSettings>& type);
};

}  // namespace core
