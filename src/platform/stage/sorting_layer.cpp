/*
 * Gives each layer name a lasting number, its index in a list that only grows, and a rank for the
 * drawing order. Set deals out new ranks but moves no entry, so numbers kept elsewhere stay right.
 */
#include "platform/stage/sorting_layer.h"

#include <algorithm>

namespace stage {
namespace {

struct Layer {
    std::string name;
    int rank;
    bool isListed = false;
};

std::vector<Layer>& Layers() {
    static std::vector<Layer> layers{{"Default", 0, true}};
    return layers;
}

}  // namespace

bool SortingLayers::IsListed(std::string_view name) {
    return std::ranges::any_of(Layers(), [&](const Layer& layer) { return layer.isListed && layer.name == name; });
}

int SortingLayers::Number(std::string_view name) {
    auto& layers = Layers();
    auto found = std::find_if(layers.begin(), layers.end(), [&](const Layer& layer) { return layer.name == name; });
    if (found == layers.end())
        found = layers.insert(layers.end(), {std::string(name), static_cast<int>(layers.size()), false});
    return static_cast<int>(found - layers.begin());
}

const std::string& SortingLayers::Name(int number) { return Layers()[static_cast<std::size_t>(number)].name; }

int SortingLayers::Rank(int number) { return Layers()[static_cast<std::size_t>(number)].rank; }

void SortingLayers::Set(const std::vector<std::string>& backToFront) {
    int rank = 0;
    for (auto& layer : Layers()) layer.isListed = false;
    for (const auto& name : backToFront) {
        // Number may add the name and so move the list's buffer; the reference is taken after
        // that.
        Layer& layer = Layers()[static_cast<std::size_t>(Number(name))];
        layer = {layer.name, rank++, true};
    }
    // The rest follow in order of number: after Set({"Back"}) on a fresh list, Back has rank 0 and
    // Default rank 1.
    for (auto& layer : Layers())
        if (!layer.isListed) layer.rank = rank++;
}

}  // namespace stage
