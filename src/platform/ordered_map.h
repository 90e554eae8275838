#pragma once

#include <concepts>
#include <initializer_list>
#include <list>
#include <tuple>
#include <utility>

namespace platform {

// A small map that is walked in the order in which its entries were added. An entry stays where it is while others come
// and go, so a reference to its value may be kept.
template <std::equality_comparable Key, typename Value>
class OrderedMap {
public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> first) : entries(first) {}
    OrderedMap(const OrderedMap&) = default;
    OrderedMap(OrderedMap&&) = default;
    OrderedMap& operator=(OrderedMap other) {
        entries.swap(other.entries);
        return *this;
    }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    bool empty() const { return entries.empty(); }
    std::size_t size() const { return entries.size(); }

    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    const Value* Find(const Key& key) const {
        for (const auto& [held, value] : entries)
            if (held == key) return &value;
        return nullptr;
    }
    bool Has(const Key& key) const { return Find(key) != nullptr; }
    Value Get(const Key& key, Value otherwise = {}) const {
        const Value* found = Find(key);
        return found ? *found : otherwise;
    }

    // The value under the key; a missing one is added first, newly made.
    Value& Ensure(const Key& key) {
        if (Value* found = Find(key)) return *found;
        return entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key), std::tuple<>()).second;
    }

    bool Remove(const Key& key) {
        return entries.remove_if([&](const value_type& entry) { return entry.first == key; }) > 0;
    }
    void clear() { entries.clear(); }

    bool operator==(const OrderedMap&) const = default;

private:
    std::list<value_type> entries;
};

}  // namespace platform
