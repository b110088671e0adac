/*
 * Maps a responsibility type to one shared, constant behaviour object. The objects are built on
 * the first call and kept until the program ends, so a caller borrows the pointer and must not
 * delete it.
 */
#include "game/shop/work/IResponsibility.h"

#include "game/shop/roles/ShopRole.h"
#include "game/shop/work/Responsibilities.h"

namespace game {

const IResponsibility* IResponsibility::Find(ResponsibilityType type)
{
    static const GetCustomerOrderResponsibility getCustomerOrder;
    static const ServiceCustomerResponsibility serviceCustomer;
    static const EnterShopResponsibility enterShop;
    static const BeServedResponsibility beServed;
    static const ExitShopResponsibility exitShop;
    static const ClosedResponsibility closed;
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
        // These three types share one object, so the pointer alone can't tell them apart.
        case ResponsibilityType::Cleaning:
        case ResponsibilityType::GoToRest:
        case ResponsibilityType::SelfService:
            return &closed;
    }
    // Reached only by a number outside the enum's named values; the caller then gets null.
    return nullptr;
}

}  // namespace game
