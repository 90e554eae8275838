#pragma once

#include <optional>

#include "engine/model/position.h"
#include "engine/model/vocabulary.h"

namespace engine {

enum class FireflyKind { None = -1, EvoBomb = 0 };

// A bonus that has been earned and is on its way to its cell.
struct Firefly {
    int number = 0;  // by which the presentation knows it again
    FireflyKind kind = FireflyKind::None;
    double delay = 0;         // when it comes; after CreateFirefly, when it can fly
    int power = -1;           // by which the match rule chooses the bonus; -1 = drawn by chance
    Position target{-1, -1};  // -1: the last selected cell, or a marble by chance
    std::optional<bool> isHor = std::nullopt;
    M3Color color = M3Color::None;
};

}  // namespace engine
