#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/registry/story_cast.h"
#include "platform/pool.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// One card of the house's rooms: its picture, who lives there, and a button that leads into it if it is open.
class SelectRoomObject : public views::View, public platform::PoolListener {
public:
    using OnClick = std::function<void(int roomIndex)>;

    std::string nextOwner;  // of the card after the last room, until one of the rooms is theirs

    void Config(int roomIndex, bool isLocked, bool isComingSoon);
    void SetClickCallback(OnClick callback) { onClickCallback = std::move(callback); }
    void SetCardClickCallback(OnClick callback) { onClickCardCallback = std::move(callback); }
    void OnChangeRoomClicked();
    void OnCardClicked();

    void HideContent();
    platform::Sequence AnimateShow(double interval);  // not played yet
    void ShowGlowEffect(stage::SpriteView& screenBlocker, platform::Color glowColor);
    void ShowSelectAnim();
    void StopSelectAnimation();

    platform::Object& WayIn() const { return btnImg ? btnImg->GetObject() : GetObject(); }

    void OnDespawned() override;

protected:
    void Made() override;

private:
    const game::DialogAuthorScriptableObject* NextOwner() const;
    void SetButton(int roomIndex);
    platform::Routine ShowPicture(std::string photo, std::string door);  // the latter when there is no photo
    std::vector<stage::Group*> Groups(platform::Object& holder) const;

    views::Part<stage::TextView> dateLbl{*this, "Date"};
    views::Part<> dusk{*this, "Dusk"};  // behind the date
    views::Part<stage::TextView> middleTitleLbl{*this, "Title"};
    views::Part<stage::TextView> bottomTitleLbl{*this, "Words"};
    views::Part<> authorObject{*this, "Owner"};
    views::Part<> namePlate{*this, "Name Plate"};
    views::Part<stage::TextView> authorNameLbl{*this, "Owner Name"};
    views::Part<stage::SpriteView> authorImg{*this, "Owner Face"};
    views::Part<stage::SpriteView> roomImg{*this, "Picture"};
    views::Part<stage::SpriteView> glowImg{*this, "Glow"};
    views::Part<stage::SpriteView> btnImg{*this, "Card Button", views::Missing::IsAllowed};
    views::Part<stage::TextView> buttonLbl{*this, "Button Label", views::Missing::IsAllowed};
    views::Part<> animated{*this, "Animated"};         // its parts are shown one after another
    views::Part<> endAnimated{*this, "End Animated"};  // its parts are shown last
    views::Operation change{*this, "OnChangeRoomClicked", [this] { OnChangeRoomClicked(); }};
    views::Operation card{*this, "OnCardClicked", [this] { OnCardClicked(); }};

    int curRoomIndex = 0;
    double pictureScale = 1;  // a photo has one of its own
    OnClick onClickCallback, onClickCardCallback;
    platform::Tween selectSeq;
    platform::Running loading;
};

}  // namespace meta
