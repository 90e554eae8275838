#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace ui {

// Something to choose from: its kind, the key of its name, and its picture.
template <typename KindT>
struct AssetItemGeneric {
    std::string localizationKey;
    KindT kind{};
    std::string itemSprite;
};

template <typename ObjT, typename ItemKindT>
struct AssetItemGenericContainer {
    std::vector<ObjT> items;

    const ObjT* GetItem(ItemKindT kind) const {  // the first of its kind; none when there is none
        const auto found = std::ranges::find(items, kind, &ObjT::kind);
        return found == items.end() ? nullptr : &*found;
    }
};

}  // namespace ui
