#include "game/windows/gm/DecorationGMItem.h"

#include "core/data/Lang.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "game/base/ConfigMgr.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/windows/gm/Fields.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

constexpr int kMostPieces = 1000;  // more stop the game
constexpr int kOfOneKind = 1000;   // ids; each kind begins with what every cat wears at first

void RefreshWardrobe()
{
    if (ui::BaseUI* wardrobe = ui::UIModule::I().GetUI("DecorationUI")) wardrobe->Refresh();
}

}  // namespace

void DecorationGMItem::Awake()
{
    const auto onClick = [this](const char* button, void (DecorationGMItem::*clicked)()) {
        ui::UIExtension::AddClick(Get<engine::Button>(button), {this, [this, clicked] { (this->*clicked)(); }});
    };
    onClick("BtnDecoration", &DecorationGMItem::OnAddDecorationClick);
    onClick("BtnRandomDecoration", &DecorationGMItem::OnRandomDecorationClick);
    OfferQualities();
    OfferDecorations();
}

void DecorationGMItem::OfferQualities()
{
    auto* qualities = Get<engine::Dropdown>("DropdownQuality");
    if (!qualities) return;
    for (const char* name : {"Normal", "Rare", "Rarity", "Legend", "LegendPlus1", "LegendPlus2"})
        qualities->AddOption(name);
    ui::UIExtension::AddChange(
        qualities, {this, [this](int place) { previewData.Quality = static_cast<DecorationQuality>(place + 1); }});
}

void DecorationGMItem::OfferDecorations()
{
    auto* decorations = Get<engine::Dropdown>("DropdownDecoration");
    if (!decorations) return;
    for (const auto& [id, config] : ConfigMgr::Instance().dicDecoration) {
        if (id % kOfOneKind == 0) continue;
        decorations->AddOption(core::Lang{config.DecrorationName}.Value());
        decorationIds.push_back(id);
    }
    ui::UIExtension::AddChange(decorations, {this, [this](int place) { previewData.ID = decorationIds.at(place); }});
}

int DecorationGMItem::Level() const
{
    return std::clamp(NumberIn(*this, "InputDecorationLevel", 1), 1,
                      DecorationLevels::GetDecorationMaxLevel(previewData.Quality));
}

int DecorationGMItem::CountIn(std::string_view field) const { return std::min(NumberIn(*this, field, 1), kMostPieces); }

void DecorationGMItem::OnAddDecorationClick()
{
    previewData.Level = Level();
    for (int i = CountIn("InputDecorationNum"); i > 0; --i) PlayerDataControl::I().AddDecorationData(previewData);
    RefreshWardrobe();
}

void DecorationGMItem::OnRandomDecorationClick()
{
    for (int i = CountIn("InputRandomDecorationNum"); i > 0; --i)
        PlayerDataControl::I().AddDecorationData(DecorationDrops::GM_RandomDecoration());
    RefreshWardrobe();
}

}  // namespace game
