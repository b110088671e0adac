#include "core/settings/GlobalData.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "game/flow/Census.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "game/windows/helpers/InviteUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using State = InviteState;

class InviteWindowTest : public ShopStage {
protected:
    void SetUp() override
    {
        Open();
        LevelControl::I().JumpLevel(2);
        ASSERT_TRUE(run->RunUntil([] { return LevelControl::I().CurLevelId() == 2 && !Guests().empty(); }));
    }
    static InviteUI* Window() { return ui::UIModule::I().GetUI<InviteUI>(); }
    static DecorationDisplay& Stage() { return *engine::World::Get().FindComponents<DecorationDisplay>().at(0); }
    static std::set<float> Stages()
    {
        std::set<float> heights;
        for (const auto* stage : engine::World::Get().FindComponents<DecorationDisplay>())
            heights.insert(stage->GetTransform().Position().y);
        return heights;
    }
};

TEST_F(InviteWindowTest, QuickFingersLeaveNoPictureBehind)
{
    const std::set<float> six{10, 20, 30, 40, 50, 60};
    run->RunFor(20);
    const Census before = Census::Take();
    engine::Assets::Get().SetSlow(0.2);
    std::weak_ptr<engine::RenderTexture> picture;
    for (int i = 0; i < 10; ++i) {
        ui::UIModule::I().Show<InviteUI>();
        run->RunFor(0.13 * i);
        if (i == 9) EXPECT_TRUE(run->RunUntil([&] { return Stages() == six; }, 5));
        if (i == 9) picture = Stage().GetObject().GetComponentBelow<engine::Camera>()->Target();
        ui::UIModule::I().Close<InviteUI>();
    }
    run->RunFor(2);
    EXPECT_TRUE(Stages().empty());
    EXPECT_TRUE(picture.expired());
    EXPECT_LE(Census::Take().objects, before.objects + 40) << "guests come and go meanwhile";
    EXPECT_LE(Census::Take().listeners, before.listeners);
}

TEST_F(InviteWindowTest, PicturesHaveAllPixelsThatShowInAnyWindow)
{
    bool& hasTime = engine::SceneRenderer::Get().settings.smoothEdges;
    ui::UIModule::I().Show<InviteUI>();
    ASSERT_TRUE(run->RunUntil([] { return Stages().size() == 6; }, 5));
    const auto pixelsOfEach = [&](glm::ivec2 window) {
        run->screen = window;
        run->RunFor(0.1);
        std::set<int> pixels;
        for (const auto* stage : engine::World::Get().FindComponents<DecorationDisplay>())
            pixels.insert(stage->GetObject().GetComponentBelow<engine::Camera>()->Target()->Width());
        return pixels;
    };
    EXPECT_EQ(pixelsOfEach({540, 960}), std::set{512});
    EXPECT_EQ(pixelsOfEach({2160, 3840}), std::set{672});
    hasTime = false;
    EXPECT_EQ(pixelsOfEach({2160, 3840}), std::set{672});
    EXPECT_EQ(pixelsOfEach({540, 960}), std::set{252}) << "where the processor draws, small ones are enough";
}

TEST_F(InviteWindowTest, AnOfferHasToBeAnswered)
{
    ui::UIModule::I().Show<InviteUI>();
    ASSERT_TRUE(run->RunUntil([] { return Stages().size() == 6; }, 5));
    Window()->Get("AnimationRoot")->GetComponentBelow<engine::Button>()->onClick();
    EXPECT_FALSE(Window());
    ASSERT_TRUE(run->RunUntil([] { return InviteControl::I().CurrentInviteState() == State::Inviteing; }, 5));

    ui::UIModule::I().Show<InviteUI>();
    ASSERT_TRUE(run->RunUntil([] { return Stages().size() == 1; }, 5));
    EXPECT_TRUE(Window()->Get("BtnClose")->ActiveSelf());
    InviteControl::I().GMSetInviteTime(0);
    ASSERT_TRUE(run->RunUntil([] { return InviteControl::I().CurrentInviteState() == State::InviteLengThen; }, 5));
    ASSERT_TRUE(Window());
    EXPECT_FALSE(Window()->Get("BtnClose")->ActiveSelf());

    core::GlobalData::IsLookVideo = true;
    InviteControl::I().GMSetInviteTime(0);
    run->RunFor(3);
    EXPECT_TRUE(Window()) << "the offer goes on until the video that pays for it has ended";
    core::GlobalData::IsLookVideo = false;
    engine::World::Get().FindByName("BtnCancel")->GetComponent<engine::Button>()->onClick();
    EXPECT_EQ(InviteControl::I().CurrentInviteState(), State::InviteColding);
    EXPECT_FALSE(Window());
    run->RunFor(0.1);
    EXPECT_TRUE(Stages().empty());
}

}  // namespace
}  // namespace game
