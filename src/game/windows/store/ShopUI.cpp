#include "game/windows/store/ShopUI.h"

#include "engine/tasks/Wait.h"
#include "engine/ui/Layout.h"
#include "game/player/ReportControl.h"
#include "game/progression/store/IapControl.h"
#include "ui/windows/UIModule.h"

namespace game {

std::array<std::pair<const char*, ui::BaseItem*>, 7> ShopUI::Parts()
{
    return {{{"SuitCasesItem", &boxes},
             {"SpecialIffersItem", &packs},
             {"PiggyBankItem", &piggyBank},
             {"BoostersItem", &boosters},
             {"GemsItem", &gems},
             {"GoldItem", &gold},
             {"DiamondItem", &diamonds}}};
}

void ShopUI::Awake()
{
    cover.Hide(true);
    ui::UIExtension::AddClick(Get<engine::Button>("BtnClose"), ui::UIExtension::Action::To<&ShopUI::CloseSelf>(this));
    for (const auto& [outlet, part] : Parts()) part->InstantiateNoNewItem(*Get(outlet));
    IapControl::Instance().LoadMissingPrices();
    NavigationTo(GetArg<int>());
    ReportControl::Report_ShopPurchased();
}

void ShopUI::Dispose()
{
    for (const auto& [outlet, part] : Parts()) part->Dispose();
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
    Get<engine::ScrollView>("ScrollView")->SetPosition(engine::Axis::Vertical, kPlaces[place]);
}

}  // namespace game
