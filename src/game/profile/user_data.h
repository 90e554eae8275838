#pragma once

#include "game/profile/ad_limits.h"
#include "game/profile/analytics_keys.h"
#include "game/profile/attribution.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/picture_feed.h"
#include "game/profile/player_folders.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/seasonal_event.h"
#include "game/profile/story_progress.h"
#include "game/profile/test_groups.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/weekly_calendar.h"
#include "game/profile/win_streak.h"

namespace game {

// The player's profile as the game speaks of it: every operation of the subjects below, under one name.
//     UserData::AddCoins(750, TAnalyticsResourceFlowPlace::M3Main);
class UserData : public AdLimits,
                 public AnalyticsKeys,
                 public Attribution,
                 public Boosters,
                 public CachedRewards,
                 public Identity,
                 public LevelProgress,
                 public Lives,
                 public OfferProgress,
                 public PictureFeed,
                 public PlayerFolders,
                 public PreBoosters,
                 public RoomProgress,
                 public SeasonalEvent,
                 public StoryProgress,
                 public TestGroups,
                 public TutorialProgress,
                 public Wallet,
                 public WeeklyCalendar,
                 public WinStreak {
public:
    static void Config();  // loads the profile
    static void OnUserDataChanged() { SaveProfile(); }
    static void SetUserDataSaveState(bool canSave);  // better with a SavePause
    static void SetCustomUserData(UserProgressModel model);
    static void ResetUserData();
    static BDUserData* bdUserData();  // its row, stored with the next save; may be none

    // The saves of a frame reach the disk at its end. This is for who can't wait, because an outside service is about
    // to forget what was granted here.
    static void SaveNow();

    // While the copy in the cloud may still replace the profile, it is not written and no analytics call is made.
    static inline bool NeedToLoadOldUserData = false;
    static inline bool NeedToRegisterNotifications = true;  // not while a rewarded video is shown
};

}  // namespace game
