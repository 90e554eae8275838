#pragma once

#include <string>
#include <vector>

#include "platform/content_names.h"
#include "platform/named_enum.h"
#include "platform/twins.h"

namespace meta {

// Stored in the profile by number.
NAMED_ENUM(ZodiakSignKind, Undefined = 0, Ram = 1, Bull = 2, Twins = 3, Crab = 4, Lion = 5, Maiden = 6, Scales = 7,
           Scorpion = 8, Archer = 9, Goat = 10, Water = 11, Fish = 12);

struct ZodiakSignsObject {
    ZodiakSignKind kind = ZodiakSignKind::Undefined;
    platform::PictureName itemSprite;
    platform::TextKey localizationKey;
};

struct ZodiakSignsContainer {
    std::vector<ZodiakSignsObject> items;

    std::string Fault() const { return platform::FaultOfTwins(items, &ZodiakSignsObject::kind); }

    const ZodiakSignsObject* GetItem(ZodiakSignKind kind) const;  // none when there is no such sign
    static const ZodiakSignsContainer& Instance();
    static const ZodiakSignsObject* Players();  // none before the choice
};

}  // namespace meta
