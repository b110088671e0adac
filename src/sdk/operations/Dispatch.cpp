/*
 * Gives the operations in Operations.inc their bodies, and builds the table that runs them by name
 * from texts. A call goes from the generated method to Dispatch, which adds the log line, and on
 * to Ask, which picks the type's default, the other platform's object or CallJava. The list is
 * included twice, each time with another meaning of SDK_OPERATION, so one entry yields both a
 * method and a table row.
 */
#include "core/settings/AppSetting.h"
#include "engine/base/Value.h"
#include "sdk/AdsManager.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/VorqSDKManager.h"
#include "sdk/operations/Operation.h"

// The road of every operation: nobody, another platform's services, or one call to Java.

namespace sdk {
namespace {

template <class Result, class Other, class... Arguments>
Result Ask(const Operation& operation, const Other& other, const Arguments&... arguments)
{
    // The order counts: the ignore switch wins over the other platform, and that platform's object
    // over Java.
    if (core::AppSetting::IsIgnoreSDK) return Result();
    if (ISDK* sdk = core::AppSetting::IsXYXNativeMode() ? VorqSDKManager::OtherPlatformSdk() : nullptr)
        return other(*sdk);
    // Flags alone are no class: a road of just Told is 32, and 32 & 15 is 0, which is None.
    if (operation.JavaClass() == None) return Result();
    return CallJava<Result>(operation, arguments...);
}

template <class Result, class Other, class... Arguments>
Result Dispatch(const Operation& operation, const Other& other, const Arguments&... arguments)
{
    const bool told = operation.road & Told && core::CLog::IsShowLog();
    if constexpr (std::is_void_v<Result>) {
        Ask<void>(operation, other, arguments...);
        if (told) operation.LogAlways({Shown(arguments)...}, nullptr);
    } else {
        const Result result = Ask<Result>(operation, other, arguments...);
        const std::string text = told ? Shown(result) : "";
        if (told) operation.LogAlways({Shown(arguments)...}, &text);
        return result;
    }
}

// Turns one text into a parameter's type. A list type gets the whole text as its single element,
// so "1,2" for Texts is one entry and not two.
template <class T>
T Read(const std::string& text)
{
    const engine::Value value(text);
    if constexpr (std::is_same_v<T, bool>)
        return value.ToBool();
    else if constexpr (std::is_integral_v<T>)
        return static_cast<T>(value.ToLong());
    else if constexpr (std::is_same_v<T, float>)
        return value.ToFloat();
    else if constexpr (std::is_same_v<T, Text>)
        return text;
    else
        return {Read<typename T::value_type>(text)};  // a list of one
}

template <class Result, class... Parameters>
std::string RunWithTexts(Result (*operation)(Parameters...), const Texts& texts)
{
    return [&]<std::size_t... I>(std::index_sequence<I...>) -> std::string {
        if constexpr (std::is_void_v<Result>)
            return operation(Read<std::remove_cvref_t<Parameters>>(texts.at(I))...), "";
        else
            return Shown(operation(Read<std::remove_cvref_t<Parameters>>(texts.at(I))...));
    }(std::index_sequence_for<Parameters...>());
}

template <class Result, class... Parameters>
constexpr std::size_t CountOf(Result (*)(Parameters...))
{
    return sizeof...(Parameters);
}

}  // namespace

// The lambda names the ISDK method of the same name and runs only if Ask chooses that way.
#define SDK_OPERATION(Manager, road, result, name, ...)                                                     \
    result Manager::name(SDK_PARAMETERS(__VA_ARGS__))                                                       \
    {                                                                                                       \
        static constexpr Operation operation{#name, SDK_TEXT(SDK_NAMES(__VA_ARGS__)), road, Manager::kTag}; \
        const auto other = [&](ISDK& sdk) { return sdk.name(SDK_NAMES(__VA_ARGS__)); };                     \
        return Dispatch<result>(operation, other SDK_MORE_NAMES(__VA_ARGS__));                              \
    }
#include "sdk/operations/Operations.inc"

// The cast spells out the signature, so overloads of one name each find their own function. The
// lambda captures nothing, as it must to become the plain pointer in OperationEntry.
#define SDK_OPERATION(Manager, road, result, name, ...)                                                    \
    {#Manager, #name, CountOf(static_cast<result (*)(SDK_PARAMETERS(__VA_ARGS__))>(&Manager::name)), road, \
     [](const Texts& texts) {                                                                              \
         return RunWithTexts(static_cast<result (*)(SDK_PARAMETERS(__VA_ARGS__))>(&Manager::name), texts); \
     }},
std::span<const OperationEntry> AllOperations()
{
    // Static, because the returned span only points at the array.
    static constexpr OperationEntry all[] = {
#include "sdk/operations/Operations.inc"
    };
    return all;
}

}  // namespace sdk
