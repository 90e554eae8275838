/*
 * Runs the window that opens before a level. Show works out which booster is taught, prepares the
 * three booster items, fills in labels, goals and countdowns, and starts the opening animation.
 * Taps on the items come back through OnBoosterClicked. Play and close both pass through
 * TakeLastClick, which lets only the first of them act, and both end in Hide, which returns the
 * goal views to their pool. The static tutorial fields tell other code what the window opened last
 * teaches.
 */
#include "meta/level/before/pre_booster_window.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "engine/model/m3_level.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/level/before/level_tasks.h"
#include "meta/level/before/prebooster_spider.h"
#include "meta/ports/match_port.h"
#include "meta/ports/room_objects_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/texts.h"

using namespace meta;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<PreboosterTutorialModel> = std::tuple{
    JsonMember{"type", &PreboosterTutorialModel::type}, JsonMember{"levelIndex", &PreboosterTutorialModel::levelIndex},
    JsonMember{"tooltipKey", &PreboosterTutorialModel::tooltipKey}};

template <>
constexpr auto platform::JsonMembers<PreBoosterWindow> =
    std::tuple{JsonMember{"tutorials", &PreBoosterWindow::tutorials}};

template <>
constexpr auto platform::JsonMembers<PreBoosterWindowItem> =
    std::tuple{JsonMember{"type", &PreBoosterWindowItem::type},
               JsonMember{"preboosterActivateLvl", &PreBoosterWindowItem::preboosterActivateLvl},
               JsonMember{"price", &PreBoosterWindowItem::price}};

template <>
constexpr auto platform::JsonMembers<PreboosterSpider> =
    std::tuple{JsonMember{"endHeight", &PreboosterSpider::endHeight}, JsonMember{"time", &PreboosterSpider::time}};

namespace meta {
namespace {

using game::DataManager;
namespace UserData = game::UserData;

// None when the level is missing or broken; starting the level will say so.
std::vector<engine::M3TaskHolder> TasksOfNextLevel() {
    // Both a null model and an exception end in an empty list, so the window still opens, just
    // without goals.
    try {
        engine::LevelsManager levels(DataManager::Instance());
        const auto model = levels.GetLevel(UserData::GetLevelIndex(), game::M3LevelKind::Main);
        if (!model) return {};
        engine::M3Level level;
        level.Config(*model, UserData::GetLevelIndex());
        return LevelTasks(*level.firstTier);
    } catch (const std::exception& error) {
        platform::LogWarning("Level {} has no goals to show: {}", UserData::GetLevelIndex() + 1, error.what());
        return {};
    }
}

// Nothing else can be pressed.
void PointAt(Object& target) {
    UIManager::Instance().CreateTutorialPanel(target, TutorialMaskType::Square, 1.1, 1.25);
    UIManager::Instance().ShowClickEffect(target, false);
}

}  // namespace

// Checks the settings and only logs what doesn't fit. Indexes count from zero while
// preboosterActivateLvl is the number the player sees, so a levelIndex of 6 needs 7 there.
void PreBoosterWindow::Made() {
    for (const PreBoosterWindowItem* item : PreBoosters()) {
        const PreboosterTutorialModel* unlock = TutorialOf(item->type);
        if (!unlock)
            platform::LogError("{}: tutorials lacks {}, so nobody could ever take it along", item->GetObject().Way(),
                               platform::NameOf(item->type));
        else if (item->preboosterActivateLvl != unlock->levelIndex + 1)
            platform::LogError("{}: its preboosterActivateLvl must be {}, as its levelIndex in tutorials is {}",
                               item->GetObject().Way(), unlock->levelIndex + 1, unlock->levelIndex);
    }
}

// The order matters. ConfigTutorial comes first because PrepareItems and ShowTutorial ask
// IsTaught, which reads what it sets. ShowLabels comes after PrepareItems because it asks each
// item IsThere, which relies on the availability and count set there.
void PreBoosterWindow::Show(Callback onPlayClicked, bool restart) {
    _onPlayClicked = std::move(onPlayClicked);
    isRestart = restart;
    _canClick = true;
    ConfigTutorial();
    PrepareItems();
    ShowTutorial();
    ShowLabels();
    ShowTasks();
    ShowCountdowns();
    UIManager::Instance().HideClickEffect();
    const bool isFirstLevel = UserData::GetLevelIndex() == 0 && !isRestart;
    closeBtnRect->SetActive(!isFirstLevel);
    CalculatePivot();
    // This runs after the opening animation, when the player may already have pressed a button;
    // _canClick is then false and no hint appears.
    BaseShowAnim([this, isFirstLevel] {
        if (isFirstLevel && _canClick) UIManager::Instance().ShowClickEffect(*playBtnRect, false);
    });
    ShowSpiders();
}

void PreBoosterWindow::ShowLabels() {
    const int level = UserData::GetLevelIndex();
    const bool isHard = DataManager::IsLevelHard(level);
    const auto title = stage::Texts::Of(isHard ? "hard_level_title"_text : "prebooster_title"_text);
    // The title is a format string from the texts, hence the runtime format. Level index 0 is
    // shown as 1.
    titleLbl->SetText(fmt::format(fmt::runtime(title), level + 1));
    titleBG->SetSprite(isHard ? "ribbon_hard"_picture : "ribbon"_picture);
    hardLevelObjects->SetActive(isHard);
    // A booster that is already owned counts here even if its level hasn't been reached.
    const bool hasAny = std::ranges::any_of(PreBoosters(), [](const auto* item) { return item->IsThere(); });
    takeAlongLbl->SetKey(hasAny ? "prebooster_take_along"_text : "prebooster_none_yet"_text);
    playLbl->SetKey(isRestart ? "prebooster_restart_btn"_text : "prebooster_play"_text);
}

void PreBoosterWindow::ShowTasks() {
    for (const engine::M3TaskHolder& holder : TasksOfNextLevel()) {
        engine::M3Task task;
        task.color = holder.color;
        task.targetProgress = holder.target;
        task.isColored = holder.isColored;
        // The window keeps each spawned view in spawnedTasks so that Hide can hand it back to the
        // pool.
        spawnedTasks.push_back(UIManager::UIPool().Spawn<GoalPreview>("Goal Preview"_template, &*tasksContainer));
        spawnedTasks.back()->Setup(holder.kind, task);
    }
}

void PreBoosterWindow::ShowSpiders() {
    for (Object* child : spiders->Children())
        if (auto* spider = child->Find<PreboosterSpider>()) {
            spider->Reset();
            spider->Show(RoomObjectsPort::Current().GetM3RoomObject());
        }
}

// ---- Countdowns

void PreBoosterWindow::ShowCountdowns() {
    const RoomObjectsPort& event = RoomObjectsPort::Current();
    if (event.IsHaveDoubleObjects()) roomObject->SetSprite(event.GetM3RoomObject());
    // The end time is asked for through a function, so it follows the profile and the event;
    // without an active event it is 0.
    clever.Follow(*cleverTimerHolder, *cleverTimerLbl, [] {
        const bool isOn = RoomObjectsPort::Current().IsM3RoomObjectEventActive();
        return isOn ? UserData::GetRoomByIndex(UserData::CurrentRoomIndex()).doubleObjectsEndTimestamp : 0;
    });
    turns.Follow(*turnsTimerHolder, *turnsTimerLbl, [] { return UserData::TurnsOfferEndTime(); });
}

// ---- Boosters, and the level that teaches one

void PreBoosterWindow::ConfigTutorial() {
    // _curTutorial points into tutorials, so that vector must not change while the window is in
    // use. The match must be exact: a lesson at index 6 is given at index 6 only, while the
    // booster stays available afterwards.
    const auto found = std::ranges::find(tutorials, UserData::GetLevelIndex(), &PreboosterTutorialModel::levelIndex);
    _curTutorial = found == tutorials.end() ? nullptr : &*found;
    isTutorial = _curTutorial != nullptr;
    tutorialType = isTutorial ? _curTutorial->type : PreBoosterType::None;
    isBoosterSelected = false;
}

const PreboosterTutorialModel* PreBoosterWindow::TutorialOf(PreBoosterType type) const {
    const auto found = std::ranges::find(tutorials, type, &PreboosterTutorialModel::type);
    return found == tutorials.end() ? nullptr : &*found;
}

void PreBoosterWindow::PrepareItems() {
    for (PreBoosterWindowItem* item : PreBoosters()) {
        const PreboosterTutorialModel* unlock = TutorialOf(item->type);
        // A booster without an entry in tutorials counts as unavailable at every level.
        item->PrepareToShow(IsTaught(*item), unlock && UserData::GetLevelIndex() >= unlock->levelIndex,
                            [this](const PreBoosterWindowItem& clicked) { OnBoosterClicked(clicked); });
    }
}

void PreBoosterWindow::ShowTutorial() {
    constexpr double HighlightAt = 0.5, WordsAt = 1, WordsStay = 5;
    tutorialSteps.Kill();
    for (PreBoosterWindowItem* item : PreBoosters()) {
        if (!IsTaught(*item)) continue;
        // On another try the lesson isn't repeated: the taught booster is chosen right away by a
        // simulated tap, and costs nothing because it is free.
        if (isRestart) {
            item->OnClick();
            continue;
        }
        tutorialSteps = {};
        // The player may tap the booster before 0.5 or 1 second has passed, so each step checks
        // isBoosterSelected when it runs, not when it is planned.
        tutorialSteps.Insert(HighlightAt, [this, item] {
            if (!isBoosterSelected) PointAt(item->GetObject());
        });
        tutorialSteps.Insert(WordsAt, [this] {
            if (!isBoosterSelected)
                UIManager::Instance().CreateTutorialTooltipDialog(_curTutorial->tooltipKey, true, false,
                                                                  TooltipPosition::Bottom, WordsStay);
        });
        tutorialSteps.Play();
    }
}

// The shop may have sold it in a bundle with the others, so all show anew how many there are.
void PreBoosterWindow::OnBoosterClicked(const PreBoosterWindowItem& item) {
    // The clicked item is left alone by ShowOwned, as it already counts as selected when it calls
    // here.
    for (PreBoosterWindowItem* each : PreBoosters()) each->ShowOwned();
    // On a restart the click may come from ShowTutorial itself, so no panel is taken down and the
    // play button isn't pointed at.
    if (!IsTaught(item) || isRestart) return;
    isBoosterSelected = true;
    UIManager::Instance().HideTutorialPanel();
    UIManager::Instance().HideTooltip();
    PointAt(*playBtnRect);
}

// ---- The ways out

bool PreBoosterWindow::TakeLastClick() {
    // The exchange reads and clears the flag in one step: the first caller gets true, a second tap
    // or the other button gets false. Whoever gets true must see the window through to Hide, since
    // the items are locked from here on.
    if (!std::exchange(_canClick, false)) return false;
    tutorialSteps.Kill();
    for (PreBoosterWindowItem* item : PreBoosters()) item->SetLock();
    UIManager::Instance().HideClickEffect();
    if (_curTutorial) UIManager::Instance().HideTutorialPanel();
    return true;
}

void PreBoosterWindow::OnPlayClicked() {
    if (TakeLastClick()) Start(Play());
}

// Arms the chosen boosters, waits for their leaps, then closes the window and starts the level.
platform::Routine PreBoosterWindow::Play() {
    constexpr double LastLeap = 1.2;
    UserData::PrelooseBoosterBuyCount = 0;
    double time = 0;
    for (PreBoosterWindowItem* item : PreBoosters()) {
        item->StopAvailableShowAnimation();
        // Must come before the wait, as it arms the booster in the profile and plans its leap at
        // the given delay.
        item->CheckForUsedPreBooster(time, *bodyRect);
        // Only selected boosters push the next one back, so the leaps follow each other without
        // gaps for those left behind.
        if (item->IsSelected()) time += platform::Random::ForLooks().Real(0.4, 0.6);
    }
    // With two chosen and steps of 0.5 each, the second leaps at 0.5 and time ends at 1, so the
    // wait is 2.2 seconds. A leap takes 1.1, so the last one is over by then. With none chosen
    // there is no wait.
    if (time > 0) co_await platform::Seconds(time + LastLeap);
    Hide();
    // Called directly and not handed to Hide, so the level doesn't wait for Hide's completion
    // callback.
    if (_onPlayClicked) _onPlayClicked();
}

void PreBoosterWindow::OnCloseClicked() {
    if (!TakeLastClick()) return;
    for (PreBoosterWindowItem* item : PreBoosters()) item->StopAvailableShowAnimation();
    // The queue of windows is looked at only after closing, and not when a level has been started
    // meanwhile.
    Hide([] {
        if (!UserData::IsLevelStarted()) WindowQueueManager::Instance().CheckQueue();
    });
    // Closing the window on a restart means giving up, so the running match, if there is one, goes
    // on to its loss.
    if (isRestart && MatchPort::Current()) MatchPort::Current()->GoToLoseLevel();
}

// The countdowns stop at once, while the goal views are kept until closing completes so that they
// don't vanish from a window still in sight. The caller's callback runs last, after the popup has
// been cleared from the UI manager.
void PreBoosterWindow::Hide(Callback onComplete) {
    _canClick = false;
    clever.Stop();
    turns.Stop();
    Close([this, onComplete = std::move(onComplete)] {
        for (const auto& task : spawnedTasks)
            if (task) UIManager::UIPool().Despawn(*task.GetObject());
        spawnedTasks.clear();
        UIManager::Instance().ClearPreBoosterPopup();
        if (onComplete) onComplete();
    });
}

// The position is set before Show, because Show already starts the opening animation.
void AddPreBoosterWindow() {
    platform::ComponentTypes::Add<PreBoosterWindow, PreBoosterWindowItem, PreboosterSpider, GoalPreview>();
    UIManager::CreatePreBoosterPopup.Is<PreBoosterWindow>(
        [](auto& window, Vector2 openPos, Callback onLevelStart, bool restart) {
            window.SetOpenPosition(openPos);
            window.Show(std::move(onLevelStart), restart);
        });
}

}  // namespace meta
