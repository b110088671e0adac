#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

/// A folder of its own for one test, gone with it.
class TemporaryFolder {
public:
    TemporaryFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "engine-test-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }

    std::string operator/(std::string_view name) const { return path + '/' + std::string(name); }

    std::string path;
};
