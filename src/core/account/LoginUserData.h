#pragma once

#include <string>

#include "engine/base/Type.h"

namespace core {

/// The account of a player as the platform's login tells it, all of it as text.
struct LoginUserData {
    std::string userId, userName, password, nickName, icon, phone, age, gender, email, type, openId, unionId;
    std::string qq_vipLevel, qq_yellowVipLevel, city, province, country, lon, lat, app_version, app_name, plat, ext;
    std::string deviceId;

    static void Describe(engine::TypeBuilder<LoginUserData>& type)
    {
        using Data = LoginUserData;
        type.Name("GameFrame.LoginUserData").Field<&Data::userId>("userId").Field<&Data::userName>("userName");
        type.Field<&Data::password>("password").Field<&Data::nickName>("nickName").Field<&Data::icon>("icon");
        type.Field<&Data::phone>("phone").Field<&Data::age>("age").Field<&Data::gender>("gender");
        type.Field<&Data::email>("email").Field<&Data::type>("type").Field<&Data::openId>("openId");
        type.Field<&Data::unionId>("unionId").Field<&Data::qq_vipLevel>("qq_vipLevel");
        type.Field<&Data::qq_yellowVipLevel>("qq_yellowVipLevel").Field<&Data::city>("city");
        type.Field<&Data::province>("province").Field<&Data::country>("country").Field<&Data::lon>("lon");
        type.Field<&Data::lat>("lat").Field<&Data::app_version>("app_version").Field<&Data::app_name>("app_name");
        type.Field<&Data::plat>("plat").Field<&Data::ext>("ext").Field<&Data::deviceId>("deviceId");
    }
};

}  // namespace core
