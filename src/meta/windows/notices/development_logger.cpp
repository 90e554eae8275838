#include "meta/windows/notices/development_logger.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/boot/crash_log.h"
#include "game/profile/profile.h"
#include "game/profile/user_data.h"
#include "game/settings/player_port.h"
#include "meta/ports/match_port.h"
#include "meta/ports/start_port.h"
#include "meta/windows/notices/support_line.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/call_stack.h"
#include "platform/services/crash_reports.h"
#include "platform/stage/canvas.h"
#include "platform/stage/texts.h"
#include "platform/templates.h"

namespace meta {
namespace {

using game::GameSettings;
using game::PlayerPort;
using platform::LogLevel;
using services::CrashReports;

std::string InOneLine(std::string text) {
    std::erase_if(text, [](char letter) { return letter == '\r' || letter == '\n'; });
    return text;
}

}  // namespace

DevelopmentLogger& DevelopmentLogger::Open() {
    Object& canvas = Object::Make("Log");
    canvas.Add<stage::Canvas>().SetOrder(UILayers::AboveLoader + 1);
    auto& logger = platform::Templates::Make<DevelopmentLogger>("Development Logger"_template, &canvas);
    logger.onLog =
        platform::Log::Written().Subscribe([&logger](const platform::LogLine& line) { logger.HandleLog(line); });
    return logger;
}

void DevelopmentLogger::Made() { errorHolder->SetActive(false); }

void DevelopmentLogger::HandleLog(const platform::LogLine& line) {
    if (line.level != LogLevel::Error) return CrashReports::Here().AddLine(line.text);
    if (std::exchange(needSendToServer, false))
        game::LogToCrashReporter(InOneLine(line.text), platform::CallStack(), true);
    constexpr std::size_t Shown = 100;
    if (errors.size() < Shown) errors.push_back(line.text);
    ShowError();
}

void DevelopmentLogger::ShowError() {
    if (!std::exchange(isErrorShowed, true) && StartPort::Current()) Start(TellOfFault());
}

// Not inside the call that has failed. When that was a save, the player hears of it at a better moment, if at all.
platform::Routine DevelopmentLogger::TellOfFault() {
    co_await platform::NextStep();
    isErrorShowed = game::UserData::CanBeSaved();
    if (isErrorShowed) OpenErrorWindow(stage::Texts::Of("error_window_title"_text));
}

// A disk that was full for a moment has the profile again, and nobody needs to know.
void DevelopmentLogger::Update() {
    if (!window && !paper->IsActiveSelf()) errorHolder->SetActive(false);  // what players read goes with the window
    if (!game::LoadedProfile() || !StartPort::Current()) return;
    const MatchPort* level = MatchPort::Current();
    const bool isTime = !HasToldOfNoSpace && !(level && level->IsBusy());
    if (isTime && !game::UserData::CanBeSaved()) game::UserData::SaveNow();  // the disk may have space by now
    if (game::UserData::CanBeSaved()) {
        HasToldOfNoSpace = false;
    } else if (isTime) {
        HasToldOfNoSpace = true;
        OpenErrorWindow(stage::Texts::Of("error_window_unsaved"_text));
    }
}

// It lies over all that this run may still open.
void DevelopmentLogger::OpenErrorWindow(const std::string& words) {
    ShowCard(true);
    paper->SetActive(GameSettings::FullErrorLog());  // players read of the fault in the window
    developErrorHolder->SetText(errors.empty() ? "" : errors.front());
    window = UIManager::Instance().CreateWelcomeWindow();
    window->GetObject().SetParent(GetObject().Parent());
    window->GetObject().SetPlaceAmongSiblings(0);
    UIManager::Instance().SetInteractionState(true);  // what has failed may have switched it off
    window->ShowError(words, SupportLine());
}

void DevelopmentLogger::ShowRelease(const std::string& title) {
    ShowCard(false);
    paper->SetActive(true);
    releaseTitleText->SetText(title);
}

void DevelopmentLogger::ShowCard(bool isFault) {
    errorHolder->SetActive(true);
    developErrorHolder->GetObject().SetActive(isFault);
    releaseErrorHolder->SetActive(!isFault);
    const bool isForPlayers = !GameSettings::FullErrorLog();
    releaseVersionLbl->SetText(
        isForPlayers ? fmt::format("v{}\n{}", GameSettings::GameVersion().Text(), PlayerPort::Current().AdvertisingId())
                     : "");
}

void DevelopmentLogger::ShowInternetError(int code) {
    ShowRelease(fmt::format("{}:{}", stage::Texts::Of("lost_connection"_text), code));
}

void DevelopmentLogger::ShowLocalizationError() { ShowRelease(stage::Texts::Of("language_change_screen"_text)); }

void DevelopmentLogger::CloseWindow() {
    if (!errors.empty()) errors.erase(errors.begin());
    if (errors.empty())
        errorHolder->SetActive(false);
    else
        developErrorHolder->SetText(errors.front());
}

}  // namespace meta
