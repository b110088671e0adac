/*
 * Shows the buffs of the config table as rows and lets the player ask for a level. Awake makes one
 * row for each entry of dicShopBuff, and RefreshData later pairs rows and entries by position, so
 * both must keep the same count. A click changes nothing here: the row sends ShopBuffLevelUp with
 * its id and the price it last showed. The window listens to that message and to the diamond
 * count, and either one redraws all rows from the player's record.
 */
#include "game/windows/shop/ShopBuffUI.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/base/LevelUpTables.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using Rows = ShopBuffLevelUpConfigMgr::Rows;

std::string TextOf(const std::string& key) { return core::Lang{key}.Value(); }
const Rows& LevelsOf(int buff) { return ShopBuffLevelUpConfigMgr::Instance().LazyLoad(buff); }

}  // namespace

// --- a row -----------------------------------------------------------------------------------------------------

void ShopBuffItem::Awake()
{
    ui::UIExtension::AddClick(levelUpButton, ui::UIExtension::Action::To<&ShopBuffItem::LevelUp>(this));
}

void ShopBuffItem::SetData(const ShopBuffConfig& buff)
{
    id = buff.ID;
    const ShopBuffData& record = PlayerDataControl::I().ShopBuffData();
    const Rows& levels = LevelsOf(id);
    // Rows are indexed by level, and row 0 is the state before the first purchase. With 6 rows a
    // stored level of 8 becomes 5, which keeps the lookups below in range.
    const int level = std::min(record.GetBuffLevel(id), static_cast<int>(levels.size()) - 1);  // they may have been cut
    if (level > 0)
        ShowUnlocked(buff, level);
    else
        ShowLocked(buff);
    unlocked.SetActive(level > 0);
    locked.SetActive(level == 0);
    // The row of the present level holds the cost of leaving it. This must be set before
    // ShowButton, which prints it.
    price = levels.at(level).LevelUpCost;
    ShowButton(record.BuffIsFullLevel(id));
}

/// What its first level will bring.
void ShopBuffItem::ShowLocked(const ShopBuffConfig& buff) const
{
    ui::UIExtension::SetTexturesSprite(lockIcon, buff.BuffIcon);
    const Rows& levels = LevelsOf(id);
    // Row 1 is what the first purchase brings. A table with a single row falls back to row 0.
    const float first = levels[std::min<std::size_t>(1, levels.size() - 1)].LevelUpAddition;
    lockDesText->SetText(engine::Format(TextOf(buff.BuffDes), first));
}

void ShopBuffItem::ShowUnlocked(const ShopBuffConfig& buff, int level) const
{
    const Rows& levels = LevelsOf(id);
    const float now = levels.at(level).LevelUpAddition;
    // With 6 rows, level 5 is full as 5 + 1 == 6. The choice below then never reads the row after
    // the last one.
    const bool isFull = level + 1 == static_cast<int>(levels.size());
    ui::UIExtension::SetTexturesSprite(unlockIcon, buff.BuffIcon);
    levelText->SetText(engine::Format("{0} {1}", engine::Trim(TextOf("Common.Level")), level));
    unlockDesText->SetText(engine::Format(TextOf(buff.BuffDes), now));
    levelDesText->SetText(isFull ? engine::Format(TextOf(buff.BuffFullLevelDes), now)
                                 : engine::Format(TextOf(buff.BuffLevelUpDes), now, levels[level + 1].LevelUpAddition));
}

void ShopBuffItem::ShowButton(bool fullLevel) const
{
    // Exactly one of the three shows: the full mark at the last level, else the button if the buff
    // is unlocked, else the lock note.
    const bool isUnlocked = ShopBuffControl::I().IsUnlocked(id);
    maxText.SetActive(fullLevel);
    levelUpButton.SetActive(!fullLevel && isUnlocked);
    lockDesBg.SetActive(!fullLevel && !isUnlocked);
    costText.SetText(price == 0 ? TextOf("Common.Free") : engine::Format("{0} {1}", GameDefine::DiamondIcon, price));
    costText.SetPressable(levelUpButton, ShopBuffControl::I().CanLevelUp(id));
}

void ShopBuffItem::LevelUp() const { GlobalEventType::ShopBuffLevelUp.Send(id, price); }

// --- the window ------------------------------------------------------------------------------------------------

void ShopBuffUI::Awake()
{
    MaskedUI::Awake();
    for (std::size_t i = 0; i < ConfigMgr::Instance().dicShopBuff.size(); ++i) AddCopy(items, *original, content.Get());
    original.SetActive(false);
    // Scrolling stays off while the window opens; OpenLater decides about it.
    scrollView->SetScrolls(engine::Axis::Vertical, false);
    listeners.Add<&ShopBuffUI::OnShopBuffLevelUp>(this, GlobalEventType::ShopBuffLevelUp);
    listeners.Add<&ShopBuffUI::OnDiamondChange>(this, &PlayerDataControl::DiamondChangeEvent);
}

void ShopBuffUI::Dispose()
{
    ui::UIExtension::Dispose(items);
    MaskedUI::Dispose();
}

void ShopBuffUI::OpenLater() { scrollView->SetScrolls(engine::Axis::Vertical, !GuideControl::I().IsGuiding()); }

void ShopBuffUI::CloseBefore() { ShopControl::I().CheckStartPackState(); }

void ShopBuffUI::OnShopBuffLevelUp()
{
    // This turns scrolling on even during a guide, when OpenLater had left it off.
    scrollView->SetScrolls(engine::Axis::Vertical, true);
    RefreshData();
}

void ShopBuffUI::RefreshData() const
{
    // There is no end check, so the table must not have grown since Awake.
    auto item = items.begin();
    for (const auto& [id, buff] : ConfigMgr::Instance().dicShopBuff) (*item++)->SetData(buff);
}

}  // namespace game
