#pragma once

#include "core/Ports.h"
#include "core/account/LoginUserData.h"
#include "core/saves/DataManagerPool.h"

namespace core {

/// The way in which a game logs its players in. A game that wants one derives from it; the platform's services tell it
/// what came of a login. What is known of the account holds for the whole program.
class ILoginProcedure : public engine::Tracked {
public:
    static inline AccountType accountType = AccountType::None;
    static inline bool IsLoginInvalid = false;  ///< the server has turned the player's token down

    /// Nothing is stored while a login runs.
    bool IsLogining() const { return isLogining; }
    void SetIsLogining(bool on)
    {
        isLogining = on;
        DataManagerPool::SetStoreDisabled(on);
    }

    virtual void LoginInvalid() {}
    virtual void SdkLinginOutCallBack() {}
    virtual void LoginInvalid(int errorCode) {}
    virtual void Init(const std::string& first, const std::string& second) = 0;
    virtual void loginCallback(int result, const std::string& user) = 0;
    /// The user is none unless the result is 1.
    virtual void loginCallback3p0(int result, const LoginUserData* user) {}

private:
    bool isLogining = false;
};

}  // namespace core
