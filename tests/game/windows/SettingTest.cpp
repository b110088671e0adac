#include "core/settings/GlobalData.h"
#include "engine/ui/Button.h"
#include "game/shop/ShopStage.h"
#include "game/windows/hud/SettingUI.h"

namespace game {
namespace {

using core::GlobalData;
using engine::Toggle;

class SettingTest : public ShopStage {
protected:
    SettingUI& OpenWindow()
    {
        auto* window = ui::UIModule::I().Show<SettingUI>();
        EXPECT_TRUE(run->RunUntil([&] { return engine::Clock::TimeScale() == 0; }, 5));
        return *window;
    }
    void CloseWindow()
    {
        ui::UIModule::I().Close<SettingUI>();
        run->RunFor(0.2);
    }
};

TEST_F(SettingTest, ALookAtTheWindowChangesNothing)
{
    Open();
    GlobalData::SoundGameVolume = 0.5f;
    GlobalData::MusicGameVolume = 0.1f;
    GlobalData::Vibration = 0;
    const SettingUI& window = OpenWindow();
    EXPECT_TRUE(window.Get<Toggle>("TogSound")->IsOn());
    EXPECT_FALSE(window.Get<Toggle>("TogBGM")->IsOn());
    EXPECT_FALSE(window.Get<Toggle>("TogVibra")->IsOn());
    CloseWindow();
    EXPECT_EQ(engine::Clock::TimeScale(), 1);
    EXPECT_EQ(GlobalData::SoundGameVolume, 0.5f);
    EXPECT_EQ(GlobalData::MusicGameVolume, 0.1f);
}

TEST_F(SettingTest, SwitchesStayAsTheyWereLeft)
{
    Open();
    const SettingUI& window = OpenWindow();
    for (const char* name : {"TogVibra", "TogSound", "TogBGM"}) {
        auto* toggle = window.Get<Toggle>(name);
        toggle->SetOn(!toggle->IsOn());
        EXPECT_NE(toggle->Background()->GetObject().ActiveSelf(), toggle->Mark()->GetObject().ActiveSelf()) << name;
    }
    CloseWindow();
    Open().RunFor(1);  // until then all sounds are muted
    EXPECT_EQ(GlobalData::Vibration, 0);
    EXPECT_EQ(GlobalData::SoundGameVolume, 0);
    EXPECT_EQ(GlobalData::MusicGameVolume, 0);
}

}  // namespace
}  // namespace game
