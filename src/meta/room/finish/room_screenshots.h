#pragma once

#include "platform/routine.h"

namespace meta {

// The picture of a finished room for the picture feed, without anything that lies over it.
class RoomScreenshots {
public:
    explicit RoomScreenshots(struct RoomParts& allParts) : parts(allParts) {}

    void CaptureRoomScreenshot();

private:
    platform::Routine Capture();

    RoomParts& parts;
    platform::Running capturing;
};

}  // namespace meta
