/*
 * Fills and runs the popup that offers a way on when a level is lost: more moves for crystals or a
 * video, another try, or the way out. Init reads the callbacks and goals from its arguments and
 * picks the purchase step, on which the price, the picture and the number of moves depend.
 * OnShowing then starts a countdown. Each choice first asks TakesChoice and then leaves the work
 * to a callback or another window. The state of the level comes from the shared engine line, which
 * must exist while the popup does.
 */
#include "meta/level/results/pre_lose_popup.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/board/turn_facts.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "game/boot/timers_manager.h"
#include "game/boot/web_controller.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/test_groups.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/level/hud/goal_view_controller.h"
#include "meta/ports/room_objects_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/log.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using game::DataManager;
using game::GameSettings;

constexpr std::int64_t Day = 86400;

engine::M3EngineLine& Engine() { return *engine::M3EngineLine::SharedEngine; }

// No move was possible, and more of them would not help.
bool IsStalemate() {
    // Any one of the three is enough. A level lost with 3 moves left, for instance, did not end
    // for want of moves, so selling more is pointless.
    const engine::TurnFacts& turn = Engine().turn;
    return turn.turnLimit >= 1 || turn.loseReasone == engine::M3LoseReasone::NoTurnsAvailable ||
           !Engine().turnCheck.CanGoOn();
}

bool IsHardLevel() { return DataManager::IsLevelHard(UserData::GetLevelIndex()); }

// What the level has found for the room, and the player would lose with it.
int FoundRoomObjects() {
    const RoomObjectsPort& event = RoomObjectsPort::Current();
    if (event.GetM3RoomObject().empty() || !event.IsM3RoomObjectEventActive() ||
        UserData::IsHaveRoomCompleteDoubleRewards())
        return 0;
    // With doubled objects, 4 found ones are shown as 8.
    return Engine().roomObjects.RoomObjectsCollected() * (event.IsHaveDoubleObjects() ? 2 : 1);
}

std::string RoomOwnersPortrait() {
    // Either lookup may find nothing; the portrait is then an empty name.
    const game::RoomSO* room = DataManager::Instance().GetRoomByIndex(UserData::CurrentRoomIndex());
    const auto* owner = room ? DataManager::Instance().GetDialogAuthorByName(room->roomOwner) : nullptr;
    return owner ? owner->GetEmotionSprite(game::DialogAuthorEmotion::Neutral) : "";
}

}  // namespace

// ---- What it shows

void PreLosePopup::Made() {
    PopupController::Made();
    // Starts at 1 because the first step is sold at kRewardCrystalPrice and its own cost is not
    // read.
    for (std::size_t i = 1; i < preboosters.size(); ++i)
        if (preboosters[i].cost < 1)
            platform::LogError("{}: preboosters[{}] has no cost, so it would be given away", GetObject().Way(), i);
}

void PreLosePopup::Init(const ui::PopupArgs& args) {
    // The stored count may lie beyond the list, so it is held to the last step. The list needs at
    // least one entry, or the upper bound would fall below the lower.
    const int lastStep = static_cast<int>(preboosters.size()) - 1;
    boostersBuyCount = static_cast<std::size_t>(std::clamp(UserData::PrelooseBoosterBuyCount(), 0, lastStep));
    exitCallback = args.Get<Callback>("exit_callback");
    addMovesCallback = args.Get<std::function<void(const PreloosePreboosters&)>>("add_moves_callback");
    addAdMovesCallback = args.Get<AddsAdMoves>("add_ad_moves_callback");
    restartCallback = args.Get<Callback>("restart_callback");
    hardLevelObjects->SetActive(IsHardLevel());
    titleBG->SetSprite(IsHardLevel() ? "ribbon_hard"_picture : "ribbon"_picture);
    ShowWho();
    const auto& sleepers = pets->Children();
    // One sleeper is shown, the one whose place among the children equals "pet"; without that
    // argument it is the first.
    for (std::size_t i = 0; i < sleepers.size(); ++i)
        sleepers[i]->SetActive(static_cast<int>(i) == args.GetValueType("pet", 0));
    ShowGoals(args.Get<Goals>("tasks"));
    ShowWays();
    videos.Follow([this] { ShowVideoOffer(); });
    ui::SoundManager::Instance().PlayJingle("Lose jingle"_sound);
}

void PreLosePopup::ShowWho() {
    // Found objects take precedence: the room's owner appears with their number. Otherwise the
    // pets are shown, with the main character beside them unless the level is hard.
    const int found = FoundRoomObjects();
    roomObjects->SetActive(found > 0);
    pets->SetActive(found == 0);
    character->GetObject().SetActive(found > 0 || !IsHardLevel());
    if (found > 0) {
        character->SetSprite(RoomOwnersPortrait());
        roomObjectsCount->SetText(std::to_string(found));
        roomObjectImg->SetSprite(RoomObjectsPort::Current().GetM3RoomObject());
    } else if (const auto* hedgehog = DataManager::Instance().GetMainCharacter()) {
        character->SetSprite(hedgehog->GetEmotionSprite(game::DialogAuthorEmotion::Lose));
    }
}

void PreLosePopup::ShowGoals(const Goals& goals) {
    // Just the unfinished goals get a view: 7 of 10 is listed, 10 of 10 is not.
    for (const auto& [kind, task] : goals)
        if (task.curProgress != task.targetProgress)
            platform::Templates::Make<GoalViewController>("Goal View"_template, &*TasksContainer).Setup(kind, task);
}

void PreLosePopup::ShowWays() {
    const bool isStalemate = IsStalemate();
    popupLabelText->SetKey(isStalemate ? "stalemate_situation_label"_text : "preloose_title"_text);
    descriptionLabelText->SetKey(isStalemate ? "no_more_turns_available"_text : "preloose_desc"_text);
    // Restart and the purchase buttons exclude each other, and the countdown goes with the
    // purchase.
    restartButtonObject->SetActive(isStalemate);
    buttonsLayout->SetActive(!isStalemate);
    pseudoTimer->SetActive(!isStalemate);

    const PreloosePreboosters& step = preboosters.at(boostersBuyCount);
    movesCount->SetText(fmt::format("+{}", step.movesCount));
    boosterImage->GetObject().SetActive(!step.preboosterSprite.empty());
    boosterImage->SetSprite(step.preboosterSprite);
    boosterCost->SetText(std::to_string(Price()));
    constexpr stage::Color Blocked{0.7F, 0.7F, 0.7F, 1};
    // The grey is a hint and does not block the button: AddMoves opens the shop when crystals are
    // short.
    btnImg->SetColor(UserData::CrystalsCount() < Price() ? Blocked : stage::Color());
}

void PreLosePopup::ShowVideoOffer() {
    // All conditions must hold together; the video is offered once per level, as AddAdMoves marks
    // the level when the moves are given.
    adRewardButton->SetActive(!IsStalemate() && video.IsAvailable() &&
                              !UserData::IsCurrentLevelAdUsed(UserData::GetLevelIndex()) &&
                              game::WebController::HasInternetConnection() &&
                              UserData::GetAdsPlacementsABTest() == game::AdPlacementsABTest::Enable);
    const char* const moves = kRewardAmount < 2 ? "loc_key_turn"_text : "loc_key_turns"_text;
    rewardLbl->SetText(fmt::format("<sprite=video> +{} {}", kRewardAmount, stage::Texts::Of(moves)));
}

void PreLosePopup::OnShowing() {
    constexpr double TimeToSee = 0.4;
    platform::After(TimeToSee, [this] { isSeen = true; }).SetTarget(*this);
    if (game::TimersManager* tick = game::TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this](double delta) { OnTimerTick(delta); });
    // Draws the label at once instead of leaving it until the first tick, and also when there is
    // no timers manager.
    OnTimerTick(0);
}

void PreLosePopup::OnTimerTick(double delta) {
    constexpr stage::Color Over{0.83F, 0.16F, 0.16F, 1};
    // Stops at zero however long the tick was. Running out turns the label red and ends the ticks,
    // but closes nothing and withdraws no offer.
    pseudoTimerTime = std::max(0.0, pseudoTimerTime - delta);
    pseudoTimerLbl->SetText(
        game::TimersManager::FormatTimerFullForLabel(static_cast<std::int64_t>(pseudoTimerTime), false, true));
    if (pseudoTimerTime > 0) return;
    pseudoTimerLbl->SetColor(Over);
    onTick.End();
}

// ---- More moves

int PreLosePopup::Price() const {
    // A first purchase costs kRewardCrystalPrice; from the second on, the step's own cost counts.
    return boostersBuyCount == 0 ? kRewardCrystalPrice : preboosters.at(boostersBuyCount).cost;
}

// Players who know the game see an offer first, once a day.
bool PreLosePopup::MayBuyWithCrystals() const {
    constexpr int LastLevelOfBeginners = 28;
    const std::int64_t now = GameSettings::Timestamp();
    const std::int64_t answered = UserData::TurnsOfferBuyOrCancelTime();
    // One reason is enough to skip the offer: a policy accepted within a day, an early level, an
    // offer answered within a day, or an earlier purchase. Zero means the offer was not answered
    // yet. At level 40, with the policy accepted three days ago, no answer and no purchase, the
    // offer comes first.
    return now - UserData::PolicyAcceptDate() <= Day || UserData::GetLevelIndex() <= LastLevelOfBeginners ||
           (answered != 0 && now - answered <= Day) || boostersBuyCount != 0;
}

void PreLosePopup::AddMoves() {
    if (!TakesChoice()) return;
    // Without a built offer popup the purchase goes straight to crystals. With one, this popup
    // closes, and the offer gets a callback that brings the lose screen back.
    if (!MayBuyWithCrystals() && UIManager::CreateOfferPopup.IsBuilt()) {
        UIManager::CreateOfferPopup(game::OfferType::Turns, [] { Engine().ui.ShowPreLoseScreen(); }, {});
        return Close();
    }
    if (!UserData::SpendCrystals(Price(), game::CoinsSpendTargetKind::PrelooseBuyMoves)) {
        // The shop may outlive this popup, so its callbacks hold a Ref and check it. Trying again
        // runs the whole of AddMoves, with its checks and the price.
        const auto tryAgain = [popup = platform::Ref(*this)] {
            if (popup) popup->AddMoves();
        };
        const auto hideLevelAgain = [popup = platform::Ref(*this)] {
            if (popup && popup->TakesChoice()) UIManager::Instance().SetUIVisibility(false);
        };
        UIManager::CreateShopWindow({}, tryAgain, hideLevelAgain);
        return;
    }
    // Must be read before the step advances, since Price depends on it. This is the sum that
    // UpdateTurnLimit reduces move by move.
    UserData::SetRefundOfLevel(Price());
    Engine().boosters.OnAddMoves();
    // Taken before the count changes, or the callback would give the next step's moves instead of
    // the paid ones.
    const PreloosePreboosters bought = preboosters.at(boostersBuyCount);
    // The last step repeats: with three steps the count goes 0, 1, 2, 2.
    boostersBuyCount = std::min(boostersBuyCount + 1, preboosters.size() - 1);
    UserData::PrelooseBoosterBuyCount = static_cast<int>(boostersBuyCount);
    Close();
    addMovesCallback(bought);
}

// The moves come also to who has chosen something else meanwhile, as long as the level lasts.
void PreLosePopup::AddAdMoves() {
    if (!TakesChoice()) return;
    // Captures the callback and the level but not the popup, which may be closed when the video
    // ends.
    video.Watch([addMoves = addAdMovesCallback, level = platform::Ref(Engine())] {
        if (!level) return;  // the game has started anew
        // The level is marked as used inside the callback, so a video whose moves are not given
        // does not use up the offer.
        addMoves([] {
            Engine().boosters.OnAddFreeMoves();
            UserData::SetCurrentLevelAdUsage(UserData::GetLevelIndex(), true);
        });
    });
}

// ---- Another try, or the way out

void PreLosePopup::OnRestartClicked() {
    // Without a life or endless lives the click does nothing and the popup stays open.
    if (!TakesChoice() || (UserData::GetLivesCount() <= 0 && !UserData::IsHaveInfinityLives())) return;
    Close();
    restartCallback();
}

void PreLosePopup::Exit() {
    if (!TakesChoice()) return;
    Close();
    // Unlike the wait in OnShowing, this one is not tied to the popup, which is already closing.
    platform::After(0.1, exitCallback);
}

}  // namespace meta
