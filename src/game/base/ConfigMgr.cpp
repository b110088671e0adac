#include "game/base/ConfigMgr.h"

#include "game/base/LevelUpTables.h"

namespace game {
namespace {

std::unique_ptr<ConfigMgr> instance;

template <class... Tables>
void Read(Tables&... tables)
{
    (core::ConfigRead::readConfigByEngineJson(tables), ...);
}

}  // namespace

ConfigMgr& ConfigMgr::Instance()
{
    if (!instance) instance = std::make_unique<ConfigMgr>();
    return *instance;
}

void ConfigMgr::Reset()
{
    instance.reset();
    DecorationLevelUpConfigMgr::Instance().Clear();
    ShopBuffLevelUpConfigMgr::Instance().Clear();
}

void ConfigMgr::SetConfigABRes(std::shared_ptr<core::IResCallBackInfo> bundle)
{
    core::ConfigRead::configRes = std::move(bundle);
}

void ConfigMgr::Initialize()
{
    core::ConfigRead::IsUseEngineJson = true;
    if (IsInitialize) return;
    Read(dicMapPass, dicMapPassUI, dicLargeNum, dicTask, dicTaskCondition, dicLevel, dicLevelResponsibility,
         dicKitchenware, dicShopSuitcases, dicShopSpecials, dicShopBoosters, dicShopGems, dicLimitedTimePack,
         dicShopGamekey, dicShopBuff, dicGuide, dicActivityMap, dicPropsType, dicCatName, dicCat, dicSkin, dicChapter,
         dicDecoration, dicDecorationQuality, dicDecorationProperty, dicShopFacility, dicCar);
    settingConfig = core::ConfigRead::readConfigVByEngineJson<SettingConfig>();
    IsInitialize = true;
}

}  // namespace game
