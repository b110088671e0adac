#include "core/log/CLog.h"
#include "engine/ui/Effects.h"
#include "ui/PackedLook.h"
#include "ui/extension/Materials.h"
#include "ui/extension/UIExtension.h"
#include "ui/pictures/AtlasLoader.h"
#include "ui/pictures/ItemIcons.h"

namespace ui {
namespace {

class PicturesTest : public UIStage {
protected:
    PicturesTest()
    {
        for (const char* name : {"Old", "New"}) {
            auto atlas = engine::MakeAsset<engine::Atlas>(name);
            auto sprite = std::make_shared<engine::Sprite>();
            sprite->SetName("cat");
            atlas->Add(sprite);
            sprites[name] = sprite;
            loads.assets[Path(name)] = atlas;
        }
    }
    static std::string Path(const std::string& atlas) { return "UIAtlas/" + atlas + ".spriteatlas"; }
    engine::Image& image = AddRect(*UIModule::I().canvas, "image").GetObject().AddComponent<engine::Image>();
    std::map<std::string, std::shared_ptr<engine::Sprite>> sprites;
};

TEST_F(PicturesTest, TheLatestCallCountsHoweverLateTheOthersCome)
{
    loads.slow = true;
    UIExtension::SetSprite(&image, "cat", "Old");
    UIExtension::SetSprite(&image, "cat", "New");
    loads.DeliverOne(1);
    EXPECT_EQ(image.GetSprite(), sprites["New"]);
    loads.DeliverOne(0);
    EXPECT_EQ(image.GetSprite(), sprites["New"]);

    UIExtension::SetSprite(&image, "cat", "Old");
    UIExtension::SetSprite(&image, "cat", "Missing");
    loads.Deliver();
    EXPECT_EQ(image.GetSprite(), sprites["New"]) << "a failed load changes nothing, and brings back no older wish";

    for (const char* name : {"a", "b"})
        loads.assets[std::string("Textures/") + name + ".png"] = std::make_shared<engine::Texture>(1, 1);
    UIExtension::SetTexturesSprite(&image, "a");
    UIExtension::SetTexturesSprite(&image, "b");
    loads.DeliverOne(1);
    const auto newest = image.GetSprite();
    loads.DeliverOne(0);
    EXPECT_EQ(image.GetSprite(), newest);

    UIExtension::SetSprite(&image, "cat", "Old");
    image.GetObject().Destroy();
    loads.Deliver();
}

TEST_F(PicturesTest, EachRequestForAnAtlasIsAnsweredWithItsOwn)
{
    engine::SceneObject::Create("loader").AddComponent<AtlasLoader>();
    loads.slow = true;
    std::vector<std::string> answers;
    for (const char* tag : {"Old", "New", "Missing"})
        engine::Assets::Get().atlasRequested(tag, [&answers, tag](const std::shared_ptr<engine::Atlas>& atlas) {
            answers.push_back(std::string(tag) + "=" + (atlas ? atlas->Name() : "none"));
        });
    loads.Deliver();
    EXPECT_THAT(answers, testing::ElementsAre("Old=Old", "New=New", "Missing=none"));
}

TEST_F(PicturesTest, EveryIconOfTheTextsHasItsPicture)
{
    const PackedLook look;
    const auto load = engine::Assets::Get().OpenFile(look.PathOf("uiatlas/itemicon.spriteatlas.zentra3d"));
    Frames(2);
    ASSERT_TRUE(load->Get());
    loads.assets[Path("ItemIcon")] = load->Get()->LoadAsset<engine::Atlas>("ItemIcon");
    LoadItemIcons();
    for (int number = 0; number <= 16; ++number)
        EXPECT_EQ(engine::TextIcons::Get().Find(number) != nullptr, number != 15) << number;
}

/// A view whose pictures come by the package road.
struct PackagedView : UIObject {
    PackagedView() { core::AppSetting::UseNewRes = true; }
    ~PackagedView() override { core::AppSetting::UseNewRes = false; }
};

TEST_F(PicturesTest, PackagedPicturesAreHeldAsLongAsTheyShow)
{
    PackagedView view;
    loads.slow = true;
    view.SetSprite(image, "cat", "Old", false);
    view.SetSprite(image, "cat", "New", false);
    loads.Deliver();
    EXPECT_EQ(image.GetSprite(), sprites["New"]);
    EXPECT_EQ(loads.held[Path("Old")], 0) << "only that of the latest picture";
    EXPECT_EQ(loads.held[Path("New")], 1);
    view.ReleaseDynamicResLoad();
    EXPECT_EQ(loads.held[Path("New")], 0);

    for (const bool releases : {false, true}) {
        UIExtension::SetSpriteForNewRes(&image, "cat", "Old", false, releases);
        loads.Deliver();
        EXPECT_EQ(loads.held[Path("Old")], 1) << "released by itself";
    }
    EXPECT_EQ(image.GetSprite(), sprites["Old"]);

    core::AppSetting::UseNewRes = false;
    EXPECT_EQ(UIExtension::SetSpriteForNewRes(&image, "cat", "New", false, true), nullptr);
    EXPECT_THAT(log.TakeErrors(), testing::ElementsAre(testing::HasSubstr("此接口只支持新资源加载")));
}

TEST_F(PicturesTest, GreyReachesAllBelowAndGoesAgain)
{
    engine::SceneObject& parent = *image.GetObject().Parent();
    auto& outline = image.GetObject().AddComponent<engine::Outline>();
    UIExtension::SetGray(parent, true);
    EXPECT_EQ(image.GetMaterial(), Materials::Gray());
    EXPECT_FALSE(outline.Enabled());
    UIExtension::SetGray(parent, false);
    EXPECT_EQ(image.GetMaterial(), nullptr);
    EXPECT_TRUE(outline.Enabled());
}

}  // namespace
}  // namespace ui
