/*
 * Puts a start screen on a canvas of its own, moves its bar as progress is reported, and takes it
 * down at the end. Open clears what the run before left and stores the screen that Instance
 * answers with. SetProgress drives the rest: at 100 it starts Leave, which waits for the textures,
 * tells the start port and fades. While coversAll holds, textures may come late, since the screen
 * hides what lacks them.
 */
#include "meta/windows/entrance/app_loader_screen.h"

#include "meta/ports/start_port.h"
#include "meta/windows/entrance/welcome_dialog.h"
#include "meta/windows/ui_layers.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/random.h"
#include "platform/stage/canvas.h"
#include "platform/stage/pointer.h"
#include "platform/stage/sprite.h"
#include "platform/stage/texture.h"
#include "platform/templates.h"

namespace meta {
namespace {

constexpr double FadeTime = 0.5;  // seconds
constexpr double UntilRoomIsSeen = 0.15;
constexpr double WhenRoomComes = 80;  // percent

constexpr const char* Hints = "loading_hint_{1..12}"_text;

platform::Ref<AppLoaderScreen> shared;

// Holds because Open makes the screen directly under its canvas.
Object& CanvasOf(const Object& below) { return *below.Parent(); }

}  // namespace

AppLoaderScreen* AppLoaderScreen::Instance() { return shared.Get(); }

// With it a start begins, and nothing of the run before is waiting any more.
AppLoaderScreen& AppLoaderScreen::Open() {
    WelcomeDialog::IsDownloadShowed = false;
    WindowQueueManager::Instance().ClearAllQueue();
    WindowQueueManager::Instance().ClearCurrentPopup();
    stage::Pointer::SetTargetsOn(true);
    platform::Clock::SetScale(1);
    Object& canvas = Object::Make("Loading Canvas");
    canvas.Add<stage::Canvas>().SetOrder(UILayers::Loader);
    shared = platform::Templates::Make<AppLoaderScreen>("App Loader Screen"_template, &canvas);
    return *shared;
}

void AppLoaderScreen::Made() {
    progressSlider->SetFill(0);
    awake->SetActive(false);
    restartHolder->SetActive(false);
}

void AppLoaderScreen::Update() {
    // Runs before the isFinished check, so it goes on after 100 percent until Leave clears
    // coversAll.
    if (coversAll && currProgress >= WhenRoomComes) stage::Texture::LetComeLater();
    if (isFinished) return progressLbl->SetText("");
    curHintTimer -= platform::Clock::Delta();
    // The timer starts at 0.5, so the first hint comes after half a second and the next ones
    // hintChangeDelay apart.
    if (curHintTimer <= 0) UpdateHint();
}

void AppLoaderScreen::UpdateHint() {
    static const auto count = static_cast<int>(platform::AllNumbered(Hints).size());
    progressLbl->SetKey(platform::Numbered(Hints, platform::Random::ForLooks().Whole(1, count + 1)));
    curHintTimer = hintChangeDelay;
}

void AppLoaderScreen::SetProgress(double progress) {
    // Once isFinished is set nothing gets past here, so Leave starts a single time.
    if (isFinished || !IsActive() || progress < currProgress) return;
    // Needs a report of exactly 10: a jump from 5 to 15 leaves the pictures still.
    if (progress == 10) Pulse();
    currProgress = progress;
    loadingSeq.Kill();
    // Starts from the fill as it is now, so a report that cuts off the last move causes no jump. A
    // report of 40 leads to 0.4.
    loadingSeq = platform::ChangeTo([this] { return progressSlider->GetFill(); }, progress / 100,
                                    [this](double part) { progressSlider->SetFill(part); })
                     .Over(0.2)
                     .SetTarget(*this)
                     .Play();
    if (progress < 100) return;
    isFinished = true;
    // Update may not have run since a jump from 70 to 100, and Leave is about to ask for the
    // textures.
    if (coversAll) stage::Texture::LetComeLater();
    Start(Leave());
}

void AppLoaderScreen::Pulse() {
    platform::Sequence pulse;
    for (Object* picture : loadScreenImages->Children())
        pulse.Insert(0, ScaleTo(*picture, 1).Over(5).Loop(platform::Endless, platform::LoopKind::ThereAndBack));
    loadingSequence = pulse.Play();
}

platform::Routine AppLoaderScreen::Leave() {
    while (!stage::Texture::AreAllThere()) co_await platform::EndOfFrame();
    // From here the room shows through, so Update must stop letting textures come late.
    coversAll = false;
    // The pulse loops without end and has to be stopped by hand.
    loadingSequence.Kill();
    loadScreenImages->SetActive(false);
    awake->SetActive(true);
    if (StartPort* start = StartPort::Current()) start->SetApplicationLoaded();
    // Touches pass through before the fade is over. The reference guards against a screen that is
    // gone by then.
    platform::After(UntilRoomIsSeen, [loader = platform::Ref(*this)] {
        if (loader) loader->group->SetTakesTouch(false);
    });
    platform::Fade(*group, 0)
        .Over(FadeTime)
        .OnComplete([this] {
            // The screen goes with its canvas, so nothing of this object may be used afterwards.
            CanvasOf(GetObject()).Destroy();
            stage::Sprites::SceneChanged();
        })
        .Play();
}

void AppLoaderScreen::ShowRestartHolder() { restartHolder->SetActive(true); }

void AppLoaderScreen::LetWindowsOver() {
    coversAll = false;
    CanvasOf(GetObject()).Find<stage::Canvas>()->SetOrder(0);
}

}  // namespace meta
