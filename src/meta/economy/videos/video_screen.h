#pragma once

#include "platform/object.h"

namespace meta {

// What lies over rooms and levels while a video is shown. Nobody touches the game behind it.
class VideoScreen {
public:
    VideoScreen();
    VideoScreen(const VideoScreen&) = delete;
    ~VideoScreen();

private:
    platform::Ref<platform::Object> canvas;
};

}  // namespace meta
