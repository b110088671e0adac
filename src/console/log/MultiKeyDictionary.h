/*
 * Nests one ordered map in another, so that a value is reached by two keys.
 */
#pragma once

#include <map>

namespace console {

/// Values by two keys.
template <class First, class Second, class Value>
class MultiKeyDictionary : public std::map<First, std::map<Second, Value>> {
public:
    // Uses find, because operator[] would add an empty inner map for an unknown first key.
    bool ContainsKey(const First& first, const Second& second) const
    {
        const auto inner = this->find(first);
        return inner != this->end() && inner->second.contains(second);
    }
};

}  // namespace console
