#pragma once

#include <array>
#include <fstream>
#include <istream>
#include <string>

namespace resources {

/// A file whose bytes are masked, read as they were before. Any thread.
class BundleStream : private std::streambuf, public std::istream {
public:
    static constexpr std::size_t kBuffer = 1024;

    explicit BundleStream(const std::string& path) : BundleStream(path, Key()) {}

    static char Key();  ///< the first letter of the bundles' key
    static void Mask(char* bytes, std::size_t count, char key)
    {
        for (std::size_t i = 0; i < count; ++i) bytes[i] = static_cast<char>(bytes[i] ^ key);
    }

private:
    BundleStream(const std::string& path, char key) : std::istream(this), file(path, std::ios::binary), key(key) {}
    int_type underflow() override;

    std::ifstream file;
    const char key;
    std::array<char, kBuffer> buffer;
};

}  // namespace resources
