#pragma once

#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

namespace sdk {

// The types that "Operations.inc" speaks of. An absent text is the empty one.
using Text = std::string;
using Long = std::int64_t;
using Ints = std::vector<std::int32_t>;
using Texts = std::vector<std::string>;

template <class T>
using Parameter = std::conditional_t<std::is_scalar_v<T>, T, const T&>;

}  // namespace sdk

// What becomes of the parameters `(Text, title)(int, id)`:
//
//     SDK_PARAMETERS    Parameter<Text> title, Parameter<int> id
//     SDK_NAMES         title, id
//     SDK_MORE_NAMES    , title, id
//
// Each pair calls the next word, in turns, since no macro calls itself; the last one ends in nothing.
#define SDK_PARAMETERS(...) SDK_END(SDK_FIRST_PARAMETER __VA_ARGS__)
#define SDK_FIRST_PARAMETER(type, name) Parameter<type> name SDK_PARAMETER_A
#define SDK_PARAMETER_A(type, name) , Parameter<type> name SDK_PARAMETER_B
#define SDK_PARAMETER_B(type, name) , Parameter<type> name SDK_PARAMETER_A
#define SDK_NAMES(...) SDK_END(SDK_FIRST_NAME __VA_ARGS__)
#define SDK_FIRST_NAME(type, name) name SDK_NAME_A
#define SDK_MORE_NAMES(...) SDK_END(SDK_NAME_A __VA_ARGS__)
#define SDK_NAME_A(type, name) , name SDK_NAME_B
#define SDK_NAME_B(type, name) , name SDK_NAME_A

#define SDK_END(...) SDK_END_HERE(__VA_ARGS__)
#define SDK_END_HERE(...) __VA_ARGS__##_END
#define SDK_FIRST_PARAMETER_END
#define SDK_PARAMETER_A_END
#define SDK_PARAMETER_B_END
#define SDK_FIRST_NAME_END
#define SDK_NAME_A_END
#define SDK_NAME_B_END

#define SDK_TEXT(...) SDK_TEXT_OF(__VA_ARGS__)
#define SDK_TEXT_OF(...) #__VA_ARGS__

/// Declares an operation of a manager.
#define SDK_DECLARE(road, result, name, ...) static result name(SDK_PARAMETERS(__VA_ARGS__));
