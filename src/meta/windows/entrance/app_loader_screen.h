#pragma once

#include <string>

#include "game/settings/game_settings.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// Covers the start of the game with a sleeping house, a bar and hints, and goes when all is ready.
class AppLoaderScreen : public views::View {
public:
    static AppLoaderScreen* Instance();  // none once it has gone
    static AppLoaderScreen& Open();      // on a canvas of its own, over rooms and levels

    double hintChangeDelay = 3;  // seconds

    void SetProgress(double progress);  // in percent; never goes back, and 100 ends it
    void UpdateHint();                  // shows one drawn by chance
    void ShowRestartHolder();           // for a start that takes too long
    void LetWindowsOver();              // from now on they lie above it

protected:
    void Made() override;
    void Update() override;

private:
    void Pulse();
    platform::Routine Leave();

    Part<stage::Group> group{*this};
    Part<stage::SpriteView> progressSlider{*this, "Fill"};
    Part<stage::TextView> progressLbl{*this, "Hint"};
    Part<> loadScreenImages{*this, "Sleepers"};
    Part<> awake{*this, "Awake"};  // in place of the sleepers, while the screen fades
    Part<> restartHolder{*this, "Restart"};
    Operation restartClicked{*this, "OnRestartClicked", [] { game::GameSettings::RestartApp(); }};

    double curHintTimer = 0.5;
    double currProgress = 0;
    bool isFinished = false;
    bool coversAll = true;
    platform::Tween loadingSeq;       // of the bar
    platform::Tween loadingSequence;  // of the pictures
};

}  // namespace meta
