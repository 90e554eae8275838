/*
 * Runs a main level in the board's window while the room is hidden, and brings the player back
 * afterwards. PlayLevel finds the level, fills in the boosters and starts Play, a routine on the
 * game's engine that waits for the board, stores winnings step by step and ends when the player
 * has chosen. It then either starts itself again or goes through End to ReturnToRoom. Booster
 * counts live in the game's options meanwhile and reach the profile only in End.
 */
#include "meta/levels/room_levels.h"

#include "engine/board/turn_facts.h"
#include "engine/model/levels_manager.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/registry/data_manager.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_manager.h"
#include "meta/sounds/sound_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/log.h"
#include "platform/random.h"

namespace meta {

using game::M3BoosterKind;
using game::M3LevelKind;
namespace UserData = game::UserData;

namespace {

// Both the copying into the game and the writing back go by this list, so a kind that isn't in it
// keeps its count in the profile.
constexpr M3BoosterKind Boosters[]{M3BoosterKind::Shovel, M3BoosterKind::UFO, M3BoosterKind::Tornado,
                                   M3BoosterKind::Cross};

// One of the two is on the screen.
void SetRoomVisible(bool isVisible) {
    const RoomScene& scene = RoomManager::Instance().Parts().scene;
    scene.itemsParent.SetActive(isVisible);
    scene.effectsParent.SetActive(isVisible);
    for (stage::SpriteView* layer : scene.bgItems) layer->GetObject().SetActive(isVisible);
    scene.cam.Camera().SetOn(isVisible);
}

// A missing level and one that throws while being read both end as nullopt with a log entry. The
// log counts from one: index 0 is reported as level 1.
std::optional<engine::M3LevelModel> FindLevel() {
    try {
        engine::LevelsManager levels(game::DataManager::Instance());
        if (auto found = levels.GetLevel(UserData::GetLevelIndex(), M3LevelKind::Main)) return found;
        platform::LogError("There is no level {}", UserData::GetLevelIndex() + 1);
    } catch (const std::exception& error) {
        platform::LogError("Level {} can't be read: {}", UserData::GetLevelIndex() + 1, error.what());
    }
    return std::nullopt;
}

}  // namespace

// A window whose game is still there is kept. Otherwise emplace destroys the old one, so the sound
// handler has to be attached anew.
void RoomLevels::MakeWindow() {
    if (window && !Game().IsGone()) return;
    window.emplace(
        plain_game::GameOptions{.seed = static_cast<std::uint64_t>(platform::Random::Shared().Below(1 << 30))});
    Game().Host().onlookers.onSound = [](std::string_view clip, const engine::BoardSound& how) {
        SoundManager::Instance().PlaySoundWithDelay(how.delay, clip, how.volume);
    };
}

const plain_game::PlainGame* RoomLevels::Running() const {
    const plain_game::PlainGame* game = window ? &window->Game() : nullptr;
    return game && !game->IsGone() && game->Level() ? game : nullptr;
}

void RoomLevels::PlayLevel(std::function<void()> onReady) {
    std::optional<engine::M3LevelModel> level = FindLevel();
    if (!level) {
        UserData::IsLevelStarted = false;
        return ReturnToRoom();
    }
    MakeWindow();
    plain_game::GameOptions& options = Game().Host().options;
    options.levelIndex = UserData::GetLevelIndex();
    for (const M3BoosterKind kind : Boosters) options.boosters[kind] = UserData::GetBoosterCountByKind(kind);
    SetRoomVisible(false);
    window->SetVisible(true);
    Game().Engine().Start(Play(std::move(*level), std::move(onReady)));
}

// The level is taken by value because the routine outlives the call that starts it, and a restart
// needs it again.
platform::Routine RoomLevels::Play(engine::M3LevelModel level, std::function<void()> onReady) {
    isWinStored = false;
    choice.reset();
    Game().Begin(level);
    while (!Game().IsReady() && Game().Refusal().empty()) co_await platform::NextStep();
    if (!Game().Refusal().empty()) {
        platform::LogError("The level can't be played: {}", Game().Refusal());
        UserData::IsLevelStarted = false;
        End();
        co_return;
    }
    // The button only notes the choice; the loop below sees it in its next step, so nothing is
    // torn down inside the click.
    window->ShowHud([this](Choice chosen) { choice = chosen; });
    onReady();
    while (!choice) {
        Store();
        co_await platform::NextStep();
    }
    // Leaving before the first move costs nothing here, and neither does leaving after a win.
    const bool hasMoved = Game().Engine().turn.turnsMaked > 0;
    if (!isWinStored && hasMoved) UserData::OnLevelLose(true);
    // Asked after OnLevelLose, so that whatever the loss did to the lives already counts.
    const bool canGoOn = UserData::GetLivesCount() > 0 || UserData::IsHaveInfinityLives();
    UserData::IsLevelStarted = *choice == Choice::Again && !isWinStored && canGoOn;
    if (UserData::IsLevelStarted()) {
        // The restart skips PlayLevel: boosters stay as the last try left them, and the caller's
        // onReady isn't called again.
        Game().Engine().Start(Play(level, [] {}));
    } else {
        UIManager::Instance().CreateLoadingScreen().Show([this] { End(); });
    }
}

void RoomLevels::Store() {
    const plain_game::PlainManager& manager = Game().Host().manager;
    if (!manager.isWon) return;
    if (!std::exchange(isWinStored, true)) {
        // Has to be asked before IncreaseLevelIndex, which moves the profile on to another level.
        const bool isHard = game::DataManager::IsLevelHard(UserData::GetLevelIndex());
        // A hard level starts below zero, so the first difference includes its surplus. With 10
        // coins for a plain level and 25 for a hard one it starts at -15, and 10 cached coins give
        // 10 + 15 = 25. If the cache then grows to 14, only 4 more follow.
        storedCoins = isHard ? UserData::CoinsFromLevel - UserData::CoinsFromHardLevel : 0;  // it brings more
        UserData::IncreaseLevelIndex();
        UserData::LevelLoseState = false;
        UserData::IsLevelStarted = false;
    }
    if (const int more = manager.cachedCoins - storedCoins; more > 0) {
        UserData::CacheReward(game::RewardType::Coin, more, false);
        storedCoins = manager.cachedCoins;
    }
}

void RoomLevels::End() {
    for (const M3BoosterKind kind : Boosters) UserData::SetBoosterCount(kind, Game().Host().options.boosters[kind]);
    Game().Leave([this] {
        window->SetVisible(false);
        ReturnToRoom();
    });
}

// Also reached straight from PlayLevel when no level was found, so it must not touch the window.
void RoomLevels::ReturnToRoom() {
    RoomParts& room = RoomManager::Instance().Parts();
    SetRoomVisible(true);
    UIManager& windows = UIManager::Instance();
    windows.SetUIState(true);
    room.scene.hud.UpdateRoomUI();
    room.iterations.ShowIterationButtons();
    windows.UnzoomCameraToCenter();
    windows.HideLoadingScreen([&room] {
        room.levels.isRoomEntered = true;
        SoundManager::Instance().PlayMetaMusic();
        room.levels.OnRoomEnterFromMatch3();
    });
}

}  // namespace meta
