#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/model/board_entities.h"
#include "platform/ease.h"
#include "platform/tween.h"

namespace engine {

struct BoardRooms;

// Lets pieces fall and slide, a step at a time. The grid changes at once; what the player sees are times on the turn's
// timeline, in steps that grow shorter as a piece keeps falling.
class Drops {
public:
    explicit Drops(BoardRooms& allRooms) : rooms(allRooms) {}

    bool DropElements();  // true when any piece moved
    void ResetJustDropped();
    void DropElementTo(M3Element& piece, Position to, M3DropType dropType, bool updateArray);
    void ResetFallingForElement(M3Element& piece, bool animate);
    static void SetElementDropFlow(M3Element& piece, const M3Cell& cell, double lastDropDuration, double totalDuration);
    static int CalcMaxDistance(Position from, Position to);
    double CalcDropDuration(int distance, double& lastDuration) const;

    // Moves of a piece's view. CreateElementMoveTween and CreateElementTeleportInTween keep the piece busy until they
    // end. Without a view there is only a warning.
    void CreateElementMoveTween(M3Element& piece, double duration, double delay, platform::Vector2 target, int sortRow,
                                platform::Ease ease, bool changeSortOrder = true);
    platform::Tween AnimateElementJumpBeforeDrop(M3Element& piece, double delay, platform::Vector2 offset,
                                                 bool useMainFlow);
    std::function<void()> CreateElementTeleportOutTween(M3Element& piece, double duration, double delay,
                                                        bool useMainFlow);
    void CreateElementTeleportInTween(M3Element& piece, M3Cell& to, M3Direction direction, double duration,
                                      double delay);
    platform::Vector2 GenerateM3TeleportPosition(Position at, M3Direction direction, double addPos) const;

    static constexpr double DropCalculationError = 0.01;
    static constexpr double SlideTimeMultiplier = 0.95;
    static constexpr double SlideToFallMultiplier = 1.2;
    static constexpr double FallToSlideMultiplier = 1.4;
    static constexpr double SouvenirDisappearDelay = 0.2;
    static constexpr double TeleportOutAddPos = 0.3;

private:
    double NextStepDuration(M3Element& piece, M3DropType dropType, double start);
    void Fall(M3Element& piece, Position from, Position to, double start, double step, bool isFromRest);
    void Teleport(M3Element& piece, M3Cell& from, M3Cell& target, double start, double step);
    bool Knocks(int column);

    BoardRooms& rooms;
    // How many steps each piece has fallen. Only the last one, its landing, may be heard.
    std::map<const M3Element*, int> fallSteps;
    std::map<int, double> landings;  // the latest of each column
};

}  // namespace engine
