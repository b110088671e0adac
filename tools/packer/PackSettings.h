#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "packer/Mistakes.h"

namespace packer {

/// The store delivers the game's files as a pack of their own.
struct StorePack {
    std::string name;
    int kind = 0;  ///< 1: with the program, 2: soon after it, 3: on demand
    static void Describe(engine::TypeBuilder<StorePack>& type);
};

/// The content once more as an asset package.
struct PackagePlan {
    std::string encryption;                                ///< the class of an `IEncryptionServices`
    std::map<std::string, std::vector<std::string>> tags;  ///< with the beginnings of the paths that carry them
    static void Describe(engine::TypeBuilder<PackagePlan>& type);
};

/// "pack.json" in the content folder: how the built-in files are named and hidden. Old and new programs find them only
/// as long as this stays the same.
struct PackSettings {
    std::string game;    ///< its name in the program, and that of the manifest
    std::string folder;  ///< where its files lie; empty: they are plain bundles under their own names
    std::string seed;    ///< the key of the bundles; empty: they aren't encrypted
    int version = 1;
    std::string versionData;
    std::optional<StorePack> storePack;
    std::optional<PackagePlan> package;

    static void Describe(engine::TypeBuilder<PackSettings>& type);
    /// Also reads the framework's keys, from "settings.json".
    static PackSettings Load(const std::string& content, Mistakes& mistakes);
};

}  // namespace packer
