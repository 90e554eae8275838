/*
 * Tells the platform which component types a level's templates may contain, which JSON keys fill
 * their fields, and which popups answer two of UIManager's entries. The JsonMembers tables tie
 * each key to a member pointer, and AddLevel does the registering at run time.
 */
#include "meta/level/level_views.h"

#include "board_view/board_components.h"
#include "meta/level/elements_switcher.h"
#include "meta/level/hud/match3_flying_object.h"
#include "meta/level/hud/match3_start_panel.h"
#include "meta/level/match_game_start.h"
#include "meta/level/results/level_complete_popup.h"
#include "meta/level/results/pre_lose_popup.h"
#include "meta/level/results/win_popup.h"
#include "meta/windows/rewards/snooze.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"
#include "ui/popups/popup_words.h"

using namespace meta;
using platform::ComponentTypes;
using platform::JsonMember;

// A specialization has to be declared before the first use that would instantiate it, so these
// tables stay above AddLevel, which names the popup types.
template <>
constexpr auto platform::JsonMembers<PreloosePreboosters> = std::tuple{
    JsonMember{"movesCount", &PreloosePreboosters::movesCount},
    JsonMember{"items", &PreloosePreboosters::items},
    JsonMember{"cost", &PreloosePreboosters::cost},
    JsonMember{"preboosterSprite", &PreloosePreboosters::preboosterSprite},
};

template <>
constexpr auto platform::JsonMembers<PreLosePopup> = std::tuple{JsonMember{"preboosters", &PreLosePopup::preboosters}};

// The quoted key is what the data must spell, capitals included. A member can be renamed freely as
// long as its key stays.
template <>
constexpr auto platform::JsonMembers<WinPopup> = std::tuple{
    JsonMember{"SpeedUpMultiplier", &WinPopup::SpeedUpMultiplier},
    JsonMember{"FlyingTapDuration", &WinPopup::FlyingTapDuration},
    JsonMember{"FlyingTapNextDelay", &WinPopup::FlyingTapNextDelay},
};

template <>
constexpr auto platform::JsonMembers<ElementsSwitcher> = std::tuple{
    JsonMember{"BonusSets", &ElementsSwitcher::BonusSets}, JsonMember{"BlockerSets", &ElementsSwitcher::BlockerSets}};

void meta::AddLevel() {
    board_view::AddBoardComponents();
    ComponentTypes::Add<MatchGameStart, ElementsSwitcher, MatchWindow, InfoPanel, GoalViewController, Snooze,
                        Match3FlyingObject, Match3StartPanel, TutorialEngineVisualizer, LevelCompletePopup,
                        TapToSkipPopup>();
    // WinPopup and PreLosePopup are added one by one because each brings two extra arguments,
    // which the list above has no place for.
    ComponentTypes::Add<WinPopup>(ui::ShadedWords, ui::PopupWords);
    ComponentTypes::Add<PreLosePopup>(ui::ShadedWords, ui::PopupWords);
    // Ties the entry to a type and its Show, so callers can open the popup through UIManager
    // without including its header.
    UIManager::CreateLevelCompletePopup.Is<LevelCompletePopup>(&LevelCompletePopup::Show);
    UIManager::CreateTapToSkipPopup.Is<TapToSkipPopup>(&TapToSkipPopup::Show);
}
