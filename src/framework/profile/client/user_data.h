/*
 * Gives the game's code one typed surface over the stored profile. Plain fields are exposed as
 * Value members, while what needs a rule has functions, which reach the records through the
 * private accessors and call OnUserDataChanged after a change. Some getters hand out references or
 * pointers into the profile itself, and a change made through those isn't reported by the getter.
 * Getters that ask HasProfile can be called early; setters mostly expect a profile to be there.
 */
#pragma once

#include <string>
#include <vector>

#include "framework/profile/profile_store.h"
#include "framework/profile/records/profile_v1.h"
#include "game/records/resource_flow.h"
#include "game/records/shop_item.h"

namespace framework::client {

// The framework's own profile of the game. It shares nothing with the profile that the running game has. Functions that
// change something also save it, unless they say otherwise.
class UserData : public ProfileStore<ProfileV1> {
    // The field is named by its member pointer at compile time, and each value is built with *this
    // as the store it works on.
    template <auto member>
    using Value = StoredValue<ProfileStore<ProfileV1>, member>;

public:
    static constexpr int MaxLives = game::UserLivesModel::Most;

    using ProfileStore::ProfileStore;

    // ---- The player and the win streak
    Value<&game::UserGeneralModel::stars> StarsCount{*this};
    Value<&game::UserGeneralModel::userName> UserName{*this};
    Value<&game::UserGeneralModel::userTitle> UserTitle{*this};
    Value<&game::UserGeneralModel::userAvatar> UserAvatar{*this};
    Value<&game::UserWinStreakModel::userZodiakSign> UserZodiakSign{*this};
    Value<&game::UserWinStreakModel::winStreakLevel> WinStreakLevel{*this};
    Value<&game::UserWinStreakModel::winStreakPrevLevel> WinStreakPrevLevel{*this};
    Value<&game::UserWinStreakModel::winStreakStarted> WinStreakStarted{*this};
    game::UserLevelsABTests GetUserLevelABTest();

    // ---- Currencies, lives, orders
    int CoinsCount() { return General().coins; }
    void AddCoins(int count, game::TAnalyticsResourceFlowPlace place);
    // Takes the whole price or nothing: with 50 coins a price of 60 gives false and saves nothing,
    // and a price of 50 leaves 0.
    bool SpendCoins(int count, game::CoinsSpendTargetKind target);  // false when there are too few
    int CrystalsCount() { return General().crystals; }
    void AddCrystals(int count, game::TAnalyticsResourceFlowPlace place);
    bool SpendCrystals(int count, game::CoinsSpendTargetKind target);
    // This is the list itself, so an id added by the caller is saved with the next change.
    std::vector<std::string>& RewardedOrderIds() { return Part<game::Bonuses>().rewardedOrderIds; }
    int GetLivesCount() { return General().lives.livesCount; }
    std::int64_t LastLivesIncrementDate() { return General().lives.lastIncDate; }
    // The count can be negative, and the result stays between 0 and MaxLives. With cacheIncTime
    // the date is set to now whatever the count, as when a life has just been recovered.
    void AddLives(int livesCount, bool cacheIncTime);
    void CacheLastIncLiveDate(std::int64_t date);

    // ---- Levels
    int GetLevelIndex();
    void SetLevelIndex(int index);
    // The step goes through SetLevelIndex, so it is saved at once.
    void IncreaseLevelIndex() { SetLevelIndex(GetLevelIndex() + 1); }
    void DecreaseLevelIndex() { SetLevelIndex(GetLevelIndex() - 1); }
    bool IsFirstLaunch();
    void SetIsFirstLaunch(bool isFirst);  // saved with the next change
    int AttemptCountForM3LevelKind(game::M3LevelKind kind);
    void IncAttemptCountForM3LevelKind(game::M3LevelKind kind);
    int RealAttemptCountForM3LevelKind(game::M3LevelKind kind);
    // The real attempts are a number of their own: counting one kind of attempt leaves the other
    // alone, so a caller that wants both has to change both.
    void SetRealAttemptCountForM3LevelKind(game::M3LevelKind kind, int count);
    void IncRealAttemptCountForM3LevelKind(game::M3LevelKind kind);
    // Asking adds an empty path for a kind that has none yet, and unlike the attempt counts it
    // doesn't look whether there is a profile.
    int GetLastPlayedLevelIndexForM3LevelKind(game::M3LevelKind kind);
    void SetLastPlayedLevelIndexForM3LevelKind(game::M3LevelKind kind, int index);
    bool IsCurrentLevelAdUsed(int levelId);
    // The mark is kept in the path of the main levels; the ids of other kinds of level don't
    // belong here.
    void SetCurrentLevelAdUsage(int levelId, bool isUsed);  // saved with the next change

    // ---- What a level gives and takes
    void CacheReward(game::RewardType type, int count, bool overrideVal);
    // Rewards taken out of this map directly aren't saved; RemoveCachedReward does both.
    platform::OrderedMap<game::RewardType, int>& GetCachedReward() { return Progress().cachedRewards; }
    int GetCachedReward(game::RewardType type) { return Progress().cachedRewards.Get(type); }
    void RemoveCachedReward(game::RewardType type);
    void RemoveCachedReward();  // all of them
    int GetBoosterCountByKind(game::M3BoosterKind kind);
    bool BoosterIsViewed(game::M3BoosterKind kind);
    void AddBoosterCount(game::M3BoosterKind kind, int count, game::TAnalyticsResourceFlowPlace place);
    // Replaces the count, where AddBoosterCount adds to it.
    void SetBoosterCount(game::M3BoosterKind kind, int count);
    // The first question about a type writes an entry of 0 and saves it.
    int IsHavePreBonusByType(game::PreBoosterType type);         // how many are armed
    void AddPreBonusByType(game::PreBoosterType type, int val);  // 0 disarms them
    bool IsPreBoosterOpenedByType(game::PreBoosterType type);
    void SetPreBoosterOpenedByType(game::PreBoosterType type, bool val);
    // How many are owned. Arming some with AddPreBonusByType doesn't lower this number, so whoever
    // moves them from one to the other has to change both.
    int GetPreBoosterCountByType(game::PreBoosterType type) { return Progress().preBonusesCount.Get(type); }
    void AddPreBoosterCount(game::PreBoosterType type, int count);

    // ---- The story
    Value<&game::DialogsProgressModel::lastMessageId> LastMessageId{*this};
    Value<&game::DialogsProgressModel::cachedMessageId> CachedMessageId{*this};
    // A record reached from here can be changed in place, but the caller then has to see to the
    // saving.
    game::Records<game::DialogProgressModel>& GetDialogsProgress() { return Dialogs().dialogs; }
    void InsertSelectedMessage(int messageId, int selectedVariant);
    int GetSelectedMessageForIndex(int messageId);  // -1 when nothing was chosen
    // Does nothing for a message that the dialog has already shown.
    void UpdateLastMessageIdForDialog(int dialogId, int lastMessageId);
    void InsertNewMessage(int dialogId);  // marks where its chat was closed
    bool IsMessageAlreadyShowed(int dialogId, int messageId);
    // -1 when the dialog has no record yet.
    int GetLastMessageIdForDialog(int dialogId);
    // The ids stand in the order shown, with the closing marker of InsertNewMessage among them, so
    // skip that when looking up messages. Don't keep the reference over a change of the dialogs,
    // as it leads into a record.
    const std::vector<int>& GetSendedMessagesIdsForDialog(int dialogId);

    // ---- Rooms, tutorials and pictures
    int CurrentRoomIndex() { return Rooms().currentRoomIndex; }
    void SetRoomIndex(int index);
    int GetIterationCountForRoom(int roomIndex);
    void SetRoomSelectedObject(int roomIndex, game::RoomObjectType objectType, int objectIndex);
    // -1 when nothing was chosen for this type, which tells it from the object with index 0.
    int GetRoomSelectedObjectByType(int roomIndex, game::RoomObjectType type);
    // Null when the room or the type has no record. The pointer leads into the room's list, so
    // take it anew after a choice was added.
    game::RoomSelectedItemModel* GetRoomObjectByType(int roomIndex, game::RoomObjectType type);
    void SetRoomIsCompleted(int roomIndex);  // does nothing for a room in which nothing was chosen
    bool IsRoomFinished(int roomIndex);
    // -1 when no step was stored for the room.
    int GetTutorialStepId(int roomIndex);
    // The step comes first and the room second, unlike in the functions above. Both are int, so
    // the compiler accepts them swapped.
    void SetTutorialStepId(int id, int roomIndex);
    Value<&game::TutorialUIModel::needToGivePrebooster> NeedToGivePreboosterByTutorial{*this};
    Value<&game::TutorialUIModel::isTutorialFinished> IsTutorialFinished{*this};
    Value<&game::TutorialUIModel::isInstagramViewed> IsInstagramViewed{*this};
    Value<&game::TutorialUIModel::isRestoreDeliveryTutorialCompleted> IsRestoreDeliveryTutorialCompleted{*this};
    Value<&game::TutorialUIModel::isRestoreTutorialStarted> IsRestoreTutorialStarted{*this};
    Value<&game::TutorialUIModel::isRestoreTutorialFinished> IsRestoreTutorialFinished{*this};
    Value<&game::TutorialUIModel::isPomexyAlertViewed> IsPomexyAlertViewed{*this};
    // The posts themselves, not a copy; SetViewedInstagramPost marks one through this list.
    game::Records<game::UserInstagramPostModel>& GetInstagramPosts() { return Part<game::UserInstagramModel>().posts; }
    void AddInstagramPost(int roomId, const std::string& scrName);  // one a room
    void SetViewedInstagramPost();                                  // that of the current room

    // ---- The weekly calendar and offers
    static int GetDayOfWeek();  // Monday is 0, Saturday 5, Sunday 7
    // Null without a profile or its weekly part. Otherwise the record of this week is made when
    // missing, and making one can move the others, so don't keep the pointer.
    game::WeeklyModel* GetWeeklyBonus();
    // Asks about today only: a bonus missed yesterday doesn't count, and one used today gives
    // false until tomorrow.
    bool IsHasWeeklyBonus();
    void SetWeeklyBonusUsed();
    Value<&game::UserOffers::curOfferType> CurrentOfferType{*this};
    Value<&game::UserOffers::isStarterOfferViewed> StarterOfferViewed{*this};
    game::UserOfferModel* GetOfferModelByType(game::OfferType type);  // made when missing, saved with the next change
    void SetCurrentOffer(const game::OfferItemModel& offer);
    // Moves on to the next item, and after maxIndex back to the first. It does nothing until the
    // regular offer has a record.
    void SetRegularOfferItemIndex(int maxIndex);
    bool IncreasePomexyOffer(int count, int maxCount);  // false when the suitcase is full
    void ResetPomexyOffer();

protected:
    void Config() override;
    // The caller owns the profile it gets, or gets null when it can't be read.
    Migration::Profile DeserializeProfile(const std::string& json, int version) override;

private:
    // These accessors return references, so an assignment changes the profile at once, but the
    // saving has to be asked for separately.
    game::UserGeneralModel& General() { return Part<game::UserGeneralModel>(); }
    game::M3ProgressModel& Progress() { return Part<game::M3ProgressModel>(); }
    game::DialogsProgressModel& Dialogs() { return Part<game::DialogsProgressModel>(); }
    game::RoomsModel& Rooms() { return Part<game::RoomsModel>(); }
    // Makes the path when it is missing, so even reading through it can add an entry.
    game::LevelsPathProgress& PathOf(game::M3LevelKind kind) { return Progress().levelsProgress.Ensure(kind); }
    // Null for a room without a record; it never makes one.
    game::RoomModel* FindRoom(int roomIndex);
    // The balance has to be a field of the profile itself: a copy would be lowered and the saved
    // amount would stay the same.
    bool Spend(int& balance, int count);
};

}  // namespace framework::client
