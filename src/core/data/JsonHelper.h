#pragma once

#include <string_view>

#include "core/data/JsonData.h"

namespace core {

/// The parser behind `Json::ToObject`. Throws for what is broken.
class JsonHelper {
public:
    static JsonData::Node GetJsonData(std::string_view text);
    /// False for a text that ends before its outermost bracket closes. The parser takes it as it is.
    static bool IsWhole(std::string_view text);
};

}  // namespace core
