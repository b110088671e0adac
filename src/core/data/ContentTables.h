#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/data/BaseConfig.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

namespace engine {
class SceneObject;
}

namespace core {

enum class TableForm {
    Datas,  ///< {"Datas":[{…},{…}]}
    Rows,   ///< [{…},{…}]
    Row,    ///< {…}
};

/// A table that the program reads. The packer checks what authors write against it.
struct TableType {
    using Rows = std::shared_ptr<void>;  ///< a list of the rows' class

    std::string name;  ///< of its text: "LevelConfig", or "KitchenLevelUp{0}Config" for a table for each number
    TableForm form;
    Rows (*read)(std::string_view json, TableForm form, const engine::RecordReading& reading);
    std::vector<const void*> (*each)(const Rows& rows);
    std::string (*keyOf)(const void* row);

    bool IsNameOf(std::string_view text) const;
};

/// All that the text holds, up to where it is broken.
template <class T>
TableType::Rows ReadTable(std::string_view json, TableForm form, const engine::RecordReading& reading)
{
    UnSerialization<T> table;
    const auto read = [&](auto& value) {
        if (!engine::ReadRecord(*engine::ValueTypeOf<std::remove_cvref_t<decltype(value)>>(), &value, json, reading))
            reading.errors->push_back({1, "", "is no whole table"});
    };
    if (form == TableForm::Datas) read(table);
    if (form == TableForm::Rows) read(table.Datas);
    if (form == TableForm::Row) read(table.Datas.emplace_back());
    return std::make_shared<std::vector<T>>(std::move(table.Datas));
}

template <class T>
TableType TableOf(TableForm form = TableForm::Datas, std::string_view name = engine::TypeOf<T>().Name())
{
    const auto each = [](const TableType::Rows& rows) {
        std::vector<const void*> all;
        for (const T& row : *static_cast<const std::vector<T>*>(rows.get())) all.push_back(&row);
        return all;
    };
    return {std::string(name), form, &ReadTable<T>, each,
            [](const void* row) { return engine::ToText(static_cast<const T*>(row)->UniqueID()); }};
}

/// All tables of the content at once, and what else the content has, for rules that no single row can break.
class ContentTables {
public:
    /// Empty if there is no such table.
    template <class T>
    const std::vector<T>& Rows(std::string_view name = engine::TypeOf<T>().Name()) const
    {
        static const std::vector<T> none;
        const auto found = lists.find(name);
        return found == lists.end() ? none : *static_cast<const std::vector<T>*>(found->second.get());
    }
    std::map<std::string, TableType::Rows, std::less<>> lists;

    /// Names what is wrong with a row; with the whole table if there is none.
    std::function<void(std::string_view table, const void* row, const std::string& problem)> complain;
    /// Names an asset that a field leads to and that is still to be made.
    std::function<void(std::string_view table, std::string_view field, const std::string& asset)> miss;

    std::function<bool(const std::string& name, const engine::Type& type)> hasAsset;
    /// The text of a file that lies beside the bundles; empty if there is none.
    std::function<std::string(const std::string& file)> readBeside;
    /// A template's objects; none if it isn't there.
    std::function<const engine::SceneObject*(const std::string& name)> findTemplate;
};

/// What the packer knows of tables. Each layer adds its own.
struct TableTypes {
    using Rule = void (*)(const ContentTables&);
    static TableTypes& Get();

    // Each once.
    void Add(std::initializer_list<TableType> more);
    void AddRules(std::initializer_list<Rule> more);
    const std::vector<Rule>& Rules() const { return rules; }

    const TableType* Find(std::string_view name) const;

private:
    std::vector<TableType> types;
    std::vector<Rule> rules;
};

}  // namespace core
