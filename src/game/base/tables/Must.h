#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <concepts>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "core/data/ContentTables.h"
#include "core/data/Lang.h"
#include "game/base/tables/Numbers.h"

namespace game {

/// Whether a text has this shape: "#" stands for a whole number, "%" for one that may have decimals.
bool IsLike(std::string_view text, std::string_view shape);

/// What the packer asks of a row, or of a whole table. A rule reads like the message to whoever breaks it:
///
///     const Must must(tables, machine);
///     must(machine.ProductionTime).BeAbove(0);      // row 101 ProductionTime must be above 0
class Must {
public:
    template <std::derived_from<core::BaseConfig> Row>
    Must(const core::ContentTables& tables, const Row& row, std::string_view table = engine::TypeOf<Row>().Name())
        : tables(tables), table(table), type(&engine::TypeOf<Row>()), row(&row)
    {
    }
    /// Of the table itself.
    Must(const core::ContentTables& tables, std::string_view table) : tables(tables), table(table) {}

    template <class Value>
    class Field;
    template <class Value>
    Field<Value> operator()(const Value& value) const
    {
        return {*this, value};
    }
    /// A rule of its own: must(level.ID, level.ID != 1000, "not be 1000").
    template <class Value>
    void operator()(const Value& value, bool holds, std::string_view rule) const
    {
        if (!holds) Complain(FieldOf(&value), rule);
    }
    void operator()(bool holds, std::string_view rule) const
    {
        if (!holds) Complain("", rule);
    }

    /// Numbers without gaps, as keys of the table's rows.
    template <class Row>
    void HaveRows(int first, int last) const
    {
        for (int id = first; id <= last; ++id) (*this)(HasRow<Row>(id), fmt::format("have a row {}", id));
    }
    template <class Row, class Key>
    bool HasRow(const Key& key) const
    {
        return FindRow<Row>(tables, key) != nullptr;
    }
    template <class Row, class Key>
    static const Row* FindRow(const core::ContentTables& tables, const Key& key)
    {
        for (const Row& each : tables.Rows<Row>())
            if (each.UniqueID() == key) return &each;
        return nullptr;
    }

    bool HasText(const std::string& key) const;             ///< in LanguageConfig
    std::string EnglishText(const std::string& key) const;  ///< empty if there is none

private:
    std::string_view FieldOf(const void* value) const;
    void Complain(std::string_view field, std::string_view rule) const;

    const core::ContentTables& tables;
    const std::string table;
    const engine::Type* type = nullptr;
    const void* row = nullptr;
};

/// The rules that many fields share.
template <class Value>
class Must::Field {
public:
    Field(const Must& must, const Value& value) : must(must), value(value) {}

    void BeAbove(double limit) const { Hold(value > limit, fmt::format("be above {}", limit)); }
    void BeAtLeast(double limit) const { Hold(value >= limit, fmt::format("be at least {}", limit)); }
    void BeBetween(double low, double high) const
    {
        Hold(value >= low && value <= high, fmt::format("be between {} and {}", low, high));
    }
    void Be(const Value& wanted) const { Hold(value == wanted, fmt::format("be {}", wanted)); }

    void HaveEntries(std::size_t count) const { Hold(value.size() == count, fmt::format("have {} entries", count)); }
    void Ascend() const
    {
        Hold(std::adjacent_find(value.begin(), value.end(), std::greater_equal()) == value.end(), "ascend");
    }

    /// One of the shapes that `IsLike` knows.
    void LookLike(std::initializer_list<std::string_view> shapes) const
    {
        const bool fits = std::any_of(shapes.begin(), shapes.end(), [&](auto shape) { return IsLike(value, shape); });
        Hold(fits, fmt::format("look like \"{}\"", fmt::join(shapes, "\" or \"")));
    }
    void BeEmptyOrLookLike(std::initializer_list<std::string_view> shapes) const
    {
        if (!value.empty()) LookLike(shapes);
    }

    /// A language key.
    void BeText() const
    {
        const std::string& key = KeyOf(value);
        Hold(must.HasText(key), fmt::format("be a text of LanguageConfig, not \"{}\"", key));
    }
    /// The key of a row in another table.
    template <class Row>
    void BeIn() const
    {
        HaveRow<Row>(value);
    }
    /// The same for one number of several in the field.
    template <class Row, class Key>
    void HaveRow(const Key& key) const
    {
        Hold(must.HasRow<Row>(key), fmt::format("name a row of {}, not {}", engine::TypeOf<Row>().Name(), key));
    }

    /// An asset that may still be missing.
    template <class Asset>
    void LeadTo(const std::string& name) const
    {
        if (!must.tables.hasAsset(name, engine::TypeOf<Asset>()))
            must.tables.miss(must.table, must.FieldOf(&value), name);
    }

private:
    void Hold(bool holds, std::string_view rule) const { must(value, holds, rule); }
    static const std::string& KeyOf(const std::string& key) { return key; }
    static const std::string& KeyOf(const core::Lang& text) { return text.key; }

    const Must& must;
    const Value& value;
};

}  // namespace game
