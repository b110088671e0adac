#include "game/shop/work/Responsibilities.h"

namespace game {

const IResponsibility* IResponsibility::Find(ResponsibilityType type)
{
    static const GetCustomerOrderResponsibility getCustomerOrder;
    static const ServiceCustomerResponsibility serviceCustomer;
    static const EnterShopResponsibility enterShop;
    static const BeServedResponsibility beServed;
    static const ExitShopResponsibility exitShop;
    static const GoToRestResponsibility goToRest;
    static const SelfServiceResponsibility selfService;
    static const CleaningResponsibility cleaning;
    switch (type) {
        case ResponsibilityType::GetCustomerOrder:
            return &getCustomerOrder;
        case ResponsibilityType::ServiceCustomer:
            return &serviceCustomer;
        case ResponsibilityType::EnterShop:
            return &enterShop;
        case ResponsibilityType::BeServed:
            return &beServed;
        case ResponsibilityType::ExitShop:
            return &exitShop;
        case ResponsibilityType::Cleaning:
            return &cleaning;
        case ResponsibilityType::GoToRest:
            return &goToRest;
        case ResponsibilityType::SelfService:
            return &selfService;
    }
    return nullptr;
}

}  // namespace game
