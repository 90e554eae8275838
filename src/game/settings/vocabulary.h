#pragma once

#include "engine/model/vocabulary.h"
#include "platform/named_enum.h"

// The kinds that a stored profile speaks of, by number or by name: neither may ever change.
namespace game {

using engine::M3BoosterKind;
using engine::M3LevelKind;
using engine::PreBoosterType;

// The slots of a room that the player decorates.
NAMED_ENUM(RoomObjectType, None = -1, z1, z2, z3, z4, z5, z6, z7, z8, z9, z10, z11, z12, z13, z14, z15, z16, z17, z18,
           z19, z20, z21, z22, z23, z24, z25, z26, z27, z28, z29, z30, z31, z32, z33, z34, z35, DefaultRoom = 1001,
           DefaultObjects_01 = 1002, DefaultObjects_02 = 1003);

NAMED_ENUM(RewardType, Coin = 0, Crystal = 1, Brush = 2, Vacuum = 3, Hammer = 4, Prebooster_DoubleKite = 5,
           Prebooster_Bomb_Line = 6, Prebooster_Lightning = 7, Turns = 8, Lives = 9, InfinityLives = 10,
           M3RoomObjects = 11, Cross = 12);

NAMED_ENUM(OfferType, Unknown = 0, Starter = 1, Match3Boosters = 2, PomexyChest = 3, Regular = 4, Turns = 5,
           InfinityLives = 6, Clever = 7, WinStreakSale = 8, HappyPack = 9, Hairs = 10, HeloweenStart = 11,
           HeloweenRestart = 12, HeloweenPacks = 13);

// What is sold by the hour.
NAMED_ENUM(PaidTime, InfinityLives = 0, TurnsOffer = 1, WinStreak = 2, DoubleObjects = 3);

// Where a rewarded video is offered.
struct AdVideoCfg {
    NAMED_MEMBER_ENUM(PlacementType, Default = 0, PreLoose = 1, Win = 2, OutOfLives = 3, Daily = 4, OfferPopup = 5);
};

// The looks of the player's character in the story.
NAMED_ENUM(MainAuthorEmotionsVariants, TypeA = 0, TypeB = 1, TypeC = 2);

NAMED_ENUM(UserLevelsABTests, Old = 0, New = 1, New_Algoritm = 2);
NAMED_ENUM(Match3SlideABTests, Disable = 0, Enable = 1);
NAMED_ENUM(AdPlacementsABTest, Enable = 0, Disable = 1);

}  // namespace game
