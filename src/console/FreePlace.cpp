/*
 * Tests every pairing of candidate x and y positions against the picture and the taken rectangles,
 * and keeps the nearest that passes both.
 */
#include "console/FreePlace.h"

#include <algorithm>

namespace console {
namespace {

bool Overlap(const GuiRect& a, const GuiRect& b)
{
    // Strict comparisons: rectangles that merely share an edge don't overlap, so a place right
    // beside a taken one counts as free.
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

}  // namespace

GuiRect NearestFreePlace(const GuiRect& wanted, std::span<const GuiRect> taken, glm::vec2 picture)
{
    // The nearest place lies beside something that is taken, in each direction that isn't the wanted one already.
    std::vector<float> xs{wanted.x, 0, picture.x - wanted.width}, ys{wanted.y, 0, picture.y - wanted.height};
    for (const GuiRect& each : taken) {
        xs.insert(xs.end(), {each.x - wanted.width, each.x + each.width});
        ys.insert(ys.end(), {each.y - wanted.height, each.y + each.height});
    }
    GuiRect best = wanted;
    float nearest = INFINITY;
    for (const float x : xs)
        for (const float y : ys) {
            const GuiRect place{x, y, wanted.width, wanted.height};
            const float distance = glm::distance(glm::vec2(x, y), glm::vec2(wanted.x, wanted.y));
            const bool isInside = x >= 0 && y >= 0 && x + place.width <= picture.x && y + place.height <= picture.y;
            // A place just as far as the best is dropped, so the earlier one wins. The wanted
            // place comes first with distance 0 and can't be beaten if it passes.
            if (!isInside || distance >= nearest) continue;
            if (std::ranges::any_of(taken, [&](const GuiRect& each) { return Overlap(each, place); })) continue;
            best = place;
            nearest = distance;
        }
    return best;
}

}  // namespace console
