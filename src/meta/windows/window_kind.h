#pragma once

#include "platform/named_enum.h"

namespace meta {

// The popups that wait for their turn. The higher its value, the earlier one opens.
NAMED_ENUM(WindowKind, HeloweenBuyPopup = -1, Unknown = 0, DeliveryPopup = 1, MetaM3RoomObjectsEventWindow = 3,
           OfferPopup = 6, DialogPopup = 7, WeeklyPopup = 8, RewardWindow = 9, SelectZodiakPopup = 11,
           WinStreakPopup = 12, CrystalsPopup = 13, WinStreakSalePopup = 14, AppUpdateWindow = 15,
           HairsOfferWindow = 16, HeloweenContinuePopup = 17, HeloweenOfferPopup = 18, RestoreProgressPopup = 999);

}  // namespace meta
