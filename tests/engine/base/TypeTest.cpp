/*
 * Checks how types describe themselves at run time. Describe fills a TypeBuilder, TypeOf hands out
 * the finished Type, and through it fields are found by name, reached inside an object and copied.
 * Enums get their texts from EnumNames, also when a value joins several flags.
 */
#include "engine/base/Type.h"

#include <gmock/gmock.h>

#include "engine/QuietLog.h"
#include "engine/base/Ref.h"

namespace engine {
namespace {

enum class Mood { Calm = 0, Hungry = 1, Sleepy = 2 };
std::span<const EnumEntry> EnumNames(Mood)
{
    static constexpr EnumEntry names[] = {{"Calm", 0}, {"Hungry", 1}, {"Sleepy", 2}};
    return names;
}

struct Named {
    int padding = 0;
    std::string name;
    static void Describe(TypeBuilder<Named>& type)
    {
        type.Name("Test.Named").Field<&Named::name>("name").Unstored<&Named::padding>("padding");
    }
};
// Named is the second base, so its part need not begin where the Cat does; finding name through a
// Cat pointer has to allow for that shift.
struct Cat : Tracked, Named {
    Mood mood = Mood::Calm;
    std::vector<std::string> toys;
    Ref<Cat> friendCat;
    static void Describe(TypeBuilder<Cat>& type)
    {
        type.Name("Test.Animals.Cat").Base<Named>().Field<&Cat::mood>("mood").Field<&Cat::toys>("toys");
        type.Unstored<&Cat::friendCat>("friend");
    }
};

TEST(Type, FieldsOfABaseAreFoundInTheDerivedObject)
{
    Cat cat;
    cat.name = "Mia";
    const Type& type = TypeOf<Cat>();
    EXPECT_EQ(type.LastNamespace(), "Animals");
    EXPECT_TRUE(type.Is(TypeOf<Named>()));
    EXPECT_EQ(type.Fields().front().name, "name");
    EXPECT_EQ(*static_cast<std::string*>(type.FindField("name")->In(&cat)), "Mia");

    Cat copy;
    type.CopyFields(&copy, &cat);
    EXPECT_EQ(copy.name, "Mia");
}

TEST(Type, AFieldThatWasForgottenIsAnError)
{
    // Describe mentions prices neither as a field nor as Unstored, and TypeOf logs one error for
    // it. Named declares its padding Unstored and passes.
    struct Toy {
        std::optional<std::string> name;
        std::vector<int> prices;
        bool squeaks = false;
        static void Describe(TypeBuilder<Toy>& type)
        {
            type.Name("Test.Toy").Field<&Toy::name>("name").Field<&Toy::squeaks>("squeaks");
        }
    };
    const QuietLog quiet;
    const int before = Log::ErrorCount();
    TypeOf<Named>();
    EXPECT_EQ(Log::ErrorCount(), before);
    TypeOf<Toy>();
    EXPECT_EQ(Log::ErrorCount(), before + 1);
}

TEST(Type, FlagsAreJoinedAndReadBack)
{
    // 3 is 1 | 2 and has no name of its own, so its flags are listed; 8 contains no named flag and
    // stays a number.
    EXPECT_EQ(EnumName(static_cast<Mood>(3)), "Hungry, Sleepy");
    EXPECT_EQ(ParseEnum<Mood>("Hungry, Sleepy"), static_cast<Mood>(3));
    EXPECT_EQ(ParseEnum<Mood>("Angry"), std::nullopt);
    EXPECT_EQ(EnumName(static_cast<Mood>(8)), "8");
}

}  // namespace
}  // namespace engine
