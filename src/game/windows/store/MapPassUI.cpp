#include "game/windows/store/MapPassUI.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/windows/store/MapPassPopUI.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// The free rewards of a chapter, or those of its pass.
struct Track {
    int diamonds = 0;
    bool isLeft = false, isWaiting = false;  ///< some of them, now or later; some, right now

    void Add(int reward, MapPassRewardState state)
    {
        diamonds += reward;
        isLeft |= state != MapPassRewardState::Received;
        isWaiting |= state == MapPassRewardState::Acceptable;
    }
};

}  // namespace

// --- a chapter -------------------------------------------------------------------------------------------------

void MapItem::SetData(const MapPassUIConfig& chapter)
{
    m_chapterId = chapter.ChapterId;
    ui::UIExtension::SetTexturesSprite(background, engine::Format("UI/MapPassUI/{0}", chapter.BGRes));
    regionText->SetText(chapter.MapName.Value());
    const bool isReached = LevelControl::I().CurChapterID() >= m_chapterId;
    comingMap.SetActive(false);
    lock.SetActive(!isReached);
    for (const auto* part : {&region, &rewards, &progress}) (*part)->SetActive(isReached);
    if (!isReached) return;
    ShowProgress(chapter);
    rewards.SetActive(RefreshRewardArea());
    const auto openPassPopup = [this, name = chapter.PassName.Value()] {
        ui::UIModule::I().Show<MapPassPopUI>(m_chapterId, name, m_progressText);
    };
    ui::UIExtension::AddClick(background, {this, openPassPopup});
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
    progressText->SetText(engine::Format(chapter.FontColor, m_progressText));
}

/// False once nothing is left to be had.
bool MapItem::RefreshRewardArea()
{
    const MapPassCtrl& passes = MapPassCtrl::I();
    Track normal, advanced;
    for (const MapPassConfig& row : MapPassCtrl::RowsOf(m_chapterId)) {
        normal.Add(row.NormalReward, passes.StateOf(row, MapPassType::Normal));
        advanced.Add(row.AdvancedReward, passes.StateOf(row, MapPassType::Advanced));
    }
    normalReward.SetActive(normal.isLeft);
    advancedReward.SetActive(advanced.isLeft);
    normalTip.SetActive(normal.isWaiting);
    advancedTip.SetActive(advanced.isWaiting);
    normalNumText->SetText(std::to_string(normal.diamonds));
    advancedNumText->SetText(std::to_string(advanced.diamonds));
    return normal.isLeft || advanced.isLeft;
}

void MapItem::SetUnOpen()
{
    openMap.SetActive(false);
    comingMap.SetActive(true);
    rectTransform->SetSize({744, 148});
}

// --- the window ------------------------------------------------------------------------------------------------

void MapPassUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&MapPassUI::CloseSelf>(this));
    original.SetActive(false);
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

MapItem& MapPassUI::AddItem() { return AddCopy(items, *original, content.Get()); }

void MapPassUI::CloseBefore() { GlobalEventType::CheckMapPassAndAllPackEntryTip.Send(); }

}  // namespace game
