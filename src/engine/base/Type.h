#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/Ref.h"

namespace engine {

// What the program knows of its classes at run time. A class describes itself once:
//
//     struct FoodConfig : BaseConfig {
//         std::string Name;
//         std::vector<int> Prices;
//         static void Describe(TypeBuilder<FoodConfig>& type)
//         {
//             type.Name("Game.FoodConfig").Base<BaseConfig>().Field<&FoodConfig::Name>("Name")
//                 .Field<&FoodConfig::Prices>("Prices");
//         }
//     };
//
// Reading, writing, copying, templates, the packer's check and the debug console all follow this one list.

class Type;
class Asset;
struct ValueType;

enum class ValueKind {
    Bool,
    Byte,
    Int32,
    UInt32,
    Int64,
    Float,
    Double,
    Text,
    Enum,
    Vector2,
    Vector3,
    Vector4,
    Rotation,
    Record,     ///< a described class, held by value
    List,       ///< std::vector
    Map,        ///< a map with text keys
    Optional,   ///< std::optional: may be absent, which is not the same as empty
    Reference,  ///< Ref<T>: a scene object or component, named by its path in a template
    Asset,      ///< std::shared_ptr<T>: an asset, named as code names it; of other classes only copied
    Custom,     ///< converts itself to and from text; see `CustomText`
};

struct EnumEntry {
    std::string_view name;
    std::int64_t value;
};

/// How the program handles a value of one C++ type without knowing the type.
struct ValueType {
    ValueKind kind;
    std::size_t size;
    void (*copy)(void* to, const void* from);
    const Type* (*type)() = nullptr;                    ///< Record, Reference, Asset
    const ValueType* (*element)() = nullptr;            ///< List, Map, Optional
    std::span<const EnumEntry> (*entries)() = nullptr;  ///< Enum: empty if it is `Numbered`
    std::int64_t (*getEnum)(const void*) = nullptr;
    void (*setEnum)(void*, std::int64_t) = nullptr;

    std::size_t (*count)(const void*) = nullptr;             ///< List, Map, Optional (0 or 1)
    void* (*item)(void*, std::size_t) = nullptr;             ///< List, Optional
    void* (*append)(void*) = nullptr;                        ///< List, Optional: a new default element
    void (*clear)(void*) = nullptr;                          ///< List, Map, Optional
    void* (*insert)(void*, std::string_view key) = nullptr;  ///< Map: the element of this key
    void (*visit)(const void*, void* context,
                  void (*each)(void* context, std::string_view key, const void* value)) = nullptr;  ///< Map

    Tracked* (*getReference)(const void*) = nullptr;                   ///< Reference
    bool (*setReference)(void*, Tracked*) = nullptr;                   ///< Reference: false if it is of another class
    std::shared_ptr<Asset> (*getAsset)(const void*) = nullptr;         ///< Asset
    bool (*setAsset)(void*, const std::shared_ptr<Asset>&) = nullptr;  ///< Asset: false if it is of another class

    std::string (*toText)(const void*) = nullptr;         ///< Custom
    bool (*fromText)(void*, std::string_view) = nullptr;  ///< Custom
};

template <class T>
const ValueType* ValueTypeOf();

struct Field {
    std::string_view name;
    const ValueType* type;
    std::size_t offset;
    bool stored = true;

    void* In(void* object) const { return static_cast<std::byte*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const std::byte*>(object) + offset; }
};

class Type {
public:
    std::string_view FullName() const { return fullName; }                ///< "Game.Shop.ShopUI"
    std::string_view Name() const { return Last(fullName); }              ///< "ShopUI"
    std::string_view Namespace() const;                                   ///< "Game.Shop"
    std::string_view LastNamespace() const { return Last(Namespace()); }  ///< "Shop"
    std::string_view Module() const { return module; }                    ///< the folder of its layer: "engine", "game"
    std::size_t Size() const { return size; }                             ///< of one object, in bytes

    const Type* Base() const { return base; }
    bool Is(const Type& other) const;                ///< this very type or derived from it
    std::uint32_t Traits() const { return traits; }  ///< bits that the class's base family gives a meaning to

    /// All fields, those of the base first, in the order of their declaration.
    std::span<const Field> Fields() const { return fields; }
    const Field* FindField(std::string_view name) const;

    /// A new object, if it is of this family: `Create<Component>()`. None of a class that can't be made by itself.
    template <class T>
    std::unique_ptr<T> Create() const;

    /// Copies every field, whole trees included. Both objects are of this type.
    void CopyFields(void* to, const void* from) const;

private:
    template <class T>
    friend class TypeBuilder;
    template <class T>
    friend const Type& TypeOf();
    static std::string_view Last(std::string_view dotted) { return dotted.substr(dotted.rfind('.') + 1); }
    void CheckFields(std::size_t count) const;

    std::string_view fullName;
    std::string_view module;
    std::size_t size = 0;
    const Type* base = nullptr;
    std::vector<Field> fields;
    std::uint32_t traits = 0;
    Tracked* (*create)() = nullptr;
};

template <class T>
class TypeBuilder {
public:
    explicit TypeBuilder(Type& type) : type(type) {}

    TypeBuilder& Name(std::string_view fullName) { return type.fullName = fullName, *this; }
    TypeBuilder& Module(std::string_view layer) { return type.module = layer, *this; }

    template <class B>
    TypeBuilder& Base();

    /// A field under the name that files use.
    template <auto Member>
    TypeBuilder& Field(std::string_view name)
    {
        using Value = std::remove_cvref_t<decltype(std::declval<T&>().*Member)>;
        type.fields.push_back({name, ValueTypeOf<Value>(), OffsetOf(Member), true});
        return *this;
    }
    /// A field that is copied but never written to a file.
    template <auto Member>
    TypeBuilder& Unstored(std::string_view name)
    {
        Field<Member>(name);
        type.fields.back().stored = false;
        return *this;
    }

private:
    static constexpr std::uintptr_t kAnywhere = 1 << 16;
    template <class Member>
    static std::size_t OffsetOf(Member member)
    {
        auto* object = reinterpret_cast<T*>(kAnywhere);  // never read: only the distance counts
        return reinterpret_cast<std::uintptr_t>(&(object->*member)) - kAnywhere;
    }
    Type& type;
};

namespace detail {

template <class T>
std::string_view NameInCode()
{
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("T = ") + 4);
    return name.substr(0, name.find_first_of(";]"));
}

/// Stands for a value of whatever type is wanted.
struct Anything {
    template <class T>
    operator T() const;
};

/// Of a plain class, with one for its base.
template <class T, class... Found>
constexpr std::size_t CountFields()
{
    if constexpr (requires { T{Found()..., Anything()}; })
        return CountFields<T, Found..., Anything>();
    else
        return sizeof...(Found);
}

}  // namespace detail

/// Every type answers here; one that doesn't describe itself has a name for logs and nothing else.
template <class T>
const Type& TypeOf()
{
    static const Type* const type = [] {
        static Type built;
        built.fullName = detail::NameInCode<T>();
        built.module = built.fullName.substr(0, built.fullName.find("::"));  // a layer's folder is its namespace
        built.size = sizeof(T);
        if constexpr (std::is_base_of_v<Tracked, T> && std::is_default_constructible_v<T>)
            built.create = []() -> Tracked* { return new T(); };
        if constexpr (requires(TypeBuilder<T>& builder) { T::Describe(builder); }) {
            TypeBuilder<T> builder(built);
            T::Describe(builder);
            if constexpr (std::is_aggregate_v<T>) built.CheckFields(detail::CountFields<T>());
        }
        if constexpr (requires { T::template TraitsOf<T>(); }) built.traits = T::template TraitsOf<T>();
        return &built;
    }();
    return *type;
}

template <class T>
std::unique_ptr<T> Type::Create() const
{
    std::unique_ptr<Tracked> made(create ? create() : nullptr);
    T* fits = dynamic_cast<T*>(made.get());
    if (fits) made.release();
    return std::unique_ptr<T>(fits);
}

template <class T>
template <class B>
TypeBuilder<T>& TypeBuilder<T>::Base()
{
    static_assert(std::is_base_of_v<B, T>);
    const Type& base = TypeOf<B>();
    const auto shift = reinterpret_cast<std::uintptr_t>(static_cast<B*>(reinterpret_cast<T*>(kAnywhere))) - kAnywhere;
    type.base = &base;
    for (engine::Field field : base.Fields()) {
        field.offset += shift;
        type.fields.push_back(field);
    }
    return *this;
}

// --- enums -----------------------------------------------------------------------------------------------------

using Numbered = std::span<const EnumEntry>;

/// Names for the values of an enum stand next to it, as an overload that is found by its argument:
///
///     std::span<const engine::EnumEntry> EnumNames(RoleState);       { static constexpr EnumEntry names[] = {…}; … }
///     constexpr engine::Numbered EnumNames(UITipType) { return {}; }    no names: it shows as a number
template <class E>
std::span<const EnumEntry> EnumEntries()
{
    constexpr bool kIsDeclared = requires { EnumNames(E{}); };
    static_assert(kIsDeclared, "Declare EnumNames beside this enum, or include the header that does.");
    if constexpr (kIsDeclared) return EnumNames(E{});
}

/// The value's name; for flags without a name of their own the names of their bits, joined by ", "; else the number.
std::string EnumText(std::span<const EnumEntry> entries, std::int64_t value);
std::optional<std::int64_t> EnumValue(std::span<const EnumEntry> entries, std::string_view text);

template <class E>
std::string EnumName(E value)
{
    return EnumText(EnumEntries<E>(), static_cast<std::int64_t>(value));
}
template <class E>
std::optional<E> ParseEnum(std::string_view text)
{
    const auto value = EnumValue(EnumEntries<E>(), text);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// --- value types -----------------------------------------------------------------------------------------------

/// Specialise for a type that files hold as one text, such as money.
template <class T>
struct CustomText;  // static std::string Write(const T&); static bool Read(T&, std::string_view);

namespace detail {

template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};
template <class T>
concept IsMap = requires { typename T::mapped_type; } && std::is_same_v<typename T::key_type, std::string>;
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {};
template <class T>
struct IsAsset : std::false_type {};
template <class T>
struct IsAsset<std::shared_ptr<T>> : std::true_type {};

template <class T>
ValueType MakeValueType()
{
    ValueType type{};
    type.size = sizeof(T);
    type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    const auto plain = [&](ValueKind kind) { return type.kind = kind, type; };

    if constexpr (std::is_same_v<T, bool>)
        return plain(ValueKind::Bool);
    else if constexpr (std::is_same_v<T, std::uint8_t>)
        return plain(ValueKind::Byte);
    else if constexpr (std::is_same_v<T, std::int32_t>)
        return plain(ValueKind::Int32);
    else if constexpr (std::is_same_v<T, std::uint32_t>)
        return plain(ValueKind::UInt32);
    else if constexpr (std::is_integral_v<T> && sizeof(T) == 8)
        return plain(ValueKind::Int64);
    else if constexpr (std::is_same_v<T, float>)
        return plain(ValueKind::Float);
    else if constexpr (std::is_same_v<T, double>)
        return plain(ValueKind::Double);
    else if constexpr (std::is_same_v<T, std::string>)
        return plain(ValueKind::Text);
    else if constexpr (std::is_same_v<T, glm::vec2>)
        return plain(ValueKind::Vector2);
    else if constexpr (std::is_same_v<T, glm::vec3>)
        return plain(ValueKind::Vector3);
    else if constexpr (std::is_same_v<T, glm::vec4>)
        return plain(ValueKind::Vector4);
    else if constexpr (std::is_same_v<T, glm::quat>)
        return plain(ValueKind::Rotation);
    else if constexpr (std::is_enum_v<T>) {
        type.entries = &EnumEntries<T>;
        type.getEnum = [](const void* value) { return static_cast<std::int64_t>(*static_cast<const T*>(value)); };
        type.setEnum = [](void* value, std::int64_t number) { *static_cast<T*>(value) = static_cast<T>(number); };
        return plain(ValueKind::Enum);
    } else if constexpr (IsVector<T>::value) {
        using Element = typename T::value_type;
        static_assert(!std::is_same_v<Element, bool>, "has no addressable elements; use std::vector<int>");
        type.element = &ValueTypeOf<Element>;
        type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        type.item = [](void* list, std::size_t i) -> void* { return &(*static_cast<T*>(list))[i]; };
        type.append = [](void* list) -> void* { return &static_cast<T*>(list)->emplace_back(); };
        type.clear = [](void* list) { static_cast<T*>(list)->clear(); };
        return plain(ValueKind::List);
    } else if constexpr (IsMap<T>) {
        type.element = &ValueTypeOf<typename T::mapped_type>;
        type.count = [](const void* map) { return static_cast<const T*>(map)->size(); };
        type.insert = [](void* map, std::string_view key) -> void* {
            return &(*static_cast<T*>(map))[std::string(key)];
        };
        type.clear = [](void* map) { static_cast<T*>(map)->clear(); };
        type.visit = [](const void* map, void* context, void (*each)(void*, std::string_view, const void*)) {
            for (const auto& [key, value] : *static_cast<const T*>(map)) each(context, key, &value);
        };
        return plain(ValueKind::Map);
    } else if constexpr (IsOptional<T>::value) {
        type.element = &ValueTypeOf<typename T::value_type>;
        type.count = [](const void* value) -> std::size_t { return static_cast<const T*>(value)->has_value(); };
        type.item = [](void* value, std::size_t) -> void* { return &**static_cast<T*>(value); };
        type.append = [](void* value) -> void* { return &static_cast<T*>(value)->emplace(); };
        type.clear = [](void* value) { static_cast<T*>(value)->reset(); };
        return plain(ValueKind::Optional);
    } else if constexpr (IsRef<T>::value) {
        using Target = std::remove_pointer_t<decltype(std::declval<T>().Get())>;
        type.type = []() { return &TypeOf<Target>(); };
        type.getReference = [](const void* value) -> Tracked* {
            return dynamic_cast<Tracked*>(static_cast<const T*>(value)->Get());
        };
        type.setReference = [](void* value, Tracked* object) {
            auto* target = dynamic_cast<Target*>(object);
            *static_cast<T*>(value) = target;
            return target != nullptr || object == nullptr;
        };
        return plain(ValueKind::Reference);
    } else if constexpr (IsAsset<T>::value) {
        using Target = typename T::element_type;
        type.type = []() { return &TypeOf<Target>(); };
        if constexpr (std::is_base_of_v<Asset, Target>) {
            type.getAsset = [](const void* value) {
                return std::static_pointer_cast<Asset>(*static_cast<const T*>(value));
            };
            type.setAsset = [](void* value, const std::shared_ptr<Asset>& asset) {
                auto target = std::dynamic_pointer_cast<Target>(asset);
                const bool fits = target || !asset;
                *static_cast<T*>(value) = std::move(target);
                return fits;
            };
        }
        return plain(ValueKind::Asset);
    } else if constexpr (requires(const T& value) { CustomText<T>::Write(value); }) {
        type.toText = [](const void* value) { return CustomText<T>::Write(*static_cast<const T*>(value)); };
        type.fromText = [](void* value, std::string_view text) {
            return CustomText<T>::Read(*static_cast<T*>(value), text);
        };
        return plain(ValueKind::Custom);
    } else {
        type.type = []() { return &TypeOf<T>(); };
        return plain(ValueKind::Record);
    }
}

}  // namespace detail

template <class T>
const ValueType* ValueTypeOf()
{
    static const ValueType type = detail::MakeValueType<T>();
    return &type;
}

// --- finding by name -------------------------------------------------------------------------------------------

/// The classes of one kind that can be found by name. Each layer adds its own from one visible list.
class TypeTable {
public:
    template <class... T>
    void Add()
    {
        (Add(TypeOf<T>()), ...);
    }
    void Add(const Type& type);
    /// By full name, else by short name; null if there is none.
    const Type* Find(std::string_view name) const;
    std::span<const Type* const> All() const { return types; }

private:
    std::vector<const Type*> types;
};

}  // namespace engine
