#pragma once

#include <functional>

#include "meta/story/player/player_looks.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// A picture that the player can choose for the own page.
class ItemSelectorObject : public views::View {
public:
    using Pick = std::function<void(UserAvatarKind)>;

    virtual void Init(UserAvatarKind itsAvatar, Pick whenPicked);
    virtual void OnClick() { pick(avatar); }
    virtual void SetSelected(bool isSelected);
    UserAvatarKind Avatar() const { return avatar; }

protected:
    Part<stage::SpriteView> icon{*this, "Icon"};
    Part<> bg{*this, "Chosen"};

private:
    Operation clicked{*this, "OnClick", [this] { OnClick(); }};

    UserAvatarKind avatar = UserAvatarKind::Default;
    Pick pick;
};

// The one that the player takes right now: it shows what the camera sees, and a tap keeps that.
class ItemSelectorCamera : public ItemSelectorObject {
public:
    static bool IsThere();

    void Init(UserAvatarKind itsAvatar, Pick whenPicked) override;
    void OnClick() override;
    void SetSelected(bool isSelected) override { bg->SetActive(isSelected); }  // what it sees now is always bright

protected:
    void Update() override;
    void Disabled() override;

private:
    bool isWatching = false;
};

}  // namespace meta
