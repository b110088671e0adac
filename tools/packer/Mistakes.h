#pragma once

#include <fmt/format.h>

#include <map>
#include <set>
#include <string>
#include <vector>

namespace packer {

/// What is wrong in the content, and what is still to be made. One run finds as much of it as it can.
class Mistakes {
public:
    void Add(const std::string& file, int line, const std::string& text)
    {
        all.insert({file, line, fmt::format("{}:{}: {}", file, line, text)});
    }
    /// An asset that a field names: no mistake, the game does without it.
    void AddMissing(const std::string& file, std::string_view field, const std::string& asset)
    {
        missing[fmt::format("{}: {} still lacks", file, field)].insert(asset);
    }

    bool Empty() const { return all.empty(); }
    std::size_t Count() const { return all.size(); }
    std::vector<std::string> Lines() const
    {
        std::vector<std::string> lines;
        for (const auto& mistake : all) lines.push_back(std::get<2>(mistake));
        return lines;
    }
    std::vector<std::string> Missing() const
    {
        std::vector<std::string> lines;
        for (const auto& [field, assets] : missing)
            lines.push_back(fmt::format("{} {}", field, fmt::join(assets, ", ")));
        return lines;
    }

private:
    std::set<std::tuple<std::string, int, std::string>> all;
    std::map<std::string, std::set<std::string>> missing;
};

}  // namespace packer
