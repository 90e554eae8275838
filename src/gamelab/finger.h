#pragma once

#include <string>
#include <vector>

#include "engine/model/position.h"
#include "gamelab/lab_game.h"
#include "platform/stage/pointer_target.h"

namespace gamelab {

// A hand that finds things by their names and presses where they are. What lies in front takes the press. Its
// name is the answer, empty when nothing took the press. Places are screen pixels from the lower left.
class Finger {
public:
    explicit Finger(LabGame& played) : game(played) {}

    std::string Press(const std::string& name, std::size_t number, double seconds);
    std::string PressTwice(const std::string& name, std::size_t number);
    std::string Drag(const std::string& name, stage::Vector2 way, double seconds);
    std::string Slide(const std::string& name, double value);
    std::string Tap(engine::Position cell);  // of the level that runs
    std::string Swap(engine::Position from, engine::Position to);
    std::string PressAt(stage::Vector2 place);

    // The level editor's. A square is "2,5" or a side of it, "2,5,top".
    std::string PressRight(const std::string& name, std::size_t number);
    void Draw(const std::vector<std::string>& squares, bool isRight);
    void TurnWheel(const std::string& square, int notches, const std::string& key);

    static constexpr int ShortPress = 2;  // frames between down and up

private:
    std::string DragFrom(stage::Vector2 start, stage::Vector2 way, double seconds);

    LabGame& game;
};

}  // namespace gamelab
