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

// Lies over the fresh room until the player has drawn the sun across. The same window tells of a download that the room
// needs, of an update without which nobody plays on, and of a fault.
class WelcomeDialog : public views::View {
public:
    static inline bool IsDownloadShowed = false;  // one was shown in this run

    // Downloads a picture with all that belongs to it, and closes. Who builds the room waits for it, and gives up when
    // it has failed: then the player has gone to another room instead.
    services::Request<> ShowDownloadHandler(const std::string& spriteName);

    void ShowError(const std::string& error, const std::string& debugInfo);
    void OnContinueClicked();  // the room is the player's; once
    void Hide();

protected:
    void Started() override;

private:
    void SetUp();
    void ShowCard(const Part<>& card);  // in place of the way in
    void OnSliderValueChanged(double value);
    void SliderDragOnEndDrag(double value);
    void AcceptPolicy();

    void DownloadDependencies();
    platform::Routine DownloadCor();
    void TellDownload(double part);
    void OnReturnToRoomClicked();
    static void OnUpdateClicked();
    static void OnRestartFromErrorClicked();

    Part<stage::Group> group{*this};
    Part<stage::SpriteView> blackBG{*this, "Veil"};
    Part<> title{*this, "Board"};
    Part<views::Slider> btnSlider{*this, "Enter"};
    Part<> policyAcceptObj{*this, "Policy", Missing::IsAllowed};
    Part<> blockGameHolder{*this, "Update", Missing::IsAllowed};

    Part<> downloadParent{*this, "Download"};
    Part<stage::SpriteView> downloadSlider{*this, "Download Fill"};
    Part<stage::TextView> downloadText{*this, "Percent"};
    Part<stage::TextView> downloadDescText{*this, "Download Words"};
    Part<> reDownloadBtn{*this, "Again"};
    Part<> changeRoomBtn{*this, "Other Room"};

    Part<> errorHolder{*this, "Error"};
    Part<stage::TextView> errorText{*this, "Error Words"};
    Part<stage::TextView> debugInfoText{*this, "Debug Info"};

    Operation downloadAgain{*this, "DownloadDependencies", [this] { DownloadDependencies(); }};
    Operation returnToRoom{*this, "OnReturnToRoomClicked", [this] { OnReturnToRoomClicked(); }};
    Operation update{*this, "OnUpdateClicked", [] { OnUpdateClicked(); }};
    Operation restart{*this, "OnRestartFromErrorClicked", [] { OnRestartFromErrorClicked(); }};

    platform::Subscription onMoved, onLetGo;
    platform::Tween wayBack;  // of the slider that was let go too early
    bool canClick = true;
    bool isCard = false;
    bool needToApplyRewards = true;
    std::string curSpriteName;
    std::optional<services::Reply<>> downloaded;  // to who waits for it
};

}  // namespace meta
