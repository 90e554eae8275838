#pragma once

#include <vector>

#include "meta/room/items/room_change_item.h"
#include "meta/room/items/room_item_params.h"
#include "platform/pool.h"

namespace meta {

using platform::Object;
using platform::Spawned;

// The objects of the room, one for each of its slots, in the order of its file.
class RoomItems {
public:
    explicit RoomItems(struct RoomParts& allParts) : parts(allParts) {}

    void RoomItemsFromPool();  // anew, for the room that is shown
    void Clear();
    RoomItemParams* GetItemParamsByType(game::RoomObjectType type) const;  // none when there is none
    std::vector<RoomItemParams*> All() const;

    void SetMetaBlurState(bool state);  // steps back behind a chat or talk
    void FadeInObjectsExcept(game::RoomObjectType type, double time) { FadeObjectsExcept(FadeInColor, type, time); }
    void FadeOutObjectsExcept(game::RoomObjectType type, double time) { FadeObjectsExcept(FadeOutColor, type, time); }

    // What lies over an object while its look changes. With checkLastSpawnedItem it replaces the last one that was made
    // without ignoreCache.
    RoomChangeItem& CreateMetaChangeItem(bool checkLastSpawnedItem, bool ignoreCache);

    static constexpr platform::Color FadeOutColor{1, 1, 1, 1};             // as things are
    static constexpr platform::Color FadeInColor{0.55F, 0.52F, 0.68F, 1};  // while something else matters

private:
    void FadeObjectsExcept(platform::Color to, game::RoomObjectType type, double time);
    void TintWalls(platform::Color to, double time) const;
    void OnItemPressed(const RoomItemParams& item) const;
    void OnItemHold(const RoomItemParams& item);

    struct Item {
        void Tint(platform::Color to, double time);

        Spawned<RoomItemParams> view;
        platform::Subscription onTouch, onHold;
        platform::Tween tinting;
    };
    RoomParts& parts;
    std::vector<Item> items;
    Spawned<RoomChangeItem> lastChange;
};

}  // namespace meta
