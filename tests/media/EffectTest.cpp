#include "core/data/ConfigRead.h"
#include "engine/render/ParticleSystem.h"
#include "media/MediaTypes.h"
#include "media/effects/EffectModule.h"
#include "ui/UIStage.h"

namespace media {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr int kPuff = 1, kBadge = 2, kRocket = 3, kRope = 4, kSteam = 5, kMissing = 6;

class EffectTest : public ui::UIStage {
protected:
    EffectTest()
    {
        for (const char* path : {"Effect/Scene/Puff", "Effect/UI/Badge", "Effect/Fly/Rocket", "Effect/Line/Rope"}) {
            engine::SceneObject& effect = loads.AddPrefab(path);
            auto& sparks = effect.AddComponent<engine::ParticleSystem>();
            sparks.SetSortingLayer("UIWindow");
            sparks.SetOrder(7);
            engine::SceneObject::Create("frame", &effect).AddComponent<engine::Canvas>().SetOwnSorting(true);
        }
        const auto row = [](int id, EffectType type, const char* res, double duration) {
            return EffectData{.id = id, .type = type, .res = res, .duration = duration};
        };
        module.SetEffectData({row(kPuff, EffectType::Scene, "Puff", 1.5), row(kBadge, EffectType::Normal, "Badge", 0),
                              row(kRocket, EffectType::Fly, "Rocket", 0.1), row(kRope, EffectType::Line, "Rope", 0),
                              row(kSteam, EffectType::Scene, "Puff", 0),
                              row(kMissing, EffectType::Scene, "Nothing", 0)});
    }

    /// Frames with the pass over the modules.
    void Run(float seconds)
    {
        for (int i = 0; i < int(seconds * 60 + 0.5f); ++i) {
            Frames();
            module.Update(0, 0);
        }
    }
    engine::SceneObject* ObjectOf(int uid) const
    {
        const BaseEffect* effect = module.Get(uid);
        return effect ? effect->Object() : nullptr;
    }
    std::string SortingOf(int uid) const
    {
        const auto* sparks = ObjectOf(uid)->GetComponent<engine::ParticleSystem>();
        return fmt::format("{} {}", sparks->SortingLayer(), sparks->Order());
    }

    EffectModule& module = (RegisterMediaTypes(), EffectModule::I());
};

TEST_F(EffectTest, AnEffectStaysForItsTimeAndOneWithoutStaysUntilItIsClosed)
{
    const int puff = module.Show(kPuff, {}), steam = module.Show(kSteam, {});
    EXPECT_NE(puff, steam);
    EXPECT_EQ(module.GetEffectDuration(puff), 1.5);
    Run(1);
    engine::Clock::SetTimeScale(0);
    Run(5);
    engine::Clock::SetTimeScale(1);
    EXPECT_TRUE(module.Get(puff));
    Run(0.6f);
    EXPECT_FALSE(module.Get(puff));
    EXPECT_TRUE(ObjectOf(steam));
    const engine::Ref<engine::SceneObject> object = ObjectOf(steam);
    module.Close(steam);
    module.Close(steam);
    EXPECT_FALSE(object);
    EXPECT_EQ(module.GetEffectDuration(steam), 0);
}

TEST_F(EffectTest, ATableThatCouldntBeReadIsReadAgain)
{
    struct Tables : core::IResCallBackInfo {
        std::shared_ptr<const std::string> GetText(std::string_view) override { return text; }
        std::shared_ptr<const std::string> text;
    };
    const auto tables = std::make_shared<Tables>();
    core::ConfigRead::configRes = tables;
    EffectModule betweenGames;
    EXPECT_FALSE(betweenGames.GetEffectDataById(kPuff));
    tables->text = std::make_shared<const std::string>(R"([{"id": 1}])");
    EXPECT_TRUE(betweenGames.GetEffectDataById(kPuff));
    core::ConfigRead::configRes = nullptr;
    EXPECT_EQ(log.TakeErrors().size(), 1u);
}

TEST_F(EffectTest, SortingFollowsTheCanvasAboveOrTheCallerOrTheTemplate)
{
    engine::SceneObject& window = AddRect(*ui::UIModule::I().canvas, "window").GetObject();
    auto& canvas = window.AddComponent<engine::Canvas>();
    canvas.SetOwnSorting(true);
    canvas.SetSortingLayer("UIPopup");
    canvas.SetOrder(300);
    const int popup = engine::SortingLayers::Id("UIPopup");

    EXPECT_EQ(SortingOf(module.Show(kBadge, {.parent = window})), "UIPopup 301");
    EXPECT_EQ(SortingOf(module.Show(kBadge, {.parent = window, .order = 5})), "Top 5");
    EXPECT_EQ(SortingOf(module.Show(kBadge, {.parent = window, .layer = popup, .order = -4})), "UIPopup -4");
    EXPECT_EQ(SortingOf(module.Show(kBadge, {.parent = window, .order = EffectPlace::kOwn})), "UIWindow 7");
    EXPECT_EQ(SortingOf(module.Show(kSteam, {})), "UIWindow 7") << "there is no canvas above";

    loads.slow = true;
    const int later = module.Show(kBadge, {.parent = window});
    module.Get(later)->SetOrder("UIPopup", 10);
    loads.Deliver();
    Frames();
    EXPECT_EQ(SortingOf(later), "UIPopup 10");
}

TEST_F(EffectTest, WhatIsAskedOfItWhileItLoadsHoldsAfterwards)
{
    loads.slow = true;
    const int uid = module.Show(kPuff, {.position = {1, 0, 0}});
    module.Get(uid)->SetWorldPosition({5, 6, 7});
    module.Get(uid)->SetActive(false);
    loads.Deliver();
    Frames();
    EXPECT_EQ(ObjectOf(uid)->transform.Position(), glm::vec3(5, 6, 7));
    EXPECT_FALSE(ObjectOf(uid)->ActiveSelf());
    module.Get(uid)->SetActive(true);
    EXPECT_TRUE(ObjectOf(uid)->ActiveSelf());
    Run(1.6f);
    EXPECT_FALSE(module.Get(uid));
}

TEST_F(EffectTest, NothingStaysOfWhatIsClosedOrLosesItsParent)
{
    module.Close(module.Show(kPuff, {}));  // its root stays
    Frames();
    const int before = engine::World::Get().ObjectCount();
    engine::SceneObject& role = engine::SceneObject::Create("role");
    module.Show(kSteam, {.parent = role});
    loads.slow = true;
    module.Show(kSteam, {.parent = role});
    const int closed = module.Show(kPuff, {});
    module.Close(closed);
    role.Destroy();
    loads.Deliver();
    Run(0.1f);
    EXPECT_EQ(module.LiveCount(), 0u);
    EXPECT_EQ(engine::World::Get().ObjectCount(), before);
}

TEST_F(EffectTest, WhatCannotBeShownIsNamed)
{
    EXPECT_EQ(module.Show(99, {}), 0);
    EXPECT_EQ(module.Show(kRope, {}), 0);
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("99"), HasSubstr("parent")));
    EXPECT_EQ(module.Show(99, {}), 0);
    EXPECT_NE(module.Show(kMissing, {}), 0);
    EXPECT_EQ(module.LiveCount(), 0u);
    EXPECT_EQ(module.Show(kMissing, {}), 0) << "it is looked for once";
}

TEST_F(EffectTest, OneFliesToItsTargetAndOneIsStretchedToIt)
{
    const glm::vec3 begin = ui::UIModule::I().canvas->transform.Position(), way(300, 400, 0);
    const int rocket = module.Show(kRocket, {.target = begin + way, .flyTime = 0.8f});
    Run(0.4f);
    const glm::vec3 flown = ObjectOf(rocket)->transform.Position() - begin;
    EXPECT_GT(glm::length(flown), 100);
    EXPECT_NEAR(glm::distance(glm::normalize(flown), glm::normalize(way)), 0, 0.01);
    EXPECT_NEAR(glm::distance(ObjectOf(rocket)->transform.Up(), glm::normalize(way)), 0, 0.01);
    Run(0.5f);
    EXPECT_FALSE(module.Get(rocket));

    engine::RectTransform& hook = AddRect(*ui::UIModule::I().canvas, "hook");
    const glm::vec3 start = hook.GetTransform().Position(), end = hook.GetTransform().ToWorld({512, 0, 0});
    const int rope = module.Show(kRope, {.target = end, .parent = hook.GetObject()});
    const engine::Transform& transform = ObjectOf(rope)->transform;
    EXPECT_NEAR(transform.LocalScale().y, 2, 0.01);
    EXPECT_NEAR(glm::distance(transform.Position(), start), 0, 0.01);
    EXPECT_NEAR(transform.Up().x, 1, 0.01);
    EXPECT_EQ(ObjectOf(rope)->Parent()->Name(), "_LineEffectRoot");
}

}  // namespace
}  // namespace media
