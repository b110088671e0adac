#pragma once

#include <optional>

#include "engine/base/OrderedMap.h"

namespace sdk {

struct ProductData {
    std::string GameKey;      ///< what the game calls it
    std::string productID;    ///< what the shop calls it
    std::string productType;  ///< see `IapDefine`
    std::string GameName;
};

/// All that can be bought: "ProductConfigs.xml", which lies beside the bundles.
struct ProductTable {
    static constexpr const char* kFile = "ProductConfigs.xml";

    std::string productKey;                             ///< goes with questions about subscriptions
    engine::OrderedMap<std::string, ProductData> rows;  ///< by `GameKey`

    /// None for a text that is no XML. Of rows with the same key the first one stays.
    static std::optional<ProductTable> Read(std::string_view xml);
    /// Where several games share a shop, only the running one's products count.
    const ProductData* FindProductById(std::string_view productId) const;
};

}  // namespace sdk
