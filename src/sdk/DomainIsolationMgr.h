#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace sdk {

/// The built-in table "Domain": which servers a mini-game may talk to.
struct Domains {
    std::string biz, domain;
    int port = 0;
    std::string protocol;
    static void Describe(engine::TypeBuilder<Domains>& type);
};
struct DomainGame {
    std::string game_key;
    std::vector<Domains> domains;
    static void Describe(engine::TypeBuilder<DomainGame>& type);
};
struct SdkDomain {
    std::string biz, domain, accelerate, ip;
    static void Describe(engine::TypeBuilder<SdkDomain>& type);
};
struct CDNDomain {
    std::string cdn_key, domain;
    static void Describe(engine::TypeBuilder<CDNDomain>& type);
};
struct Publish {
    std::string keyword, name, domain;
    static void Describe(engine::TypeBuilder<Publish>& type);
};
struct GameDonmainInfo {
    std::string group;
    Publish publish;
    std::vector<DomainGame> game;
    std::map<std::string, SdkDomain> sdk;
    std::map<std::string, CDNDomain> cdn;

    void Log(int detail) const;  ///< 0 or less: everything
    static void Describe(engine::TypeBuilder<GameDonmainInfo>& type);
};

enum class XYXSDKBiz {
    adscfg,
    Event,
    remotecfg,
    pay,
    rn,
    feedback,
    codeman,
    bestword,
    bvcfg,
    datatrack,
    announcement,
    utils,
    utils4,
    adsreport
};
std::span<const engine::EnumEntry> EnumNames(XYXSDKBiz);

/// In the native mode of mini-games nobody else knows the domains. What isn't known is an error in the log and empty.
class DomainIsolationMgr {
public:
    static void LoadDomainCongfig();
    static std::string GetGameDonmain(const std::string& gameKey, const std::string& bizKey);
    /// One for each key; none at all while the table isn't in use.
    static std::vector<std::string> GetSDKDomain(std::span<const std::string> keys);
    static std::vector<std::string> GetSDKDomain(std::span<const XYXSDKBiz> keys);
    static std::string GetPubliish();
};

}  // namespace sdk
