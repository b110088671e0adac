#include "core/data/ConfigRead.h"

#include "core/settings/AppSetting.h"
#include "engine/base/Split.h"
#include "engine/tasks/Wait.h"

namespace core {
namespace {

/// What stands between the first ":" and the first "," behind it, without its quotes.
std::string_view KeyOf(std::string_view piece)
{
    const auto colon = piece.find(':'), comma = piece.find(',');
    if (colon == std::string_view::npos || comma == std::string_view::npos || comma < colon) return {};
    std::string_view key = piece.substr(colon + 1, comma - colon - 1);
    while (key.starts_with('"')) key.remove_prefix(1);
    while (key.ends_with('"')) key.remove_suffix(1);
    return key;
}

}  // namespace

std::shared_ptr<const std::string> ConfigRead::LoadText(const std::string& name)
{
    if (AppSetting::UseNewRes) return Port<ResourcesPort>::Get().LoadPackageText(name);
    if (configRes) return configRes->GetText(name);
    CLog::Error("ResourcesInfo为NULL");
    return nullptr;
}

bool ConfigRead::ReadInto(const engine::ValueType& type, void* value, const std::string& name, char first)
{
    const auto text = LoadText(name);
    if (!text) return CLog::Error("配置文件不存在" + name), false;
    const auto start = std::min(first == kWhole ? 0 : text->find(first), text->size());
    const bool isWhole = engine::ReadRecord(type, value, std::string_view(*text).substr(start));
    if (!isWhole) CLog::Error("the table is broken: " + name);
    return isWhole;
}

std::optional<engine::OrderedMap<std::string, std::string>> ConfigRead::ReadPieces(const std::string& name)
{
    const auto text = LoadText(name);
    if (!text) return CLog::Error("配置文件不存在" + name), std::nullopt;
    auto pieces = engine::Split(*text, '^');
    pieces.pop_back();  // one stands behind each
    engine::OrderedMap<std::string, std::string> rows;
    for (const std::string_view piece : pieces) {
        if (piece.empty()) continue;
        const std::string key(KeyOf(piece));
        if (key.empty())
            CLog::Error(fmt::format("配置文件{} 中数据[{}]不合法", name, piece));
        else if (!rows.Add(key, std::string(piece)))
            CLog::Error(engine::Format("表[{0}]中有相同键({1})", name, key));
    }
    return rows;
}

engine::Task<> ConfigRead::waitLoadComplate()
{
    co_await engine::Until([] { return finished == started; });
}

}  // namespace core
