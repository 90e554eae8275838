/*
 * Covers the game for as long as the object lives, one order below the loader. The canvas may go
 * earlier, so the destructor tests it first.
 */
#include "meta/economy/videos/video_screen.h"

#include "meta/windows/ui_layers.h"
#include "platform/asked_names.h"
#include "platform/stage/canvas.h"
#include "platform/templates.h"

namespace meta {

VideoScreen::VideoScreen() : canvas(platform::Object::Make("Video")) {
    canvas->Add<stage::Canvas>().SetOrder(UILayers::Loader - 1);
    platform::Templates::Make("Video Screen"_template, &*canvas);
}

VideoScreen::~VideoScreen() {
    if (canvas) canvas->Destroy();
}

}  // namespace meta
