#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Value.h"

namespace engine {

/// What an answer from outside says, by key, in its order. Texts are `std::string`, numbers without a point
/// `std::int64_t`, others `double`; lists are `PayloadList`, objects are payloads again, null is none.
using Payload = OrderedMap<std::string, Value>;
using PayloadList = std::vector<Value>;

/// Empty for a text that is no whole JSON object.
Payload ReadPayload(std::string_view json);
/// The objects of a JSON array; its other elements are left out. None for a text that is no whole JSON array.
std::optional<std::vector<Payload>> ReadPayloads(std::string_view json);

std::string ToText(const Payload& payload, std::string_view format = {});      ///< as JSON
std::string ToText(const PayloadList& payload, std::string_view format = {});  ///< as JSON

}  // namespace engine
