/*
 * Builds a fixed shop scene as two flat lists of solids, and the view to draw it with. The
 * constructor runs the builders one after another; each wraps `still` or `moving` in a Group, a
 * list plus a matrix, and appends its parts through that, so nested Groups can place an ear
 * relative to a head and a head relative to a cat. World x runs right, y up and z away from the
 * viewer, with the shop's floor at y 0. No clock or random number goes in, so each build gives the
 * same parts in the same order.
 */
#pragma once

#include <cstdlib>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/render/SolidRenderer.h"

namespace engine {

/// A shop full of cats, put together from plain parts: what the solids are judged and measured by.
class ShopScene {
public:
    // Only the cats go into `moving`; the room, the street and the furniture go into `still`.
    std::vector<SolidShape> still, moving;

    ShopScene();
    /// Shows `width` units of the ground round (0, 0, `z`), seen from 46° above.
    static View Camera(glm::ivec2 pixels, float width = 11.5f, glm::vec2 middle = {0, 0});

private:
    using List = std::vector<SolidShape>;
    // Colours as "#rrggbb" text for FromHex. Only the pointers are kept, so the text must outlive
    // the build, as literals do.
    struct Coat {
        const char *fur, *light, *stripes;
    };
    /// Adds to one list, under one place.
    struct Group {
        // Refers to the whole vector and not to an element, so a Group stays usable while the list
        // grows, and nested Groups append to the same list.
        List& list;
        // Holds moves and turns only; sizes stay in the shapes, so a nested Group inherits no
        // stretching.
        glm::mat4 place;

        SolidShape& Add(Solid solid, glm::vec3 middle, glm::vec3 size, const char* color) const;
        Group At(glm::vec3 position, glm::vec3 turn = {}) const;  ///< turn in degrees
    };
    enum class Mood { Calm, Happy, Sleepy };

    void Cat(glm::vec3 position, float yaw, const Coat& coat, Mood mood, bool sits, const char* apron, bool cap);
    void Counter(float x, int dish);
    void Table(float x, float z);
    void Stool(float x, float z);
    void Plant(float x, float z);
    void Lantern(glm::vec3 position);
    void Room();
    void Street();
    void Walls();
};

// Skips the first character unread and takes the rest as one hexadecimal number: "#f2a04e" gives
// 242, 160, 78 and alpha 255. All six digits are needed, since "#fff" would come out as 0, 15,
// 255.
inline Color32 FromHex(const char* text)
{
    const auto value = std::strtoul(text + 1, nullptr, 16);
    return {value >> 16 & 255, value >> 8 & 255, value & 255, 255};
}

// The result points into the vector, and the next Add may move the elements, so set fields such as
// `outline` on it at once and don't keep it.
inline SolidShape& ShopScene::Group::Add(Solid solid, glm::vec3 middle, glm::vec3 size, const char* color) const
{
    return list.emplace_back(
        SolidShape{.place = glm::translate(place, middle), .size = size, .color = FromHex(color), .solid = solid});
}

// Moves along this Group's axes, then turns about the point reached, so `turn` acts on what is
// added later and not on `position`. The angles make one quaternion that turns about x first, then
// y, then z.
inline ShopScene::Group ShopScene::Group::At(glm::vec3 position, glm::vec3 turn) const
{
    return {list, glm::translate(place, position) * glm::mat4_cast(glm::quat(glm::radians(turn)))};
}

// `middle` is a point on the ground, so its y is used as world z. For 540 x 960 pixels and a width
// of 11.5, x is 5.75 and y is 5.75 * 960 / 540, about 10.2, which keeps a unit equally long in
// pixels both ways.
inline View ShopScene::Camera(glm::ivec2 pixels, float width, glm::vec2 middle)
{
    const glm::vec3 forward = glm::normalize(glm::vec3(0, -1.05f, 1)), right(1, 0, 0), up = glm::cross(forward, right);
    // The projection is parallel, so the 40 units change no sizes; they put the scene between the
    // near and far planes at 1 and 100.
    const glm::vec3 eye = glm::vec3(middle.x, 0, middle.y) - forward * 40.0f;
    // The axes are of length one and at right angles, so the transpose is the inverse. Right cross
    // up gives forward here, not backward, so the matrix also mirrors: it takes a world whose z
    // runs away from the viewer to a view along -z.
    const glm::mat4 turned = glm::transpose(glm::mat4(glm::mat3(right, up, -forward)));
    const float x = width / 2, y = x * float(pixels.y) / float(pixels.x);
    return {glm::translate(turned, -eye), glm::ortho(-x, x, -y, y, 1.0f, 100.0f), pixels};
}

// Builds the cat in its own axes, standing on `position` and looking along +z, so yaw 0 shows the
// camera its back and 180 its face. A null `apron` puts the coat's light colour on the belly and
// drops the two extra parts; `cap` replaces the stripes on the forehead.
inline void ShopScene::Cat(glm::vec3 position, float yaw, const Coat& coat, Mood mood, bool sits, const char* apron,
                           bool cap)
{
    const Group cat = Group{moving, glm::mat4(1)}.At(position, {0, yaw, 0});
    const auto bare = [](SolidShape& part) { part.outline = part.shadow = false; };

    // body
    cat.Add(Solid::Ball, {0, 0.46f, 0}, {0.62f, 0.66f, 0.54f}, coat.fur);
    // Narrower than the body but set forward: its front is at 0.07 + 0.225 = 0.295 and the body's
    // at 0.27, so it shows as a patch on the belly.
    bare(cat.Add(Solid::Ball, {0, 0.45f, 0.07f}, {0.48f, 0.54f, 0.45f}, apron ? apron : coat.light));
    if (apron) {
        bare(cat.Add(Solid::Ball, {0, 0.33f, 0.13f}, {0.30f, 0.16f, 0.36f}, "#f6e6cf"));
        cat.Add(Solid::Tube, {0, 0.70f, 0}, {0.46f, 0.07f, 0.42f}, apron).rounding = 0.03f;
    }
    for (const float side : {-1.0f, 1.0f}) {
        if (sits)
            cat.At({0.16f * side, 0.20f, 0.30f}, {10, 12 * side, 0})
                .Add(Solid::Ball, {}, {0.22f, 0.20f, 0.36f}, coat.fur);
        else
            cat.Add(Solid::Ball, {0.15f * side, 0.10f, 0.05f * side}, {0.23f, 0.20f, 0.32f}, coat.fur);
        cat.At({0.31f * side, 0.50f, 0.08f}, {-35, 0, 24 * side}).Add(Solid::Ball, {}, {0.17f, 0.36f, 0.18f}, coat.fur);
    }
    // The tail runs from (0, 0.24, -0.28), 0.20 thick, at t = 0 to (0.30, 0.60, -0.46), 0.15
    // thick, at t = 1. Squaring t in x and y makes it leave the body nearly level and then bend up
    // and aside. The last two balls, i = 4 and 5, take the stripe colour.
    for (int i = 0; i < 6; ++i) {
        const float t = float(i) / 5;
        cat.Add(Solid::Ball, {0.30f * t * t, 0.24f + 0.36f * t * t, -0.28f - 0.24f * t + 0.06f * t * t},
                glm::vec3(0.20f - 0.05f * t), i > 3 ? coat.stripes : coat.fur);
    }

    // head, turned up a little towards who looks at it
    const Group head = cat.At({0, 1.06f, 0.03f}, {-16, 0, 0});
    head.Add(Solid::Ball, {}, {0.96f, 0.82f, 0.84f}, coat.fur);
    for (const float side : {-1.0f, 1.0f}) {
        const Group ear = head.At({0.29f * side, 0.42f, -0.02f}, {0, 0, -24 * side});
        ear.Add(Solid::Cone, {}, {0.32f, 0.36f, 0.20f}, coat.fur);
        bare(ear.Add(Solid::Cone, {0, -0.03f, 0.055f}, {0.18f, 0.24f, 0.12f}, "#f0a7a0"));
        bare(head.Add(Solid::Ball, {0.31f * side, -0.13f, 0.275f}, {0.15f, 0.10f, 0.10f}, "#f39c8e"));

        const glm::vec3 eye(0.205f * side, 0.01f, 0.365f);
        if (mood == Mood::Calm) {
            bare(head.Add(Solid::Ball, eye, {0.105f, 0.155f, 0.07f}, "#33241f"));
            // Shifted the same way in both eyes, not mirrored by `side`, as the gleam of a single
            // light would be.
            auto& gleam = head.Add(Solid::Ball, eye + glm::vec3(0.015f, 0.04f, 0.03f), glm::vec3(0.045f), "#ffffff");
            bare(gleam);
            gleam.twoTones = false;
        } else {  // closed: an arch when happy, a bowl when asleep
            // A fur ball, 0.006 further forward, covers most of a dark one. When happy the dark
            // top is at 0.0625 above the eye's middle and the fur's at 0.0325, which leaves an
            // arch 0.03 high; -1 flips both shifts and leaves the lower rim.
            const float up = mood == Mood::Happy ? 1 : -1;
            bare(head.Add(Solid::Ball, eye + glm::vec3(0, 0.01f * up, 0), {0.135f, 0.105f, 0.07f}, "#33241f"));
            bare(head.Add(Solid::Ball, eye + glm::vec3(0, -0.02f * up, 0.006f), {0.125f, 0.105f, 0.07f}, coat.fur));
        }
    }
    bare(head.Add(Solid::Ball, {0, -0.14f, 0.33f}, {0.34f, 0.22f, 0.20f}, coat.light));
    bare(head.Add(Solid::Ball, {0, -0.085f, 0.43f}, {0.085f, 0.06f, 0.05f}, "#d9626b"));
    for (const float side : {-1.0f, 1.0f})
        bare(head.At({0.035f * side, -0.15f, 0.425f}, {0, 0, 35 * side})
                 .Add(Solid::Ball, {}, {0.075f, 0.022f, 0.03f}, "#7a4a3f"));
    if (cap) {
        head.Add(Solid::Cylinder, {0, 0.42f, -0.04f}, {0.54f, 0.16f, 0.54f}, "#fbf6ee");
        head.Add(Solid::Ball, {0, 0.56f, -0.04f}, {0.66f, 0.30f, 0.64f}, "#ffffff");
    } else {
        for (int i = -1; i <= 1; ++i)
            bare(head.At({0.12f * float(i), 0.30f - 0.025f * float(i * i), 0.285f}, {-42, 0, -10 * float(i)})
                     .Add(Solid::Ball, {}, {0.05f, 0.17f, 0.05f}, coat.stripes));
    }
}

inline void ShopScene::Lantern(glm::vec3 position)
{
    const Group lantern = Group{still, glm::mat4(1)}.At(position);
    lantern.Add(Solid::Ball, {}, {0.52f, 0.56f, 0.52f}, "#f0603f").twoTones = false;
    for (const float side : {-1.0f, 1.0f})
        lantern.Add(Solid::Cylinder, {0, 0.28f * side, 0}, {0.26f, 0.09f, 0.26f}, "#5b3a2a");
    lantern.Add(Solid::Cylinder, {0, -0.42f, 0}, {0.05f, 0.2f, 0.05f}, "#e8b04a");
}

// The seat's top is at 0.40 + 0.075 = 0.475, which the height of the sitting cats has to match.
inline void ShopScene::Stool(float x, float z)
{
    const Group stool = Group{still, glm::mat4(1)}.At({x, 0, z});
    stool.Add(Solid::Cylinder, {0, 0.17f, 0}, {0.24f, 0.34f, 0.24f}, "#8a5638");
    stool.Add(Solid::Cylinder, {0, 0.40f, 0}, {0.60f, 0.15f, 0.60f}, "#c2513c").rounding = 0.06f;
}

inline void ShopScene::Table(float x, float z)
{
    const Group table = Group{still, glm::mat4(1)}.At({x, 0, z});
    table.Add(Solid::Cylinder, {0, 0.05f, 0}, {0.66f, 0.10f, 0.66f}, "#8a5638");
    table.Add(Solid::Cylinder, {0, 0.35f, 0}, {0.30f, 0.60f, 0.30f}, "#a9683f");
    table.Add(Solid::Cylinder, {0, 0.72f, 0}, {1.16f, 0.12f, 1.16f}, "#d99a5b");
    table.Add(Solid::Tube, {0.1f, 0.84f, 0}, {0.32f, 0.15f, 0.32f}, "#fbf6ee").rounding = 0.025f;
    // Thinner than the bowl, and its top at 0.88 stays below the rim at 0.915, so it shows inside.
    auto& soup = table.Add(Solid::Cylinder, {0.1f, 0.83f, 0}, {0.28f, 0.10f, 0.28f}, "#eab54a");
    soup.outline = soup.shadow = false;
}

inline void ShopScene::Plant(float x, float z)
{
    const Group plant = Group{still, glm::mat4(1)}.At({x, 0, z});
    plant.Add(Solid::Cylinder, {0, 0.30f, 0}, {0.62f, 0.60f, 0.62f}, "#c2513c");
    plant.Add(Solid::Cylinder, {0, 0.60f, 0}, {0.72f, 0.14f, 0.72f}, "#d0634a");
    const char* greens[] = {"#5f9c5a", "#6fb066", "#528c52"};
    for (int i = 0; i < 9; ++i) {
        // 2.4 radians is close to the golden angle, so the nine balls spread round the stem
        // without lining up. The first sits in the middle at 1.15; each later one is 0.05 lower,
        // down to 0.75.
        const float angle = float(i) * 2.4f, out = i == 0 ? 0 : 0.16f + 0.03f * float(i % 3);
        plant.Add(Solid::Ball, {out * 1.5f * std::cos(angle), 1.15f - 0.05f * float(i), out * 1.5f * std::sin(angle)},
                  {0.50f, 0.44f, 0.50f}, greens[i % 3]);
    }
}

// The side with the slats faces the camera. `dish` chooses what stands on top: 0, 1, or any other
// number for the last form. The three stools are placed in world coordinates, so changing the
// counter's z of 7 would leave them behind.
inline void ShopScene::Counter(float x, int dish)
{
    const Group counter = Group{still, glm::mat4(1)}.At({x, 0, 7});
    counter.Add(Solid::Box, {0, 0.45f, 0}, {2.2f, 0.90f, 1.0f}, "#a9683f");
    for (int i = 0; i < 7; ++i)
        counter.Add(Solid::Box, {-0.93f + 0.31f * float(i), 0.44f, -0.50f}, {0.27f, 0.80f, 0.07f}, "#b9794a").shadow =
            false;
    counter.Add(Solid::Box, {0, 0.95f, 0}, {2.4f, 0.14f, 1.2f}, "#f0dfc0").rounding = 0.06f;
    for (int i = 0; i < 2; ++i) {
        counter.Add(Solid::Cylinder, {0.55f + 0.27f * float(i), 1.05f, -0.08f + 0.12f * float(i)},
                    {0.28f, 0.10f, 0.28f}, "#fbf6ee");
        counter.Add(Solid::Ball, {0.55f + 0.27f * float(i), 1.13f, -0.08f + 0.12f * float(i)}, {0.22f, 0.16f, 0.22f},
                    "#fffaf0");
    }
    // The counter's top is at 0.95 + 0.07 = 1.02, so y 0 in this Group is the surface the dish
    // stands on.
    const Group pot = counter.At({-0.4f, 1.02f, 0});
    if (dish == 0) {
        pot.Add(Solid::Tube, {0, 0.24f, 0}, {0.74f, 0.48f, 0.74f}, "#5f7f92").rounding = 0.04f;
        pot.Add(Solid::Cylinder, {0, 0.21f, 0}, {0.66f, 0.40f, 0.66f}, "#eab54a").outline = false;
    } else if (dish == 1) {
        for (int i = 0; i < 3; ++i)
            pot.Add(Solid::Cylinder, {0, 0.10f + 0.19f * float(i), 0}, {0.78f, 0.20f, 0.78f}, "#dcae6a");
        pot.Add(Solid::Ball, {0, 0.62f, 0}, {0.66f, 0.16f, 0.66f}, "#e8c088");
    } else {
        pot.Add(Solid::Ball, {0, 0.22f, 0}, {0.60f, 0.46f, 0.60f}, "#3f7f78");
        pot.Add(Solid::Cylinder, {0, 0.46f, 0}, {0.16f, 0.10f, 0.16f}, "#2f625d");
        pot.At({0.42f, 0.28f, 0}, {0, 0, -62}).Add(Solid::Cylinder, {}, {0.11f, 0.42f, 0.11f}, "#3f7f78");
    }
    for (const float side : {-0.75f, 0.0f, 0.75f}) Stool(x + side, 5.6f);
}

inline void ShopScene::Room()
{
    const Group floor{still, glm::mat4(1)};
    const char* tiles[] = {"#ead2a6", "#e2c493"};
    for (int z = -7; z <= 10; ++z) {
        for (int x = -6; x <= 6; ++x) {
            // The mask keeps the index at 0 or 1 for negative sums too: -13 & 1 is 1, while -13 %
            // 2 is -1. The tile's top lies at y 0, and the size of 0.985 leaves joints through
            // which the board below shows.
            auto& tile = floor.Add(Solid::Box, {float(x), -0.1f, float(z)}, {0.985f, 0.2f, 0.985f}, tiles[(x + z) & 1]);
            tile.rounding = 0.02f;
            tile.outline = tile.shadow = false;
        }
    }
    floor.Add(Solid::Box, {0, -0.2f, 1.5f}, {13, 0.2f, 18.2f}, "#b98f62").outline = false;
}

inline void ShopScene::Walls()
{
    const Group wall{still, glm::mat4(1)};
    wall.Add(Solid::Box, {0, 1.6f, 11.0f}, {13, 3.2f, 0.5f}, "#f3e3c8");
    wall.Add(Solid::Box, {0, 0.45f, 10.7f}, {13, 0.9f, 0.2f}, "#a9683f");
    wall.Add(Solid::Box, {0, 0.95f, 10.66f}, {13, 0.10f, 0.3f}, "#c08552");
    wall.Add(Solid::Box, {0, 3.25f, 11.0f}, {13, 0.16f, 0.7f}, "#8a5638");
    for (int i = -2; i <= 2; ++i) {  // pictures, shelves and menus
        const Group frame = wall.At({2.4f * float(i), 1.95f, 10.72f});
        if (i & 1) {
            frame.Add(Solid::Box, {0, -0.25f, -0.1f}, {1.3f, 0.09f, 0.34f}, "#b9794a");
            const char* jars[] = {"#3f7f78", "#e8b04a", "#c2513c", "#fbf6ee"};
            for (int jar = 0; jar < 4; ++jar)
                frame.Add(Solid::Cylinder, {-0.45f + 0.30f * float(jar), -0.05f, -0.1f}, {0.22f, 0.30f, 0.22f},
                          jars[jar]);
        } else {
            frame.Add(Solid::Box, {}, {0.9f, 0.7f, 0.08f}, "#b9794a");
            // Each layer's front is nearer the viewer than the last, at -0.04, -0.07 and -0.10, so
            // all three show.
            frame.Add(Solid::Box, {0, 0, -0.03f}, {0.74f, 0.54f, 0.08f}, i ? "#f6e6cf" : "#7fb0a8").outline = false;
            frame.Add(Solid::Ball, {0, -0.02f, -0.07f}, {0.34f, 0.28f, 0.06f}, "#f2a04e").outline = false;
        }
    }
    for (int i = -4; i <= 4; ++i) Lantern({1.25f * float(i), 2.75f, 10.2f});
    for (const float side : {-1.0f, 1.0f}) {
        wall.Add(Solid::Box, {4.2f * side, 0.45f, -7.7f}, {4.9f, 0.9f, 0.45f}, "#a9683f");
        wall.Add(Solid::Box, {4.2f * side, 0.95f, -7.7f}, {5.0f, 0.14f, 0.6f}, "#f0dfc0");
        wall.Add(Solid::Cylinder, {1.72f * side, 0.65f, -7.7f}, {0.30f, 1.3f, 0.30f}, "#6b4433");
        Lantern({2.1f * side, 1.5f, -7.8f});
        Plant(5.3f * side, -6.6f);
    }
    wall.Add(Solid::Box, {0, 0.0f, -7.9f}, {2.5f, 0.10f, 1.3f}, "#3f7f78");
    wall.Add(Solid::Box, {0, 0.03f, -7.9f}, {2.1f, 0.10f, 0.9f}, "#5aa39a").outline = false;
}

inline void ShopScene::Street()
{
    const Group street{still, glm::mat4(1)};
    const char* stones[] = {"#9a9fb5", "#8d93aa", "#a3a7bb"};
    for (int row = 0; row < 7; ++row) {
        for (int i = -5; i <= 5; ++i) {
            // Odd rows shift by half a stone's pitch, as in brickwork. The 60 keeps the index from
            // going negative: the least sum is 25, at i = -5 in row 0, where -35 % 3 would be -2.
            auto& stone =
                street.Add(Solid::Box, {1.5f * float(i) + 0.75f * float(row & 1), -0.25f, -8.9f - 1.1f * float(row)},
                           {1.46f, 0.3f, 1.06f}, stones[(i * 7 + row * 5 + 60) % 3]);
            stone.outline = stone.shadow = false;
        }
    }
    street.Add(Solid::Box, {0, -0.4f, -12}, {14, 0.3f, 8}, "#565a72").outline = false;
}

inline ShopScene::ShopScene()
{
    const Coat ginger{"#f2a04e", "#fff1dc", "#c46a25"}, grey{"#8e959c", "#eef0f2", "#5f666e"},
        cream{"#f6e6cf", "#ffffff", "#d6b58c"}, charcoal{"#5b5148", "#efe4d6", "#332c27"},
        white{"#fbf6ee", "#ffffff", "#c9c2ba"}, brown{"#b9794a", "#f6e3cc", "#7a4a2a"};
    Room();
    Street();
    Walls();
    for (int i = 0; i < 3; ++i) Counter(-3.4f + 3.5f * float(i), i);
    Plant(5.5f, 4.2f);
    // The cats at these tables are placed by hand below, on the stools made here: the first is at
    // -3.4 - 0.95 = -4.35 and 3.0 - 0.1 = 2.9. Move a table and its cats together.
    const glm::vec2 tables[] = {{-3.4f, 3.0f}, {0.2f, 2.4f}, {3.6f, 3.0f}, {-3.2f, -0.2f}, {0.4f, -0.9f}, {3.8f, 0.0f}};
    for (const glm::vec2& table : tables) {
        Table(table.x, table.y);
        Stool(table.x - 0.95f, table.y - 0.1f);
        Stool(table.x + 0.95f, table.y - 0.1f);
    }
    const auto sit = [&](float x, float z, float yaw, const Coat& coat, Mood mood) {
        // At 0.38 the underside of the feet comes to about 0.48, level with a stool's seat.
        Cat({x, 0.38f, z}, yaw, coat, mood, true, nullptr, false);
    };
    // Yaw 110 looks along its sine and cosine, about 0.94 in x and -0.34 in z: across the table
    // and a little towards the camera.
    sit(-4.35f, 2.9f, 110, ginger, Mood::Happy);
    sit(-2.45f, 2.9f, -110, cream, Mood::Calm);
    sit(1.15f, 2.3f, -120, charcoal, Mood::Calm);
    sit(2.65f, 2.9f, 120, brown, Mood::Happy);
    sit(-4.15f, -0.3f, 115, grey, Mood::Sleepy);
    sit(-0.55f, -1.0f, 130, white, Mood::Calm);
    sit(4.75f, -0.1f, -130, ginger, Mood::Happy);
    sit(-4.15f, 5.6f, 10, grey, Mood::Calm);
    sit(-2.65f, 5.6f, -10, ginger, Mood::Calm);
    sit(0.1f, 5.6f, 0, charcoal, Mood::Calm);
    sit(3.6f, 5.6f, 5, cream, Mood::Calm);
    Cat({-3.4f, 0, 8.3f}, 180, white, Mood::Happy, false, "#c2513c", true);
    Cat({0.1f, 0, 8.3f}, 170, ginger, Mood::Calm, false, "#3f7f78", true);
    Cat({-1.3f, 0, 1.0f}, 200, grey, Mood::Calm, false, "#c2513c", false);
    Cat({1.9f, 0, 0.7f}, 165, ginger, Mood::Happy, false, "#c2513c", false);
    Cat({1.4f, 0, -2.9f}, 180, brown, Mood::Calm, false, nullptr, false);
    Cat({-0.5f, 0, -4.6f}, 20, charcoal, Mood::Calm, false, nullptr, false);
    // The heights follow the ground: 0.05 is the top of the mat's lower layer in the doorway, -0.1
    // that of the street's stones.
    Cat({0.9f, 0.05f, -7.6f}, 30, cream, Mood::Calm, false, nullptr, false);
    Cat({-1.6f, -0.1f, -9.6f}, -30, ginger, Mood::Calm, false, nullptr, false);
    Cat({3.3f, -0.1f, -10.2f}, 140, grey, Mood::Happy, false, nullptr, false);
}

}  // namespace engine
