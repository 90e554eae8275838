#pragma once

#include "game/settings/game_settings.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// Covers the start of the game with a bar, hints and a sleeping house, and goes when all is ready.
class AppLoaderScreen : public views::View {
public:
    static AppLoaderScreen* Instance();  // none once it has gone
    static AppLoaderScreen& Open();      // on a canvas of its own, over everything

    double hintChangeDelay = 3;  // seconds

    void SetProgress(double progress);  // in percent; never goes back, and 100 ends it
    void UpdateHint();                  // another one, by chance
    void ShowRestartHolder();           // when the start takes too long
    void LetWindowsOver();              // from now on they lie above it

protected:
    void Made() override;
    void Update() override;
    void Destroyed() override;

private:
    void FitToSquareScreen();
    void Hide();

    Part<stage::Group> group{*this};
    Part<views::Rect> bgImage{*this, "Background"};
    Part<stage::SpriteView> progressBar{*this, "Fill"};
    Part<stage::TextView> progressLbl{*this, "Hint"};
    Part<> loadScreenImages{*this, "Sleepers"};
    Part<> restartHolder{*this, "Restart"};
    Operation restart{*this, "OnRestartClicked", [] { game::GameSettings::RestartApp(); }};
};

}  // namespace meta
