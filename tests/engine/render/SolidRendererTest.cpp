#include "engine/render/SolidRenderer.h"

#include "RenderTest.h"
#include "ShopScene.h"

namespace engine {
namespace {

class SolidRendererTest : public RenderTest {};

TEST_F(SolidRendererTest, DrawsAShop)
{
    const ShopScene shop;
    for (const auto& [name, view] : {std::pair("shop", ShopScene::Camera({1080, 1920}, 11.5f, {0, 0})),
                                     std::pair("cats", ShopScene::Camera({1080, 1920}, 4.0f, {0.9f, 1.4f}))}) {
        RenderTexture picture(view.pixels.x, view.pixels.y, 4);
        SolidRenderer solids;
        const MergedSolids still(shop.still, view, solids.style);
        picture.BeginDrawing(glm::vec4(0.3f, 0.22f, 0.28f, 1));
        solids.Draw(view, shop.moving, &still);
        picture.EndDrawing();
        fmt::print("{}: {} still, {} moving, {} calls, {} triangles\n", name, shop.still.size(), shop.moving.size(),
                   solids.DrawCalls(), solids.Triangles());
        SavePng(picture, fmt::format("{}/{}.png", BUILD_DIR, name));
    }
}

}  // namespace
}  // namespace engine
