#pragma once

#include "core/Ports.h"

namespace sdk {

/// The platform as the framework sees it: a desktop, with a log in place of the analysts.
class VorqSDKManager : public core::PlatformPort {
public:
    void SetGameId(int id) override;
    void StartMineGame() override;
    void ReportGMLogOpen() override;
    void ReportLoginUserIDChange(const std::string& from, const std::string& to) override;
    void Reportclient_error(int id, const std::string& text) override;
    void ReportSaveUserData(const std::string& player) override;
};

}  // namespace sdk
