#include "game/windows/store/OpenBoxUI.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/PictureAnimator.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameSound.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

const char* SkinOf(ShopBoxType box)
{
    return box == ShopBoxType::Normal ? "ptbx" : box == ShopBoxType::Vintage ? "zjbx" : "hhbx";
}

template <class Row, class Pack>
const std::vector<std::string>* ContentOf(const core::ConfigTable<Row>& packs, Pack pack)
{
    const Row* row = packs.Find(static_cast<int>(pack));
    return row ? &row->PackContent : nullptr;
}

}  // namespace

void OpenBoxUI::Awake()
{
    ui::UIExtension::AddClick(claimButton, ui::UIExtension::Action::To<&OpenBoxUI::CloseSelf>(this));
    original.SetActive(false);
    boxView.SetActive(false);
    constexpr float kTurnSeconds = 5;
    engine::TweenLocalRotation(light->GetObject(), {0, 0, -360}, kTurnSeconds).Looped(engine::Loops::Restart);

    const ConfigMgr& tables = ConfigMgr::Instance();
    if (const auto piece = GetArg<DecorationData>(); piece.ID != 0) {
        ShowPiece(piece);
        OpenBox(GetArg<ShopBoxType>(), piece.Quality);
    } else if (const auto pack = GetArg<ShopPackType>(); pack != ShopPackType::None) {
        ShowPack(ContentOf(tables.dicShopSpecials, pack));
    } else if (const auto limited = GetArg<LimitedPackType>(); limited != LimitedPackType()) {
        ShowPack(ContentOf(tables.dicLimitedTimePack, limited));
    }
}

void OpenBoxUI::Dispose()
{
    ui::UIExtension::Dispose(cells);
    BaseUI::Dispose();
}

// --- what there is ---------------------------------------------------------------------------------------------

void OpenBoxUI::ShowPiece(const DecorationData& piece)
{
    nameText->SetText(DecorationTexts::Name(piece.ID));
    qualityText->SetText(DecorationTexts::Quality(piece.Quality));
    DecorationItem& cell = AddCell();
    cell.SetData(piece);
    cell.SetClickState(false);
    cell.ShowIconOnly();
    FitCells();
}

void OpenBoxUI::ShowPack(const std::vector<std::string>* content)
{
    if (!content) return core::CLog::Error("礼包：数据类型转换失败！");
    nameText->SetText(core::Lang{"Common.Congratulations"}.Value());
    qualityText->SetText("");
    for (const std::string& reward : *content) AddCell().SetPropData(reward);
    FitCells();
}

void OpenBoxUI::ShowDiamonds(int amount)
{
    const std::vector<std::string> content{engine::Format("1001_{0}", amount)};
    ShowPack(&content);
}

DecorationItem& OpenBoxUI::AddCell() { return AddCopy(cells, *original, row.Get()); }

/// One alone is large; many share the row.
void OpenBoxUI::FitCells()
{
    constexpr float kRow = 1000, kLargest = 1.7f, kCell = 204;
    const float scale = std::min(kLargest, kRow / (kCell * static_cast<float>(cells.size())));
    row->transform.SetLocalScale({scale, scale, 1});
}

// --- the box ---------------------------------------------------------------------------------------------------

/// The light that gets out of the box tells already how good the piece is.
engine::Task<> OpenBoxUI::OpenBox(ShopBoxType box, DecorationQuality quality)
{
    constexpr float kUntilOpen = 1.34f;
    const auto color = engine::ParseColor(GameDefine::DecorationQualityColor(quality)).value_or(glm::vec4(1));
    light->SetColor(color);
    beam->SetColor(color);
    boxView.SetActive(true);
    PlaySound(GameSound::Box);
    lid->SetSkin(SkinOf(box));
    content.SetActive(false);
    light.SetActive(false);
    co_await engine::Seconds(kUntilOpen);
    if (!gameObject) co_return;
    light.SetActive(true);
    content.SetActive(true);
    content->Play("Piece");
}

}  // namespace game
