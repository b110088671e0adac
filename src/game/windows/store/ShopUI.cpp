#include "game/windows/store/ShopUI.h"

#include "engine/tasks/Wait.h"
#include "engine/ui/Layout.h"
#include "game/player/ReportControl.h"
#include "game/progression/store/IapControl.h"
#include "ui/windows/UIModule.h"

namespace game {

void ShopUI::Awake()
{
    cover.Hide(true);
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&ShopUI::CloseSelf>(this));
    const auto bind = [](auto&... parts) { (parts.Bind(), ...); };
    bind(boxes, packs, piggyBank, boosters, gems, gold, diamonds);
    IapControl::Instance().LoadMissingPrices();
    NavigationTo(GetArg<int>());
    ReportControl::Report_ShopPurchased();
}

void ShopUI::Dispose()
{
    const auto dispose = [](auto&... parts) { (parts.Dispose(), ...); };
    dispose(boxes, packs, piggyBank, boosters, gems, gold, diamonds);
    cover.End();
    BaseUI::Dispose();
}

void ShopUI::ShowAt(Navigation place)
{
    if (ShopUI* open = ui::UIModule::I().GetUI<ShopUI>())
        open->NavigationTo(place);
    else
        ui::UIModule::I().Show<ShopUI>(static_cast<int>(place));
}

engine::Task<> ShopUI::NavigationTo(int place)
{
    constexpr float kPlaces[] = {1, 0.5f, 0};  // of `Navigation`, from the top
    co_await engine::Until([this] { return gameObject || IsDisposed(); });
    if (!gameObject || place < None || place > Diamond) co_return;
    engine::Layouts::Get().Run();  // the sections are as high as what they hold
    scrollView->SetPosition(engine::Axis::Vertical, kPlaces[place]);
}

}  // namespace game
