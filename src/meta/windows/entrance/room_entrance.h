#pragma once

#include <optional>
#include <string>

#include "platform/services/request.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/slider.h"
#include "views/view.h"

namespace meta {

using views::Missing;
using views::Operation;
using views::Part;

// What both forms of the welcome window share: the sun, which the player draws across to get into the room, and in its
// place a card that tells of a download.
class RoomEntrance {
public:
    // Downloads a picture with all that belongs to it, and closes. Who builds the room waits for it, and gives up when
    // it has failed: then the player has gone to another room instead.
    services::Request<> ShowDownloadHandler(const std::string& spriteName);

    void OnContinueClicked();  // lets the player into the room, once

protected:
    explicit RoomEntrance(views::View& itsWindow) : window(itsWindow) {}
    ~RoomEntrance() = default;

    void HearSlider();
    void Reset();  // as it was before anybody has touched it
    void ShowCard(platform::Object& card);
    bool IsAtTheDoor() const { return canClick && !isCard; }  // the player may still enter
    bool HasDownloadFailed() const { return reDownloadBtn->IsActive(); }
    void HideRoomButtons();  // and the counters, until the player is in
    void FadeInRoomButtons();
    void ShowRoomButtons();

    virtual void EnterRoom() = 0;
    virtual void Close() = 0;
    virtual void DownloadDependencies();
    void TellFailure();                // and ask what to do now
    void OfferChoice(bool isOffered);  // to try again, or to go to another room

    bool isCard = false;
    bool needToApplyRewards = true;
    static constexpr double FadeTime = 0.5;  // seconds

private:
    void Chime(double value);
    void OnSliderValueChanged(double value);
    void SliderDragOnEndDrag(double value);
    platform::Routine DownloadCor();
    void TellDownload(double part);
    void OnReturnToRoomClicked();

    views::View& window;
    Part<stage::SpriteView> blackBG{window, "Veil"};
    Part<> way{window, "Way"};
    Part<views::Slider> btnSlider{window, "Enter"};
    Part<stage::SpriteView> sunlight{window, "Sunlight", Missing::IsAllowed};
    Part<views::Rect> sunlightPlace{window, "Sunlight", Missing::IsAllowed};
    Part<> downloadParent{window, "Download"};
    Part<stage::SpriteView> downloadSlider{window, "Download Fill"};
    Part<stage::TextView> downloadText{window, "Percent"};
    Part<stage::TextView> downloadDescText{window, "Download Words"};
    Part<> reDownloadBtn{window, "Again"};
    Part<> changeRoomBtn{window, "Other Room"};
    Operation downloadAgain{window, "DownloadDependencies", [this] { DownloadDependencies(); }};
    Operation returnToRoom{window, "OnReturnToRoomClicked", [this] { OnReturnToRoomClicked(); }};

    platform::Ref<stage::Group> roomButtons;
    platform::Subscription onMoved, onLetGo;
    platform::Tween wayBack;  // of the slider that was let go too early
    bool canClick = true;
    int lastNote = 0;
    std::string curSpriteName;
    std::optional<services::Reply<>> downloaded;  // the answer to who waits for the download
};

}  // namespace meta
