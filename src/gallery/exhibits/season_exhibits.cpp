/*
 * Opens one seasonal popup in four states, and the popup with its parcels. The states differ just
 * in the three flags handed to the popup.
 */
#include "gallery/exhibits/season_exhibits.h"

#include <string>
#include <utility>

#include "meta/windows/ui_manager.h"

namespace gallery {
namespace {

using meta::UIManager;

// The flags are copied into the opener, which runs long after this call. With all three false it
// shows a night within the season.
WindowExhibit Page(std::string name, bool isRestart, bool isStart, bool isReward) {
    return {std::move(name), [=] { UIManager::CreateHeloweenPopup(isRestart, isStart, isReward); },
            [] { UIManager::CreateHeloweenPopup.Hide(); }};
}

}  // namespace

std::vector<WindowExhibit> SeasonExhibits() {
    return {Page("Season", false, true, false),
            Page("Season, a night in it", false, false, false),
            Page("Season, once more", true, false, false),
            Page("Season, its reward", false, false, true),
            {"Season, its parcels", [] { UIManager::CreateHeloweenOfferPopup(); },
             [] { UIManager::CreateHeloweenOfferPopup.Hide(); }}};
}

}  // namespace gallery
