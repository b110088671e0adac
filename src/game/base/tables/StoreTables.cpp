/*
 * Tells the engine's type system how the store's row structs and the pack ids are called and
 * built. Each Describe gives its struct a name that starts with "Game.", sets core::BaseConfig as
 * its base, and then pairs every field's name with a pointer to the member. The names are plain
 * strings, so renaming a member alone leaves the old name in place. A new member stays unknown to
 * the builder until it gets a line here.
 */
#include "game/base/tables/StoreTables.h"

namespace game {

// The parameter has no name because its type alone picks this overload.
std::span<const engine::EnumEntry> EnumNames(ShopPackType)
{
    // The array must be static: the span that is returned only points at it and would dangle if it
    // ended with the call. Apart from None, the numbers come from the enum, so RevenuePack is 1001
    // and RemoveISADPack 1005.
    static constexpr engine::EnumEntry names[] = {{"None", 0},
                                                  {"RevenuePack", int(ShopPackType::RevenuePack)},
                                                  {"StartPack", int(ShopPackType::StartPack)},
                                                  {"RemoveAdsPack", int(ShopPackType::RemoveAdsPack)},
                                                  {"ClosetPack", int(ShopPackType::ClosetPack)},
                                                  {"RemoveISADPack", int(ShopPackType::RemoveISADPack)}};
    return names;
}

void ShopSuitcasesConfig::Describe(engine::TypeBuilder<ShopSuitcasesConfig>& type)
{
    type.Name("Game.ShopSuitcasesConfig").Base<core::BaseConfig>();
    type.Field<&ShopSuitcasesConfig::ID>("ID").Field<&ShopSuitcasesConfig::ProductBGResName>("ProductBGResName");
    type.Field<&ShopSuitcasesConfig::ProductResName>("ProductResName");
    type.Field<&ShopSuitcasesConfig::TitleColor>("TitleColor").Field<&ShopSuitcasesConfig::LangKey>("LangKey");
    type.Field<&ShopSuitcasesConfig::DesLangKey>("DesLangKey");
    type.Field<&ShopSuitcasesConfig::DiamondConsumeNum>("DiamondConsumeNum");
}

// PackName, both prices and Discount are plain strings here, while LimitedTimePackConfig has Lang
// members for its name and prices.
void ShopSpecialsConfig::Describe(engine::TypeBuilder<ShopSpecialsConfig>& type)
{
    type.Name("Game.ShopSpecialsConfig").Base<core::BaseConfig>();
    type.Field<&ShopSpecialsConfig::ID>("ID").Field<&ShopSpecialsConfig::ItemResPath>("ItemResPath");
    type.Field<&ShopSpecialsConfig::ProductKey>("ProductKey").Field<&ShopSpecialsConfig::PackContent>("PackContent");
    type.Field<&ShopSpecialsConfig::PackName>("PackName").Field<&ShopSpecialsConfig::PackPrice>("PackPrice");
    type.Field<&ShopSpecialsConfig::PackPriceBefore>("PackPriceBefore");
    type.Field<&ShopSpecialsConfig::Discount>("Discount");
}

// EarnsRate is a float, whereas EarnsTime is a whole number that CheckBoosters compares with the
// seconds in SettingConfig.
void ShopBoostersConfig::Describe(engine::TypeBuilder<ShopBoostersConfig>& type)
{
    type.Name("Game.ShopBoostersConfig").Base<core::BaseConfig>();
    type.Field<&ShopBoostersConfig::ID>("ID").Field<&ShopBoostersConfig::ProductResName>("ProductResName");
    type.Field<&ShopBoostersConfig::LangKey>("LangKey").Field<&ShopBoostersConfig::Type>("Type");
    type.Field<&ShopBoostersConfig::EarnsRate>("EarnsRate").Field<&ShopBoostersConfig::EarnsTime>("EarnsTime");
    type.Field<&ShopBoostersConfig::DiamondConsumeNum>("DiamondConsumeNum");
}

// ProductPriceInfo is a list of numbers. Its first entry must differ from row to row, as CheckGems
// demands.
void ShopGemsConfig::Describe(engine::TypeBuilder<ShopGemsConfig>& type)
{
    type.Name("Game.ShopGemsConfig").Base<core::BaseConfig>();
    type.Field<&ShopGemsConfig::ID>("ID").Field<&ShopGemsConfig::ProductResName>("ProductResName");
    type.Field<&ShopGemsConfig::LangKey>("LangKey").Field<&ShopGemsConfig::ProductKey>("ProductKey");
    type.Field<&ShopGemsConfig::ProductPriceInfo>("ProductPriceInfo");
    type.Field<&ShopGemsConfig::ProductPrice>("ProductPrice");
}

// The id is written "id" here and in ShopGamekeyConfig, but "ID" in the other tables. UniqueID
// hides the difference from code that needs only the number.
void LimitedTimePackConfig::Describe(engine::TypeBuilder<LimitedTimePackConfig>& type)
{
    type.Name("Game.LimitedTimePackConfig").Base<core::BaseConfig>();
    type.Field<&LimitedTimePackConfig::id>("id").Field<&LimitedTimePackConfig::GameKey>("GameKey");
    type.Field<&LimitedTimePackConfig::PackContent>("PackContent").Field<&LimitedTimePackConfig::PackName>("PackName");
    type.Field<&LimitedTimePackConfig::BeforePrice>("BeforePrice").Field<&LimitedTimePackConfig::Price>("Price");
    type.Field<&LimitedTimePackConfig::Discount>("Discount").Field<&LimitedTimePackConfig::Level>("Level");
    type.Field<&LimitedTimePackConfig::StartTime>("StartTime").Field<&LimitedTimePackConfig::EndTime>("EndTime");
}

// GameKey is what the product keys of the other tables have to match, character by character.
void ShopGamekeyConfig::Describe(engine::TypeBuilder<ShopGamekeyConfig>& type)
{
    type.Name("Game.ShopGamekeyConfig").Base<core::BaseConfig>();
    type.Field<&ShopGamekeyConfig::id>("id").Field<&ShopGamekeyConfig::GameKey>("GameKey");
}

void PropsTypeConfig::Describe(engine::TypeBuilder<PropsTypeConfig>& type)
{
    type.Name("Game.PropsTypeConfig").Base<core::BaseConfig>();
    type.Field<&PropsTypeConfig::ID>("ID").Field<&PropsTypeConfig::IconResPath>("IconResPath");
}

}  // namespace game
