/*
 * Fills the popup of a completed room with its present, its description and its owner, and hands
 * the present over on claim. The counts in the text and those that are cached both come from
 * CountOf, so a doubling applies to both. Claiming has a fixed order: the popup hides, the rewards
 * are cached and applied, the action is sent, and the popup goes back to its pool.
 */
#include "meta/room/finish/room_completed_popup.h"

#include <fmt/core.h>

#include "game/content/name_of_room.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/room_progress.h"
#include "game/records/reward_traits.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/room/finish/finish_show.h"
#include "meta/room/room_manager.h"
#include "meta/room/room_rewards.h"
#include "meta/room/shown_room.h"
#include "meta/windows/players_name.h"
#include "platform/clock.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

const game::NameOfRoom Author(platform::AskedName::Kind::Text, "room{}_reward_author", 1);
const game::NameOfRoom Description(platform::AskedName::Kind::Text, "room{}_reward_description", 1);

int CountOf(const game::RoomReward& reward) {
    return UserData::IsHaveRoomCompleteDoubleRewards() ? reward.count * 2 : reward.count;
}

}  // namespace

void RoomCompletedPopup::Show() {
    x2Holder->SetActive(UserData::IsHaveRoomCompleteDoubleRewards());
    descLbl->SetText(GetRewardText());
    descLbl2->SetText(GetRoomDescriptionText());
    // If no dialog author has the owner's name, the popup keeps the picture it already has.
    if (const auto* author = game::DataManager::Instance().GetDialogAuthorByName(PlayersRoom()->roomOwner))
        owner->SetSprite(author->GetEmotionSprite(game::DialogAuthorEmotion::Joy));
    BaseShowAnim();
}

std::string RoomCompletedPopup::GetRewardText() {
    std::string text;
    // A reward whose type has no picture is missing from the text but is still given on claim.
    for (const game::RoomReward& reward : PlayersRoom()->roomRewards)
        if (const char* picture = game::TraitsOf(reward.type).picture)
            text += fmt::format("<sprite={}>x{}  ", picture, CountOf(reward));
    return text;
}

std::string RoomCompletedPopup::GetRoomDescriptionText() {
    const int room = UserData::CurrentRoomIndex();
    return fmt::format("<b>{}:</b>\n{}", WithPlayersName(game::DataManager::GetUILocalization(Author.Of(room))),
                       game::DataManager::GetUILocalization(Description.Of(room)));
}

void RoomCompletedPopup::OnClaimClicked() {
    // A second click while the popup hides would otherwise cache the present twice.
    if (IsClosing()) return;
    RoomParts& room = RoomManager::Instance().Parts();
    room.finishShow.SetRoomCompeteParticlesState(false);
    // The present is saved in the same frame as the script's next step, so that it comes once whenever the game ends.
    // Until that step is taken the popup holds the queue of windows back.
    BaseHideAnim([this, &room] {
        for (const game::RoomReward& reward : PlayersRoom()->roomRewards)
            UserData::CacheReward(reward.type, CountOf(reward), false);
        room.rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::Tutorials, false);
        ActionBus::OnAction("roomCompletePopup_closed"_action);
        ReturnToPool();
    });
}

void RoomCompletedPopup::Update() {
    // Scaled by the frame's length, so the speed doesn't depend on the frame rate: at 20 degrees a
    // second, a frame of 0.05 seconds turns the rays by 1 degree.
    linesContainer->SetAngle(linesContainer->Angle() + rototeSpeed * platform::Clock::Delta());
}

}  // namespace meta
