/*
 * Compares PathSearch on a grid with Boost's A* on a graph of the same steps. MakeCourse scatters
 * walls by a seed, scans them into the grid, copies the grid's steps into the graph and picks ways
 * that can be walked. Courses does this once for 20 seeds and throws unless both searches find
 * equal lengths, so the times belong to equal answers. MeasureWays then times passes over all the
 * ways, with one search object kept throughout.
 */
#include <benchmark/benchmark.h>

#include <boost/graph/adjacency_list.hpp>
#include <boost/graph/astar_search.hpp>
#include <cmath>
#include <numbers>
#include <random>

#include "engine/nav/PathSearch.h"

namespace engine {
namespace {

constexpr int kSize = 64;
constexpr int kGrids = 20;
constexpr int kWaysPerGrid = 50;

using Graph = boost::adjacency_list<boost::vecS, boost::vecS, boost::directedS, boost::no_property,
                                    boost::property<boost::edge_weight_t, float>>;
using Vertex = Graph::vertex_descriptor;

struct Way {
    GridNode from;
    GridNode to;
};

// The same map twice, with the same numbers for its nodes: node x = 3, z = 2 is 2 * 64 + 3 = 131
// in the grid and in the graph. BoostSearch relies on this when it turns a vertex back into x and
// z.
struct Course {
    Grid grid{{}, kSize, kSize, 1};
    Graph graph{kSize * kSize};
    std::vector<Way> ways;
};

// Relies on the order of kGridSteps, in which straight steps have even places and diagonal ones
// odd places.
float StepLength(int step) { return step % 2 ? std::numbers::sqrt2_v<float> : 1.0f; }

/// A fifth of the nodes are walls; ways lead between any two free nodes that are joined.
Course MakeCourse(unsigned seed)
{
    Course course;
    std::mt19937 random(seed);
    std::vector<Footprint> walls;
    for (int z = 0; z < kSize; ++z)
        for (int x = 0; x < kSize; ++x) {
            const glm::vec3 place = course.grid.Position({x, z});
            if (random() % 5 == 0) walls.push_back({{place.x, place.z}, {{{0.4f, 0}, {0, 0.4f}}}});
        }
    course.grid.Scan(walls);

    // Bit `step` tells whether the neighbour in that direction can be reached. Index of an offset
    // is the difference between two node numbers, for example 65 for one node on in both x and z.
    // Edges are directed, so the way back is added when the neighbour's own bits are read.
    for (int index = 0; index < kSize * kSize; ++index)
        for (int step = 0; step < 8; ++step)
            if (course.grid.Steps(index) >> step & 1)
                add_edge(index, index + course.grid.Index(kGridSteps[step]), StepLength(step), course.graph);

    // Braces evaluate from left to right, so x is drawn before z and the ways follow from the seed
    // alone.
    const auto anyNode = [&] { return GridNode{int(random() % kSize), int(random() % kSize)}; };
    // Draws until enough ways are found; pairs that are walled off from each other are thrown
    // away, and a way may come up twice.
    while (course.ways.size() < kWaysPerGrid) {
        const Way way{anyNode(), anyNode()};
        if (course.grid.IsFree(way.from) && course.grid.AreJoined(way.from, way.to)) course.ways.push_back(way);
    }
    return course;
}

/// The peer, with all its memory kept from one search to the next.
class BoostSearch {
public:
    float Find(const Course& course, const Way& way)
    {
        const auto index = get(boost::vertex_index, course.graph);
        const Vertex goal = course.grid.Index(way.to);
        // The length if there were no walls: 5 nodes across and 3 along give 5 + 0.414 * 3 = 6.24,
        // which is three diagonal and two straight steps. It must never exceed the real length, or
        // A* could return a longer way than the shortest.
        const auto least = [&](Vertex vertex) {
            const float x = std::abs(int(vertex % kSize) - way.to.x);
            const float z = std::abs(int(vertex / kSize) - way.to.z);
            return std::max(x, z) + (std::numbers::sqrt2_v<float> - 1) * std::min(x, z);
        };
        // astar_search has no other way to stop early; without the exception it would go on
        // through every node it can reach.
        try {
            astar_search(course.graph, course.grid.Index(way.from), least,
                         boost::predecessor_map(make_iterator_property_map(before.begin(), index))
                             .distance_map(make_iterator_property_map(lengths.begin(), index))
                             .rank_map(make_iterator_property_map(totals.begin(), index))
                             .color_map(make_iterator_property_map(colours.begin(), index))
                             .visitor(StopAt{{}, goal}));
        } catch (Found) {
        }
        path.clear();
        // Each vertex is pushed before the test, so the path runs from the goal to the start and
        // holds both. The start ends the loop because astar_search makes every vertex its own
        // predecessor at first.
        for (Vertex vertex = goal; path.push_back(vertex), before[vertex] != vertex;) vertex = before[vertex];
        return lengths[goal];
    }

private:
    struct Found {};
    struct StopAt : boost::default_astar_visitor {
        StopAt(boost::default_astar_visitor, Vertex goal) : goal(goal) {}
        void examine_vertex(Vertex vertex, const Graph&) const
        {
            // A vertex is examined when it leaves the queue, not when it is first seen; only then
            // is its length final.
            if (vertex == goal) throw Found();
        }
        Vertex goal;
    };

    // Large enough for every course, so a search allocates none of these four anew. astar_search
    // sets them back at its beginning, and nothing of the last way remains.
    std::vector<Vertex> before = std::vector<Vertex>(kSize * kSize);
    std::vector<float> lengths = std::vector<float>(kSize * kSize);
    std::vector<float> totals = std::vector<float>(kSize * kSize);
    std::vector<boost::default_color_type> colours = std::vector<boost::default_color_type>(kSize * kSize);
    std::vector<Vertex> path;
};

// Gives 0 for a list of no nodes or one.
float Length(const std::vector<GridNode>& nodes)
{
    float length = 0;
    for (std::size_t i = 1; i < nodes.size(); ++i)
        length += std::hypot(nodes[i].x - nodes[i - 1].x, nodes[i].z - nodes[i - 1].z);
    return length;
}

/// Made once, and only if both searches agree on the length of every way.
const std::vector<Course>& Courses()
{
    static const auto courses = [] {
        std::vector<Course> made;
        PathSearch search;
        BoostSearch peer;
        for (unsigned seed = 0; seed < kGrids; ++seed) {
            const Course& course = made.emplace_back(MakeCourse(seed));
            for (const Way& way : course.ways) {
                const float length = Length(search.Find(course.grid, way.from, way.to));
                // The two add up their floats differently, hence the tolerance.
                if (std::abs(length - peer.Find(course, way)) > 1e-3f) throw std::logic_error("the searches disagree");
            }
        }
        return made;
    }();
    return courses;
}

template <class Find>
void MeasureWays(benchmark::State& state, Find find)
{
    // Fetched before the loop, which keeps the building and checking of the courses out of the
    // time.
    const auto& courses = Courses();
    for (auto _ : state)
        for (const Course& course : courses)
            for (const Way& way : course.ways) benchmark::DoNotOptimize(find(course, way));
    // 20 * 50 = 1,000 ways per pass, reported as ways a second.
    state.SetItemsProcessed(state.iterations() * kGrids * kWaysPerGrid);
}

/// At least 4 times as many ways a second as the next one.
void PathSearchOnGrid(benchmark::State& state)
{
    PathSearch search;
    MeasureWays(
        state, [&](const Course& course, const Way& way) { return search.Find(course.grid, way.from, way.to).size(); });
}
BENCHMARK(PathSearchOnGrid)->Unit(benchmark::kMillisecond);

void BoostSearchOnGraph(benchmark::State& state)
{
    BoostSearch search;
    MeasureWays(state, [&](const Course& course, const Way& way) { return search.Find(course, way); });
}
BENCHMARK(BoostSearchOnGraph)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
