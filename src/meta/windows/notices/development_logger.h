#pragma once

#include <string>
#include <vector>

#include "game/settings/game_settings.h"
#include "meta/windows/entrance/welcome_dialog.h"
#include "platform/log.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// Tells the crash reporter what the log says, but of the errors only the first, as a fault. The player gets a window
// with a way out. A card beside it says what developers or the support need to know.
class DevelopmentLogger : public views::View {
public:
    static DevelopmentLogger& Open();  // on a canvas of its own, over everything

    void ShowError();                             // once, until the game starts anew
    static inline bool HasToldOfNoSpace = false;  // until there is space again, also when the game starts anew
    void ShowInternetError(int code);
    void ShowLocalizationError();

    const std::vector<std::string>& Errors() const { return errors; }

protected:
    void Made() override;
    void Update() override;

private:
    void HandleLog(const platform::LogLine& line);
    platform::Routine TellOfFault();
    void OpenErrorWindow(const std::string& words);
    void ShowRelease(const std::string& title);
    void ShowCard(bool isFault);
    void CloseWindow();

    Part<> errorHolder{*this, "Card"};
    Part<> paper{*this, "Paper"};
    Part<stage::TextView> developErrorHolder{*this, "For Developers"};
    Part<> releaseErrorHolder{*this, "For Players"};
    Part<stage::TextView> releaseTitleText{*this, "Title"};
    Part<stage::TextView> releaseVersionLbl{*this, "Version"};
    Operation close{*this, "CloseWindow", [this] { CloseWindow(); }};
    Operation restart{*this, "OnRestartApplicationClicked", [] { game::GameSettings::RestartApp(); }};

    std::vector<std::string> errors;  // for the developers' card, one at a time
    bool needSendToServer = true;
    bool isErrorShowed = false;
    platform::Ref<WelcomeDialog> window;  // of the last fault
    platform::Subscription onLog;
};

}  // namespace meta
