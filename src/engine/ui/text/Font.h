#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

/// What a text is written in: a face and those that step in for characters which it lacks, by name. A name is that of
/// a font file without its weight: "NotoSans" stands for NotoSans-Regular and NotoSans-Bold. "Default", and the end of
/// every list, is the program's own set, which covers the scripts of all languages of the game.
class Font : public Tracked {
public:
    explicit Font(std::vector<std::string> names = {"Default"}) : names(std::move(names)) {}

    const std::vector<std::string>& Names() const { return names; }
    /// Texts in this font follow when they are next drawn.
    void SetNames(std::vector<std::string> value)
    {
        names = std::move(value);
        ++revision;
    }
    int Revision() const { return revision; }

private:
    std::vector<std::string> names;
    int revision = 0;
};

}  // namespace engine
