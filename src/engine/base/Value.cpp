#include "engine/base/Value.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <cmath>
#include <cstdlib>
#include <limits>
#include <typeinfo>

#include "engine/base/FrameworkException.h"

namespace engine {
namespace {

std::string ClassName(const Tracked& object)
{
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : typeid(object).name();
}

}  // namespace

Value::Value(const Value& other) : kind(other.kind)
{
    if (kind) kind->copy(room, other.room);
}

void Value::Take(Value& other) noexcept
{
    kind = std::exchange(other.kind, nullptr);
    if (kind) kind->move(room, other.room);
}

void Value::Clear() noexcept
{
    if (const Kind* old = std::exchange(kind, nullptr)) old->destroy(room);
}

void Value::PutObject(const Tracked* object)
{
    if (!object) return;
    new (room) Ref<Tracked>(const_cast<Tracked*>(object));
    kind = &kKind<Ref<Tracked>>;
}

Tracked* Value::Object() const { return kind == &kKind<Ref<Tracked>> ? Content<Ref<Tracked>>(room).Get() : nullptr; }

bool Value::HasValue() const { return kind && (kind != &kKind<Ref<Tracked>> || Object()); }

void Value::ThrowWrongType(std::string_view wanted) const
{
    const Tracked* object = Object();
    throw FrameworkException(fmt::format("Value '{}' is {}, not {}.", ToText(),
                                         object       ? ClassName(*object)
                                         : HasValue() ? std::string(kind->name)
                                                      : "none",
                                         wanted));
}

Value::Number Value::ToNumber() const
{
    if (!HasValue()) return {};
    if (kind->number) return kind->number(room);
    if (Is<std::string>()) {
        const std::string& text = Get<std::string>();
        if (const auto whole = ParseInteger(text)) return {true, *whole, static_cast<double>(*whole)};
        if (const auto real = ParseNumber(text)) return {false, 0, *real};
    }
    ThrowWrongType("a number");
}

std::int64_t Value::ToLong() const
{
    const Number number = ToNumber();
    if (number.isWhole) return number.whole;
    const double rounded = std::nearbyint(number.real);
    constexpr double kEnd = 9223372036854775808.0;
    if (!(rounded >= -kEnd && rounded < kEnd)) ThrowWrongType("a 64-bit number");
    return static_cast<std::int64_t>(rounded);
}

std::int32_t Value::ToInt() const
{
    const std::int64_t number = ToLong();
    if (number != static_cast<std::int32_t>(number)) ThrowWrongType("a 32-bit number");
    return static_cast<std::int32_t>(number);
}

double Value::ToDouble() const { return ToNumber().real; }

bool Value::ToBool() const
{
    if (Is<std::string>()) {
        const std::string word = ToLower(Trim(Get<std::string>()));
        if (word == "true") return true;
        if (word == "false") return false;
    }
    return ToDouble() != 0;
}

std::string Value::ToText(std::string_view format) const
{
    if (!HasValue()) return "null";
    if (const Tracked* object = Object()) return ClassName(*object);
    return kind->text(room, format);
}

bool operator==(const Value& a, const Value& b)
{
    if (!a.HasValue() || !b.HasValue()) return a.HasValue() == b.HasValue();
    return a.kind == b.kind && a.kind->equal && a.kind->equal(a.room, b.room);
}

}  // namespace engine
