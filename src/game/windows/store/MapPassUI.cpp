#include "game/windows/store/MapPassUI.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/windows/store/MapPassPopUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {

// --- a chapter -------------------------------------------------------------------------------------------------

void MapItem::SetData(const MapPassUIConfig& chapter)
{
    m_chapterId = chapter.ChapterId;
    ui::UIExtension::SetTexturesSprite(Get<engine::Image>("imgBG"), engine::Format("UI/MapPassUI/{0}", chapter.BGRes));
    Get<engine::Label>("txtRegion")->SetText(chapter.MapName.Value());
    const bool isReached = LevelControl::I().CurChapterID() >= m_chapterId;
    Show("objUnOpenMap", false);
    Show("imgLock", !isReached);
    for (const char* part : {"imgRegion", "objRewardArea", "imgShopProgress"}) Show(part, isReached);
    if (!isReached) return;
    ShowProgress(chapter);
    Show("objRewardArea", RefreshRewardArea());
    const auto openPassPopup = [this, name = chapter.PassName.Value()] {
        ui::UIModule::I().Show<MapPassPopUI>(m_chapterId, name, m_progressText);
    };
    ui::UIExtension::AddClick(engine::Ref<engine::Graphic>(Get<engine::Image>("imgBG")), {this, openPassPopup});
}

void MapItem::ShowProgress(const MapPassUIConfig& chapter)
{
    const LevelControl& levels = LevelControl::I();
    const auto& rows = ConfigMgr::Instance().dicLevel;
    const auto total =
        std::ranges::count_if(rows, [this](const auto& row) { return row.second.ChapterID == m_chapterId; });
    const MapPassConfig* current = ConfigMgr::Instance().dicMapPass.Find(levels.CurLevelId());
    const auto reached = m_chapterId < levels.CurChapterID() ? total : current ? current->LevelId : 0;
    m_progressText = engine::Format(core::Lang{"MapPassUI.Shop"}.Value(), reached, total);
    Get<engine::Label>("txtShopProgress")->SetText(engine::Format(chapter.FontColor, m_progressText));
}

/// False once nothing is left to be had.
bool MapItem::RefreshRewardArea()
{
    MapPassCtrl& passes = MapPassCtrl::I();
    const bool isBought = passes.HasPass(m_chapterId);
    int normal = 0, advanced = 0;
    bool hasNormal = false, hasAdvanced = false, normalTip = false, advancedTip = false;
    for (const MapPassConfig& row : MapPassCtrl::RowsOf(m_chapterId)) {
        normal += row.NormalReward;
        advanced += row.AdvancedReward;
        const auto* states = passes.UserMapPassReceivingDic().Find(std::to_string(row.id));
        if (!states) continue;
        const bool isReached = LevelControl::I().CurLevelId() >= row.id;
        const bool normalLeft = states->front() == ReceivingState::Unreceived;
        const bool advancedLeft = states->back() == ReceivingState::Unreceived;
        hasNormal |= normalLeft;
        hasAdvanced |= advancedLeft;
        normalTip |= normalLeft && isReached;
        advancedTip |= advancedLeft && isReached && isBought;
    }
    Show("imgNormalReward", hasNormal);
    Show("imgAdvancedReward", hasAdvanced);
    Show("imgNormalTip", normalTip);
    Show("imgAdvancedTip", advancedTip);
    Get<engine::Label>("txtNormalNum")->SetText(std::to_string(normal));
    Get<engine::Label>("txtAdvancedlNum")->SetText(std::to_string(advanced));
    return hasNormal || hasAdvanced;
}

void MapItem::SetUnOpen()
{
    Show("objOpenMap", false);
    Show("objUnOpenMap", true);
    rectTransform->SetSize({744, 148});
}

// --- the window ------------------------------------------------------------------------------------------------

void MapPassUI::Awake()
{
    ui::UIExtension::AddClick(Get<engine::Button>("btnClose"),
                              ui::UIExtension::Action::To<&MapPassUI::CloseSelf>(this));
    Get("MapItem")->SetActive(false);
}

void MapPassUI::Dispose()
{
    ui::UIExtension::Dispose(items);
    BaseUI::Dispose();
}

void MapPassUI::InitMapItem()
{
    ui::UIExtension::Dispose(items);
    for (const auto& [id, chapter] : ConfigMgr::Instance().dicMapPassUI) AddItem().SetData(chapter);
    AddItem().SetUnOpen();
}

MapItem& MapPassUI::AddItem()
{
    MapItem& item = *items.emplace_back(std::make_unique<MapItem>());
    item.Instantiate(*Get("MapItem"), *Get("Content"));
    return item;
}

void MapPassUI::CloseBefore() { core::MsgDispatcher::SendMessage(GlobalEventType::CheckMapPassAndAllPackEntryTip); }

}  // namespace game
