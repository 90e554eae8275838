/*
 * Connects the presents for won levels to the room and the windows. AddMilestones registers the
 * popup, ties its two ways of showing to UIManager and adds a guest, which queues the popup when
 * rewards have been given.
 */
#include "meta/economy/milestones/milestones.h"

#include "game/profile/tutorial_progress.h"
#include "meta/economy/milestones/reward_popup.h"
#include "meta/ports/room_guest.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/component_types.h"

using namespace meta;

template <>
constexpr auto platform::JsonMembers<RewartPopupItem> = std::tuple{
    JsonMember{"type", &RewartPopupItem::type}, JsonMember{"count", &RewartPopupItem::count},
    JsonMember{"spriteName", &RewartPopupItem::spriteName}, JsonMember{"locDescKey", &RewartPopupItem::locDescKey},
    JsonMember{"levelIndex", &RewartPopupItem::levelIndex}};

template <>
constexpr auto platform::JsonMembers<RewardPopup> = std::tuple{JsonMember{"rewards", &RewardPopup::rewards}};

namespace {

class Milestones final : public RoomGuest {
    void OnRewardsGiven(bool) override {
        // One popup takes one level off the list, so further levels wait until rewards are given
        // again.
        if (!game::UserData::GetRewardedLevels().empty())
            WindowQueueManager::Instance().EnqueueWindow(RewardPopupModel());
    }
};

}  // namespace

void meta::AddMilestones() {
    platform::ComponentTypes::Add<RewardPopup>();
    UIManager::CreateRewardPopup.Is<RewardPopup>(&RewardPopup::Show);
    UIManager::CreateComingSoonPopup.Is<RewardPopup>(&RewardPopup::ShowCommingSoon);
    // Being static, the guest outlives this call and can go on answering the room.
    static Milestones milestones;
    RoomGuest::Add(milestones);
}
