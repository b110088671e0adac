/*
 * Tests grids and the path search on small maps drawn as text. Draw turns the characters into wall
 * footprints and scans them, and Picture turns a grid back into text. Paths are asked for either
 * between points in the world, where the nearest node may stand in for a blocked one, or between
 * nodes. The last test compares the latter with distances found by plain exhaustive relaxation.
 */
#include "engine/nav/PathSearch.h"

#include <gmock/gmock.h>

#include <cmath>
#include <random>

namespace engine {
namespace {

using testing::ElementsAre;

// A footprint is a centre and half axes. Without a turn they are (width / 2, 0) and (0, depth /
// 2); the second is always the first direction turned by 90 degrees. The third stays zero, as the
// box has no part that leans over the ground.
Footprint Box(float x, float z, float width, float depth, float degrees = 0)
{
    const float turn = glm::radians(degrees);
    const glm::vec2 right(std::cos(turn), std::sin(turn));
    return {{x, z}, {right * width / 2.0f, glm::vec2(-right.y, right.x) * depth / 2.0f, {}}};
}

/// One character a node, the first row at z = 0; each `#` is a wall that fills its node exactly.
Grid Draw(const std::vector<std::string>& rows, glm::vec3 corner = {})
{
    // The first row sets the width, so there must be one, and all rows must be equally long. Grid
    // takes its centre, hence half the size is added: 4 by 3 nodes from the origin are centred on
    // (2, 0, 1.5).
    const int width = static_cast<int>(rows[0].size());
    const int depth = static_cast<int>(rows.size());
    Grid grid(corner + glm::vec3(width, 0, depth) / 2.0f, width, depth, 1);
    std::vector<Footprint> walls;
    // Walls share their edges with the nodes beside them, so the drawings come out right only if
    // touching along an edge does not block.
    for (int z = 0; z < depth; ++z)
        for (int x = 0; x < width; ++x)
            if (rows[z][x] == '#') walls.push_back(Box(corner.x + x + 0.5f, corner.z + z + 0.5f, 1, 1));
    grid.Scan(walls);
    return grid;
}

std::vector<std::string> Picture(const Grid& grid)
{
    std::vector<std::string> rows(grid.Depth());
    for (int z = 0; z < grid.Depth(); ++z)
        for (int x = 0; x < grid.Width(); ++x) rows[z] += grid.IsFree({x, z}) ? '.' : '#';
    return rows;
}

std::vector<glm::vec3> Find(const Grid& grid, glm::vec3 from, glm::vec3 to)
{
    return PathSearch().Find(std::span(&grid, 1), from, to);
}

TEST(Grid, BlocksWhatATurnedBoxTouches)
{
    // The box reaches about 1.4 from the centre along both axes, hence the free border. Its
    // bounding square would block sixteen nodes, but only those on the diagonal and right beside
    // it are touched.
    Grid grid({}, 6, 6, 1);
    grid.Scan(std::array{Box(0, 0, 4, 0.2f, 45)});
    EXPECT_THAT(Picture(grid), ElementsAre("......",  //
                                           ".##...",  //
                                           ".###..",  //
                                           "..###.",  //
                                           "...##.",  //
                                           "......"));
}

TEST(Grid, UpdatesOnlyTheGivenAreas)
{
    Grid grid = Draw({"#...", "....", "...#"});
    const std::array<Footprint, 1> moved{Box(1.5f, 1.5f, 1, 1)};
    // Inside the area the old wall vanishes and the new one appears. The wall at the lower right
    // is not among the footprints either, but stays because it lies outside. The second call
    // changes nothing and so returns false, and an area beyond the grid does no harm.
    EXPECT_TRUE(grid.Update(std::array{GroundArea{{0, 0}, {2, 2}}}, moved));
    EXPECT_THAT(Picture(grid), ElementsAre("....", ".#..", "...#"));
    EXPECT_FALSE(grid.Update(std::array{GroundArea{{0, 0}, {2, 2}}, GroundArea{{-9, -9}, {-5, 9}}}, moved));
}

TEST(PathSearch, CutsNoCorner)
{
    // The diagonal would brush the wall, so the way goes round by the free node. With walls on
    // both sides the goal cannot be reached, and the one point left is the start, the nearest
    // place there is.
    EXPECT_THAT(Find(Draw({"..", "#."}), {0.5f, 0, 0.5f}, {1.5f, 0, 1.5f}),
                ElementsAre(glm::vec3(0.5f, 0, 0.5f), glm::vec3(1.5f, 0, 0.5f), glm::vec3(1.5f, 0, 1.5f)));
    EXPECT_EQ(Find(Draw({".#", "#."}), {0.5f, 0, 0.5f}, {1.5f, 0, 1.5f}).size(), 1u);
}

TEST(PathSearch, BeginsAndEndsWhereAskedOrAtTheNearestNode)
{
    // The wall in column 5 cuts off column 6, so a goal there ends at x = 4.5. The start at (2.4,
    // 2.2) lies in a wall and moves to the node above it in the drawing, whose centre is 0.7 away
    // in z rather than 1.3. Heights are dropped to that of the grid, and a way within one node is
    // just its goal.
    const Grid grid = Draw({".....#.",  //
                            ".....#.",  //
                            ".###.#.",  //
                            ".....#."});
    struct {
        const char* what;
        glm::vec3 from, to, first, last;
    } const cases[] = {
        {"exact points, on the ground", {0.2f, 3, 0.9f}, {4.7f, 5, 3.1f}, {0.2f, 0, 0.9f}, {4.7f, 0, 3.1f}},
        {"within one node", {0.2f, 0, 0.2f}, {0.6f, 0, 0.6f}, {0.6f, 0, 0.6f}, {0.6f, 0, 0.6f}},
        {"out of an obstacle", {2.4f, 0, 2.2f}, {0.5f, 0, 0.5f}, {2.5f, 0, 1.5f}, {0.5f, 0, 0.5f}},
        {"into an obstacle", {0.5f, 0, 0.5f}, {2.4f, 0, 2.8f}, {0.5f, 0, 0.5f}, {2.5f, 0, 3.5f}},
        {"beyond a wall", {0.5f, 0, 0.5f}, {6.5f, 0, 3.5f}, {0.5f, 0, 0.5f}, {4.5f, 0, 3.5f}},
        {"off the grid", {0.5f, 0, 0.5f}, {-50, 0, 2.5f}, {0.5f, 0, 0.5f}, {0.5f, 0, 2.5f}},
    };
    for (const auto& [what, from, to, first, last] : cases) {
        SCOPED_TRACE(what);
        const auto way = Find(grid, from, to);
        ASSERT_FALSE(way.empty());
        EXPECT_EQ(way.front(), first);
        EXPECT_EQ(way.back(), last);
    }
    EXPECT_TRUE(Find(Draw({"##"}), {}, {1, 0, 0}).empty());
}

TEST(PathSearch, TakesTheGridAtItsStart)
{
    const std::vector<Grid> grids{Draw({"...", "..."}), Draw({"...", "..."}, {100, 2, 0}),
                                  Grid({-100, -100, -100}, 1, 1, 1)};
    // The goal lies on the first grid, but a way never changes grids. The nearest node to it on
    // the second grid is the start itself.
    const auto way = PathSearch().Find(grids, {100.5f, 2, 0.5f}, {0.5f, 0, 0.5f});
    ASSERT_FALSE(way.empty());
    EXPECT_EQ(way.back(), glm::vec3(100.5f, 2, 0.5f));
}

float Length(const std::vector<GridNode>& way)
{
    float length = 0;
    for (std::size_t i = 1; i < way.size(); ++i) length += std::hypot(way[i].x - way[i - 1].x, way[i].z - way[i - 1].z);
    return length;
}

/// Every node's distance from one, by trying all steps until nothing gets shorter.
std::vector<float> AllLengths(const Grid& grid, GridNode from)
{
    std::vector<float> lengths(grid.Width() * grid.Depth(), INFINITY);
    lengths[grid.Index(from)] = 0;
    for (bool shorter = true; shorter;) {
        shorter = false;
        for (int index = 0; index < static_cast<int>(lengths.size()); ++index)
            for (int step = 0; step < 8; ++step) {
                // Bit n of Steps tells whether the step kGridSteps[n] is allowed from this node.
                if (!(grid.Steps(index) >> step & 1)) continue;
                const float length = lengths[index] + std::hypot(kGridSteps[step].x, kGridSteps[step].z);
                // Adding the index of a step works because indices are linear in x and z, even for
                // negative steps.
                float& next = lengths[index + grid.Index(kGridSteps[step])];
                // The margin ignores differences that come only from adding floats in another
                // order. Nodes not yet reached are infinite and pass nothing on, since infinity is
                // not below infinity.
                if (length >= next - 1e-4f) continue;
                next = length;
                shorter = true;
            }
    }
    return lengths;
}

TEST(PathSearch, FindsTheShortestWayOnAnyGrid)
{
    // A fixed seed gives the same maps on each run. One PathSearch serves them all, so anything it
    // kept from a map of another size would show up as a wrong way.
    std::mt19937 random(1);
    PathSearch search;
    for (int round = 0; round < 60; ++round) {
        std::vector<std::string> rows(3 + random() % 10, std::string(3 + random() % 10, '.'));
        // From round to round the share of walls goes through none, one, two and three sevenths.
        for (auto& row : rows)
            for (char& node : row)
                if (random() % 7 < static_cast<unsigned>(round % 4)) node = '#';
        // The start must be free, as the distances begin there.
        rows[0][0] = '.';
        const Grid grid = Draw(rows);
        const auto lengths = AllLengths(grid, {0, 0});
        for (int z = 0; z < grid.Depth(); ++z)
            for (int x = 0; x < grid.Width(); ++x) {
                const auto way = search.Find(grid, {0, 0}, {x, z});
                const float shortest = lengths[grid.Index({x, z})];
                // Between nodes there is no falling back to a near one: the way is empty exactly
                // when the goal cannot be reached.
                ASSERT_EQ(way.empty(), shortest == INFINITY);
                if (!way.empty())
                    ASSERT_NEAR(Length(way), shortest, 1e-3f) << testing::PrintToString(rows) << x << ", " << z;
            }
    }
}

}  // namespace
}  // namespace engine
