/*
 * Keeps the gold and diamond counters in step with the player's data through its change events.
 * Each counter enters a static list in Awake and leaves it in Dispose; the last entry is what Top
 * returns, and its icon is where rewards fly. Gold also switches its icon when an activity is
 * entered or left, and diamonds count up or down to a new value.
 */
#include "game/windows/hud/Counters.h"

#include "engine/tasks/Wait.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/windows/store/ShopUI.h"

namespace game {
namespace {

// A template without the icon gives the origin, so callers need no null check.
glm::vec3 PlaceOf(const engine::Ref<engine::Image>& icon)
{
    return icon ? icon->GetTransform().Position() : glm::vec3(0);
}

}  // namespace

// --- gold ------------------------------------------------------------------------------------------------------

void GoldItem::Awake()
{
    counters.push_back(this);
    ShowPurse();
    listeners.Add<&GoldItem::OnSceneLoaded>(this, GlobalEventType::SceneLoaded);  // testers jump there and back
    listeners.Add<&GoldItem::OnEnterOrExitActivity>(this, GlobalEventType::EnterOrExitActivity);
    listeners.Add<&GoldItem::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
}

void GoldItem::Dispose()
{
    // Removed wherever it stands, so counters may close in any order. If the last one goes, the
    // one before it becomes Top again; left in, Top would return a dead pointer.
    std::erase(counters, this);
    BaseItem::Dispose();
}

void GoldItem::OnGoldChange(const engine::BigInteger& gold)
{
    if (text) text->SetText(ExtensionMethod::ToGoldString(gold));
}

void GoldItem::ShowPurse() const { activityIcon.SetActive(LevelControl::I().IsInActivity()); }

void GoldItem::OnEnterOrExitActivity(int level) { ChangePurse(level); }

// Shows the icon of the level being entered early, then waits for the change to end and reads the
// actual state.
engine::Task<> GoldItem::ChangePurse(int levelId)
{
    co_await engine::NextFrame();
    activityIcon.SetActive(GameDefine::IsActivity(levelId));
    co_await engine::Until([] { return !LevelControl::I().IsChanging(); });
    ShowPurse();  // the way there may have been closed
}

glm::vec3 GoldItem::GetIconPos() const { return PlaceOf(icon); }

// --- diamonds --------------------------------------------------------------------------------------------------

void DiamondItem::Awake()
{
    counters.push_back(this);
    ui::UIExtension::AddClick(addButton, ui::UIExtension::Action([] { ShopUI::ShowAt(ShopUI::Diamond); }));
    // The first value is set without a run, so the counter doesn't climb from 0 on opening.
    Show(PlayerDataControl::I().DiamondNum());
    listeners.Add<&DiamondItem::OnDiamondChange>(this, &PlayerDataControl::DiamondChangeEvent);
}

void DiamondItem::Dispose()
{
    std::erase(counters, this);
    BaseItem::Dispose();
}

void DiamondItem::OnDiamondChange(int diamonds)
{
    // Shown supplies the start, which is the number on display, and Show writes each step back to
    // it.
    engine::Tween::To(*this, &DiamondItem::Shown, &DiamondItem::Show, diamonds, 0.5f);
}

void DiamondItem::Show(int diamonds)
{
    shown = diamonds;
    if (text) text->SetText(std::to_string(diamonds));
}

void DiamondItem::SetDiamondBtnState(bool shown) const { addButton.SetActive(shown); }

glm::vec3 DiamondItem::GetIconPos() const { return PlaceOf(icon); }

}  // namespace game
