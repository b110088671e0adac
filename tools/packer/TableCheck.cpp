#include "packer/TableCheck.h"

#include "core/data/ContentTables.h"
#include "engine/base/Files.h"
#include "engine/base/JsonParser.h"

namespace packer {
namespace {

using core::TableForm;
using core::TableType;

struct Table {
    std::string name;
    std::string file;
    const TableType* type;
    TableType::Rows rows;
    std::vector<const void*> each;
    std::vector<int> lines;  ///< where each row begins
};

std::vector<int> RowLines(std::string_view text, TableForm form)
{
    engine::JsonDocument document(text);
    simdjson::ondemand::object table;
    simdjson::ondemand::array rows;
    const bool found =
        form == TableForm::Rows ? document.Root(rows) : document.Root(table) && !table["Datas"].get_array().get(rows);
    std::vector<int> lines;
    if (!found) return lines;
    for (auto element : rows) {
        simdjson::ondemand::value row;
        if (element.get(row)) break;
        lines.push_back(1 + static_cast<int>(std::count(document.Begin(), row.raw_json_token().data(), '\n')));
    }
    return lines;
}

Table Read(const Sources& sources, const Source& source, const TableType& type, Mistakes& mistakes)
{
    Table table{source.name.substr(source.name.rfind('/') + 1), source.path, &type};
    const std::string text = engine::Files::ReadText(sources.Folder() + '/' + source.path).value_or("");
    std::vector<engine::RecordError> errors;
    table.rows = type.read(text, type.form, {.errors = &errors});
    for (const auto& error : errors) mistakes.Add(table.file, error.line, error.place + " " + error.problem);
    table.each = type.each(table.rows);
    table.lines = RowLines(text, type.form);
    table.lines.resize(table.each.size(), 1);
    return table;
}

void CheckKeys(const Table& table, Mistakes& mistakes)
{
    std::map<std::string, int> lines;
    for (std::size_t i = 0; i < table.each.size(); ++i) {
        const std::string key = table.type->keyOf(table.each[i]);
        const auto [first, isNew] = lines.emplace(key, table.lines[i]);
        if (!isNew)
            mistakes.Add(table.file, table.lines[i],
                         fmt::format("row {} has the key {} of the row in line {}", i, key, first->second));
    }
}

void AskRules(const std::vector<Table>& tables, Mistakes& mistakes)
{
    core::ContentTables all;
    for (const Table& table : tables) all.lists[table.name] = table.rows;
    all.complain = [&](const void* row, std::string_view field, const std::string& problem) {
        for (const Table& table : tables)
            for (std::size_t i = 0; i < table.each.size(); ++i)
                if (table.each[i] == row)
                    mistakes.Add(table.file, table.lines[i], fmt::format("row {} {} {}", i, field, problem));
    };
    for (const auto& rule : core::TableTypes::Get().rules) rule(all);
}

}  // namespace

void CheckTables(const Sources& sources, const SourceBundle& bundle, Mistakes& mistakes)
{
    std::vector<Table> tables;
    for (const Source& source : bundle.assets) {
        const TableType* type = core::TableTypes::Get().Find(source.name.substr(source.name.rfind('/') + 1));
        if (type)
            tables.push_back(Read(sources, source, *type, mistakes));
        else
            mistakes.Add(source.path, 1, "is no table that the program reads");
    }
    for (const Table& table : tables) CheckKeys(table, mistakes);
    AskRules(tables, mistakes);
}

}  // namespace packer
