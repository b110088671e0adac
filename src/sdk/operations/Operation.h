#pragma once

#include <span>
#include <string>
#include <string_view>

#include <fmt/ranges.h>

#include "core/log/CLog.h"
#include "engine/base/Text.h"
#include "engine/bridge/JavaBridge.h"
#include "sdk/operations/Signatures.h"

namespace sdk {

/// Where an operation leads on Android: to one of the maker's Java classes, or nowhere; and what the log says of it.
enum Road : unsigned {
    None,
    Game,
    Base,
    User,
    Share,
    AdsTemplate,
    Ads,
    FeedView,
    FeedGame,
    Pay,
    JavaClassMask = 15,
    Quiet = 16,     ///< no line for the call to Java
    Told = 32,      ///< a line for each call, also when nobody is asked
    Secret = 64,    ///< lines name the parameters, without any value: accounts, the clipboard
    AsNamed = 128,  ///< the Java method has a capital letter too
};
constexpr Road operator|(Road a, Road b) { return static_cast<Road>(unsigned{a} | unsigned{b}); }

/// What is known of one operation beside its types.
struct Operation {
    std::string_view name;
    std::string_view parameters;  ///< "title, id"
    Road road;
    core::LogTAG tag;

    Road JavaClass() const { return static_cast<Road>(road & JavaClassMask); }
    std::string JavaMethod() const;
    /// The lines of the log. Without a result the last argument is none.
    void LogCall(const Texts& arguments, const std::string* result) const;
    void LogAlways(const Texts& arguments, const std::string* result) const;

private:
    std::string WithNames(const Texts& arguments) const;
};

/// The Java classes of the maker's layer.
class AndroidClass {
public:
    static constexpr std::string_view kCommon = "com.common.game.GameActHelper";
    /// All calls go to the common class while this is on.
    static inline bool useCommonGameActHelper = true;

    static std::string_view Name(Road javaClass);  ///< the maker's own name for it
    static engine::JavaObject Get(Road javaClass)
    {
        return engine::JavaObject(useCommonGameActHelper ? kCommon : Name(javaClass));
    }
};

/// A value in the log.
template <class T>
std::string Shown(const T& value)
{
    if constexpr (std::is_same_v<T, Ints> || std::is_same_v<T, Texts>)
        return fmt::format("{}", fmt::join(value, ","));
    else if constexpr (std::is_same_v<T, Text>)
        return value;
    else
        return engine::ToText(value);
}

/// One call to Java. A failed one is an error in the log and gives the type's default.
template <class Result, class... Arguments>
Result CallJava(const Operation& operation, const Arguments&... arguments)
try {
    const engine::JavaObject helper = AndroidClass::Get(operation.JavaClass());
    const bool logs = core::CLog::IsShowLog() && !(operation.road & Quiet);
    if constexpr (std::is_void_v<Result>) {
        helper.Call(operation.JavaMethod(), arguments...);
        if (logs) operation.LogCall({Shown(arguments)...}, nullptr);
    } else {
        const Result result = helper.Call<Result>(operation.JavaMethod(), arguments...);
        const std::string text = logs ? Shown(result) : "";
        if (logs) operation.LogCall({Shown(arguments)...}, &text);
        return result;
    }
} catch (const engine::JavaError& error) {
    core::CLog::Error(error.what());
    return Result();
}

/// Every operation by name, for testers.
struct OperationEntry {
    std::string_view manager, name;
    std::size_t arguments;
    Road road;
    std::string (*run)(const Texts& arguments);  ///< the answer's text
};
std::span<const OperationEntry> AllOperations();

}  // namespace sdk
