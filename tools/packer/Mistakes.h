#pragma once

#include <fmt/format.h>

#include <set>
#include <string>

namespace packer {

/// What is wrong in the content. One run finds as much of it as it can.
class Mistakes {
public:
    void Add(const std::string& file, int line, const std::string& text)
    {
        all.insert({file, line, fmt::format("{}:{}: {}", file, line, text)});
    }
    bool Empty() const { return all.empty(); }
    std::size_t Count() const { return all.size(); }
    std::vector<std::string> Lines() const
    {
        std::vector<std::string> lines;
        for (const auto& mistake : all) lines.push_back(std::get<2>(mistake));
        return lines;
    }

private:
    std::set<std::tuple<std::string, int, std::string>> all;
};

}  // namespace packer
