/*
 * Connects the engine's level code to the stage, the sounds, the windows, the player's profile and
 * the analytics. Input travels inwards, from the board's pointer events through InputPanel to the
 * engine's handler; the other classes pass questions and orders outwards. They hold almost no
 * state of their own, so their answers follow the profile and the current ports at the moment of
 * the call. The rules that do live here are the cheat gate on keys, the single loss of an attempt
 * and the way an attempt is described to analytics.
 */
#include "meta/level/level_ports.h"

#include "game/boot/analytics_calls.h"
#include "game/boot/game_events.h"
#include "game/calls/analytics_keys.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/test_groups.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/ports/mascot_port.h"
#include "meta/ports/room_objects_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "platform/stage/texts.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::AnalyticsCall;

namespace {

namespace sections = game::sections;
namespace UserData = game::UserData;

engine::InputType ToInputType(stage::PointerPhase phase) {
    switch (phase) {
        case stage::PointerPhase::Down:
            return engine::InputType::TouchStart;
        case stage::PointerPhase::Drag:
            return engine::InputType::TouchMove;
        case stage::PointerPhase::Up:
            return engine::InputType::TouchEnd;
        case stage::PointerPhase::Click:
            return engine::InputType::Click;
    }
    // Reached only by a value outside the four phases. The switch has no default, so that a
    // compiler can warn when a phase is added without a case.
    return engine::InputType::Click;
}

const char* KeyName(engine::Key key) {
    // The key's number is the index, so the names must stand in the order of engine::Key, and a
    // new key needs its name at the same place. There is no range check: a key beyond the 13 names
    // would read past the array.
    constexpr const char* Names[]{"Left Ctrl", "B", "W", "L", "J", "K", "S", "R", "D", "Z", "X", "C", "V"};
    return Names[static_cast<int>(key)];
}

}  // namespace

// ---- The stage

platform::Vector2 LevelCamera::ScreenSize() const { return stage::Screen::Size(); }
double LevelCamera::DotsPerInch() const { return stage::Screen::DotsPerInch(); }

// Keeps a pointer to the board without owning it, so the board must outlive its use here. The box
// reaches 100 to each side of the board's origin, so that touches beside the pieces are reported
// as well.
void InputPanel::Use(stage::PointerTarget& itsBoard) {
    constexpr double Everywhere = 100;
    board = &itsBoard;
    board->SetBox({-Everywhere, -Everywhere, Everywhere, Everywhere});
    board->SetTakesDrags(true);
    onPointer = board->Happened.Subscribe([this](const stage::PointerEvent& event) {
        // The handler is looked up at each event, not at subscription, so it may be set or
        // replaced after Use. Events that come while there is none are dropped.
        if (handler) handler(ToInputType(event.phase), {.pointerId = event.pointer, .position = event.position});
    });
}

void LevelSounds::Play(std::string_view clip, const engine::BoardSound& how) {
    // A delay of zero or less plays the clip at once.
    if (how.delay > 0)
        ui::SoundManager::Instance().PlaySoundWithDelay(how.delay, clip, how.volume);
    else
        ui::SoundManager::Instance().PlaySound(clip, how.volume);
}

void LevelSounds::PlayContinuousSoundWithVolume(std::string_view clip, double factor) {
    ui::SoundManager::Instance().PlayContinuousSoundWithVolume(clip, factor);
}

void LevelSounds::StopContinuousSounds() { ui::SoundManager::Instance().StopContinuousSounds(); }

bool LevelKeys::WasPointerPressedInThisFrame() const { return stage::Pointer::WentDown(); }
platform::Vector2 LevelKeys::PointerPosition() const { return stage::Pointer::Position(); }

bool LevelKeys::WentDown(engine::Key key) const {
    // Keys count only while cheats are on. The setting is asked each time, so switching it takes
    // effect at the next question, and with cheats off the keyboard is not even read.
    return game::GameSettings::UseCheats() && stage::Keys::WentDown(KeyName(key));
}

bool LevelKeys::WentUp(engine::Key key) const {
    return game::GameSettings::UseCheats() && stage::Keys::WentUp(KeyName(key));
}

// ---- Windows

void LevelWindows::SetInteractionState(bool isOn) { UIManager::Instance().SetInteractionState(isOn); }
void LevelWindows::SetUIVisibility(bool isVisible) { UIManager::Instance().SetUIVisibility(isVisible); }
void LevelWindows::CreateLevelCompletePopup() { UIManager::CreateLevelCompletePopup({}); }
void LevelWindows::CreateTapToSkipPopup() { UIManager::CreateTapToSkipPopup(); }
void LevelWindows::HideTapToSkipPopup() { UIManager::Instance().HideTapToSkipPopup(); }
void LevelWindows::OnBoosterSelectStateChanged(engine::M3BoosterKind kind, bool selected) {
    // There may be no booster bar at the moment; the change of selection is then ignored.
    if (BoosterBar* bar = BoosterBar::Current()) bar->OnBoosterSelectStateChanged(kind, selected);
}
std::string LevelWindows::GetUILocalization(std::string_view key) const { return stage::Texts::Of(key); }

// ---- The profile, and what the studio hears

int LevelProgress::GetLevelIndex() const { return UserData::GetLevelIndex(); }

int LevelProgress::AttemptCountForM3LevelKind(engine::M3LevelKind kind) const {
    return UserData::AttemptCountForM3LevelKind(kind);
}

int LevelProgress::RealAttemptCountForM3LevelKind(engine::M3LevelKind kind) const {
    return UserData::RealAttemptCountForM3LevelKind(kind);
}

void LevelProgress::IncAttemptCountForM3LevelKind(engine::M3LevelKind kind) {
    UserData::IncAttemptCountForM3LevelKind(kind);
}

void LevelProgress::IncRealAttemptCountForM3LevelKind(engine::M3LevelKind kind) {
    UserData::IncRealAttemptCountForM3LevelKind(kind);
}

// The started mark decides whether OnLevelLose has any effect: without it a loss is not counted.
// Such profile values are read by calling them and written by assigning to them.
void LevelProgress::SetLevelStarted(bool isStarted) { UserData::IsLevelStarted = isStarted; }
int LevelProgress::LooseCountInOneLevel() const { return UserData::LooseCountInOneLevel(); }
void LevelProgress::SetLooseCountInOneLevel(int count) { UserData::LooseCountInOneLevel = count; }
int LevelProgress::LooseCountWithoutBuyTurns() const { return UserData::LooseCountWithoutBuyTurns(); }
void LevelProgress::SetLooseCountWithoutBuyTurns(int count) { UserData::LooseCountWithoutBuyTurns = count; }

void LevelProgress::SetNeedToGivePreboosterByTutorial(bool isNeeded) {
    UserData::NeedToGivePreboosterByTutorial = isNeeded;
}

void LevelProgress::AddRewardedLevel(int levelNumber) { UserData::AddRewardedLevel(levelNumber); }

// An attempt is lost once, whoever says so and however often. Its mark goes with the life, so that a game which ends
// before the room is back takes no second life at its next start.
void LevelProgress::OnLevelLose(bool minusLive) {
    // The first loss clears the mark below, so a second call for the same attempt returns here and
    // takes no life.
    if (!UserData::IsLevelStarted()) return;
    // Lives until the end of the method, so that the loss and the cleared mark fall under one
    // pause of saving. It needs its name: an unnamed object would be gone before the next line.
    const game::SavePause together;
    UserData::OnLevelLose(minusLive);
    UserData::IsLevelStarted = false;
}

bool LevelProgress::IsSlideAllowedByTest() const {
    return UserData::GetMatch3SlideABTest() == game::Match3SlideABTests::Enable;
}

bool LevelProgress::IsHaveWinStreak(engine::PreBoosterType type) const { return UserData::IsHaveWinStreak(type); }

void LevelProgress::SetWinStreakBonusStatus(engine::PreBoosterType type, bool isFromWinStreak) {
    UserData::SetWinStreakBonusStatus(type, isFromWinStreak);
}

// Asks whichever port is current at the time of the call, as do the mascot's methods below;
// nothing is kept between calls.
bool LevelProgress::NeedsRoomObjects() const { return RoomObjectsPort::Current().IsM3RoomObjectEventActive(); }

std::string LevelProgress::GetM3RoomObject() const { return RoomObjectsPort::Current().GetM3RoomObject(); }

bool LevelProgress::IsPomexyAvaliable(int levelIndex) const {
    return MascotPort::Current().IsPomexyAvaliable(levelIndex);
}

bool LevelProgress::IsPomexyCompleted() const { return MascotPort::Current().IsPomexyCompleted(); }
void LevelProgress::IncreasePomexyOffer(engine::M3ElementKind kind) { MascotPort::Current().IncreasePomexyOffer(kind); }

namespace {

// Starts from the profile's description of the attempt and overwrites the counts with those of the
// caller, so that a report speaks of the attempt the engine means even if the profile's counters
// have moved on. The defaults stand for an attempt with no booster used and no super bonus.
sections::Level AttemptAt(const engine::LevelPosition& at, int realAttempt, bool isBoosterUsed = false,
                          int superBonusCount = 0) {
    sections::Level level = UserData::PlayersAttempt(at.levelKind, at.levelIndex);
    level.attempt = at.attemptNumber;
    level.realAttempt = realAttempt;
    level.isBoosterUsed = isBoosterUsed;
    level.superBonusCount = superBonusCount;
    return level;
}

}  // namespace

// Reports the start on two ways, as an event and as an analytics call. Unlike the reports that go
// through AttemptAt, both take the level and the attempt from the profile, so the profile's
// counters must be up to date before this is called.
void LevelAnalytics::SendLevelStart(engine::M3LevelKind kind, bool isRestart) {
    UserData::SendLevelStartEvent(kind, UserData::GetLevelIndex(), UserData::RealAttemptCountForM3LevelKind(kind));
    UserData::AnalyticsGained(AnalyticsCall::LevelStart,
                              {sections::M3Base(UserData::PlayersAttempt(kind, UserData::GetLevelIndex())),
                               sections::M3RunMethod(/*isFree=*/true, isRestart)});
}

void LevelAnalytics::DDNASendLevelWin(engine::M3LevelKind kind, int levelIndex, int realAttempt, bool isBoosterUsed,
                                      int superBonusCount) {
    // The braces fill the fields by position. Levels and attempts are both plain ints, so swapping
    // two of them would still compile and send wrong numbers.
    UserData::SendEventLevelWin({kind, levelIndex, realAttempt, isBoosterUsed, superBonusCount});
}

void LevelAnalytics::OnLevelLoseAnalyticsCalls(engine::M3LevelKind kind, bool loseByQuit, bool isBoosterUsed,
                                               int superBonusCount) {
    UserData::OnLevelLoseAnalyticsCalls(kind, loseByQuit, isBoosterUsed, superBonusCount);
}

void LevelAnalytics::DDNASendLevelCloseness(engine::M3LevelKind kind, int levelIndex, int realAttempt, int tierIndex,
                                            const engine::M3TaskResult& goal, bool isWin, bool isBoosterUsed,
                                            int superBonusCount) {
    UserData::SendEventLevelCloseness({kind, levelIndex, realAttempt, isBoosterUsed, superBonusCount}, tierIndex, goal,
                                      isWin);
}

void LevelAnalytics::DDNASendBoosterUsed(engine::M3LevelKind kind, int levelIndex, int realAttempt,
                                         engine::M3BoosterKind booster, bool isFree, bool isPrebooster) {
    // Only the first three fields are given here; whether a booster was used and the count of
    // super bonuses are left at their defaults.
    UserData::SendEventBoosterUsed({kind, levelIndex, realAttempt}, booster, isFree, isPrebooster);
}

void LevelAnalytics::LevelClosenessGained(const engine::LevelPosition& at, int realAttempt,
                                          const engine::M3TaskResult& goal, bool isWin, bool isBoosterUsed,
                                          int superBonusCount) {
    const sections::Level level = AttemptAt(at, realAttempt, isBoosterUsed, superBonusCount);
    UserData::AnalyticsGained(AnalyticsCall::LevelCloseness, {sections::M3Closeness(level, at.tierIndex, goal, isWin)});
}

void LevelAnalytics::LevelWinGained(const engine::LevelPosition& at, int realAttempt, bool isBoosterUsed,
                                    int superBonusCount) {
    const sections::Level level = AttemptAt(at, realAttempt, isBoosterUsed, superBonusCount);
    // The cached reward is read at the moment of the call, so it has to be in the profile before
    // the win is reported.
    UserData::AnalyticsGained(AnalyticsCall::LevelWin, {sections::M3Complete(level, UserData::GetCachedReward())});
}

void LevelAnalytics::BoosterUsedGained(const engine::LevelPosition& at, int realAttempt, engine::M3BoosterKind booster,
                                       bool isFree, bool isPrebooster) {
    game::CallSection used = sections::BoosterUsed(booster, isFree);
    // The mark is added to the section's object before the section is copied into the call; set
    // afterwards it would not be sent. A prebooster gives 1, a booster used during play 0.
    used.object.Set(UserData::TABoosterGroupKey, isPrebooster ? 1 : 0);
    UserData::AnalyticsGained(AnalyticsCall::BoosterUsed, {sections::M3Base(AttemptAt(at, realAttempt)), used});
}

}  // namespace meta
