#pragma once

#include <span>

#include "engine/base/Type.h"

namespace core {

enum class ELangType {
    ZH_CN = 0,
    ZH_TW,
    EN,
    JA,
    KO,
    RU,
    SP,
    Fr,
    Po,
    Ge,
    AR,
    It,
    Ma,
    Vi,
    In,
    Th,
    PL,
    Tr,
    Sv,
    Ro,
    Nl,
    Nb,
    Fi
};

/// A set of languages: one bit for each, in the same order.
enum class LocalELangLibrary : int {
    None = 0,
    ZH_CN = 1 << 0,
    ZH_TW = 1 << 1,
    EN = 1 << 2,
    JA = 1 << 3,
    KO = 1 << 4,
    RU = 1 << 5,
    SP = 1 << 6,
    Fr = 1 << 7,
    Po = 1 << 8,
    Ge = 1 << 9,
    AR = 1 << 10,
    It = 1 << 11,
    Ma = 1 << 12,
    Vi = 1 << 13,
    In = 1 << 14,
    Th = 1 << 15,
    PL = 1 << 16,
    Tr = 1 << 17,
    Sv = 1 << 18,
    Ro = 1 << 19,
    Nl = 1 << 20,
    Nb = 1 << 21,
    Fi = 1 << 22
};

inline std::span<const engine::EnumEntry> EnumNames(ELangType)
{
    static constexpr engine::EnumEntry names[] = {
        {"ZH_CN", 0}, {"ZH_TW", 1}, {"EN", 2},  {"JA", 3},  {"KO", 4},  {"RU", 5},  {"SP", 6},  {"Fr", 7},
        {"Po", 8},    {"Ge", 9},    {"AR", 10}, {"It", 11}, {"Ma", 12}, {"Vi", 13}, {"In", 14}, {"Th", 15},
        {"PL", 16},   {"Tr", 17},   {"Sv", 18}, {"Ro", 19}, {"Nl", 20}, {"Nb", 21}, {"Fi", 22}};
    return names;
}
inline std::span<const engine::EnumEntry> EnumNames(LocalELangLibrary)
{
    static constexpr engine::EnumEntry names[] = {
        {"ZH_CN", 1},   {"ZH_TW", 2},   {"EN", 4},       {"JA", 8},       {"KO", 16},     {"RU", 32},
        {"SP", 64},     {"Fr", 128},    {"Po", 256},     {"Ge", 512},     {"AR", 1024},   {"It", 2048},
        {"Ma", 4096},   {"Vi", 8192},   {"In", 16384},   {"Th", 32768},   {"PL", 65536},  {"Tr", 131072},
        {"Sv", 262144}, {"Ro", 524288}, {"Nl", 1048576}, {"Nb", 2097152}, {"Fi", 4194304}};
    return names;
}

constexpr bool Contains(LocalELangLibrary library, ELangType language)
{
    return (static_cast<int>(library) >> static_cast<int>(language)) & 1;
}

}  // namespace core
