/*
 * Turns the level's configuration into a list of behaviours and runs it. Init reads the entries
 * for the role's type, AddResponsibility looks each one up, and GoThroughDuties awaits them in
 * turn. The seat methods keep counterChair and the seat's isUsing in step. Dispose empties the
 * lists, to which the next Init would otherwise append.
 */
#include "game/shop/roles/ShopRole.h"

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "game/base/ConfigMgr.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/shop/roles/IResponsibility.h"

namespace game {
namespace {

// Null if the level has no row or the role has no duties in it; the caller reports both alike.
const std::vector<std::string>* EntriesFor(RoleType role)
{
    const auto* row = ConfigMgr::Instance().dicLevelResponsibility.Find(LevelControl::I().CurLevelId());
    if (!row) return nullptr;
    switch (role) {
        case RoleType::Customer:
            return &row->CustomerResp;
        case RoleType::Waiter:
            return &row->WaiterResp;
        case RoleType::ShopManager:
            return &row->ShopManagerResp;
        default:
            return nullptr;
    }
}

}  // namespace

void ShopRole::Init(engine::SceneObject& look, const glm::vec3& position, std::optional<glm::vec3> lookAt)
{
    BaseRole::Init(look, position, lookAt);
    BuildResponsibilities();
}

void ShopRole::Dispose()
{
    BaseRole::Dispose();
    responsibilityList.clear();
    ownedResponsibilities.clear();
    serviceableTableOrderList.clear();
    orderProcess = nullptr;
}

void ShopRole::BuildResponsibilities()
{
    const std::vector<std::string>* entries = EntriesFor(RoleType);
    if (!entries || entries->empty())
        return core::CLog::Error(engine::Format("未配置{0}的职责，请检查职责配置表", RoleType));
    // The order of the entries is the order in which the duties are tried.
    for (const std::string& entry : *entries) AddResponsibility(entry);
}

/// "101", or with the tables that it serves: "1#1&3_5".
void ShopRole::AddResponsibility(const std::string& entry)
{
    const auto pieces = engine::Split(entry, '#');
    const int number = Numbers(entry, '#').front();
    const auto type = static_cast<ResponsibilityType>(number);
    if (const IResponsibility* responsibility = core::Port<Responsibilities>::Get().Find(type)) {
        responsibilityList.push_back(responsibility);
        ownedResponsibilities.push_back(type);
    } else {
        core::CLog::Error(engine::Format("职责id {0} 不存在枚举中", number));
    }
    // An entry without tables leaves the list empty, which stands for all tables.
    if (pieces.size() < 2) return;
    if (type != ResponsibilityType::GetCustomerOrder)
        return core::CLog::Error("请添加新的职责修饰列表，或职责配置不对");
    for (const std::string_view tables : engine::Split(pieces[1], '&')) {
        // For "1&3_5" the part "1" has equal ends and adds 1, and "3_5" adds 3, 4 and 5.
        const std::vector<int> ends = Numbers(tables);
        for (int table = ends.front(); table <= ends.back(); ++table) serviceableTableOrderList.push_back(table);
    }
}

engine::Task<> ShopRole::GoThroughDuties()
{
    // Size and pause are checked again after each wait: Dispose may have emptied the list
    // meanwhile, and a pause lets the running duty finish but starts no other.
    for (std::size_t i = 0; i < responsibilityList.size() && !isPause; ++i)
        co_await responsibilityList[i]->Execute(*this);
}

void ShopRole::TakeSeat(TableChair& seat)
{
    // Freed first, so that taking the seat already held still ends with it marked as used.
    FreeSeat();
    seat.isUsing = true;
    counterChair = seat;
}

void ShopRole::FreeSeat()
{
    if (counterChair) counterChair->isUsing = false;
    counterChair = nullptr;
}

void ShopRole::MoveImmediately()
{
    if (!counterChair) return;
    Place().SetPosition(counterChair->position);
    const glm::quat facing = engine::FromEuler({0, counterChair->Yaw(), 0});
    Place().SetRotation(facing);
    Face(facing);
    PlayAnimation(counterChair->animType);
}

}  // namespace game
