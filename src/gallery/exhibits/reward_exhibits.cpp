#include "gallery/exhibits/reward_exhibits.h"

#include <optional>

#include "meta/economy/videos/video_screen.h"

namespace gallery {
namespace {

std::optional<meta::VideoScreen> video;

}  // namespace

std::vector<WindowExhibit> RewardExhibits() {
    return {{"Video", [] { video.emplace(); }, [] { video.reset(); }}};
}

}  // namespace gallery
