#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/stage/sprite_view.h"

namespace board_view {

// Lies over an animal and moves its face: it blinks, looks aside, nods off and yawns, each animal in its own time. It
// takes order, layer and colour from the picture below it.
class WakeyFace : public platform::Component {
public:
    struct Animal : std::string {  // the first part of its pictures' names
        using std::string::string;
        Animal(std::string name = {}) : std::string(std::move(name)) {}
        std::string Fault() const;  // for the check of the content
    };
    Animal animal;  // from the template

    void Sleep(double duration);
    void Wake();

protected:
    void Created() override;
    void Enabled() override { Wake(); }
    void Update() override;

private:
    struct Look;
    struct Mood;
    static const std::vector<Mood>& Moods();
    static const Mood& AnyMood();

    void Show(const Look& look);

    stage::SpriteView* own = nullptr;
    stage::SpriteView* below = nullptr;
    const Mood* mood = nullptr;  // none between two moods
    std::size_t step = 0;
    double left = 0;
};

}  // namespace board_view
