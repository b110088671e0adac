/*
 * Turns the product XML into a table by game key and finds rows by the shop's id. `Read` builds
 * the table in one pass, keeping good rows when others clash. `FindProductById` then searches it,
 * taking the running game into account.
 */
#include "sdk/purchases/ProductTable.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Xml.h"

namespace sdk {

using core::CLog;

std::optional<ProductTable> ProductTable::Read(std::string_view xml)
{
    const auto root = engine::ReadXml(xml);
    if (!root) return std::nullopt;
    ProductTable table;
    // XML with another root gives an empty table, not `nullopt`: callers can tell text that isn't
    // XML from XML without products.
    if (root->name != "Products") return table;
    table.productKey = root->Attribute("ProductKey");
    // Only a warning, because products other than subscriptions don't need the key.
    if (!root->attributes.Contains("ProductKey")) CLog::Warning("未找到订阅商品的查询ProductKey");
    for (const engine::XmlElement& row : root->children) {
        const auto text = [&](const char* name) { return std::string(row.Attribute(name)); };
        const std::string key = text("GameKey");
        // The key must be unique over all rows, whichever game they belong to. A second row with
        // the same key is logged and skipped, and reading goes on.
        if (!table.rows.Add(key, {key, text("productID"), text("productType"), text("GameName")}))
            CLog::Error("初始化商品列表错误，存在相同的商品ID[" + key + "]");
    }
    CLog::IAPLog("从xml文件中初始化商品内购表完成");
    return table;
}

const ProductData* ProductTable::FindProductById(std::string_view productId) const
{
    using core::AppSetting;
    // Searches row by row, as the map is ordered by game key and not by id. In a collection, two
    // games may use the same id: with p1 in a row of game A and in one of game B, the search gives
    // B's row while B runs. Outside a collection `GameName` is ignored and the first match wins.
    // The pointer leads into `rows` and is good only as long as they stay unchanged.
    for (const auto& [key, row] : rows)
        if (row.productID == productId && (!AppSetting::IsGameColletion || row.GameName == AppSetting::MineGameName()))
            return &row;
    return nullptr;
}

}  // namespace sdk
