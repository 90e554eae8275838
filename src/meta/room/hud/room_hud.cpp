/*
 * Keeps the buttons, counters and side columns in line with the player's progress and the room
 * that is shown. The buttons are placed once, and the room's parts must be served before anything
 * is refreshed, since nearly every decision asks them. A request for an update only marks the HUD
 * as outdated and starts a delayed refresh. What depends on the buttons that happen to be active,
 * such as breakers, arrows and the pointing finger, is settled again on every late update.
 */
#include "meta/room/hud/room_hud.h"

#include <algorithm>
#include <utility>

#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/first_room_steps.h"
#include "meta/ports/offers_port.h"
#include "meta/ports/room_end_port.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/level_road.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_story.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/clip_player.h"
#include "platform/templates.h"

namespace meta {

using namespace game;

namespace {

// A part of the scrolling length. With a length of 500, a place of 400 gives 0.2 and shows the
// arrow, while 495 gives 0.01 and hides it.
constexpr double AlmostAtEnd = 0.02;

// 1 at its upper end, 0 at its lower one.
Vector2 ScrollPos(views::Scroll& column) {
    // A hidden column counts as one without length, which also keeps the division below from
    // meeting a zero.
    const double length = column.GetObject().IsActive() ? column.Length() : 0;
    return {0, length > 0 ? 1 - column.Place() / length : 0};
}

}  // namespace

void RoomHud::Made() {
    for (const RoomButton& button : RoomButtons::All()) {
        Object& column = button.side == RoomButton::Side::Left ? leftMenuRect->GetObject() : *rightBtnPanelContent;
        placed[button.view] = &platform::Templates::Make(button.view, &column);
    }
}

void RoomHud::Serve(RoomParts& allParts) {
    parts = &allParts;
    Connect();
}

// ---- What shows

void RoomHud::UpdateRoomUI() {
    // Set even while the HUD is hidden, so that Enabled can catch up on the refresh.
    isOutdated = true;
    if (IsActive()) Start(Refresh());
}

void RoomHud::Enabled() {
    if (isOutdated) Start(Refresh());
}

platform::Routine RoomHud::Refresh() {
    co_await platform::NextStep();
    co_await platform::NextStep();
    // Lowered only after both waits: a HUD that is hidden and shown again before this point starts
    // another refresh.
    isOutdated = false;
    const bool isEvent = parts->shown.IsRoomEvent();
    const int room = UserData::CurrentRoomIndex();
    liveCounter->Follow();
    // Hidden first, so that it stays away when the condition below fails. In room 0 the tutorial
    // must have passed its last talk.
    instagramBtn->SetActive(false);
    if ((room > 0 || UserData::GetTutorialStepId(0) > FirstRoomSteps::LastTalk) && !IsInPictureMode() && !isEvent)
        ShowInstagramButton();
    OffersPort::Current().CheckOffers();
    const bool hasLevel = DataManager::Instance().IsLevelLeft();
    // Without a level left the button stays in its place, but half transparent.
    playBtnImg->SetColor({1, 1, 1, hasLevel ? 1 : 0.5F});
    const int step = parts->tutorials.GetCurrentStepId();
    // The pause begins after the first step named here and still includes the second.
    const bool isPause = step > FirstRoomSteps::PlayingPauses && step <= FirstRoomSteps::PlayingGoesOn;
    if (isPause || isEvent) playBtn->SetActive(false);
    leftEventsHolder->SetActive(!isEvent);
    topPanelHolder->SetActive(!isEvent);
    exitEventBtn->SetActive(isEvent);
    ShowMenuButton();
    LookAtButtons(RoomMoment::Refresh);
}

void RoomHud::LookAtButtons(RoomMoment moment) {
    for (const RoomButton& button : RoomButtons::All()) {
        // A button is looked at only in the moments that it lists; in others it keeps the state it
        // has.
        if (std::ranges::find(button.looked, moment) == button.looked.end()) continue;
        Object* shown = ButtonOf(button.view);
        if (!shown) continue;  // some file is damaged, and the player knows
        const bool isOn = button.isOn();
        shown->SetActive(isOn);
        // A view that isn't placed gives null and hides nothing. If the hidden button comes later
        // in the list and is looked at in this moment too, its own answer has the last word.
        if (Object* other = isOn ? ButtonOf(button.hides) : nullptr) other->SetActive(false);
    }
}

Object* RoomHud::ButtonFor(RewardType reward) const {
    // The first button that collects this reward wins. The result is also null when its view was
    // not placed.
    const auto button = std::ranges::find(RoomButtons::All(), reward, &RoomButton::collects);
    return button == RoomButtons::All().end() ? nullptr : ButtonOf(button->view);
}

Object* RoomHud::ButtonOf(const std::string& view) const {
    const auto found = placed.find(view);
    return found == placed.end() ? nullptr : found->second;
}

Vector2 RoomHud::ButtonPlace(const std::string& view) const {
    const Object* button = ButtonOf(view);
    // A missing or hidden button gives the zero vector, not an error.
    return button && button->IsActive() ? button->WorldPosition() : Vector2();
}

// Breakers part the buttons on the right, once there are more than two.
void RoomHud::ShowBreakers() {
    const auto& content = rightBtnPanelContent->Children();
    // The holder of the breakers lies among the buttons and must not be counted as one. A button
    // counts by its own switch, even while the whole column is hidden.
    const auto isButton = [this](const Object* child) {
        return child != &*rightBtnPanelBreakersHolder && child->IsActiveSelf();
    };
    const auto buttons = static_cast<std::size_t>(std::ranges::count_if(content, isButton));
    rightBtnPanelBreakersHolder->SetActive(buttons > 2);
    const auto& breakers = rightBtnPanelBreakersHolder->Children();
    // One breaker fewer than buttons: with four buttons the first three breakers are on. With two,
    // the holder above is off and none is seen.
    for (std::size_t i = 0; i < breakers.size(); ++i) breakers[i]->SetActive(i + 1 < buttons);
}

// Buttons come and go, and a finger moves them.
void RoomHud::LateUpdate() {
    const bool isRoomEnding = RoomEndPort::Current().IsRoomEnding();
    for (const auto* buttons : {&leftMenuRect, &rightMenuRect})  // only the story asks for something then
        (*buttons)->GetObject().SetActive(!isRoomEnding);
    ShowBreakers();
    for (const auto* column : {&dialogs, &rightBtnPanel})  // what doesn't move leaves the finger to the room behind
        (*column)->SetOn((*column)->Length() > 0);
    OnDialogsScrolled(ScrollPos(*dialogs));
    OnRightBtnPanelScrolled(ScrollPos(*rightBtnPanel));
    // The camera may move under the finger, so its place is worked out again each time.
    if (holdingFinger) PointAtBed();
}

void RoomHud::OnDialogsScrolled(Vector2 scrollPos) { dialogsArrow->SetActive(scrollPos.y > AlmostAtEnd); }
void RoomHud::OnRightBtnPanelScrolled(Vector2 scrollPos) { rightBtnPanelArrow->SetActive(scrollPos.y > AlmostAtEnd); }

void RoomHud::UpdateCounters() {
    coinsCounter->SetCounter(UserData::CoinsCount());
    crystalsCounter->SetCounter(UserData::CrystalsCount());
    // The index starts at 0, so index 41 is shown as 42.
    levelIndexLbl->SetText(std::to_string(UserData::GetLevelIndex() + 1));
    turnsOffer->Follow();
}

void RoomHud::ShowInstagramButton() {
    instagramBtn->SetActive(UIManager::CreateSelectRoomWindow.IsBuilt());
    BeckonOn();
}

// Whoever has closed the map and not moved on to the next room finds the way back to it.
void RoomHud::BeckonOn() {
    const bool isOpen = parts->story.LeadsOn();
    // Nothing to do if the button already moves or rests as it should; a refresh would otherwise
    // start the pulse from its beginning.
    if (isOpen == beckoning.IsPlaying()) return;
    beckoning.Kill();
    // The killed tween may have stopped anywhere between 1 and 1.15, and the next one must start
    // from the plain size.
    instagramBtn->SetScale(1);
    if (isOpen)
        beckoning = platform::ScaleTo(*instagramBtn, 1.15)
                        .Over(0.8)
                        .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                        .Play();
}

void RoomHud::ShowInstagramIcon() {
    ShowInstagramButton();
    ActionBus::OnAction("onInstagramButtonShowed"_action);
}

void RoomHud::SetScreenshotButtonState(bool state) {
    const bool isOwn = parts->shown.IsPlayersOwn();
    screenshotBtn->SetActive(state && isOwn && !parts->shown.IsRoomEvent());
    // Has to follow the line that switches the screenshot button, because picture mode is read
    // from that button's own state.
    ShowMenuButton();
    // Switching the mode off ends here; what was hidden for the picture is not brought back by
    // this method.
    if (!state || !isOwn) return;
    UIManager::Instance().DespanwRoomMessages();
    instagramBtn->SetActive(false);
    parts->iterations.HideIterationButtons(true, true);
}

// It leads out of the room.
void RoomHud::ShowMenuButton() { menuBtn->SetActive(!IsInPictureMode() && !parts->shown.IsRoomEvent()); }

bool RoomHud::IsRoomEvent() const { return parts->shown.IsRoomEvent(); }

std::pair<double, double> RoomHud::FreeWidth() const {
    double left = screen->Inside().left, right = screen->Inside().right;
    const auto isTaken = [](const views::Rect& side) { return side.GetObject().IsActive() && side.Size().x > 0; };
    // Takes an edge from the column's own coordinates through the world into those of the HUD,
    // where both ends can be compared. If the screen reaches from -960 to 960, the left column
    // ends at -700 and the right one is hidden, the result is -700 and 960.
    const auto edge = [this](const views::Rect& side, double x) {
        return GetObject().ToLocal(side.GetObject().ToWorld({x, 0})).x;
    };
    if (isTaken(*leftMenuRect)) left = edge(*leftMenuRect, leftMenuRect->Inside().right);
    if (isTaken(*rightMenuRect)) right = edge(*rightMenuRect, rightMenuRect->Inside().left);
    return {left, right};
}

// A delivery has brought the third look of the bed: the finger shows that it can be changed now.
void RoomHud::CheckTutorials() {
    if (!UserData::IsRestoreTutorialStarted() || UserData::IsRestoreTutorialFinished()) return;
    parts->iterations.HideIterationButtons(true, true);
    UIManager& windows = UIManager::Instance();
    windows.CreateTutorialTooltipDialog("restore_tutorial_tooltip"_text, false, true, TooltipPosition::Bottom, 5);
    // A finger that is already out is used again, so a repeated call doesn't spawn a second one.
    if (!holdingFinger) holdingFinger = UIManager::UIPool().Spawn("Click Effect"_template, &*iterationButtonsParent);
    holdingFinger->Find<stage::ClipPlayer>()->Play("palec_dolgoe");
    ActionBus::OnAction("clickEffectShowed"_action);
    PointAtBed();
    constexpr double Patience = 12;
    // A repeated call starts the twelve seconds anew.
    lesson.Kill();
    lesson = platform::After(Patience, [this] { EndDeliveryLesson(); }).SetTarget(*this);
}

void RoomHud::PointAtBed() {
    const RoomItemParams* bed = parts->items.GetItemParamsByType(RoomObjectType::z1);
    // The finger goes when there is no bed to point at, the lesson is over or the panel with the
    // variants is open. Callers must hold a finger when they come here.
    if (!bed || UserData::IsRestoreTutorialFinished() || UIManager::CreateRoomItemVariantsPanel.Current()) {
        // The field is emptied before the despawn, so the next late update no longer points.
        UIManager::UIPool().Despawn(*std::exchange(holdingFinger, {}));
        return;
    }
    // Bed and finger live in different spaces: the camera turns the bed's world position into a
    // screen position, and the parent turns that into its own.
    const Vector2 seenAt = parts->scene.cam.Camera().ToScreen(bed->GetObject().WorldPosition());
    holdingFinger->SetPosition(iterationButtonsParent->ToLocal(seenAt));
}

// Who doesn't want to change anything goes on without it.
void RoomHud::EndDeliveryLesson() {
    // With the panel open the player is already choosing, so the lesson isn't ended from here.
    if (UserData::IsRestoreTutorialFinished() || UIManager::CreateRoomItemVariantsPanel.Current()) return;
    // This also makes the next call of PointAtBed take the finger away.
    UserData::IsRestoreTutorialFinished = true;
    parts->iterations.ShowIterationButtons();
}

// ---- What is pressed

void RoomHud::OnLivesClicked() {
    if (UserData::GetLivesCount() == 0 && !UserData::IsHaveInfinityLives())
        OfferLives(liveCounter->GetObject().WorldPosition(), {});
}

void RoomHud::OfferLives(Vector2 from, std::function<void()> onSuccess) {
    // A happy pack that is due takes the place of the lives popup, provided that its own popup is
    // built.
    if (UIManager::CreateOfferPopup.IsBuilt() && UserData::IsHappyPackDue())
        UIManager::CreateOfferPopup(OfferType::HappyPack, {}, {});
    else
        UIManager::CreateLivesPopup(from, std::move(onSuccess), {});
}

void RoomHud::OnGemsClicked() { UIManager::CreateShopWindow(crystalsCounter->GetObject().WorldPosition(), {}, {}); }

void RoomHud::ShowSideMenu() {
    UIManager::CreateSideMenu({});
    ActionBus::OnAction("onRoomMenuClicked"_action);
}

void RoomHud::OnInstagramClicked() {
    ActionBus::OnAction("onInstagramClicked"_action);
    UIManager::CreateSelectRoomWindow(parts->shown.currentRoomIndex, false);
}

void RoomHud::OnSettingsClick() { UIManager::CreateMetaSettings(); }

}  // namespace meta
