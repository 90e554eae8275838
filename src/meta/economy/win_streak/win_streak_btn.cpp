/*
 * Keeps the room's streak button up to date: its fill, its countdown and the player's sign. The
 * first Update after each appearance calls Begin, which shows the level seen last. Later updates
 * move the bars to the present level once the room is entered, and change the sign when another is
 * chosen.
 */
#include "meta/economy/win_streak/win_streak_btn.h"

#include <utility>

#include "game/profile/win_streak.h"
#include "meta/economy/win_streak/winstreak_manager.h"
#include "meta/economy/zodiac/zodiak_signs.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/room_port.h"
#include "meta/windows/rewards/attention.h"

namespace meta {

namespace UserData = game::UserData;

void WinStreakBtn::Begin() {
    // The old level is shown first, so that progress made meanwhile can be seen growing. Without
    // the cast, the division would drop the fraction.
    const double part = static_cast<double>(UserData::WinStreakPrevLevel()) / WinstreakManager::MaxLevel;
    streakSlider->SetFill(part);
    changeSlider->SetFill(part);
    streakParticles->Play();
    countdown.Follow(*timerLbl, WinstreakManager::EndOfPresentOne, [this] {
        GetObject().SetActive(false);
        RoomHudPort::Current().UpdateRoomUI();  // what gave way to it comes back
    });
}

void WinStreakBtn::Update() {
    if (std::exchange(isNew, false)) Begin();
    const RoomPort* room = RoomPort::Current();
    const bool isSeen = room && room->IsRoomEntered();  // the curtain opens first
    if (isSeen && UserData::WinStreakLevel() != UserData::WinStreakPrevLevel()) AnimateWinStreakProgress();
    const int sign = UserData::UserZodiakSign();
    if (sign == shownSign) return;
    if (const ZodiakSignsObject* known = ZodiakSignsContainer::Players()) userSign->SetSprite(known->itemSprite);
    shownSign = sign;
}

void WinStreakBtn::AnimateWinStreakProgress() {
    const double part = static_cast<double>(UserData::WinStreakLevel()) / WinstreakManager::MaxLevel;
    const auto fill = [part](stage::SpriteView& bar) {
        // It starts from the fill the bar has now, so a killed animation goes on without a jump.
        return platform::ChangeTo([&bar] { return bar.GetFill(); }, part, [&bar](double now) { bar.SetFill(now); })
            .Over(0.9);
    };
    progress.Kill();
    progress = {};
    changeSlider->SetColor({});
    progress.Insert(0, fill(*streakSlider));
    progress.Insert(0, fill(*changeSlider));
    progress.Insert(0.9, platform::Fade(*changeSlider, 0).Over(1.3));
    progress.Play();
    // From here on both levels are equal, which keeps Update from starting this again every frame.
    UserData::WinStreakPrevLevel = UserData::WinStreakLevel();
}

void WinStreakBtn::PomexyBounce() {
    // A button that already beats isn't disturbed by a single bounce.
    if (beating.IsPlaying()) return;
    bouncing.Kill();
    bouncing = BounceOnce(GetObject(), [this] {
        if (UserData::WinStreakLevel() == WinstreakManager::MaxLevel) PomexyLoopBaunce();
    });
}

void WinStreakBtn::PomexyLoopBaunce() {
    beating.Kill();
    streakParticles->Play();
    beating = BeatOn(GetObject());
}

}  // namespace meta
