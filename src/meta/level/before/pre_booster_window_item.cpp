/*
 * Handles one booster in the window before a level: its look, its taps, buying it, and its leap
 * into the level. PrepareToShow must come first, as it sets the callback and the state that the
 * rest relies on. OnClick then switches between Select and Deselect, paying with crystals or
 * opening the shop when none is owned. canClick doubles as the selection flag: false means
 * selected. When play is pressed, CheckForUsedPreBooster books a selected booster in the profile
 * and animates a copy of its picture.
 */
#include "meta/level/before/pre_booster_window_item.h"

#include <fmt/core.h>

#include <utility>

#include "game/profile/pre_boosters.h"
#include "game/profile/wallet.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"
#include "ui/popups/second_tap.h"
#include "ui/sounds/sound_manager.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using platform::Ease;
using platform::Fade;
using platform::ScaleTo;
using platform::TurnTo;

constexpr platform::Color NoneLeft{0.8F, 0.8F, 0.86F, 1};
constexpr double TooltipFade = 0.3;

}  // namespace

// Resets everything left from an earlier showing. canClick has to be true before ShowOwned runs,
// since that returns early for a selected item and would leave the old count and icons.
void PreBoosterWindowItem::PrepareToShow(bool isFree, bool isAvailable,
                                         std::function<void(PreBoosterWindowItem&)> onBoosterClicked) {
    _onBoosterClicked = std::move(onBoosterClicked);
    _isFree = isFree;
    isPreboosterAvailable = isAvailable;
    canClick = true;
    lockClick = false;
    availableTooltipText->SetText(
        fmt::format(fmt::runtime(stage::Texts::Of("prebooster_available_tooltip"_text)), preboosterActivateLvl));
    availableTooltipObject->GetObject().SetActive(false);
    icon->SetGrey(!isAvailable);
    bg->SetColor({});
    selectedBG->SetActive(false);
    selectedIcon->SetActive(false);
    ShowOwned();
}

void PreBoosterWindowItem::ShowOwned() {
    if (IsSelected()) return;
    count = UserData::GetPreBoosterCountByType(type);
    lockedIcon->SetActive(!IsThere());
    icon->GetObject().SetActive(IsThere());
    ShowPrice();
    priceLbl->GetObject().SetActive(IsThere());
}

// A count of 3 shows as x3; a count of 0 shows the crystal sprite and the price, such as 150.
void PreBoosterWindowItem::ShowPrice() {
    priceLbl->GetObject().SetActive(true);
    if (_isFree)
        priceLbl->SetKey("free_lbl"_text);
    else
        priceLbl->SetText(count != 0 ? fmt::format("x{}", count) : fmt::format("<sprite=crystal>{}", price));
}

// ---- A tap

void PreBoosterWindowItem::OnClick() {
    if (!isPreboosterAvailable) {
        // While the tooltip is still running, more taps don't start it again.
        if (!availableTooltipShowCoroutine) availableTooltipShowCoroutine = Start(AvailableTooltipShow());
        return;
    }
    if (lockClick || (_isFree && IsSelected())) return;  // what a lesson gives stays chosen
    // Read anew at each tap, since the count may have changed in the profile since the item was
    // drawn.
    count = UserData::GetPreBoosterCountByType(type);
    // The order of the tests matters: Pay is reached only when the booster is neither free nor
    // owned, so no crystals are spent without need.
    if (!canClick)
        Deselect();
    else if (_isFree || count > 0 || Pay())
        Select();
    else
        UIManager::CreateShopWindow({},
                                    [item = platform::Ref(*this)] {
                                        // The item may be gone or hidden by the time this runs,
                                        // hence the check. The tap is then repeated from the
                                        // start, with a fresh count, and opens the shop again if
                                        // the crystals still don't suffice.
                                        if (item && item->IsActive()) item->OnClick();
                                    },
                                    {});
}

// When the crystals can't be spent it returns false before any count changes. Otherwise the
// booster belongs to the player at once, so deselecting it later gives no crystals back but leaves
// it owned.
bool PreBoosterWindowItem::Pay() {
    if (!UserData::SpendCrystals(price, game::CoinsSpendTargetKind::BuyPrebooster)) return false;
    UserData::AddPreBoosterCount(type, 1);
    ++count;
    ui::SoundManager::Instance().PlaySound("sfx_main_buy"_sound);
    RoomHudPort::Current().UpdateCounters();
    return true;
}

void PreBoosterWindowItem::Select() {
    ui::ShieldFromSecondTap(GetObject());
    // Must be set before the callback, which makes the window call ShowOwned on each item;
    // otherwise this one would show its price again.
    canClick = false;
    selectedBG->SetActive(true);
    selectedIcon->SetActive(true);
    priceLbl->GetObject().SetActive(false);
    bg->SetColor({});
    _onBoosterClicked(*this);
    StartSelectedEffect();
}

void PreBoosterWindowItem::Deselect() {
    canClick = true;
    selectedBG->SetActive(false);
    selectedIcon->SetActive(false);
    ShowPrice();
    // Only a booster that was opened before and has run out gets the NoneLeft tint; the others
    // return to the default colour.
    const bool isUsedUp = count <= 0 && UserData::IsPreBoosterOpenedByType(type);
    bg->SetColor(isUsedUp ? NoneLeft : platform::Color());
    StopSelectedSeq();
}

// The chosen booster wobbles, as if it looked forward to the level.
void PreBoosterWindowItem::StartSelectedEffect() {
    struct Squash {
        double at;
        Vector2 scale;
        double time;
    };
    constexpr Squash Squashes[]{{0, {1.025, 0.975}, 0.1},      {0.166, {1.045, 1.055}, 0.1},
                                {0.266, {1.08, 1.025}, 0.1},   {0.466, {1.035, 1.065}, 0.1},
                                {0.566, {0.975, 0.975}, 0.33}, {0.9, {1, 1}, 0.16}};
    struct Turn {
        double at, angle, time;
    };
    constexpr Turn Turns[]{{0.16, 1, 0.066},    {0.22, -2.5, 0.1}, {0.32, -5, 0.16},   {0.48, -1, 0.13},
                           {0.61, 2.5, 0.1},    {0.71, -2, 0.1},   {0.81, 1.5, 0.066}, {0.876, -1, 0.066},
                           {0.942, 0.5, 0.066}, {1, 0, 0.066}};
    constexpr double Rest = 0.8;
    selectedSeq.Kill();
    selectedSeq = {};
    Object& picture = icon->GetObject();
    for (const Squash& squash : Squashes)
        selectedSeq.Insert(squash.at, ScaleTo(picture, squash.scale).Over(squash.time));
    for (const Turn& turn : Turns) selectedSeq.Insert(turn.at, TurnTo(picture, turn.angle).Over(turn.time));
    // The last turn starts at 1 and takes 0.066, so with the pause one round lasts about 1.87
    // seconds.
    selectedSeq.AppendPause(Rest);
    selectedSeq.Loop(platform::Endless).Play();
}

// Killing the sequence may leave the picture in the middle of a squash or turn, so scale and angle
// are put back by hand.
void PreBoosterWindowItem::StopSelectedSeq() {
    selectedSeq.Kill();
    icon->GetObject().SetScale(1);
    icon->GetObject().SetAngle(0);
}

// The wobble loops without end, so it has to be stopped from here.
void PreBoosterWindowItem::Disabled() { StopSelectedSeq(); }

// ---- It isn't there yet

platform::Routine PreBoosterWindowItem::AvailableTooltipShow() {
    constexpr double TimeToRead = 1.3;
    availableTooltipObject->GetObject().SetActive(true);
    availableTooltipObject->SetColor({1, 1, 1, 0});
    Fade(*availableTooltipObject, 1).Over(TooltipFade).Play();
    // The fade runs alongside this wait: 0.3 to appear and 1.3 to read. With the fade out, the
    // tooltip is there for 1.9 seconds.
    co_await platform::Seconds(TooltipFade + TimeToRead);
    Fade(*availableTooltipObject, 0).Over(TooltipFade).Play();
    co_await platform::Seconds(TooltipFade);
    availableTooltipObject->GetObject().SetActive(false);
}

// A stopped routine doesn't reach its last line, so the tooltip is hidden here.
void PreBoosterWindowItem::StopAvailableShowAnimation() {
    availableTooltipShowCoroutine.Stop();
    availableTooltipObject->GetObject().SetActive(false);
}

// ---- Into the level

void PreBoosterWindowItem::Arm() const {
    // A free booster leaves the owned count untouched and is marked as opened. Any other moves one
    // from the owned count to the bonuses for the level.
    if (_isFree) {
        UserData::SetPreBoosterOpenedByType(type, true);
        UserData::AddWinStreakBooster(type, 1);
    } else {
        UserData::AddPreBonusByType(type, 1);
        UserData::AddPreBoosterCount(type, -1);
    }
}

void PreBoosterWindowItem::CheckForUsedPreBooster(double timeToStartAnimation, Object& inFront) {
    if (!IsSelected()) return;
    StopSelectedSeq();
    // Booked before the animation is built, so the profile doesn't depend on the leap playing to
    // its end.
    Arm();

    Object& jumper = Object::Make("Jumper", &inFront);
    jumper.Add<stage::SpriteView>().SetSprite(icon->GetSprite());
    // The copy has another parent than the icon, so the icon's world position is converted to
    // start it on the same spot.
    jumper.SetPosition(inFront.ToLocal(icon->GetObject().WorldPosition()));
    struct Leap {
        double at;
        Vector2 scale;
        double time, up;
    };
    // The three steps join without gaps at 0.2 and 0.5 and end at 0.7, where TakeOff begins. The
    // copy is by then 15 - 30 + 85 = 70 higher than at the start.
    constexpr Leap Leaps[]{{0, {0.9, 1.2}, 0.2, 15}, {0.2, {1.3, 0.8}, 0.3, -30}, {0.5, {0.8, 1.5}, 0.2, 85}};
    constexpr double TakeOff = 0.7, Flight = 0.4, Height = 500;
    platform::Sequence leaping;
    // leap is copied into the callback because it is gone when the callback runs; jumper refers to
    // the object itself, which lives until the sequence completes.
    for (const Leap& leap : Leaps)
        leaping.Insert(timeToStartAnimation + leap.at, [&jumper, leap] {
            ScaleTo(jumper, leap.scale).Over(leap.time).Play();
            platform::MoveBy(jumper, {0, leap.up}).Over(leap.time).Play();
        });
    leaping.Insert(timeToStartAnimation + TakeOff, [&jumper, &inFront] {
        ScaleTo(jumper, 1).Over(0.5).Play();
        platform::Jump(jumper, inFront.ToLocal(RoomHudPort::Current().PlayButtonPlace()), Height).Over(Flight).Play();
    });
    // The jump runs on its own, outside this sequence, so the pause keeps the sequence alive for
    // the flight. Without it OnComplete would destroy the copy at take-off.
    leaping.AppendPause(Flight);
    leaping.With(Ease::InOutSine).SetTarget(jumper).OnComplete([&jumper] { jumper.Destroy(); }).Play();
    // Hidden at once, even when the leap is delayed, because the copy already stands in its place.
    // ShowOwned brings the icon back when the item is next prepared.
    icon->GetObject().SetActive(false);
}

}  // namespace meta
