#include "game/base/GameDefine.h"
#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/store/BoxDetailUI.h"

namespace game {
namespace {

using ClosingTest = ShopStage;

/// What windows listen to happens in each frame.
void NewsOfAllKinds(GameRun& run)
{
    PlayerDataControl::I().AddGold(1);
    PlayerDataControl::I().AddDiamond(1);
    PlayerDataControl::I().AddBoxKey(ShopBoxType::Vintage, 1);
    IapControl::Instance().DiamondBePurchasedEvent(100, false);
    for (const auto& news : {GlobalEventType::PiggyBankReset, GlobalEventType::RefreshLimitedTimePackTime}) news.Send();
    EverySecond::I().Updata(1.1f, 1.1f);
    run.Frame(1.1);
}

TEST_F(ClosingTest, EachWindowCanBeClosedAtAnyMoment)
{
    Open();
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return LevelControl::I().CurLevelId() == 2 && app::IsPictureComplete(); }));
    const BoxDetailData box{.iconResPath = "Shop/BoxNormal"};
    for (const engine::Type* window : ui::UIModule::WindowTypes().All()) {
        if (GameDefine::StaysOpen(window->Name())) continue;
        SCOPED_TRACE(window->Name());
        for (const int frames : {0, 1, 2, 20, 21}) {
            PiggyBankControl::I().GMPiggyBankFull();
            InviteControl::I().ForceChangeInviteState(frames == 20 ? InviteState::Inviteing
                                                                   : InviteState::InviteColding);
            if (window == &engine::TypeOf<BoxDetailUI>())
                ui::UIModule::I().Show<BoxDetailUI>(box);
            else
                ui::UIModule::I().Open(*window);
            for (int i = 0; i < frames; ++i) NewsOfAllKinds(*run);
            ui::UIModule::I().CloseForName(window->Name());
            for (int i = 0; i < 4; ++i) NewsOfAllKinds(*run);
        }
        for (const std::string& error : log.TakeErrors()) ADD_FAILURE() << error;
    }
}

}  // namespace
}  // namespace game
