/*
 * Goes round a list of picture pages and tells the texture of one page per step how large it would
 * be on the screen. Config fills the list and sets the camera and the cells, which Update reads
 * only once the list has pages.
 */
#include "board_view/visualizer/art_in_reach.h"

#include "platform/asked_names.h"
#include "platform/stage/screen.h"
#include "platform/stage/texture.h"

namespace board_view {

void ArtInReach::Config(const engine::BoardCamera& itsCamera, const platform::Object& itsCells) {
    camera = &itsCamera;
    cells = &itsCells;
    for (const char* folder : {"effects", "debris", "frames", "faces", "praise"})
        for (stage::Sprite& page : stage::Sprites::Pages(folder)) pages.push_back(std::move(page));
    const stage::Sprite* sleeper = stage::Sprites::Find("sleepy_pose_0"_picture);  // who waits long sees it
    // Of the posed pages, only those on the sleeper's texture are taken.
    for (stage::Sprite& page : stage::Sprites::Pages("posed"))
        if (sleeper && page.texture == sleeper->texture) pages.push_back(std::move(page));
}

void ArtInReach::Update() {
    if (!stage::Screen::HasWindow() || pages.empty() || cells->Children().empty()) return;
    const stage::Sprite& page = pages[next++ % pages.size()];
    // The difference drops the camera's own offset and leaves a size.
    const platform::Vector2 shown = camera->WorldToScreen(page.Size()) - camera->WorldToScreen({});
    page.texture->OnScreen(shown.x * shown.y);
}

}  // namespace board_view
