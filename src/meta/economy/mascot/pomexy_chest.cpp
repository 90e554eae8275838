/*
 * Runs the mascot's suitcase beside the board: whether it stands there, how it arrives, how it
 * catches presents and how full it looks. The scores come from MascotPort, and this view only
 * shows them. OnLevelStarted decides whether the suitcase is shown at once or waits for Come, and
 * Catch then leads each landed present through a bounce, the rising points and the filling bars. A
 * full suitcase beats without end and sparkles.
 */
#include "meta/economy/mascot/pomexy_chest.h"

#include <algorithm>
#include <utility>

#include "game/profile/offer_progress.h"
#include "meta/economy/mascot/flying_present.h"
#include "meta/economy/mascot/m3_flying_pomexy.h"
#include "meta/ports/mascot_port.h"
#include "meta/ports/match_port.h"
#include "meta/windows/rewards/attention.h"
#include "meta/windows/rewards/sparkle.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

// A negative level index makes IsPomexyAvaliable take the level the player has reached.
constexpr int PlayersLevel = -1;

// The share lies between 0 and 1: 45 scores of 60 give 0.75, and scores beyond the target still
// give 1.
double Filled() {
    const MascotPort::PomexyChest chest = MascotPort::Current().GetPomexyChest();
    return std::clamp(static_cast<double>(chest.scores) / chest.scoresTarget, 0.0, 1.0);
}

}  // namespace

// ---- In the level

void PomexyChest::OnLevelStarted() {
    // The port goes first, since it may reset the scores that are read below.
    MascotPort::Current().OnLevelStarted();
    // An arrival that still waits for Come is kept. Going on would find the state already stored
    // as available and show the suitcase without its flight.
    if (needToShowPomexy) return;
    isComing = false;
    const bool isAvailable = MascotPort::Current().IsPomexyAvaliable(PlayersLevel);
    const bool wasShown = game::UserData::IsPomexyAvailableLastState();
    // A suitcase that was available last time stands there at once. One that has just become
    // available stays hidden until Come brings it.
    pomexyBtn->SetActive(isAvailable && wasShown);
    needToShowPomexy = isAvailable && !wasShown;
    if (isAvailable != wasShown) game::UserData::IsPomexyAvailableLastState = isAvailable;
    _pomexyAlwaysBounceSeq.Kill();
    if (isAvailable && MascotPort::Current().IsPomexyCompleted()) PomexyLoopBaunce();
    SetPomexyProgress();
}

// Clearing the flag while reading it makes a second call do nothing, so the suitcase arrives once.
void PomexyChest::Come() {
    if (!std::exchange(needToShowPomexy, false)) return;
    isComing = true;
    const auto flyer = UIManager::UIPool().Spawn<M3FlyingPomexy>("M3 Flying Pomexy"_template, GetObject().Parent());
    flyer->ShowAnimation(pomexyBtn->WorldPosition(), [this] {
        isComing = false;
        pomexyBtn->SetActive(true);
        Sparkle("UICoinEffect"_template, GetObject(), pomexyBtn->WorldPosition());
        ui::SoundManager::Instance().PlaySound("Lvl goal updated"_sound);
        PomexyBounce();
    });
}

// The result tells whether a present was thrown. A Spring is worth 2, so "+2" rises on landing and
// onCaught is called then, not before this returns. An EvoBomb2 gives -1, so the result is false
// and onCaught is never called.
bool PomexyChest::Catch(engine::M3ElementKind thrown, platform::Vector2 from, Object& flights,
                        const std::function<void()>& onCaught) {
    const int scores = MascotPort::Current().GetPomexyScoresByBonusKind(thrown);
    if (scores <= 0) return false;
    // onCaught is copied because the flight outlasts this call, but flights is held by reference
    // and must live until the landing.
    FlyingPresent::Show(flights, from, *pomexyBtn, [this, scores, &flights, onCaught] {
        Sparkle("UICoinEffect"_template, flights, pomexyBtn->WorldPosition());
        PomexyBounce();
        UIManager::UIPool().Spawn<Match3FlyingScores>("Match3 Flying Scores"_template, &*pomexyBtn)->Show(scores);
        AnimatePomexyProgress();
        onCaught();
    });
    return true;
}

// ---- How full it is

void PomexyChest::SetPomexyProgress() {
    // Both bars jump to the present share without a tween. Particles are only stopped here, while
    // PomexyLoopBaunce starts them.
    const double part = Filled();
    for (const auto* bar : {&pomexySlider, &pomexyAddSlider}) (*bar)->SetFill(part);
    pomexyAddSlider->SetColor({1, 1, 1, 0});
    if (!MascotPort::Current().IsPomexyCompleted()) pomexyParticles->Stop();
    snooze->Fill(part);
}

// The bars move on from the fill they show now, so a present that lands during an earlier filling
// continues it without a jump back.
void PomexyChest::AnimatePomexyProgress() {
    constexpr double Filling = 0.5, Fading = 1.3;
    _pomexyProgressSeq.Kill();
    pomexyAddSlider->SetColor({1, 1, 1, 1});
    platform::Sequence progress;
    // The lambdas take a reference to the view itself, as the loop's pointer is gone when the
    // tween runs.
    for (const auto* bar : {&pomexySlider, &pomexyAddSlider})
        progress.Insert(0, platform::ChangeTo([&view = **bar] { return view.GetFill(); }, Filled(),
                                              [&view = **bar](double part) { view.SetFill(part); })
                               .Over(Filling));
    progress.Append(platform::Fade(*pomexyAddSlider, 0).Over(Fading));
    progress.Append([this] { SetPomexyProgress(); });
    _pomexyProgressSeq = progress.Play();
}

// A suitcase that already beats without end isn't disturbed. Otherwise a new bounce replaces the
// one under way, and when it ends a full suitcase goes over to the endless beat.
void PomexyChest::PomexyBounce() {
    if (_pomexyAlwaysBounceSeq.IsPlaying()) return;
    _pomexyBounceSeq.Kill();
    _pomexyBounceSeq = BounceOnce(*pomexyBtn, [this] {
        if (!MascotPort::Current().IsPomexyCompleted()) return;
        PomexyLoopBaunce();
        snooze->WakeForASecond();
    });
}

void PomexyChest::PomexyLoopBaunce() {
    _pomexyAlwaysBounceSeq.Kill();
    pomexyParticles->Play();
    _pomexyAlwaysBounceSeq = BeatOn(*pomexyBtn);
}

void PomexyChest::OnPomexyClicked() {
    if (const MatchPort* level = MatchPort::Current(); level && level->IsTeaching()) return;
    UIManager::Instance().CreateTutorialTooltipDialog("level_23_step_1_tutorial"_text, false, true,
                                                      TooltipPosition::Bottom, 2.5);
}

void PomexyChest::Destroyed() {
    // The tweens' callbacks use this view and its parts, so none may run on after it.
    for (const platform::Tween* tween : {&_pomexyProgressSeq, &_pomexyBounceSeq, &_pomexyAlwaysBounceSeq})
        tween->Kill();
}

void AddMascot() {
    platform::ComponentTypes::Add<PomexyChest, M3FlyingPomexy, FlyingPresent, Match3FlyingScores>();
    LevelGuest::Add("Pomexy Chest");
}

}  // namespace meta
