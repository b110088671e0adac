/*
 * Pairs the names of the role states and behaviours with their numbers, for code that handles
 * enums as text.
 */
#include "game/shop/map/ShopTypes.h"

namespace game {

std::span<const engine::EnumEntry> EnumNames(RoleState)
{
    // These numbers repeat the enum's implicit order by hand: a state inserted in the middle
    // shifts the later ones, and this table must follow.
    static constexpr engine::EnumEntry names[] = {
        {"Idle", 0},        {"Moving", 1},      {"ReceiveOrder", 2}, {"WaitReceiverOrder", 3}, {"MakingFood", 4},
        {"ReceiveFood", 5}, {"DeliverFood", 6}, {"HangOut", 7},      {"WaitingEat", 8},        {"PreEating", 9},
        {"Eating", 10},     {"EndEat", 11},     {"MakeTheBed", 12}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(ResponsibilityType)
{
    // Static, because the returned span only points at the array.
    static constexpr engine::EnumEntry names[] = {{"GetCustomerOrder", 1}, {"ServiceCustomer", 2}, {"Cleaning", 3},
                                                  {"EnterShop", 101},      {"BeServed", 102},      {"GoToRest", 103},
                                                  {"SelfService", 104},    {"ExitShop", 105}};
    return names;
}

}  // namespace game
