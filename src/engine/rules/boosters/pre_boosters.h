#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "platform/tween.h"

namespace engine {

struct RuleRooms;

// Bonuses that the player takes into a level: placed on marbles one after the other, or doubling every kite.
class PreBoosters : public Room {
public:
    explicit PreBoosters(RuleRooms& allRooms) : rooms(allRooms) {}

    void CheckAvailablePreboosters();  // takes over what was granted
    void Grant(PreBoosterType type, int count);
    void ConfigPreBoosters();      // puts what was granted on the board
    bool HaveSavingBonus() const;  // a bonus waits that makes a move possible, and there is room for it
    void Reset(bool fullReset) override;

    bool AreKitesDoubled() const { return hasDoubleKitePrebonus > 0; }

private:
    struct Granted;
    static const std::vector<Granted>& Grants();
    static const Granted& GrantOf(PreBoosterType type);

    std::size_t MarblesNeeded() const;
    bool PlaceGrants();
    void PlaceBonus(platform::Sequence& placing, double time, M3Element& marble, M3ElementKind kind);
    M3Element* StillThere(M3Element* chosen) const;
    void ShowDoubleKite();
    void SetInput(bool enabled);
    void OnPreboosterUsed(PreBoosterType type);

    RuleRooms& rooms;
    int hasLightningPrebonus = 0;
    int hasBombPlusKitePrebonus = 0;
    int hasBombPrebonus = 0;
    int hasSpringPrebonus = 0;
    int hasDoubleKitePrebonus = 0;
    bool isDoubleKitePlaced = false;  // since it was granted
    bool isDoubleKiteShowed = false;  // in this level
};

}  // namespace engine
