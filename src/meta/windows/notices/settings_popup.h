#pragma once

#include "meta/windows/notices/volume_slider.h"
#include "platform/event.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"
#include "views/rect.h"

namespace meta {

using views::Operation;
using views::Part;

// How loud the game is, what the support asks for and, in a level, the way out.
class SettingsPopup : public ui::BasePopup {
public:
    enum class SettingsOpenPoint { meta, match3 };

    void Show(SettingsOpenPoint openFrom);
    void Hide() { Close(); }

    static inline platform::Event<> LevelExitClicked;  // who runs the level knows what that costs

private:
    void OnInfoClicked();
    static void OnContactUsClicked();

    Part<VolumeSlider> sound{*this, "Sound"};
    Part<VolumeSlider> music{*this, "Music"};
    Part<> match3Buttons{*this, "For Level"};
    Part<> contactButton{*this, "Contact"};
    Part<views::Rect> footerRect{*this, "Footer"};
    Part<stage::TextView> userIdText{*this, "Info Line"};
    Operation hide{*this, "Hide", [this] { Hide(); }};
    Operation info{*this, "OnInfoClicked", [this] { OnInfoClicked(); }};
    Operation contact{*this, "OnContactUsClicked", [] { OnContactUsClicked(); }};
    Operation exit{*this, "OnLevelExitClicked", [] { LevelExitClicked.Raise(); }};

    bool isInfoOpened = false;
};

}  // namespace meta
