#pragma once

#include "engine/base/Single.h"
#include "engine/ui/text/GlyphPages.h"
#include "engine/ui/text/Shaping.h"

namespace engine {

/// What all texts of a player share: open fonts, glyphs in their order, pages of drawn glyphs.
class Typesetter : public Single<Typesetter> {
public:
    /// Where fonts are found: files, and folders with all that lies below them.
    explicit Typesetter(const std::vector<std::filesystem::path>& fontPlaces = {"/usr/share/fonts"})
        : shaper(fontPlaces)
    {
    }

    Shaper shaper;
    GlyphPages pages;
};

}  // namespace engine
