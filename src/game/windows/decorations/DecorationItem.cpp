#include "game/windows/decorations/DecorationItem.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "game/base/ConfigMgr.h"
#include "game/base/tables/Numbers.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/windows/decorations/DecorationDetailUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

constexpr const char* kPlainFrame = "ui/ornament_reset_kuang";

}  // namespace

void DecorationItem::Awake()
{
    ui::UIExtension::AddClick(frame, ui::UIExtension::Action::To<&DecorationItem::OnItemClick>(this));
}

void DecorationItem::ShowPictures(const std::string& itsFrame, const std::string& picture) const
{
    if (!itsFrame.empty()) ui::UIExtension::SetTexturesSprite(frame, itsFrame);
    ui::UIExtension::SetTexturesSprite(icon, picture);
}

void DecorationItem::SetData(const DecorationData& shown, Extras extras)
{
    decoration = shown;
    const DecorationConfig* row = ConfigMgr::Instance().dicDecoration.Find(decoration.ID);
    if (!row) return;
    const auto* quality = ConfigMgr::Instance().dicDecorationQuality.Find(static_cast<int>(decoration.Quality));
    ShowPictures(quality ? quality->IconResPath : kPlainFrame, row->IconResPath);
    const bool isPiece = decoration.Quality != DecorationQuality::None;
    frame->SetTakesPointer(isPiece);
    const int top = DecorationLevels::GetDecorationMaxLevel(decoration.Quality);
    const std::string level =
        engine::Format("Lv:{0}{1}", decoration.Level, extras.topLevel ? engine::Format("/{0}", top) : "");
    levelText->SetText(isPiece ? level : "");
    ShowMarks(extras.marks && isPiece);
}

void DecorationItem::ShowMarks(bool on) const
{
    const DecorationMerge& merge = DecorationControl::I().merge;
    const bool merges = on && merge.IsComposing();
    tip.SetActive(on && !merges && decoration.IsNew);
    select.SetActive(merges && merge.IsPicked(decoration));
    mask.SetActive(merges && !merge.IsFitCurrentComposeData(decoration));
    worn.SetActive(on && decoration.BeEquiped);
}

void DecorationItem::OnItemClick()
{
    if (!clickState) return;
    DecorationMerge& merge = DecorationControl::I().merge;
    if (!displayAdditionPropertyState) {
        ui::UIModule::I().Show<DecorationWithoutPropertyDetailUI>(decoration);
    } else if (!merge.IsComposing() || interactState) {
        ui::UIModule::I().Show<DecorationDetailUI>(decoration, interactState);
    } else {
        content->transform.SetLocalScale(glm::vec3(0.8f));
        engine::TweenLocalScale(*content, glm::vec3(1), 0.5f).Eased(engine::Ease::OutBack);
        merge.UpdateComposeData(decoration.piece);
    }
}

// --- rewards ---------------------------------------------------------------------------------------------------

void DecorationItem::SetPropData(const std::string& reward)
{
    const std::vector<int> parts = Numbers(reward);
    interactState = true;
    if (parts.size() == 3) {
        SetData({.ID = parts[1], .Quality = static_cast<DecorationQuality>(parts[2]), .Level = 1});
        levelText->SetText("Lv.1");
        return tip.SetActive(true);
    }
    constexpr int kVip = 1003, kNoAds = 1004;
    const int item = parts[0];
    const PropsTypeConfig* row = ConfigMgr::Instance().dicPropsType.Find(item);
    if (!row || row->IconResPath.empty() || parts.size() > 2) return;
    clickState = false;
    ShowPictures(kPlainFrame, row->IconResPath);
    levelText->SetText(parts.size() == 2 ? engine::Format("x{0}", parts[1])
                       : item == kNoAds  ? core::Lang{"Common.NoAds"}.Value()
                       : item == kVip    ? "VIP"
                                         : "");
}

void DecorationItem::SetDiamondData(int amount)
{
    clickState = false;
    ShowPictures(kPlainFrame, "ui/main_zs_icon");
    levelText->SetText(engine::Format("x{0}", amount));
}

void DecorationItem::ShowIconOnly() const
{
    levelText->SetText("");
    tip.SetActive(false);
}

void DecorationItem::SetFontSize(float size) const { levelText->SetFontSize(size); }

}  // namespace game
