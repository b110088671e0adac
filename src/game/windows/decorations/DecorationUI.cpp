#include "game/windows/decorations/DecorationUI.h"

#include "engine/tasks/Wait.h"
#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/windows/decorations/DecorationComposeUI.h"
#include "game/windows/decorations/DecorationEarnDetailUI.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "game/windows/widgets/TouchImage.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = DecorationUI;
using Action = ui::UIExtension::Action;

class DecorationDynamicListItem : public ui::DynamicBaseItem {
public:
    void OnCreate(ui::IDynamicListProvider& provider) override { rows = static_cast<Self::Rows&>(provider); }
    void OnRenderer(int index) override
    {
        const Self::Row& row = rows->GetData(index);
        cell.SetData(row.decoration, {.marks = true});
        if (row.composeAble) cell.SetComposeAble(!DecorationControl::I().merge.IsPicked(row.decoration));
    }
    void Dispose() override
    {
        cell.UIObject::Dispose();  // the list's pool keeps the scene object
        DynamicBaseItem::Dispose();
    }

protected:
    void Awake() override { cell.InstantiateNoNewItem(*gameObject); }

private:
    engine::Ref<Self::Rows> rows;
    DecorationItem cell;
};

}  // namespace

DecorationUI::DecorationUI()
{
    UINode = ui::EUINode::UIPopup;
    OpenAnim = ui::EUIAnim::FadeIn;
    CloseAnim = ui::EUIAnim::FadeOut;
}

void DecorationUI::Awake()
{
    gold.Bind();
    diamonds.Bind();
    composeStage.Bind();
    ui::UIExtension::AddClick(closeButton, Action::To<&Self::OnCloseClick>(this));
    ui::UIExtension::AddClick(composeButton, Action(this, [this] { SetComposeMode(true); }));
    ui::UIExtension::AddClick(earningsButton, [] { ui::UIModule::I().Show<DecorationEarnDetailUI>(); });
    for (Kind& kind : kinds) {
        kind.slot.Bind();
        kind.tab.Bind();
        const auto choose = [this, type = kind.type](bool on, engine::Toggle&) {
            if (on && type != currentType) SelectTab(type);
        };
        ui::UIExtension::AddChange(kind.tab.Toggle(), {this, choose});
    }
    touch->OnDragEvent.Add(ui::PointerListeners::Handler::To<&Self::OnCatDrag>(this));
    list->InitRendererList<DecorationDynamicListItem>(rows);
    for (const auto& message : {GlobalEventType::DecorationAdditionUpdate, GlobalEventType::DecorationCompose,
                                GlobalEventType::DecorationComposeSuccess, GlobalEventType::AddNewDecoration})
        listeners.Add<&Self::OnChange>(this, message);
    SetComposeMode(false);
    ShowCat();
}

void DecorationUI::OpenLater() { cover.Hide(true); }

void DecorationUI::CloseBefore()
{
    cover.Hide(false);
    DecorationControl::I().CheckDecorationTip();
}

void DecorationUI::Dispose()
{
    if (DecorationControl::Exists()) DecorationControl::I().merge.SetComposing(false);
    if (stage) stage->GetObject().Destroy();
    if (stageLoad) stageLoad->Release();
    gold.Dispose();
    diamonds.Dispose();
    composeStage.Dispose();
    for (Kind& kind : kinds) kind.slot.Dispose();
    cover.End();
    BaseUI::Dispose();
}

// --- the cat ---------------------------------------------------------------------------------------------------

engine::Task<> DecorationUI::ShowCat()
{
    stageLoad = resources::UILoads::Get().LoadPrefab("Prefabs/Decoration/DecorationDisplay");
    co_await engine::Done(stageLoad);
    if (const engine::SceneObject* object = stageLoad->Instantiate()) stage = object->GetComponent<DecorationDisplay>();
}

/// The same turn for the same way on the canvas, whatever the picture's size.
void DecorationUI::OnCatDrag(const engine::PointerEvent& event)
{
    if (stage) stage->Rotate(event.delta.x * ui::UIModule::I().UnitsPerPixel());
}

// --- modes and tabs --------------------------------------------------------------------------------------------

void DecorationUI::OnCloseClick() { DecorationControl::I().merge.IsComposing() ? SetComposeMode(false) : CloseSelf(); }

void DecorationUI::SetComposeMode(bool on)
{
    DecorationControl::I().merge.SetComposing(on);
    if (stage) stage->GetObject().SetActive(!on);
    dressing.SetActive(!on);
    merging.SetActive(on);
    ui::UIExtension::SetTextures(background, on ? "Decoration/ornament_compose_bg" : "Decoration/ornament_mian_bg");
    SelectTab(DecorationType::Cloth);
}

void DecorationUI::SelectTab(DecorationType type)
{
    if (!gameObject) return;  // it isn't there yet, or has gone
    currentType = type;
    for (const Kind& kind : kinds) kind.tab.Toggle()->SetOn(kind.type == type);
    Refresh();
}

// --- what shows ------------------------------------------------------------------------------------------------

/// A merge is told by its own window first, and here once that closes.
void DecorationUI::OnChange()
{
    if (ui::UIModule::I().GetUI<DecorationComposeUI>()) return;
    if (!std::exchange(isStale, true)) RefreshSoon();
}

/// Once for all that comes in one frame.
engine::Task<> DecorationUI::RefreshSoon()
{
    co_await engine::NextFrame();
    Refresh();
}

void DecorationUI::Refresh()
{
    isStale = false;
    if (!gameObject) return;  // it isn't there yet, or has gone
    const DecorationControl& decorations = DecorationControl::I();
    const auto marked = decorations.DecorationTipsType();
    for (Kind& kind : kinds) {
        kind.slot.SetData(DecorationControl::FindEquipedDecporation(kind.type));
        kind.tab.SetMark(marked.contains(kind.type));
    }
    abilityText->SetText(DecorationTexts::Earnings(decorations.DecorationAllAdditional()));
    const auto& owned = PlayerDataControl::I().DecorationDatas();
    composeTip.SetActive(!DecorationMerge::NewDecorationCompose(owned).empty());
    RefreshMerge();
    ShowTabList();
}

void DecorationUI::RefreshMerge()
{
    const auto& picked = DecorationControl::I().merge.Picked();
    nothingPicked.SetActive(picked.empty());
    composeStage.SetData(picked);
}

void DecorationUI::ShowTabList()
{
    std::vector<DecorationData> shown;
    for (const DecorationData& each : PlayerDataControl::I().DecorationDatas())
        if (each.DecorationType() == currentType) shown.push_back(each);
    std::set<int> composeAble;
    if (DecorationControl::I().merge.IsComposing())
        for (const DecorationData& each : DecorationMerge::NewDecorationCompose(shown)) composeAble.insert(each.piece);
    std::stable_sort(shown.begin(), shown.end(), [](const DecorationData& a, const DecorationData& b) {
        return std::tuple(a.Quality, a.Level, a.ID) > std::tuple(b.Quality, b.Level, b.ID);
    });
    rows.datas.clear();
    for (const DecorationData& each : shown) rows.datas.push_back({each, composeAble.contains(each.piece)});
    rows.UpdateList();
    emptyState.SetActive(shown.empty());
}

}  // namespace game
