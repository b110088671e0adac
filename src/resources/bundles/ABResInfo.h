#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace resources {

/// One entry of a bundle list, as patch tools see it.
struct ABResFile {
    std::string File;
    std::string ObfuscatorName;
    std::string MD5;
    std::uint64_t Size = 0;
    bool isStreaming = false;  ///< came with the program
    int Version = 0;

    std::string GetFileString() const;
};

/// A bundle list. One that can't be read throws.
struct ABResInfo {
    ABResInfo(std::string_view list, bool isStreaming);
    void Dispose() { dicFileInfo.clear(); }

    int Version = 0;
    std::string VersionData;
    std::map<std::string, ABResFile> dicFileInfo;
};

}  // namespace resources
