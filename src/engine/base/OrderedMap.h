#pragma once

#include <initializer_list>
#include <list>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace engine {

/// A map that is walked in the order in which its keys were first added. Elements stay where they are in memory.
template <class Key, class T>
class OrderedMap {
    using Items = std::list<std::pair<const Key, T>>;
    // The index looks texts up without copying them.
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    using key_type = Key;
    using mapped_type = T;
    using value_type = typename Items::value_type;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> values) : OrderedMap(values.begin(), values.end()) {}
    OrderedMap(const OrderedMap& other) : OrderedMap(other.begin(), other.end()) {}
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept
    {
        swap(other);
        return *this;
    }

    T& operator[](const Lookup& key)
    {
        if (T* found = Find(key)) return *found;
        return Append(Key(key), T());
    }
    /// False, and nothing changes, if the key is there already.
    bool Add(Key key, T value)
    {
        if (Contains(key)) return false;
        Append(std::move(key), std::move(value));
        return true;
    }
    /// The element, or null.
    T* Find(const Lookup& key)
    {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second->second;
    }
    const T* Find(const Lookup& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Lookup& key) const { return index.contains(key); }

    bool Remove(const Lookup& key)
    {
        const auto found = index.find(key);
        if (found == index.end()) return false;
        const auto item = found->second;
        index.erase(found);
        items.erase(item);
        return true;
    }
    void clear()
    {
        index.clear();
        items.clear();
    }

    std::size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    auto begin() { return items.begin(); }
    auto end() { return items.end(); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }

    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.items == b.items; }

private:
    template <class Iterator>
    OrderedMap(Iterator first, Iterator last)
    {
        for (; first != last; ++first) Add(first->first, first->second);
    }
    T& Append(Key key, T value)
    {
        const auto item = items.emplace(items.end(), std::move(key), std::move(value));
        index.emplace(item->first, item);
        return item->second;
    }
    void swap(OrderedMap& other) noexcept
    {
        items.swap(other.items);
        index.swap(other.index);
    }

    Items items;
    std::unordered_map<Lookup, typename Items::iterator> index;
};

}  // namespace engine
