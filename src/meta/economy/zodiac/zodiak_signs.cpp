/*
 * Maps the sign records to JSON and looks signs up in the shared settings. For the player's own
 * sign, the number in the profile is cast to a kind and searched for, so a number without a record
 * gives null.
 */
#include "meta/economy/zodiac/zodiak_signs.h"

#include <algorithm>

#include "game/profile/win_streak.h"
#include "platform/json_record.h"
#include "platform/shared_settings.h"

using namespace meta;

template <>
constexpr auto platform::JsonMembers<ZodiakSignsObject> =
    std::tuple{JsonMember{"kind", &ZodiakSignsObject::kind}, JsonMember{"itemSprite", &ZodiakSignsObject::itemSprite},
               JsonMember{"localizationKey", &ZodiakSignsObject::localizationKey}};

template <>
constexpr auto platform::JsonMembers<ZodiakSignsContainer> =
    std::tuple{JsonMember{"items", &ZodiakSignsContainer::items}};

const ZodiakSignsContainer& ZodiakSignsContainer::Instance() {
    return platform::SharedSettings<ZodiakSignsContainer, "zodiak_signs">();
}

// The result points into items, so it is good only as long as that vector stays unchanged.
const ZodiakSignsObject* ZodiakSignsContainer::GetItem(ZodiakSignKind kind) const {
    const auto sign = std::ranges::find(items, kind, &ZodiakSignsObject::kind);
    return sign == items.end() ? nullptr : &*sign;
}

const ZodiakSignsObject* ZodiakSignsContainer::Players() {
    return Instance().GetItem(static_cast<ZodiakSignKind>(game::UserData::UserZodiakSign()));
}
