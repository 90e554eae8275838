#pragma once

#include <memory>
#include <vector>

#include "meta/room/room_scene.h"

namespace meta {

// Everything that belongs to the room, a line each. Who belongs to it holds this, and reaches the others through it.
struct RoomParts {
    explicit RoomParts(const RoomScene& itsScene);
    RoomParts(const RoomParts&) = delete;
    ~RoomParts();

    const RoomScene scene;

private:
    template <typename Made>
    Made& Make();

    std::vector<std::shared_ptr<void>> owned;

public:
    class ShownRoom& shown = Make<ShownRoom>();
    class RoomItems& items = Make<RoomItems>();
    class RoomZoom& zoom = Make<RoomZoom>();
    class IterationButtons& iterations = Make<IterationButtons>();
    class RoomBuilding& building = Make<RoomBuilding>();
    class LevelRoad& levels = Make<LevelRoad>();
    class RoomCompletion& completion = Make<RoomCompletion>();
    class FinishShow& finishShow = Make<FinishShow>();
    class RoomScreenshots& screenshots = Make<RoomScreenshots>();
    class RoomStory& story = Make<RoomStory>();
    class RoomRewards& rewards = Make<RoomRewards>();
    class TutorialManager& tutorials = Make<TutorialManager>();
    class EventStage& eventStage = Make<EventStage>();
};

}  // namespace meta
