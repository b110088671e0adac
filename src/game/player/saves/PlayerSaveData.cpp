/*
 * Lays down what a saved game consists of and holds the operations that belong to the saved
 * records themselves. Each Describe tells the type builder the type's name and ties members to the
 * names they go by; PlayerSaveData is the root that takes in others as fields. The operations
 * further down work on the same fields. Two of them rest on an order: the buff lists must stay in
 * step with each other, and LatestPassed relies on how AddSave arranges the save moments.
 */
#include "game/player/saves/PlayerSaveData.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/LevelUpTables.h"

namespace game {

// --- fields ----------------------------------------------------------------------------------------------------

void PublicityData::Describe(engine::TypeBuilder<PublicityData>& type)
{
    // The quoted names are what links a save to the members, here and below. Keep them when a type
    // or member is renamed, or older saves no longer fit.
    type.Name("Game.PublicityData");
    type.Field<&PublicityData::FoodID>("FoodID").Field<&PublicityData::PublicityTick>("PublicityTick");
}

void KitchenwareData::Describe(engine::TypeBuilder<KitchenwareData>& type)
{
    type.Name("Game.KitchenwareData");
    type.Field<&KitchenwareData::id>("id").Field<&KitchenwareData::level>("level");
    type.Field<&KitchenwareData::unlockMachineNum>("unlockMachineNum");
    type.Field<&KitchenwareData::levelTable>("levelTable");
}

void RoleData::Describe(engine::TypeBuilder<RoleData>& type)
{
    type.Name("Game.RoleData");
    type.Field<&RoleData::roleType>("roleType").Field<&RoleData::x>("x").Field<&RoleData::y>("y");
    type.Field<&RoleData::z>("z");
}

void GuideData::Describe(engine::TypeBuilder<GuideData>& type)
{
    type.Name("Game.GuideData");
    // A stage below 0 marks a finished tutorial; 0 reads the same as no entry.
    type.Field<&GuideData::id>("id").Field<&GuideData::stage>("stage");
}

void EarnsBuffData::Describe(engine::TypeBuilder<EarnsBuffData>& type)
{
    type.Name("Game.EarnsBuffData");
    type.Field<&EarnsBuffData::earnBuffTick>("earnBuffTick").Field<&EarnsBuffData::restSecond>("restSecond");
}

void LevelGameTime::Describe(engine::TypeBuilder<LevelGameTime>& type)
{
    type.Name("Game.LevelGameTime");
    type.Field<&LevelGameTime::levelID>("levelID").Field<&LevelGameTime::gameTime>("gameTime");
}

void PiggyBankData::Describe(engine::TypeBuilder<PiggyBankData>& type)
{
    type.Name("Game.PiggyBankData");
    type.Field<&PiggyBankData::diamondNum>("diamondNum").Field<&PiggyBankData::countDown>("countDown");
    type.Field<&PiggyBankData::tick>("tick");
}

void ShopBoxData::Describe(engine::TypeBuilder<ShopBoxData>& type)
{
    type.Name("Game.ShopBoxData");
    type.Field<&ShopBoxData::OpenNormalBoxTick>("OpenNormalBoxTick");
    type.Field<&ShopBoxData::OpenNormalBoxTimes>("OpenNormalBoxTimes");
    type.Field<&ShopBoxData::OpenLuxuriousBoxTimes>("OpenLuxuriousBoxTimes");
    type.Field<&ShopBoxData::NormalKeyNum>("NormalKeyNum").Field<&ShopBoxData::VintageKeyNum>("VintageKeyNum");
    type.Field<&ShopBoxData::LuxuriousKeyNum>("LuxuriousKeyNum");
}

void ShopEarnData::Describe(engine::TypeBuilder<ShopEarnData>& type)
{
    type.Name("Game.ShopEarnData");
    type.Field<&ShopEarnData::UnlockEarns2AdditionForever>("UnlockEarns2AdditionForever");
    type.Field<&ShopEarnData::Earn2Tick>("Earn2Tick").Field<&ShopEarnData::Earn2Second>("Earn2Second");
    type.Field<&ShopEarnData::Earn5Tick>("Earn5Tick").Field<&ShopEarnData::Earn5Second>("Earn5Second");
}

void DecorationData::Describe(engine::TypeBuilder<DecorationData>& type)
{
    type.Name("Game.DecorationData");
    type.Field<&DecorationData::ID>("ID").Field<&DecorationData::Quality>("Quality");
    type.Field<&DecorationData::Level>("Level").Field<&DecorationData::BeEquiped>("BeEquiped");
    // `piece` is known to the type but not stored: AddDecorationData hands it out by counting up,
    // so nothing that is saved may refer to it.
    type.Field<&DecorationData::IsNew>("IsNew").Unstored<&DecorationData::piece>("piece");
}

void ObtainedDecorationData::Describe(engine::TypeBuilder<ObtainedDecorationData>& type)
{
    type.Name("Game.ObtainedDecorationData");
    // ID and quality form the key together: AddDecorationData adds a pair only if it isn't here
    // yet, and RemoveDecorationData leaves it in.
    type.Field<&ObtainedDecorationData::decorationID>("decorationID");
    type.Field<&ObtainedDecorationData::decorationQuality>("decorationQuality");
}

void ShopBuffData::Describe(engine::TypeBuilder<ShopBuffData>& type)
{
    type.Name("Game.ShopBuffData");
    // Two lists side by side: a buff's level is at the place its id has in the other list.
    type.Field<&ShopBuffData::BuffIDList>("BuffIDList").Field<&ShopBuffData::BuffLevelList>("BuffLevelList");
}

void ActivityData::Describe(engine::TypeBuilder<ActivityData>& type)
{
    type.Name("Game.ActivityData");
    type.Field<&ActivityData::activityID>("activityID").Field<&ActivityData::activityState>("activityState");
    type.Field<&ActivityData::activityTick>("activityTick");
    type.Field<&ActivityData::activityRemainSeconds>("activityRemainSeconds");
    type.Field<&ActivityData::taskIDList>("taskIDList").Field<&ActivityData::activityGold>("activityGold");
    type.Field<&ActivityData::ActivityPublicityData>("ActivityPublicityData");
    type.Field<&ActivityData::ActivityGameOfflineTime>("ActivityGameOfflineTime");
}

std::vector<int> CatHelper::Clothes() const
{
    std::vector<int> ids;
    // Ids only, in the order of the pieces; an id worn twice is listed twice.
    for (const DecorationData& piece : DecorationDatas) ids.push_back(piece.ID);
    return ids;
}

void CatHelper::Describe(engine::TypeBuilder<CatHelper>& type)
{
    type.Name("Game.CatHelper");
    type.Field<&CatHelper::DecorationDatas>("DecorationDatas");
}

void InviteData::Describe(engine::TypeBuilder<InviteData>& type)
{
    type.Name("Game.InviteData");
    type.Field<&InviteData::InviteTime>("InviteTime").Field<&InviteData::State>("State");
    type.Field<&InviteData::IsLengThen>("IsLengThen").Field<&InviteData::RandNameStartIndex>("RandNameStartIndex");
    type.Field<&InviteData::InviteNameIndex>("InviteNameIndex").Field<&InviteData::CatHelpers>("CatHelpers");
}

void PlayerSaveData::Describe(engine::TypeBuilder<PlayerSaveData>& type)
{
    type.Name("Game.PlayerSaveData");
    type.Field<&PlayerSaveData::gold>("gold").Field<&PlayerSaveData::diamond>("diamond");
    type.Field<&PlayerSaveData::ShopFacilitySaveDatas>("ShopFacilitySaveDatas");
    type.Field<&PlayerSaveData::PublicityData>("PublicityData").Field<&PlayerSaveData::GameExitTicks>("GameExitTicks");
    type.Field<&PlayerSaveData::GameOfflineTime>("GameOfflineTime");
    type.Field<&PlayerSaveData::kitchenwareDatas>("kitchenwareDatas").Field<&PlayerSaveData::roleDatas>("roleDatas");
    type.Field<&PlayerSaveData::guideDatas>("guideDatas").Field<&PlayerSaveData::earnsBuffData>("earnsBuffData");
    type.Field<&PlayerSaveData::levelGameTimes>("levelGameTimes");
    type.Field<&PlayerSaveData::piggyBankData>("piggyBankData").Field<&PlayerSaveData::shopBoxData>("shopBoxData");
    type.Field<&PlayerSaveData::shopEarnData>("shopEarnData");
    type.Field<&PlayerSaveData::decorationDatas>("decorationDatas");
    type.Field<&PlayerSaveData::obtainedDecorations>("obtainedDecorations");
    type.Field<&PlayerSaveData::purchasedPackIDList>("purchasedPackIDList");
    type.Field<&PlayerSaveData::unlockedEventIDList>("unlockedEventIDList");
    type.Field<&PlayerSaveData::shopBuffData>("shopBuffData");
    type.Field<&PlayerSaveData::isTimeFromServer>("isTimeFromServer");
    type.Field<&PlayerSaveData::activityData>("activityData").Field<&PlayerSaveData::inviteData>("inviteData");
    type.Field<&PlayerSaveData::saveTicks>("saveTicks").Field<&PlayerSaveData::paidOrders>("paidOrders");
}

void LevelData::Describe(engine::TypeBuilder<LevelData>& type)
{
    type.Name("Game.LevelData");
    type.Field<&LevelData::chapterID>("chapterID").Field<&LevelData::levelId>("levelId");
    type.Field<&LevelData::levelBackUpId>("levelBackUpId");
}

void MapPassData::Describe(engine::TypeBuilder<MapPassData>& type)
{
    type.Name("Game.MapPassData");
    type.Field<&MapPassData::MapPassReceivingDic>("MapPassReceivingDic");
    type.Field<&MapPassData::MapPassPurchasedList>("MapPassPurchasedList");
}

// --- operations ------------------------------------------------------------------------------------------------

std::string PublicityData::ToText() const
{
    return engine::Format("宣传食物数据信息  FoodID:{0}--PublicityTick:{1}", FoodID, PublicityTick);
}

bool DecorationData::UnLockSelfAddition(float& multiplier) const
{
    constexpr int kSelfAddition = 1010;
    const DecorationPropertyConfig* property = ConfigMgr::Instance().dicDecorationProperty.Find(kSelfAddition);
    // Written whatever the method returns, so the caller must look at the result before applying
    // it. A PropertyValue of 0.5 makes 1.5; without a config row it is 1, which changes nothing.
    multiplier = property ? 1 + property->PropertyValue : 1;
    return Quality == DecorationQuality::LegendPlus2;
}

std::string DecorationData::ToText() const
{
    return engine::Format("ID:{0}-Quality:{1}-Level:{2}-BeEquiped:{3}", ID, static_cast<int>(Quality), Level,
                          BeEquiped);
}

int ShopBuffData::GetBuffLevel(int id) const
{
    const std::size_t place = std::find(BuffIDList.begin(), BuffIDList.end(), id) - BuffIDList.begin();
    // An unlisted id gets the place after the last id. With lists of the same length that is past
    // the last level too and gives 0, as does a level list that ends before the id's place.
    return place < BuffLevelList.size() ? BuffLevelList[place] : 0;
}

void ShopBuffData::BuffLevelUp(int id)
{
    // Taken before the id is added, the place still fits afterwards, since a new id lands at the
    // end.
    const std::size_t place = std::find(BuffIDList.begin(), BuffIDList.end(), id) - BuffIDList.begin();
    if (place == BuffIDList.size()) BuffIDList.push_back(id);
    BuffLevelList.resize(BuffIDList.size());  // in a damaged save they may differ
    // Resize adds new entries as 0, so a buff starts at 1: for id 9, ids {3, 7} with levels {2, 1}
    // become {3, 7, 9} with {2, 1, 1}.
    ++BuffLevelList[place];
}

bool ShopBuffData::BuffIsFullLevel(int id) const
{
    // Needed because an unlisted buff has level 0, which a table of one row or none would count as
    // full.
    if (!Contains(BuffIDList, id)) return false;
    // The top level is one less than the number of rows: with 5 rows a buff is full at level 4, as
    // 5 <= 4 + 1.
    return static_cast<int>(ShopBuffLevelUpConfigMgr::Instance().LazyLoad(id).size()) <= GetBuffLevel(id) + 1;
}

/// Who sets a clock back to where it was is a little early.
static bool HasPassed(std::int64_t moment, std::int64_t now)
{
    // Ten minutes: at 1000 a moment of 1599 counts as passed and 1600 doesn't.
    constexpr std::int64_t kSlack = 600;
    return moment < now + kSlack;
}

void PlayerSaveData::AddSave(std::int64_t now)
{
    GameExitTicks = now;
    // Saves that have passed give way to the new one; those that stay were made while the clock
    // was further ahead. They are all later than `now`, so the list runs from late to early:
    // {5000, 2000} at 3000 becomes {5000, 3000}.
    std::erase_if(saveTicks, [&](std::int64_t save) { return HasPassed(save, now); });
    saveTicks.push_back(now);
}

std::int64_t PlayerSaveData::LatestPassed(std::int64_t since, std::int64_t now) const
{
    // As AddSave keeps the list from late to early, the first save that has passed is also the
    // latest.
    const auto save = std::ranges::find_if(saveTicks, [&](std::int64_t save) { return HasPassed(save, now); });
    // `since` is kept if no save has passed, or if it is later than the save found and has passed
    // itself. With saves {5000, 3000} at 3100, a `since` of 5000 lies ahead and gives 3000, while
    // 3200 is within the slack and stays. The result can therefore be later than `now`, and a
    // difference between them negative.
    return save == saveTicks.end() || (*save < since && HasPassed(since, now)) ? since : *save;
}

void ActivityData::Clear()
{
    // Id, state, tick, seconds left and gold are not touched here; RestActivityState sets state,
    // tick and seconds.
    ActivityGameOfflineTime = 0;
    taskIDList.clear();
    ActivityPublicityData.Reset();
}

}  // namespace game
