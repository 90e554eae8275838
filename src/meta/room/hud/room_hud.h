#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>

#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/room/hud/lives_counter.h"
#include "meta/windows/rewards/coins_counter.h"
#include "meta/windows/rewards/turns_offer_counter.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"
#include "platform/vector2.h"
#include "views/rect.h"
#include "views/scroll.h"

namespace meta {

using platform::Vector2;
using views::Part;

// The buttons and counters around the room. UpdateRoomUI may be called at any time: it shows or hides most of them.
class RoomHud : public views::View, public RoomHudPort {
public:
    void Serve(struct RoomParts& allParts);

    void UpdateRoomUI() override;  // two steps later, when the caller has done the rest; if hidden, once it shows
    void UpdateCounters() override;
    void LookAtButtons(RoomMoment moment);
    Object* ButtonFor(game::RewardType reward) const;  // the one that the reward flies to, if any
    void ShowInstagramIcon();
    void ShowInstagramButton();
    void SetScreenshotButtonState(bool state);
    bool IsInPictureMode() const override { return screenshotBtn->IsActiveSelf(); }
    void CheckTutorials();

    // What its buttons do, by the names that they call.
    void OnLivesClicked();
    void OnGemsClicked();
    void OnInstagramClicked();
    void ShowSideMenu();
    static void OnSettingsClick();

    void OfferLives(Vector2 from, std::function<void()> onSuccess);  // to who has none
    void PauseOfferTimers() { turnsOffer->Pause(); }                 // while a level runs
    std::string LivesTime() const override { return liveCounter->Time(); }
    Vector2 PlayButtonPlace() const override { return playBtn->WorldPosition(); }
    Vector2 ButtonPlace(const std::string& view) const override;
    Vector2 SettingsButtonPlace() const override { return settingsBtn->WorldPosition(); }
    bool IsRoomEvent() const override;

    std::pair<double, double> FreeWidth() const;  // left and right end of what both columns leave free, from the middle

    Part<> playBtn{*this, "Play Button"};
    Part<> centerPoint{*this, "Center Point"};
    Part<> iterationButtonsParent{*this, "Iteration Buttons"};
    Part<CoinsCounter> coinsCounter{*this, "Coins"};
    Part<CoinsCounter> crystalsCounter{*this, "Crystals"};
    Part<LivesCounter> liveCounter{*this, "Lives"};
    Part<> instagramBtn{*this, "Instagram Button"};
    Part<> messagesParent{*this, "Messages"};
    Part<> flashParent{*this, "Flash"};

protected:
    void Made() override;
    void Enabled() override;
    void LateUpdate() override;

private:
    platform::Routine Refresh();
    Object* ButtonOf(const std::string& view) const;  // one of those that come and go; none when there is none
    void OnDialogsScrolled(Vector2 scrollPos);
    void OnRightBtnPanelScrolled(Vector2 scrollPos);
    void ShowBreakers();
    void PointAtBed();
    void EndDeliveryLesson();
    void ShowMenuButton();
    void BeckonOn();

    Part<views::Rect> screen{*this};
    Part<stage::TextView> levelIndexLbl{*this, "Level Number"};
    Part<stage::SpriteView> playBtnImg{*this, "Play Button"};
    Part<TurnsOfferCounter> turnsOffer{*this, "Turns Offer"};
    Part<> topPanelHolder{*this, "Top Panel"};

    // The columns on both sides. An arrow below a column says that it goes on there.
    Part<> leftEventsHolder{*this, "Left Menu"};
    Part<views::Scroll> dialogs{*this, "Left Menu"};
    Part<views::Rect> leftMenuRect{*this, "Left Buttons"};
    Part<> dialogsArrow{*this, "Left Arrow"};
    Part<views::Scroll> rightBtnPanel{*this, "Right Menu"};
    Part<views::Rect> rightMenuRect{*this, "Right Buttons"};
    Part<> rightBtnPanelContent{*this, "Right Buttons"};
    Part<> rightBtnPanelBreakersHolder{*this, "Breakers"};
    Part<> rightBtnPanelArrow{*this, "Right Arrow"};

    Part<> menuBtn{*this, "Menu Button"};
    Part<> settingsBtn{*this, "Settings Button"};
    Part<> exitEventBtn{*this, "Exit Event Button"};
    Part<> screenshotBtn{*this, "Screenshot Button"};

    std::map<std::string, Object*> placed;  // the buttons that come and go, by their views
    RoomParts* parts = nullptr;
    bool isOutdated = false;            // Refresh has still to run
    platform::Spawned<> holdingFinger;  // while the player learns to change what is chosen
    platform::Tween lesson;             // ends that lesson after a while
    platform::Tween beckoning;          // of the button that leads to the next room
};

}  // namespace meta
