#pragma once

#include <vector>

#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"
#include "meta/ports/rewards_port.h"
#include "meta/windows/rewards/flying_objects_manager.h"
#include "platform/ordered_map.h"
#include "platform/routine.h"

namespace meta {

// Has what was won, bought or given anywhere credited, and lets it fly to where it belongs.
class RoomRewards : public RewardsPort {
public:
    explicit RoomRewards(struct RoomParts& allParts) : parts(allParts) { Connect(); }

    // After a level, or with ignoreCheckMatch3, offers and events then look whether they have something to say.
    void ApplyCachedRewards(game::TAnalyticsResourceFlowPlace place, bool ignoreCheckMatch3) override;
    bool AreFlying() const override { return flightsLeft > 0; }
    void CreditFlyingCoins();  // before they have landed, for who wants to pay with them
    void KeepFlightsInRoom() const;
    void CheckBonuses();
    void GiveCrossBoosterIfNeed();

private:
    struct Timeline {
        platform::Sequence sequence;
        double at = 0;
    };
    void LetFly(const platform::OrderedMap<game::RewardType, int>& counts, game::TAnalyticsResourceFlowPlace place);
    void Add(Timeline& timeline, FlyingObjectsManager::Flight flight, Object& from, Object& to);
    void AddBooster(Timeline& timeline, game::RewardType type, game::M3BoosterKind kind, int count);
    void AddCoins(Timeline& timeline, int count, game::TAnalyticsResourceFlowPlace place);
    void AddCrystals(Timeline& timeline, int count);
    void AddRoomObjects(Timeline& timeline, int count);
    void CheckWhatIsNew(game::TAnalyticsResourceFlowPlace place);
    static platform::Routine LetWindowsCome();

    RoomParts& parts;
    int flightsLeft = 0;
    struct Coins {
        int count;
        game::TAnalyticsResourceFlowPlace place;
        bool operator==(const Coins&) const = default;
    };
    std::vector<Coins> flyingCoins;  // those that are not yet credited
};

}  // namespace meta
