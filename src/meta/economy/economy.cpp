/*
 * Registers the economy's features when the game sets itself up: the single function calls the Add
 * function of one feature after another. A new feature needs its call here too, and the place of
 * that call matters, as it decides where the feature's button stands.
 */
#include "meta/economy/economy.h"

#include "meta/economy/character_offer/character_offer.h"
#include "meta/economy/daily_reward/daily_reward.h"
#include "meta/economy/delivery/deliver_popup.h"
#include "meta/economy/mascot/pomexy_chest.h"
#include "meta/economy/milestones/milestones.h"
#include "meta/economy/offers/offer_popup.h"
#include "meta/economy/room_objects/room_objects.h"
#include "meta/economy/season/season.h"
#include "meta/economy/shop/shop_window.h"
#include "meta/economy/weekly/weekly_calendar.h"
#include "meta/economy/win_streak/win_streak.h"
#include "meta/economy/zodiac/zodiac.h"

// The buttons beside the room stand in this order.
void meta::AddEconomy() {
    AddWeeklyCalendar();
    AddDailyReward();
    AddOffers();
    AddWinStreak();
    AddCharacterOffer();
    AddRoomObjects();
    AddSeason();
    AddDelivery();
    AddMilestones();
    AddZodiac();
    AddMascot();
    AddShop();
}
