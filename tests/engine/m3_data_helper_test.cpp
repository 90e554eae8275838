/*
 * Checks the names under which pieces are drawn and the order in which goal colours are stepped
 * through. A bare piece, without a board, is enough to ask for a name. Where a piece has no
 * picture in ice, the helper throws and returns no name.
 */
#include "engine/board/m3_data_helper.h"

#include <gtest/gtest.h>

#include "engine/model/special_elements.h"

namespace engine {
namespace {

M3Element Piece(M3ElementKind kind, M3Color color = M3Color::None) {
    M3Element piece;
    piece.kind = kind;
    piece.color = color;
    return piece;
}

TEST(M3DataHelper, NamesTheViewOfAPiece) {
    EXPECT_EQ(M3DataHelper::BaseViewName(Piece(M3ElementKind::Marble, M3Color::Marble2)), "MarblePig");
    // A lightning puts its kind before the animal of its colour, as a marble does, while the
    // IceBomb below goes by the animal alone.
    EXPECT_EQ(M3DataHelper::BaseViewName(Piece(M3ElementKind::Lightning, M3Color::Marble6)), "LightningCat");
    EXPECT_EQ(M3DataHelper::BaseViewName(Piece(M3ElementKind::Box)), "Box");
    EXPECT_EQ(M3DataHelper::BaseViewName(Piece(M3ElementKind::IceBomb, M3Color::Marble9)), "Frog");
}

TEST(M3DataHelper, NamesWhatIsInTheIce) {
    EXPECT_EQ(M3DataHelper::IcedViewName(Piece(M3ElementKind::Marble, M3Color::Marble3)), "red-bird_static");
    EXPECT_EQ(M3DataHelper::IcedViewName(M3SpringElement(true)), "spring_iced_hor");
    // The colour matters as well as the kind: a marble of Marble3 has a name in ice, one of
    // Marble1 has none.
    EXPECT_THROW(M3DataHelper::IcedViewName(Piece(M3ElementKind::Marble, M3Color::Marble1)), std::logic_error);
    EXPECT_THROW(M3DataHelper::IcedViewName(Piece(M3ElementKind::Box)), std::logic_error);
}

TEST(M3DataHelper, StepsThroughTheColoursOfGoalsInARing) {
    M3Color color = M3Color::Marble2;
    for (int step = 0; step < 10; ++step) {
        const M3Color next = M3DataHelper::NextColorForMarbleTask(color, false);
        // Each step forward must be undone by a step back, which would fail if two colours led to
        // the same next one.
        EXPECT_EQ(M3DataHelper::NextColorForMarbleTask(next, true), color);
        color = next;
    }
    EXPECT_EQ(color, M3Color::Marble2);
    EXPECT_EQ(M3DataHelper::NextColorForMarbleTask(M3Color::Coin, false), M3Color::Marble2);
    EXPECT_EQ(M3DataHelper::NextColorForMarbleTask(M3Color::Coin, true), M3Color::Chameleon);
}

}  // namespace
}  // namespace engine
