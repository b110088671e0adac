#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Single.h"

namespace engine {

/// A call that the Java side can't answer: no such class, method or field, or none for these types.
class JavaError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class JavaClass;
class JavaObject;

/// What crosses the bridge. Integers keep their width: an int is never taken for a long.
using JavaValue = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, std::string,
                               std::vector<std::int32_t>, std::vector<std::string>, JavaObject>;

/// Something on the Java side that can be called: an object, or a class for its static methods and fields. Copies are
/// the same object.
///
///     JavaObject helper("com.common.game.GameActHelper");
///     const bool shown = helper.Call<bool>("isShowPolicy");
class JavaObject {
public:
    JavaObject() = default;
    /// The class of this full name.
    explicit JavaObject(std::string_view className);
    explicit JavaObject(std::shared_ptr<const JavaClass> standIn) : standIn(std::move(standIn)) {}

    /// The method with this name, these very argument types and this result; `JavaError` if there is none.
    template <class Result = void, class... Arguments>
    Result Call(std::string_view method, const Arguments&... arguments) const;
    template <class T>
    T GetField(std::string_view field) const;

    explicit operator bool() const { return standIn != nullptr; }

private:
    const JavaClass& StandIn() const;
    std::shared_ptr<const JavaClass> standIn;
};

/// A stand-in for a Java class, written in C++:
///
///     JavaBridge::Get().Define("com.common.game.GameActHelper")
///         .Method("isShowPolicy", [] { return true; })
///         .Method("vibrateStatic", [](std::int64_t milliseconds, int level) {…});
class JavaClass {
public:
    explicit JavaClass(std::string name) : name(std::move(name)) {}

    /// Methods of one name differ in the types of their arguments. One with the same types replaces the other.
    template <class F>
    JavaClass& Method(std::string_view method, F function)
    {
        return Method(method, std::function(std::move(function)));
    }
    JavaClass& Field(std::string_view field, JavaValue value);

    JavaValue Call(std::string_view method, std::vector<JavaValue> arguments) const;
    const JavaValue& GetField(std::string_view field) const;
    const std::string& Name() const { return name; }

private:
    using Arguments = std::vector<JavaValue>;
    struct Overload {
        std::vector<std::size_t> types;  // places in `JavaValue`
        std::function<JavaValue(Arguments&)> call;
    };

    template <class Result, class... Parameters>
    JavaClass& Method(std::string_view method, std::function<Result(Parameters...)> function)
    {
        auto call = [function = std::move(function)]<std::size_t... I>(Arguments& arguments,
                                                                       std::index_sequence<I...>) {
            return function(std::get<std::remove_cvref_t<Parameters>>(arguments[I])...);
        };
        Add(method, {{JavaValue(std::remove_cvref_t<Parameters>()).index()...},
                     [call = std::move(call)](Arguments& arguments) -> JavaValue {
                         constexpr std::index_sequence_for<Parameters...> all;
                         if constexpr (std::is_void_v<Result>)
                             return call(arguments, all), JavaValue();
                         else
                             return call(arguments, all);
                     }});
        return *this;
    }
    void Add(std::string_view method, Overload overload);

    std::string name;
    std::multimap<std::string, Overload, std::less<>> methods;
    std::map<std::string, JavaValue, std::less<>> fields;
};

/// The table of the stand-ins.
class JavaBridge : public Single<JavaBridge> {
public:
    /// The class of this name, made at its first mention. Layers fill in the methods that they know.
    JavaClass& Define(std::string_view className);
    std::shared_ptr<const JavaClass> Find(std::string_view className) const;

private:
    std::map<std::string, std::shared_ptr<JavaClass>, std::less<>> classes;
};

namespace detail {

template <class T>
T FromJava(JavaValue value, const JavaClass& from, std::string_view member)
{
    if (T* result = std::get_if<T>(&value)) return std::move(*result);
    throw JavaError(from.Name() + '.' + std::string(member) + " is of another type");
}

}  // namespace detail

template <class Result, class... Arguments>
Result JavaObject::Call(std::string_view method, const Arguments&... arguments) const
{
    const JavaClass& target = StandIn();
    JavaValue result = target.Call(method, {JavaValue(arguments)...});
    if constexpr (!std::is_void_v<Result>) return detail::FromJava<Result>(std::move(result), target, method);
}

template <class T>
T JavaObject::GetField(std::string_view field) const
{
    return detail::FromJava<T>(StandIn().GetField(field), StandIn(), field);
}

}  // namespace engine
