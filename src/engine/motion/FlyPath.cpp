/*
 * Samples a Catmull-Rom curve through the children into close vertices, each with the way
 * travelled so far, so that a distance is looked up by binary search and blended between two
 * neighbours.
 */
#include "engine/motion/FlyPath.h"

#include <algorithm>

#include <glm/gtx/spline.hpp>

namespace engine {

void FlyPath::Measure()
{
    constexpr int kSteps = 24;  // between two children
    points.clear();
    const int last = GetObject().ChildCount() - 1;
    // Past the ends the end child counts again: with children 0 to 3, the first span uses 0, 0, 1,
    // 2.
    const auto child = [&](int i) { return GetObject().Child(std::clamp(i, 0, last)).transform.Position(); };
    const auto add = [&](const glm::vec3& position) {
        const float way = points.empty() ? 0 : Length() + glm::distance(points.back().position, position);
        points.push_back({position, way});
    };
    for (int i = 0; i < last; ++i)
        for (int step = 0; step < kSteps; ++step)
            add(glm::catmullRom(child(i - 1), child(i), child(i + 1), child(i + 2), float(step) / kSteps));
    if (last >= 0) add(child(last));
}

FlyPath::Place FlyPath::At(float distance) const
{
    if (points.size() < 2) return {};
    const auto isBefore = [](const Point& point, float distance) { return point.distance < distance; };
    // The search can't return the first vertex or the end, so both neighbours exist for every
    // distance.
    const auto next = std::lower_bound(points.begin() + 1, points.end() - 1, distance, isBefore);
    const Point &a = *(next - 1), &b = *next;
    const float length = b.distance - a.distance;
    const float part = length > 0 ? glm::clamp((distance - a.distance) / length, 0.0f, 1.0f) : 0;
    return {glm::mix(a.position, b.position, part), b.position - a.position};
}

}  // namespace engine
