#pragma once

#include <vector>

#include "engine/ports/board_camera.h"
#include "platform/object.h"
#include "platform/stage/sprite.h"

namespace board_view {

// Pictures are read when they are first shown. For what flies and breaks that would be in the middle of a blast, so
// they are at hand as long as a level stands on the board.
class ArtInReach : public platform::Component {
public:
    void Config(const engine::BoardCamera& itsCamera, const platform::Object& itsCells);

protected:
    void Update() override;  // asks for one page of pictures in each step

private:
    std::vector<stage::Sprite> pages;
    std::size_t next = 0;
    const engine::BoardCamera* camera = nullptr;
    const platform::Object* cells = nullptr;
};

}  // namespace board_view
