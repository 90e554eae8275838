/*
 * Translates a call's number into the pair of names the studio knows it by, through a search in a
 * fixed table.
 */
#include "game/calls/analytics_call.h"

#include <algorithm>

namespace game {
namespace {

// One row of the table. NamesOfCall searches by the first member and hands out the second.
struct Named {
    AnalyticsCall call;
    CallNames names;
};

// Related calls share the first name and differ in the second: LevelWin is "match3" with "win",
// LevelLose "match3" with "lose". A call that stands alone, such as SessionStarted, has an empty
// second name. The order of rows is free, but if a call had two rows only the first would be
// found. A new call needs a row here as well as a number in the enum.
constexpr Named Calls[] = {
    {AnalyticsCall::SessionStarted, {"session_started", ""}},
    {AnalyticsCall::UserDataRestored, {"userdata_restored", ""}},
    {AnalyticsCall::LevelStart, {"match3", "start"}},
    {AnalyticsCall::LevelWin, {"match3", "win"}},
    {AnalyticsCall::LevelLose, {"match3", "lose"}},
    {AnalyticsCall::LevelFreeExit, {"match3", "free_exit"}},
    {AnalyticsCall::LevelCloseness, {"match3", "closeness"}},
    {AnalyticsCall::CoinsSpend, {"coins", "spend"}},
    {AnalyticsCall::CoinsGet, {"coins", "get"}},
    {AnalyticsCall::CrystalsSpend, {"crystals", "spend"}},
    {AnalyticsCall::CrystalsGet, {"crystals", "get"}},
    {AnalyticsCall::ResourcesSpend, {"gameCurrency", "spend"}},
    {AnalyticsCall::ResourcesGet, {"gameCurrency", "get"}},
    {AnalyticsCall::InAppCanceled, {"inapp", "canceled"}},
    {AnalyticsCall::InAppConfirmed, {"inapp", "confirmed"}},
    {AnalyticsCall::InAppFailed, {"inapp", "failed"}},
    {AnalyticsCall::InAppCheat, {"inapp", "cheat"}},
    {AnalyticsCall::InAppGiveContent, {"inapp", "give_content"}},
    {AnalyticsCall::InAppOVIX, {"inapp", "ovix"}},
    {AnalyticsCall::BoosterUsed, {"boosters", "use"}},
    {AnalyticsCall::BoosterGet, {"boosters", "get"}},
    {AnalyticsCall::CollectionItemGet, {"collection_item", "get"}},
    {AnalyticsCall::CollectionItemUsed, {"collection_item", "use"}},
    {AnalyticsCall::CollectionItemForged, {"collection_item", "forge"}},
    {AnalyticsCall::NewLocationReached, {"location_reached", ""}},
    {AnalyticsCall::RateUsShowed, {"rate_us_showed", ""}},
    {AnalyticsCall::RateUsClicked, {"rate_us_clicked", ""}},
    {AnalyticsCall::RewardVideoStart, {"rewarded_video", "start"}},
    {AnalyticsCall::RewardVideoFinished, {"rewarded_video", "finish"}},
    {AnalyticsCall::OnIterationMaked, {"interaction", "change"}},
    {AnalyticsCall::OnDialogStarted, {"dialog", "started"}},
    {AnalyticsCall::OnDialogSkipped, {"dialog", "skipped"}},
    {AnalyticsCall::OnRoomFinished, {"room", "finished"}},
    {AnalyticsCall::WeeklyBonusGet, {"weeklyBonus", "get"}},
    {AnalyticsCall::OnDialogFinished, {"dialog", "finished"}},
    {AnalyticsCall::TrackTime, {"time", "track"}},
    {AnalyticsCall::Test, {"test", ""}},
};

}  // namespace

// None and RoomCompleted have no row and give two empty names; that is no error, so a caller has
// to look at the names. The names are views of string literals and stay good for the whole run.
CallNames NamesOfCall(AnalyticsCall call) {
    const auto* found = std::ranges::find(Calls, call, &Named::call);
    return found == std::end(Calls) ? CallNames() : found->names;
}

}  // namespace game
