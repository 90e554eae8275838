#pragma once

#include <map>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Halves of a heart walk towards each other along a drawn path, one way point a hit.
class Hearts : public Room {
public:
    explicit Hearts(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    // The halves answer the hits on them; true when one moved, joined or damaged something, so that another damage
    // cycle is due.
    bool HeartsTurn();
    void StartMatchLoop() override { attempts.clear(); }  // forgets which hits have led nowhere
    void Reset(bool) override;

    int Count() const { return static_cast<int>(hearts.size()); }
    bool IsCloseToMeeting() const;  // the halves of the first heart have a step to go

private:
    // What a half does with the piece on its next way point.
    enum class HeartTurnAction { Connect = 0, Swap = 1, Damage = 2, PseudoDamage = 3 };
    struct Step;
    struct Attempt {
        const M3Element* obstacle;
        int lives;

        bool operator==(const Attempt&) const = default;
    };

    static HeartTurnAction HeartActionTypeForElement(const M3Element* element);
    bool MoveHeart(M3HeartsElem& heart);
    bool IsWorthAnAttempt(const M3Element& half, const M3Element& obstacle);
    void LeaveWayPoint(const Step& step, double freeAgain);
    void Swap(Step& step, M3Element* swapped);
    void Connect(Step& step);
    void Damage(Step& step, M3Element& obstacle);
    void BreakGround(M3Element& ground, double delay);
    void HitObstacle(M3Element& obstacle, double delay);

    RuleRooms& rooms;
    std::vector<M3HeartsElem*> hearts;
    std::map<const M3Element*, Attempt> attempts;  // the last one of each half in this match loop
};

}  // namespace engine
