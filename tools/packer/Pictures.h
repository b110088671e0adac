#pragma once

#include <string>

#include "packer/Mistakes.h"
#include "packer/Sources.h"

namespace packer {

// Pictures are PNG or SVG files. An SVG is drawn as large as its width and height say; its own units are those of its
// viewBox, so one that is twice as wide as its viewBox shows twice as finely, not twice as large. Two attributes of the
// outermost element are ours: data-pivot="0.5 0" and data-border="24" (or four numbers: left, bottom, right, top).

/// The stored form of one picture, or of all pictures of an atlas.
std::string PackTexture(const Sources& sources, const Source& source, Mistakes& mistakes);
std::string PackAtlas(const Sources& sources, const Source& source, Mistakes& mistakes);

}  // namespace packer
