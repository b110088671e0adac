#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Type.h"

namespace engine {
namespace detail {

template <class T>
std::string AnyText(const T& value, std::string_view format)
{
    if constexpr (std::is_enum_v<T>)
        return EnumName(value);
    else if constexpr (requires { ToText(value, format); })
        return ToText(value, format);
    else
        return std::string(TypeOf<T>().FullName());
}

/// Containers claim to be comparable whatever they hold.
template <class T>
constexpr bool IsComparable()
{
    if constexpr (requires { typename T::mapped_type; })
        return IsComparable<typename T::mapped_type>();
    else if constexpr (requires { typename T::value_type; })
        return std::is_same_v<T, typename T::value_type> || IsComparable<typename T::value_type>();
    else
        return std::equality_comparable<T>;
}

template <class T>
struct TargetOf {
    using Type = T;
};
template <class T>
struct TargetOf<T*> {
    using Type = T;
};
template <class T>
struct TargetOf<Ref<T>> {
    using Type = T;
};

/// Whether T points to an object that tells when it is gone.
template <class T>
constexpr bool PointsToTracked()
{
    if constexpr (IsRef<T>::value)
        return true;
    else if constexpr (std::is_pointer_v<T> && std::is_class_v<typename TargetOf<T>::Type>)
        return std::is_base_of_v<Tracked, typename TargetOf<T>::Type>;
    else
        return false;
}

}  // namespace detail

/// A box for anything or nothing: what messages, modules and windows are given.
///
///     Value gold = 5;
///     gold.Is<int>(), gold.Get<int>()      of exactly this type; `Get` throws otherwise
///     gold.ToFloat(), gold.ToText("D3")    converted
///
/// Tracked objects, given as pointer or `Ref`, read as none once they are gone, and answer to their class and all its
/// bases: `Get<ShopRole*>()`. Small contents need no memory of their own; large ones are shared between the copies.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, Value>)
    Value(T&& value)
    {
        Put<std::decay_t<T>>(std::forward<T>(value));
    }
    Value(const Value& other);
    Value(Value&& other) noexcept { Take(other); }
    Value& operator=(Value other) noexcept
    {
        Clear();
        Take(other);
        return *this;
    }
    ~Value() { Clear(); }

    /// Whether there is anything inside; an object that is gone is nothing.
    bool HasValue() const;

    template <class T>
    bool Is() const
    {
        if constexpr (detail::PointsToTracked<T>())
            return dynamic_cast<typename detail::TargetOf<T>::Type*>(Object()) != nullptr;
        else
            return kind == &kKind<T>;
    }

    /// The content. For an object that is gone, and for none, a pointer or `Ref` is none too.
    template <class T>
    decltype(auto) Get() const
    {
        if constexpr (detail::PointsToTracked<T>()) {
            if (HasValue() && !Is<T>()) ThrowWrongType(NameOf<T>());
            return T(dynamic_cast<typename detail::TargetOf<T>::Type*>(Object()));
        } else {
            if (!Is<T>()) ThrowWrongType(NameOf<T>());
            return Content<T>(room);
        }
    }

    // Numbers, truth values and enums count as numbers, texts are read, none is 0. Anything else throws, and so does a
    // number that doesn't fit.
    std::int32_t ToInt() const;   ///< halves go to the even number
    std::int64_t ToLong() const;  ///< halves go to the even number
    float ToFloat() const { return static_cast<float>(ToDouble()); }
    double ToDouble() const;
    bool ToBool() const;

    /// "True", "3.5", the name of an enum's value, "null".
    std::string ToText(std::string_view format = {}) const;

    friend bool operator==(const Value& a, const Value& b);

private:
    struct Number {
        bool isWhole = true;
        std::int64_t whole = 0;  ///< only if it is whole
        double real = 0;
    };
    /// What the box knows of its content's type. The functions are given the room.
    struct Kind {
        std::string_view name;
        void (*copy)(std::byte* to, const std::byte* from);
        void (*move)(std::byte* to, std::byte* from);  ///< leaves nothing behind
        void (*destroy)(std::byte*);
        std::string (*text)(const std::byte*, std::string_view format);
        Number (*number)(const std::byte*);                     ///< null for what is no number
        bool (*equal)(const std::byte* a, const std::byte* b);  ///< null for what can't be compared
    };
    static constexpr std::size_t kRoom = sizeof(std::string);

    template <class T>
    static constexpr bool kFits =
        sizeof(T) <= kRoom && alignof(T) <= alignof(std::max_align_t) && std::is_nothrow_move_constructible_v<T>;
    template <class T>
    using Stored = std::conditional_t<kFits<T>, T, std::shared_ptr<const T>>;

    template <class T>
    static const T& Content(const std::byte* room)
    {
        const auto& stored = *reinterpret_cast<const Stored<T>*>(room);
        if constexpr (kFits<T>)
            return stored;
        else
            return *stored;
    }

    template <class T>
    static constexpr std::string_view NameOf()
    {
        std::string_view name = __PRETTY_FUNCTION__;
        name.remove_prefix(name.find("T = ") + 4);
        return name.substr(0, name.size() - 1);
    }

    template <class T>
    static constexpr Kind MakeKind()
    {
        using Held = Stored<T>;
        Kind kind{};
        kind.name = NameOf<T>();
        kind.copy = [](std::byte* to, const std::byte* from) { new (to) Held(*reinterpret_cast<const Held*>(from)); };
        kind.move = [](std::byte* to, std::byte* from) {
            auto& held = *reinterpret_cast<Held*>(from);
            new (to) Held(std::move(held));
            held.~Held();
        };
        kind.destroy = [](std::byte* room) { reinterpret_cast<Held*>(room)->~Held(); };
        kind.text = [](const std::byte* room, std::string_view format) {
            return detail::AnyText(Content<T>(room), format);
        };
        if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            kind.number = [](const std::byte* room) {
                const auto whole = static_cast<std::int64_t>(Content<T>(room));
                return Number{true, whole, static_cast<double>(whole)};
            };
        if constexpr (std::is_floating_point_v<T>)
            kind.number = [](const std::byte* room) { return Number{false, 0, static_cast<double>(Content<T>(room))}; };
        if constexpr (detail::IsComparable<T>())
            kind.equal = [](const std::byte* a, const std::byte* b) -> bool { return Content<T>(a) == Content<T>(b); };
        return kind;
    }
    template <class T>
    static constexpr Kind kKind = MakeKind<T>();

    template <class T, class From>
    void Put(From&& value)
    {
        if constexpr (std::is_same_v<T, const char*> || std::is_same_v<T, char*>) {
            if (value) Put<std::string>(value);
        } else if constexpr (std::is_same_v<T, std::string_view>) {
            Put<std::string>(value);
        } else if constexpr (detail::IsRef<T>::value) {
            PutObject(dynamic_cast<const Tracked*>(value.Get()));
        } else if constexpr (detail::PointsToTracked<T>()) {
            PutObject(value);
        } else {
            if constexpr (kFits<T>)
                new (room) T(std::forward<From>(value));
            else
                new (room) Stored<T>(std::make_shared<const T>(std::forward<From>(value)));
            kind = &kKind<T>;
        }
    }
    void PutObject(const Tracked* object);
    Tracked* Object() const;
    void Take(Value& other) noexcept;
    void Clear() noexcept;
    Number ToNumber() const;
    [[noreturn]] void ThrowWrongType(std::string_view wanted) const;

    alignas(std::max_align_t) std::byte room[kRoom];
    const Kind* kind = nullptr;
};

inline std::string ToText(const Value& value, std::string_view format = {}) { return value.ToText(format); }

}  // namespace engine

/// So that the rows of a table can stand under whatever their key is.
template <>
struct std::hash<engine::Value> {
    std::size_t operator()(const engine::Value& value) const { return std::hash<std::string>()(value.ToText()); }
};
