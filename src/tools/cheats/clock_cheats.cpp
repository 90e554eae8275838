/*
 * Fills the sections for test notifications, language, test groups and the shifted clock. The
 * buttons change settings that other parts of the game read, then reload the start scene or
 * refresh the room's display where that is needed to show the change.
 */
#include <fmt/format.h>

#include "game/profile/identity.h"
#include "game/profile/test_groups.h"
#include "game/settings/game_settings.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/ports/room_hud_port.h"
#include "platform/asked_names.h"
#include "platform/scenes.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {
namespace {

namespace UserData = game::UserData;

// The language is set before the scene loads, so whatever starts there already finds the new one.
void Speak(const std::string& language) {
    UserData::Language = language;
    platform::Scenes::Load("StartupScene");
}

// Shifts add up, so "+1" of Hours pressed twice gives 7200. Zero is no shift but the sign to drop
// the whole sum, as "Reset Time" does.
void ShiftTime(std::int64_t seconds) {
    game::GameSettings::addTime = seconds == 0 ? 0 : game::GameSettings::addTime + seconds;
    meta::RoomHudPort::Current().UpdateRoomUI();
}

void Remind(std::chrono::seconds later, const char* body) {
    meta::NotificationManager::SingleInLocalTimeShift({later, "test_alarm_title"_text, body});
    meta::NotificationManager::UseCheats = true;
}

}  // namespace

void AddClockCheats() {
    Cheats::GetSection("Notifications")
        .AddButton("OVIX in 30 sec", [] { Remind(std::chrono::seconds(30), "alarm_body_30sec"_text); })
        .AddButton("OVIX in 1 min", [] { Remind(std::chrono::minutes(1), "alarm_body_1min"_text); });
    Cheats::GetSection("Localization").AddButton("RU", [] { Speak("ru"); }).AddButton("EN", [] { Speak("en"); });
    // The label reads the group anew whenever its caption is asked for, so it follows the two
    // buttons without being told.
    Cheats::GetSection("AB Tests")
        .AddDynamicLabel([] { return fmt::format("Levels: {}", platform::NameOf(UserData::GetUserLevelABTest())); })
        .AddLineBreaker()
        .AddButton("Levels_A", [] { UserData::GetUserLevelABTest = game::UserLevelsABTests::Old; })
        .AddButton("Levels_B", [] { UserData::GetUserLevelABTest = game::UserLevelsABTests::New; });
    CheatsSection& time = Cheats::GetSection("Time Shift");
    // The same two captions recur in each row, so it is the label that tells them apart. "+10" of
    // Hours shifts by 36000.
    for (const auto& [name, seconds] : {std::pair("Seconds", 1), {"Minutes", 60}, {"Hours", 3600}, {"Days", 86400}})
        time.AddLabel(name)
            .AddButton("+1", [seconds = seconds] { ShiftTime(seconds); })
            .AddButton("+10", [seconds = seconds] { ShiftTime(10 * seconds); })
            .AddLineBreaker();
    time.AddButton("Reset Time", [] { ShiftTime(0); });
}

}  // namespace tools
