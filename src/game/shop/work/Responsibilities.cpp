/*
 * Answers which behaviour belongs to a responsibility type, from one object that holds the
 * behaviours as members, and offers that object through a core::Port. InstallResponsibilities has
 * to run before anything looks the behaviours up there.
 */
#include "game/shop/work/Responsibilities.h"

#include "core/Ports.h"

namespace game {
namespace {

class AllResponsibilities final : public Responsibilities {
public:
    const IResponsibility* Find(ResponsibilityType type) const override
    {
        switch (type) {
            case ResponsibilityType::GetCustomerOrder:
                return &getCustomerOrder;
            case ResponsibilityType::ServiceCustomer:
                return &serviceCustomer;
            case ResponsibilityType::Cleaning:
                return &cleaning;
            case ResponsibilityType::EnterShop:
                return &enterShop;
            case ResponsibilityType::BeServed:
                return &beServed;
            case ResponsibilityType::GoToRest:
                return &goToRest;
            case ResponsibilityType::SelfService:
                return &selfService;
            case ResponsibilityType::ExitShop:
                return &exitShop;
        }
        // Null comes back only for a number that isn't one of the enum's names.
        return nullptr;
    }

private:
    GetCustomerOrderResponsibility getCustomerOrder;
    ServiceCustomerResponsibility serviceCustomer;
    CleaningResponsibility cleaning;
    EnterShopResponsibility enterShop;
    BeServedResponsibility beServed;
    GoToRestResponsibility goToRest;
    SelfServiceResponsibility selfService;
    ExitShopResponsibility exitShop;
};

}  // namespace

void InstallResponsibilities()
{
    // Static because the port gets its address, which must stay valid after this function returns.
    // A second call installs the same object again.
    static AllResponsibilities all;
    core::Port<Responsibilities>::Install(&all);
}

}  // namespace game
