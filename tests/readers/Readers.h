#pragma once

#include <string>
#include <vector>

struct Sample {
    std::string kind;  ///< of table or asset
    std::string bytes;
};

/// Something that takes bytes from outside the program.
struct Reader {
    std::string name;
    std::vector<Sample> samples;         ///< good ones, small for speed
    bool (*read)(const Sample& broken);  ///< whether it took them for good ones
    /// Puts the file's own checksums right, which else hide whatever lies behind them.
    void (*sign)(std::string& bytes) = nullptr;
};

std::vector<Reader> Readers();
