/*
 * Builds the one ConfigMgr on first use and fills its tables from the bundle set beforehand, once
 * per instance. Reset destroys it, so references to it or its rows must not be kept beyond that.
 */
#include "game/base/ConfigMgr.h"

#include "game/base/LevelUpTables.h"

namespace game {
namespace {

std::unique_ptr<ConfigMgr> instance;

}  // namespace

ConfigMgr::ConfigMgr() = default;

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
    // Tables are read in the order they are declared.
    for (const auto& read : reads) read();
    settingConfig = core::ConfigRead::readConfigVByEngineJson<SettingConfig>();
    IsInitialize = true;
}

}  // namespace game
