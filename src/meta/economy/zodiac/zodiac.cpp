/*
 * Adds the three view types to the component registry, binds the popup's creation entry to its
 * Show method, and maps one NightSky field to JSON.
 */
#include "meta/economy/zodiac/zodiac.h"

#include "meta/economy/zodiac/select_zodiak_popup.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

template <>
constexpr auto platform::JsonMembers<meta::NightSky> =
    std::tuple{JsonMember{"rototeSpeed", &meta::NightSky::rototeSpeed}};

void meta::AddZodiac() {
    platform::ComponentTypes::Add<NightSky, SelectZodiacItem, SelectZodiakPopup>();
    UIManager::CreateSelectZodiakPopup.Is<SelectZodiakPopup>(&SelectZodiakPopup::Show);
}
