#pragma once

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Type.h"

namespace core {

/// Base of the rows of all tables. Each class has a `UniqueID()`, its row's key: a number or a text.
struct BaseConfig {
    // Lists of lists.
    struct ListArrayInt {
        std::vector<int> datas;
        static void Describe(engine::TypeBuilder<ListArrayInt>& type)
        {
            type.Name("GameFrame.ListArrayInt").Field<&ListArrayInt::datas>("datas");
        }
    };
    struct ListArrayString {
        std::vector<std::string> datas;
        static void Describe(engine::TypeBuilder<ListArrayString>& type)
        {
            type.Name("GameFrame.ListArrayString").Field<&ListArrayString::datas>("datas");
        }
    };
    static void Describe(engine::TypeBuilder<BaseConfig>& type) { type.Name("GameFrame.BaseConfig"); }
};

/// The rows of a table by their keys, in the order of the text.
template <class T>
using ConfigTable = engine::OrderedMap<std::remove_cvref_t<decltype(std::declval<const T&>().UniqueID())>, T>;

/// How a whole table is written.
template <class T>
struct UnSerialization {
    std::vector<T> Datas;
    void Add(T row) { Datas.push_back(std::move(row)); }
    static void Describe(engine::TypeBuilder<UnSerialization>& type)
    {
        type.template Field<&UnSerialization::Datas>("Datas");
    }
};

}  // namespace core
