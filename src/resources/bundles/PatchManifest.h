#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace resources {

/// One line of a bundle list, with its number for messages. Fields are divided by "|".
struct BundleListLine {
    int number;
    std::vector<std::string_view> fields;

    static std::vector<BundleListLine> Split(std::string_view list);
    /// Throw, naming the line, if the field isn't there or isn't a number of this size.
    std::string Text(std::size_t field) const;
    int Int32(std::size_t field) const;
    std::uint64_t UInt64(std::size_t field) const;
};

/// A stored file of the game.
struct PatchElement {
    std::string EName;           ///< as the game asks for it
    std::string ObfuscatorName;  ///< as it lies on the disk
    std::string MD5;
    std::uint64_t Size = 0;
    int Version = 0;
    bool IsEncrypAB = false;

    std::string GetFileString() const;  ///< its line in the list
    static void Describe(engine::TypeBuilder<PatchElement>& type);
};

/// The stored files of a game, as "ABFiles.txt" lists them:
///
///     version|version data|[not read]|[seed]
///     name|stored name|digest|size|[version]
///
/// A seed in the first line says that the bundles are encrypted with it. A list that can't be read throws, and the
/// error names the line.
class PatchManifest {
public:
    explicit PatchManifest(std::string_view list);

    bool TryGetValue(const std::string& name, PatchElement& element) const;
    const PatchElement* Find(const std::string& name) const;  ///< none if it isn't listed
    bool ContainsByBundleName(const std::string& name) const { return Find(name) != nullptr; }
    bool ContainsByMD5(const PatchElement& element) const;
    /// 1: the given one is newer or not listed, 0: both are equally old, 2: the listed one is newer.
    int CheckVer(const PatchElement& element) const;

    const std::map<std::string, PatchElement>& DicPatchInfo() const { return files; }
    const std::string& RandomSeed() const { return seed; }

    bool IsEncrypAB = false;
    int ResourceVersion = 0;
    std::string ResourceVersionData;

private:
    std::map<std::string, PatchElement> files;
    std::string seed;
};

}  // namespace resources
