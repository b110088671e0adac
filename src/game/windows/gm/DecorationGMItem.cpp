/*
 * Lets a tester put together a decoration from two dropdowns and a level field, see it, and add it
 * to the player's data in any number up to a limit. Each change of a control ends in ShowPreview,
 * which brings previewData up to date and draws it. The add button gives copies of just that data,
 * so what is shown is what is given. The other button ignores the preview and draws pieces at
 * random.
 */
#include "game/windows/gm/DecorationGMItem.h"

#include "core/data/Lang.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/base/ConfigMgr.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/windows/gm/Fields.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr int kMostPieces = 1000;  // more stop the game
constexpr int kOfOneKind = 1000;   // ids; each kind begins with what every cat wears at first

}  // namespace

void DecorationGMItem::Awake()
{
    const auto onClick = [this](const engine::Ref<engine::Button>& button, void (DecorationGMItem::*clicked)()) {
        ui::UIExtension::AddClick(button, {this, [this, clicked] { (this->*clicked)(); }});
    };
    onClick(addButton, &DecorationGMItem::OnAddDecorationClick);
    onClick(randomButton, &DecorationGMItem::OnRandomDecorationClick);
    OfferQualities();
    OfferDecorations();
    preview.Bind();
    preview.SetClickState(false);
    ui::UIExtension::AddChange(level, {this, [this](const std::string&) { ShowPreview(); }});
    ShowPreview();
}

void DecorationGMItem::Dispose()
{
    preview.Dispose();
    BaseItem::Dispose();
}

void DecorationGMItem::Choose(int id, DecorationQuality quality)
{
    previewData.ID = id;
    previewData.Quality = quality;
    ShowPreview();
}

void DecorationGMItem::ShowPreview()
{
    previewData.Level = Level();
    // The dropdowns are set up before the preview is bound, so a change that comes early finds no
    // object here. The level is stored even then.
    if (preview.gameObject) preview.SetData(previewData, {.marks = true});
}

void DecorationGMItem::OfferQualities()
{
    if (!qualities) return;
    // The order matters, as the place is turned into the enum value: Normal at place 0 becomes 1,
    // LegendPlus2 at place 5 becomes 6.
    for (const char* name : {"Normal", "Rare", "Rarity", "Legend", "LegendPlus1", "LegendPlus2"})
        qualities->AddOption(name);
    ui::UIExtension::AddChange(
        qualities, {this, [this](int place) { Choose(previewData.ID, static_cast<DecorationQuality>(place + 1)); }});
}

void DecorationGMItem::OfferDecorations()
{
    if (!decorations) return;
    for (const auto& [id, config] : ConfigMgr::Instance().dicDecoration) {
        // Leaves out 1000, 2000 and so on, but keeps 1001. The option and its id are skipped
        // together, or the places in the dropdown would no longer match decorationIds.
        if (id % kOfOneKind == 0) continue;
        decorations->AddOption(core::Lang{config.DecrorationName}.Value());
        decorationIds.push_back(id);
    }
    ui::UIExtension::AddChange(decorations,
                               {this, [this](int place) { Choose(decorationIds.at(place), previewData.Quality); }});
}

int DecorationGMItem::Level() const
{
    // The upper limit depends on the quality, so the level is worked out again whenever that
    // changes. An empty field or a 0 gives 1; a number that is too high gives the maximum.
    return std::clamp(NumberIn(level, 1), 1, DecorationLevels::GetDecorationMaxLevel(previewData.Quality));
}

int DecorationGMItem::CountIn(const engine::Ref<engine::InputField>& field)
{
    // There is no lower limit: 5000 becomes 1000, while 0 or -3 stays, and the loops that count
    // down to 0 then add nothing.
    return std::min(NumberIn(field, 1), kMostPieces);
}

void DecorationGMItem::OnAddDecorationClick()
{
    for (int i = CountIn(count); i > 0; --i) PlayerDataControl::I().AddDecorationData(previewData);
}

void DecorationGMItem::OnRandomDecorationClick()
{
    // Drawn anew in each round, so the pieces can differ from one another.
    for (int i = CountIn(randomCount); i > 0; --i)
        PlayerDataControl::I().AddDecorationData(DecorationDrops::GM_RandomDecoration());
}

}  // namespace game
