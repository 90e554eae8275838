#include "gallery/exhibits/season_exhibits.h"

#include <string>
#include <utility>

#include "meta/windows/ui_manager.h"

namespace gallery {
namespace {

using meta::UIManager;

WindowExhibit Page(std::string name, bool isRestart, bool isStart, bool isReward) {
    return {std::move(name), [=] { UIManager::CreateHeloweenPopup(isRestart, isStart, isReward); },
            [] { UIManager::CreateHeloweenPopup.Hide(); }};
}

}  // namespace

std::vector<WindowExhibit> SeasonExhibits() {
    return {Page("Spare hour", false, true, false),
            Page("Spare hour, a night in it", false, false, false),
            Page("Spare hour, once more", true, false, false),
            Page("Spare hour, its reward", false, false, true),
            {"Parcels of the season", [] { UIManager::CreateHeloweenOfferPopup(); },
             [] { UIManager::CreateHeloweenOfferPopup.Hide(); }}};
}

}  // namespace gallery
