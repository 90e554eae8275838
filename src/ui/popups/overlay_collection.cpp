/*
 * Reads named collections of overlay templates from the settings and looks names up in them. The
 * reader checks the links between collections and logs those that lead nowhere or round in a
 * circle. Lookups go through the same shared settings: Named finds a collection, and Find climbs
 * from it through its parents.
 */
#include "ui/popups/overlay_collection.h"

#include <stdexcept>

#include "platform/content_reader.h"
#include "platform/known_words.h"
#include "platform/shared_settings.h"

namespace ui {

struct Overlays {
    platform::OrderedMap<std::string, OverlayCollection> collections;
};

}  // namespace ui

using platform::JsonMember;
using ui::OverlayCollection;
using ui::Overlays;

// Pairs each JSON key with its member. A specialization has to be declared before anything would
// instantiate the general template, so both stand ahead of the code that uses the settings.
template <>
constexpr auto platform::JsonMembers<OverlayCollection> = std::tuple{
    JsonMember{"parent", &OverlayCollection::ParentCollection},
    JsonMember{"entries", &OverlayCollection::entries},
};

template <>
constexpr auto platform::JsonMembers<Overlays> = std::tuple{JsonMember{"collections", &Overlays::collections}};

template <>
Overlays& platform::Settings<Overlays>() {
    return SharedSettings<Overlays, "overlays">();
}

namespace ui {
namespace {

const platform::ContentReader reader("settings/overlays.json", [](const auto&) {
    const auto& collections = platform::Settings<Overlays>().collections;
    std::vector<std::string_view> names;
    for (const auto& [name, collection] : collections) names.push_back(name);
    for (const auto& [name, collection] : collections) {
        const OverlayCollection* at = &collection;
        std::size_t above = 0;
        // Climbs one parent at a time. Among n collections an honest chain has at most n - 1
        // parents, so more than n steps prove a circle: with two that name each other, the third
        // step ends the loop.
        while (at && !at->ParentCollection.empty() && ++above <= names.size())
            at = collections.Find(at->ParentCollection);
        // Only a missing direct parent is logged here. One further up is logged when the loop
        // comes to the collection that names it.
        if (!at && above == 1)
            platform::LogError("collections.{}.parent: there is no collection {}{}", name, collection.ParentCollection,
                               platform::InPlaceOf(collection.ParentCollection, names));
        if (above > names.size()) platform::LogError("collections.{}: its parents go round in a circle", name);
    }
});

}  // namespace

const OverlayCollection& OverlayCollection::Named(std::string_view collection) {
    const auto* found = platform::Settings<Overlays>().collections.Find(std::string(collection));
    if (!found) throw std::logic_error("there is no collection of overlays named " + std::string(collection));
    return *found;
}

const std::string* OverlayCollection::Find(std::string_view name) const {
    if (const std::string* own = entries.Find(std::string(name))) return own;
    // Asks the parent only when there is no entry of its own. A parent that does not exist makes
    // Named throw instead of giving none.
    return ParentCollection.empty() ? nullptr : Named(ParentCollection).Find(name);
}

}  // namespace ui
