#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <glm/glm.hpp>

namespace app {

/// What the command line asks for.
struct Options {
    struct Order {
        double second = 0;
        std::string action;
    };
    bool headless = false;
    bool help = false;
    bool autoplay = false;
    std::optional<double> seconds;
    std::optional<std::uint64_t> seed;  ///< without one every run is another
    int speed = 1;
    std::string data;
    std::string screenshot;
    std::string sound;
    std::string templateName;  ///< shown alone, in place of the game
    std::string packages;      ///< "V1" or "V2": how a newer one is taken over; empty: it plays from single bundles
    std::optional<glm::ivec2> size;
    std::optional<std::int64_t> clock;  ///< UTC milliseconds
    std::vector<Order> orders;

    /// Whether anything asks for more than a player would.
    bool IsForTesters() const
    {
        return headless || autoplay || size || clock || !templateName.empty() || !orders.empty() || !packages.empty();
    }
};

/// What can't be understood stands in `mistake`; then nothing else counts.
struct ParsedOptions {
    Options options;
    std::string mistake;
};
ParsedOptions ParseOptions(const std::vector<std::string>& arguments);
std::string OptionsHelp();

}  // namespace app
