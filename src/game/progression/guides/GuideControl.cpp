/*
 * Keeps the guides that are still to come and runs at most one of them. Being in the list means
 * not completed, so guides have to be added before OnInit, which drops those that the save has as
 * done. A change of gold or an opened map starts the first guide whose moment has come, Updata
 * drives it, and EndGuide takes it off the list and saves that it is over.
 */
#include "game/progression/guides/GuideControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {
namespace {

using Self = GuideControl;

constexpr int kCompleted = -1;

}  // namespace

int BaseGuide::Stage() const { return PlayerDataControl::I().GuideStage(static_cast<int>(GudieType)); }
void BaseGuide::SaveStage(int stage) const
{
    if (stage != Stage()) PlayerDataControl::I().AddGuideData({static_cast<int>(GudieType), stage});
}

// --- life ------------------------------------------------------------------------------------------------------

void GuideControl::OnInit()
{
    std::erase_if(pending, [](const auto& guide) {
        return PlayerDataControl::I().CheckGuideCompleted(static_cast<int>(guide->GudieType));
    });
    for (const auto& guide : pending)
        core::CLog::LogByColor(kRed, engine::Format("当前未完成引导：{0}", guide->GudieType));
    listeners.Add<&Self::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
}

void GuideControl::Updata(float, float)
{
    if (running) running->Update();
}

// --- guides ----------------------------------------------------------------------------------------------------

BaseGuide* GuideControl::Find(GudieType type) const
{
    for (const auto& guide : pending)
        if (guide->GudieType == type) return guide.get();
    return nullptr;
}

void GuideControl::StartGuide(GudieType type)
{
    BaseGuide* guide = Find(type);
    if (!guide || running || !guide->CanStart()) return;
    // Just picks the text for the log: a saved stage of 2 or more counts as broken off, 0 and 1 as
    // a new start.
    const bool goesOn = PlayerDataControl::I().GuideStage(static_cast<int>(type)) > 1;
    core::CLog::LogByColor(kRed, engine::Format(goesOn ? "尝试恢复未完成引导：{0}" : "开始引导：{0}", type));
    // Set before Start, so that a change of gold in there can't start a second guide.
    running = guide;
    guide->Start();
    GlobalEventType::ShowTagItem.Send();
}

void GuideControl::StartNext()
{
    // An index survives a Start that ends a guide and so shortens the list.
    for (std::size_t i = 0; i < pending.size() && !running; ++i) StartGuide(pending[i]->GudieType);
}

void GuideControl::EndGuide(GudieType type)
{
    const auto place =
        std::find_if(pending.begin(), pending.end(), [=](auto& each) { return each->GudieType == type; });
    if (place == pending.end()) return;
    // Keeps the guide alive for End after it has left the list. It is destroyed when this function
    // returns, so nothing may use it after that.
    const std::unique_ptr<BaseGuide> ended = std::move(*place);
    pending.erase(place);
    const bool ran = running == ended.get();
    PlayerDataControl::I().AddGuideData({static_cast<int>(type), kCompleted});
    // A guide that wasn't running is saved as completed, too, but gets no End and leaves the pause
    // alone.
    if (ran) {
        running = nullptr;
        IsForcePauseGame = false;
        ended->End();
    }
    core::CLog::LogByColor(kRed, engine::Format("结束引导：{0}", type));
    GlobalEventType::ShowTagItem.Send();
}

void GuideControl::EndAll()
{
    while (!pending.empty()) EndGuide(pending.front()->GudieType);
    ShopFunctionsChange.Send();
}

void GuideControl::RevertBreakGuide()
{
    // Collected first, as EndGuide erases from the list that this loop goes over.
    std::vector<GudieType> known;
    for (const auto& guide : pending)
        if (guide->IsKnown()) known.push_back(guide->GudieType);
    for (const GudieType type : known) EndGuide(type);
    // Comes last, so that a guide just found to be known isn't started.
    StartNext();
}

std::string GuideControl::ToText() const
{
    std::string text;
    for (const auto& guide : pending)
        text += engine::Format("{0}{1}: {2}", text.empty() ? "" : "; ", static_cast<int>(guide->GudieType),
                               running == guide.get() ? "runs, " + guide->ToText() : "is to come");
    return text.empty() ? "all done" : text;
}

}  // namespace game
