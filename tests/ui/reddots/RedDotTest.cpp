/*
 * Runs one badge against two kinds of trigger and records each state it is told to draw. The
 * triggers answer from static flags, so the test sets a flag by hand and then calls NotifyAll with
 * a type number. The record is static too and outlives the badge, which lets the test look at it
 * after the object is destroyed.
 */
#include "core/settings/AppSetting.h"
#include "ui/UIStage.h"
#include "ui/reddots/RedDotModule.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Gifts : RedDotTriggerBase {
    static inline bool waiting = false;
    bool ShowRedDot(const RedDotArgsBase*) override { return waiting; }
};
struct Mails : RedDotTriggerBase {
    static inline bool waiting = false;
    bool ShowRedDot(const RedDotArgsBase*) override { return waiting; }
};

struct Badge : RedDotItemBase {
    static void Describe(engine::TypeBuilder<Badge>& type) { type.Name("Test.Badge").Base<RedDotItemBase>(); }
    void SaveRedDotTyoes() override { redDotTypes = {3, 5}; }
    void RefreshRedDot(bool show) override { drawn.push_back(show); }
    static inline std::vector<bool> drawn;
};

TEST_F(UIStage, ABadgeFollowsItsTriggers)
{
    core::AppSetting::SetMineGameName("Cats");
    RedDotModule::AddTrigger<Gifts>("Cats", 3);
    RedDotModule::AddTrigger<Gifts>("Cats", 5);
    RedDotModule::AddTrigger<Mails>("Cats", 5);  // takes its place
    RedDotModule::AddTrigger<Gifts>("Dogs", 5);
    RedDotModule& module = RedDotModule::I();
    core::GameFrameEntry::Initialize(module);
    module.Start();
    EXPECT_EQ(std::count_if(log.all.begin(), log.all.end(),
                            [](const auto& line) { return line.find("【5】") != std::string::npos; }),
              1);

    engine::SceneObject& object = engine::SceneObject::Create("badge");
    object.AddComponent<Badge>();
    Frames();
    EXPECT_THAT(std::exchange(Badge::drawn, {}), ElementsAre(false));
    Mails::waiting = true;
    // The badge has types 3 and 5, so 4 must leave it alone although Mails is already waiting.
    module.NotifyAll(4);
    EXPECT_THAT(Badge::drawn, IsEmpty());
    module.NotifyAll(5);
    EXPECT_THAT(std::exchange(Badge::drawn, {}), ElementsAre(true));
    Gifts::waiting = true;
    module.NotifyAll(3);
    EXPECT_THAT(Badge::drawn, IsEmpty()) << "it shows already";

    object.Destroy();
    Gifts::waiting = Mails::waiting = false;
    // Both flags are off again, so a badge that still listened would have to draw false here.
    module.NotifyAll(3);
    EXPECT_THAT(Badge::drawn, IsEmpty());
}

}  // namespace
}  // namespace ui
