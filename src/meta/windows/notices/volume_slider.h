#pragma once

#include <string>

#include "meta/windows/notices/settings_button.h"
#include "platform/named_enum.h"
#include "platform/stage/sprite_view.h"
#include "views/slider.h"
#include "views/view.h"

namespace meta {

using views::Part;

// Sets how loud sounds are, or the music. Its picture tells whether anything is heard at all.
class VolumeSlider : public views::View {
public:
    NAMED_MEMBER_ENUM(Setting, sound, music);  // preferences are stored under these names

    Setting setting = Setting::sound;

    void TakeStored();

protected:
    void Made() override;

private:
    void Store(double value) const;
    void ShowIcon() const;

    Part<views::Slider> slider{*this, "Slider"};
    Part<stage::SpriteView> icon{*this, "Icon"};
    Part<SettingsButton> option{*this, "Icon"};
    platform::Subscription onMoved;
};

}  // namespace meta
