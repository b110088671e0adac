/*
 * Declares the jobs of guests and staff, one class for each, behind a common Execute coroutine.
 * The classes have no fields and Execute is const, so one object can serve many roles at once:
 * what belongs to a single run lives in the role or in the coroutine's frame.
 */
#pragma once

#include "game/shop/roles/IResponsibility.h"

namespace game {

/// From then on roles find what their levels give them to do.
void InstallResponsibilities();

// --- customers
class EnterShopResponsibility : public IResponsibility {
public:
    // The role is held by reference across waits, so it must live as long as the task can resume.
    engine::Task<> Execute(ShopRole& role) const override;
};
class BeServedResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};
class GoToRestResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};
class SelfServiceResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};
class ExitShopResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};

// --- staff
class GetCustomerOrderResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};
class ServiceCustomerResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};
class CleaningResponsibility : public IResponsibility {
public:
    engine::Task<> Execute(ShopRole& role) const override;
};

}  // namespace game
