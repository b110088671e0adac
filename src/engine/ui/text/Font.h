#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// What a text is written in.
class Font : public Asset {
public:
    static void Describe(TypeBuilder<Font>& type)
    {
        type.Name("Engine.Font").Base<Asset>().Field<&Font::names>("names");
    }

    /// A face, and those that step in for characters which it lacks. A name is that of a font file without its weight:
    /// "NotoSans" stands for NotoSans-Regular and NotoSans-Bold. "Default", and the end of every list, is the program's
    /// own set, which covers the scripts of all languages of the game. Texts follow a change when they are next drawn.
    std::vector<std::string> names{"Default"};
};

}  // namespace engine
