/*
 * Reads the built-in domain table in the native mode of mini-games and answers lookups from it.
 * LoadDomainCongfig has to run first: it decides whether the table is in use and fills it, and
 * both facts are kept in file-wide variables that the lookups share. Domains of games are searched
 * in a list by game and business, those of the SDK in a map by key, and the privacy domain is a
 * single record. A failed lookup writes to the log and yields an empty text or list instead of
 * throwing.
 */
#include "sdk/DomainIsolationMgr.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"

namespace sdk {
namespace {

using core::CLog;
using engine::Log;

constexpr const char* kTable = "Domain";
constexpr const char* kDefaultBiz = "default";

// Empty until a load succeeds. A load that fails leaves the earlier content in place.
std::optional<GameDonmainInfo> table;
bool isUse = false;

// Tells two cases apart: outside the native mode a missing table is expected and merely noted as
// information, while in that mode it is an error, logged in the caller's words. True guarantees
// that the table may be dereferenced.
bool IsInUse(const char* problem)
{
    if (!isUse) return Log::Info("当前渠道不支持框架控制域名隔离"), false;
    if (!table) CLog::Error(problem);
    return table.has_value();
}

}  // namespace

void Domains::Describe(engine::TypeBuilder<Domains>& type)
{
    type.Name("VorqSDK.Domains").Field<&Domains::biz>("biz").Field<&Domains::domain>("domain");
    type.Field<&Domains::port>("port").Field<&Domains::protocol>("protocol");
}
void DomainGame::Describe(engine::TypeBuilder<DomainGame>& type)
{
    type.Name("VorqSDK.Game").Field<&DomainGame::game_key>("game_key").Field<&DomainGame::domains>("domains");
}
void SdkDomain::Describe(engine::TypeBuilder<SdkDomain>& type)
{
    type.Name("VorqSDK.SdkDomain").Field<&SdkDomain::biz>("biz").Field<&SdkDomain::domain>("domain");
    type.Field<&SdkDomain::accelerate>("accelerate").Field<&SdkDomain::ip>("ip");
}
void CDNDomain::Describe(engine::TypeBuilder<CDNDomain>& type)
{
    type.Name("VorqSDK.CDNDomain").Field<&CDNDomain::cdn_key>("cdn_key").Field<&CDNDomain::domain>("domain");
}
void Publish::Describe(engine::TypeBuilder<Publish>& type)
{
    type.Name("VorqSDK.Publish").Field<&Publish::keyword>("keyword").Field<&Publish::name>("name");
    type.Field<&Publish::domain>("domain");
}
void GameDonmainInfo::Describe(engine::TypeBuilder<GameDonmainInfo>& type)
{
    type.Name("VorqSDK.GameDonmainInfo").Field<&GameDonmainInfo::group>("group");
    type.Field<&GameDonmainInfo::publish>("publish").Field<&GameDonmainInfo::game>("game");
    type.Field<&GameDonmainInfo::sdk>("sdk").Field<&GameDonmainInfo::cdn>("cdn");
}

// These names double as keys: GetSDKDomain turns an enum value into its name and looks that up in
// the table's sdk map. Spelling and case therefore have to match the table, as with the capital in
// "Event", and each number has to match the value's place in XYXSDKBiz.
std::span<const engine::EnumEntry> EnumNames(XYXSDKBiz)
{
    static constexpr engine::EnumEntry names[] = {
        {"adscfg", 0},        {"Event", 1},   {"remotecfg", 2}, {"pay", 3},       {"rn", 4},
        {"feedback", 5},      {"codeman", 6}, {"bestword", 7},  {"bvcfg", 8},     {"datatrack", 9},
        {"announcement", 10}, {"utils", 11},  {"utils4", 12},   {"adsreport", 13}};
    return names;
}

void GameDonmainInfo::Log(int detail) const
{
    Log::Info("==========================当前游戏的域名信息=================================");
    Log::Info("当前域名组：{}", group);
    Log::Info("隐私协议信息: 主体key[{}] 主体名称[{}] 域名[{}]", publish.keyword, publish.name, publish.domain);
    for (const DomainGame& each : game) {
        Log::Info("游戏[{}]使用到如下[{}]个域名:", each.game_key, each.domains.size());
        for (const Domains& d : each.domains)
            Log::Info("游戏名称[{}] 业务名称[{}] 域名[{}] 端口[{}] 协议类型[{}]", each.game_key, d.biz, d.domain,
                      d.port, d.protocol);
    }
    // The shared SDK and CDN lists are left out for a positive detail. LoadDomainCongfig passes 1,
    // so loading logs the group, the privacy record and the games.
    if (detail <= 0) {
        Log::Info("游戏使用到如下[{}]个公共SDK域名:", sdk.size());
        for (const auto& [key, d] : sdk)
            Log::Info("SDK业务名[{}] 域名[{}] 加速[{}] Ip[{}]", d.biz, d.domain, d.accelerate, d.ip);
        Log::Info("游戏使用到如下[{}]个云存储CDN:", cdn.size());
        for (const auto& [key, d] : cdn) Log::Info("CDNKey[{}] 域名[{}]", d.cdn_key, d.domain);
    }
    Log::Info("=============================================================================");
}

void DomainIsolationMgr::LoadDomainCongfig()
{
    // Set before anything can fail, so that after a bad table the lookups complain about it
    // instead of claiming that the mode doesn't support it.
    isUse = core::AppSetting::IsXYXNativeMode();
    if (!isUse) return;
    CLog::Log("加载域名隔离文件");
    const auto asset = engine::Assets::Get().BuiltIn<engine::TextAsset>(kTable);
    // A missing asset becomes an empty text, which takes the same path through the log and the
    // reader as a present one.
    const std::string text(asset ? asset->Text() : "");
    CLog::Log("完成加载域名隔离文件：" + text);
    auto read = engine::ReadRecord<GameDonmainInfo>(text);
    if (!read) return Log::Error("域名文件加载异常:{} is no table", kTable);
    table = *std::move(read);
    table->Log(1);
}

// Asks only whether a table is there, not whether it is in use, so outside the native mode a call
// without a loaded table logs an error, unlike the other lookups.
std::string DomainIsolationMgr::GetGameDonmain(const std::string& gameKey, const std::string& bizKey)
{
    // An empty business means "default": a game's key with "" finds the domain whose biz is
    // "default".
    const std::string business = bizKey.empty() ? kDefaultBiz : bizKey;
    if (!table) return CLog::Error("获取域名失败：域名信为空"), "";
    for (const DomainGame& game : table->game) {
        // The search goes on after a game that lacks the business, so several entries with one
        // game_key act as a single list, and the first match in table order wins.
        if (game.game_key != gameKey) continue;
        for (const Domains& domain : game.domains)
            if (domain.biz == business) return domain.domain;
    }
    CLog::Error("未找到[" + gameKey + "]游戏对应[" + business + "]业务的游戏域名");
    return {};
}

// The answer runs parallel to the keys, so callers may pair them by index. For two keys of which
// the second is unknown it is the first domain followed by an empty text. An empty list despite
// given keys means that the table isn't in use or failed to load.
std::vector<std::string> DomainIsolationMgr::GetSDKDomain(std::span<const std::string> keys)
{
    std::vector<std::string> domains;
    if (!IsInUse("获取SDK公共域名失败：域名信为空")) return domains;
    for (const std::string& key : keys) {
        const auto found = table->sdk.find(key);
        if (found == table->sdk.end()) CLog::Error("未找到[" + key + "]公共SDK对应域名");
        // Pushed for an unknown key as well; skipping it would shift all later domains onto the
        // wrong keys.
        domains.push_back(found == table->sdk.end() ? "" : found->second.domain);
    }
    return domains;
}

std::vector<std::string> DomainIsolationMgr::GetSDKDomain(std::span<const XYXSDKBiz> keys)
{
    std::vector<std::string> names;
    for (const XYXSDKBiz key : keys) names.push_back(engine::EnumName(key));
    // The span is spelled out so that the overload for texts is chosen, which does the lookup and
    // the logging.
    return GetSDKDomain(std::span<const std::string>(names));
}

// Empty either because the table isn't usable or because its record has no domain; the log tells
// which.
std::string DomainIsolationMgr::GetPubliish()
{
    if (!IsInUse("获取主体隐私域名失败：域名信为空")) return {};
    CLog::Log("获取[" + table->publish.keyword + "]主体隐私域名[" + table->publish.domain + "]");
    return table->publish.domain;
}

}  // namespace sdk
