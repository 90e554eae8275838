#pragma once

#include <string>

#include "platform/routine.h"

namespace meta {

// The picture of a finished room for the picture feed, without anything that lies over it.
class RoomScreenshots {
public:
    explicit RoomScreenshots(struct RoomParts& allParts) : parts(allParts) {}

    void CaptureRoomScreenshot();

private:
    platform::Routine Capture();
    void Save(const std::string& name) const;

    RoomParts& parts;
    platform::Running capturing;
};

}  // namespace meta
