/*
 * Keeps the facility rows that the current level still offers, sells them for gold and sets their
 * effects going. RevertCompletedShopFacility fills the pending list from the config table, takes
 * the saved ids off it and replays their effects; a ShopFacility message then buys from that same
 * list. The first number of a row's condition picks the strategy object that does the work.
 * Restores, purchases, gold changes and kitchen level-ups all lead to SendAffordability, which
 * judges the front row alone. Icons go their own way, with one asset per chapter.
 */
#include "game/shop/facilities/ShopFacilityControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = ShopFacilityControl;

// The fold over the comma makes one object per listed type, in order. An initializer list wouldn't
// do, because it copies its elements and a unique_ptr can't be copied.
template <class... Facilities>
std::vector<std::unique_ptr<BaseShopFacility>> MakeFacilities()
{
    std::vector<std::unique_ptr<BaseShopFacility>> facilities;
    (facilities.push_back(std::make_unique<Facilities>()), ...);
    return facilities;
}

auto HasId(int id)
{
    return [id](const ShopFacilityConfig& row) { return row.ID == id; };
}

}  // namespace

void ShopFacilityIconData::Describe(engine::TypeBuilder<ShopFacilityIconData>& type)
{
    type.Name("Game.ShopFacilityIconData");
    type.Field<&ShopFacilityIconData::shopFacilityType>("shopFacilityType").Field<&ShopFacilityIconData::icon>("icon");
}

void ShopFacilityScriptObject::Describe(engine::TypeBuilder<ShopFacilityScriptObject>& type)
{
    type.Name("Game.ShopFacilityScriptObject").Base<engine::Asset>();
    type.Field<&ShopFacilityScriptObject::shopFacilityIconDatas>("shopFacilityIconDatas");
}

// --- life ------------------------------------------------------------------------------------------------------

ShopFacilityControl::ShopFacilityControl()
    : facilityStrategies(MakeFacilities<ShopFacilityAddMember, ShopFacilitySpeedUp, ShopFacilityReduceTime,
                                        ShopFacilityRaisePrice, ShopFacilityAddIsland, ShopFacilityVehicleSpeedUp>())
{
}

void ShopFacilityControl::OnInit()
{
    listeners.Add<&Self::OnShopFacility>(this, GlobalEventType::ShopFacility);
    listeners.Add<&Self::OnChapterChanged>(this, GlobalEventType::ChapterChanged);
    listeners.Add<&Self::OnLevelUpKitchen>(this, GlobalEventType::LevelUpKitchen);
    listeners.Add<&Self::OnGoldChange>(this, &PlayerDataControl::GoldChangeEvent);
    // ChapterChanged tells only of later changes, so the chapter that is already current is loaded
    // by hand.
    LoadIcons(LevelControl::I().CurChapterID());
}

// --- what is on offer ------------------------------------------------------------------------------------------

void ShopFacilityControl::FillPendingList()
{
    // Cleared before the level is looked up, so without a level nothing is on offer instead of the
    // last shop's rows.
    pendingFacilities.clear();
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    if (!level) return;
    for (const auto& [id, row] : ConfigMgr::Instance().dicShopFacility) {
        if (row.LevelID != level->ID) continue;
        // A copy: scaling its cost leaves the config table as it was, and filling the list again
        // doesn't scale twice.
        ShopFacilityConfig& own = pendingFacilities.emplace_back(row);
        if (level->ShopFacilityRate <= 0) continue;
        // The rate is a percentage, so 150 gives a factor of 1.5. Zero or less has already left
        // the row at its table cost.
        const double rate = level->ShopFacilityRate / 100.0;
        own.LevelUpCost = engine::ToText(
            core::BigNumExtension::MulityWithFloat(ExtensionMethod::ToBigInteger(row.LevelUpCost), rate));
    }
}

// Splits the level's rows into those still for sale and those already bought. An id that was saved
// twice is found only once, as its row is gone by then, so its effect isn't applied twice.
void ShopFacilityControl::RevertCompletedShopFacility()
{
    FillPendingList();
    std::vector<ShopFacilityConfig> bought;
    for (const int id : PlayerDataControl::I().ShopFacilitySaveDatas()) {
        const auto row = std::find_if(pendingFacilities.begin(), pendingFacilities.end(), HasId(id));
        if (row == pendingFacilities.end()) continue;  // another shop's
        // Copied first, since the erase destroys the row and makes the iterator invalid.
        bought.push_back(*row);
        pendingFacilities.erase(row);
    }
    // Sent after the bought rows are gone, so the front row is one that is still for sale.
    SendAffordability();
    for (const ShopFacilityConfig& row : bought)
        if (const BaseShopFacility* facility = Find(row)) facility->Upgrade(row, true);
}

// The level's rate is already in the cost of a pending row; the decorations' factor is applied at
// each call, so the price follows them. A row straight from the config table lacks the level's
// rate.
engine::BigInteger ShopFacilityControl::GetPrice(const ShopFacilityConfig& row) const
{
    return core::BigNumExtension::MulityWithFloat(
        ExtensionMethod::ToBigInteger(row.LevelUpCost),
        DecorationSpecialPropertyControl::I().ReduceShopFacilityPriceAddition);
}

bool ShopFacilityControl::IsAffordable(const ShopFacilityConfig& row) const
{
    return PlayerDataControl::I().CheckGoldEnoughState(GetPrice(row));
}

// Only the id is looked up in the list. The price comes from the row passed in, so pass one from
// PendingFacilities().
bool ShopFacilityControl::CanBuy(const ShopFacilityConfig& row) const
{
    return std::any_of(pendingFacilities.begin(), pendingFacilities.end(), HasId(row.ID)) &&
           !KitchenwareControl::I().UnlockKitchenwareIDList.empty() && IsAffordable(row);
}

void ShopFacilityControl::SendAffordability() const
{
    // A front row that is too dear reports false even if a later one could be paid for. An empty
    // list reports false too.
    const bool able = !pendingFacilities.empty() && CanBuy(pendingFacilities.front());
    GlobalEventType::ShopFacilityAble.Send(able);
}

void ShopFacilityControl::OpenShopFacilityWindow() const { ui::UIModule::I().Open("Game.UI.Shop", "ShopFacilityUI"); }

// --- buying ----------------------------------------------------------------------------------------------------

const BaseShopFacility* ShopFacilityControl::Find(const ShopFacilityConfig& row) const
{
    // "100005_2" gives 100005 here. The condition must hold at least one number, as front() needs
    // an element.
    const int id = Numbers(row.LevelUpCondition).front();
    for (const auto& facility : facilityStrategies)
        if (facility->ID == id) return facility.get();
    // Callers must expect null: a restore skips the row, a purchase stops with an error, and the
    // window gets empty texts.
    return nullptr;
}

void ShopFacilityControl::OnShopFacility(const ShopFacilityConfig& wanted)
{
    if (!CanBuy(wanted)) return core::CLog::Warning(engine::Format("facility {0} can't be bought now", wanted.ID));
    const auto place = std::find_if(pendingFacilities.begin(), pendingFacilities.end(), HasId(wanted.ID));
    // Copied because the erase below destroys the element, and `wanted` may itself refer into this
    // list.
    const ShopFacilityConfig row = *place;
    const BaseShopFacility* facility = Find(row);
    // Checked before anything changes, so a row of unknown kind costs nothing and stays on offer.
    if (!facility) return core::CLog::Error("店铺设施升级未找到相关处理逻辑");
    // Off the list before the purse tells everybody.
    pendingFacilities.erase(place);
    // RevertCompletedShopFacility reads this list to bring the effect back when the shop is opened
    // again.
    PlayerDataControl::I().ShopFacilitySaveDatas().push_back(row.ID);
    facility->Upgrade(row, false);
    PlayerDataControl::I().ReduceGold(GetPrice(row));
    PiggyBankControl::I().SaveDiamond();
    if (pendingFacilities.empty()) GlobalEventType::ShopFacilityCompleted.Send();
    SendAffordability();
}

// --- what the window shows -------------------------------------------------------------------------------------

std::pair<std::string, std::string> ShopFacilityControl::GetDetailsDes(const ShopFacilityConfig& row) const
{
    const BaseShopFacility* facility = Find(row);
    return facility ? facility->GetDetailInfos(row) : BaseShopFacility::Texts();
}

std::pair<std::string, std::string> ShopFacilityControl::GetIconResPath(const ShopFacilityConfig& row) const
{
    const std::vector<int> parts = Numbers(row.LevelUpCondition);
    const BaseShopFacility* facility = Find(row);
    if (!facility) return {};
    // The strategy gets the second number and the count of parts: "100003_7_2" passes 7 and 3,
    // "100003_2" passes 2 and 2, so the count tells one machine from all of them. A condition of
    // one number passes 0 and 1.
    return facility->GetIconRes(parts.size() > 1 ? parts[1] : 0, static_cast<int>(parts.size()));
}

// The first entry of that type wins. The text is empty if the asset isn't there or has no such
// entry.
std::string ShopFacilityControl::GetShopFacilityIconResPath(ShopFacilityType type) const
{
    const auto icons = facilityIcons ? facilityIcons->Get<ShopFacilityScriptObject>() : nullptr;
    if (icons)
        for (const ShopFacilityIconData& icon : icons->shopFacilityIconDatas)
            if (icon.shopFacilityType == type) return icon.icon;
    return "";
}

void ShopFacilityControl::LoadIcons(int chapter)
{
    // There is no handle yet on the first call, from OnInit. Later the old chapter's handle is
    // released before its pointer is overwritten.
    if (facilityIcons) facilityIcons->Release();
    const std::string path = engine::Format("SO/ShopFacilityIcon/ShopFacilitySo{0}.asset", chapter);
    facilityIcons = resources::UILoads::Get().LoadAsset(path);
}

void ShopFacilityControl::OnChapterChanged(int, int chapter) { LoadIcons(chapter); }

}  // namespace game
