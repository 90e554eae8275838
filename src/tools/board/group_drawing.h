#pragma once

#include <memory>
#include <vector>

#include "tools/board/edited_tier.h"

namespace tools {

// Draws what is made of several squares while the button is down: cupcakes and molds piece by piece, each a step of its
// own, and the way of a heart, which comes onto the board at the end.
class GroupDrawing {
public:
    explicit GroupDrawing(EditedTier& itsTier) : tier(itsTier) {}

    bool DrawCupcake(Position at, int lives);
    bool DrawMold(Position at, int count);
    bool DrawHeartsWay(Position at);
    void EndDrawElement();

    const engine::M3HeartsElem* DrawnHeart() const { return curDrawingHeart.get(); }  // not on the board yet

private:
    bool IsOfGroup(Position at) const;
    bool JoinsGroup(Position at) const;
    template <typename Piece, typename Find>
    Piece* TakeUp(Position at, const Find& findGroup);
    bool AddMold(Position at, int count);
    bool ChangeMold(engine::M3MoldElem& piece, int count);
    template <typename Directions, typename Record>
    void JoinNeighbours(const Directions& directions, Record& piece);

    bool ExtendWay(Position to);
    bool HeartCanBePlacedToLevel() const;
    engine::M3HeartsElementModel HeartOfWay() const;
    void UpdateDrawingHearts();

    EditedTier& tier;
    std::vector<Position> group;  // of the cupcake or mold
    std::vector<Position> curDrawingHeartLines;
    std::unique_ptr<engine::M3HeartsElem> curDrawingHeart;
};

}  // namespace tools
