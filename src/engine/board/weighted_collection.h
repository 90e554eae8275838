/*
 * Draws random values from a list, either evenly or in proportion to integer weights. The weighted
 * draws of the collection all go through one free function, which also serves other containers
 * with a weight function of their own. The random source is passed in by the caller, so the
 * sequence of draws depends on how often it is asked.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/board/m3_engine_random.h"

namespace engine {

template <typename T>
struct Weighted {
    T Value;
    int Weight = 100;
};

// Draws one of the items, each as likely as its weight.
template <typename Items, typename WeightOf>
auto& WeightedRandom(Items& items, WeightOf weightOf, platform::Random& random) {
    // A single item is answered without a draw: its weight is not looked at and the random source
    // does not advance.
    if (std::size(items) == 1) return *std::begin(items);
    int total = 0;
    for (const auto& item : items) total += weightOf(item);
    int drawn = random.Below(total);
    // With weights 100, 50 and 50 the total is 200. A draw of 120 passes the first item, becomes
    // 20, and falls within the second item's 50.
    for (auto& item : items) {
        const int weight = weightOf(item);
        if (drawn < weight) return item;
        drawn -= weight;
    }
    throw std::logic_error("Nothing to draw from: the collection is empty or has no weight.");
}

// An ordered list of weighted values. A value may stand in it more than once; look-ups take the first.
template <typename T>
class WeightedCollection {
public:
    void Add(T value, int weight = 100) { entries.push_back({std::move(value), weight}); }
    // Takes out the first entry of this value and leaves later ones; a value that is not there
    // changes nothing.
    void Remove(const T& value) {
        if (auto found = Find(value); found != entries.end()) entries.erase(found);
    }
    bool Contains(const T& value) const {
        return std::ranges::find(entries, value, &Weighted<T>::Value) != entries.end();
    }
    // The entry can be changed in place, for example its weight. The pointer is good only until
    // the next Add or Remove, which may move the entries.
    Weighted<T>* Get(const T& value) {
        auto found = Find(value);
        return found == entries.end() ? nullptr : &*found;
    }
    std::size_t Count() const { return entries.size(); }

    // Ignores the weights, so each entry is equally likely, and a value that stands in the list
    // twice has two chances. The list must not be empty.
    T GetRandom(platform::Random& random) const {
        return entries[entries.size() == 1 ? 0 : static_cast<std::size_t>(random.Below(static_cast<int>(Count())))]
            .Value;
    }
    T GetRandomExcept(const T& value, platform::Random& random) const {
        const auto except = std::ranges::find(entries, value, &Weighted<T>::Value) - entries.begin();
        const int index = except == std::ssize(entries) ? -1 : static_cast<int>(except);
        // One place fewer is drawn, and draws from the value's index on move up by one. With four
        // entries and the value at index 1, draws 0, 1 and 2 give entries 0, 2 and 3.
        const int drawn = random.Below(static_cast<int>(Count()) - 1);
        return entries[static_cast<std::size_t>(drawn < index ? drawn : drawn + 1)].Value;
    }
    T GetRandomWeighted(platform::Random& random) const {
        return WeightedRandom(
                   entries, [](const Weighted<T>& entry) { return entry.Weight; }, random)
            .Value;
    }
    T GetRandomWeighted(const std::vector<T>& except, platform::Random& random) const {
        // The entries that remain are copied with their weights, so their odds relative to each
        // other stay the same. The result is returned by value because this list ends with the
        // call.
        std::vector<Weighted<T>> left;
        std::ranges::copy_if(entries, std::back_inserter(left), [&](const Weighted<T>& entry) {
            return std::ranges::find(except, entry.Value) == except.end();
        });
        return WeightedRandom(
                   left, [](const Weighted<T>& entry) { return entry.Weight; }, random)
            .Value;
    }

private:
    auto Find(const T& value) { return std::ranges::find(entries, value, &Weighted<T>::Value); }

    std::vector<Weighted<T>> entries;
};

}  // namespace engine
