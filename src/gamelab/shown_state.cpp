/*
 * Answers questions about the running game as JSON and changes single members of its profile.
 * ShowScreen walks the windows found by SeenScreen and turns each control, bar and text into an
 * object through the Show overloads, while ShowRoom and ShowLevel read the room and the engine
 * directly and throw when there is none. The profile goes through its document form in both
 * directions: ShowProfile parses what WriteProfile gives, and ChangeProfileMember edits that
 * document and reads it back into the game.
 */
#include "gamelab/shown_state.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "board_state/board_state.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/records/profile_document.h"
#include "gamelab/seen_screen.h"
#include "meta/room/items/controlling_camera_aspect_script.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/picker/ui_iteration_button.h"
#include "meta/room/room_items.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "platform/json_text.h"
#include "platform/stage/screen.h"
#include "ui/sounds/sound_manager.h"

namespace gamelab {
namespace {

namespace UserData = game::UserData;

// Whole pixels from the upper left corner.
Json Place(const stage::Box& box) {
    // Halves go away from zero: 10.5 becomes 11 and -10.5 becomes -11.
    const auto whole = [](double pixels) { return std::llround(pixels); };
    // The stage counts y upwards, so it is turned round here: on a screen 1000 high, a box whose
    // top is at 900 gets y 100. Width is rounded apart from the edges, so x + w can differ by a
    // pixel from the rounded right edge: left 0.4 and width 10.2 give 0 + 10, though the right
    // edge at 10.6 would round to 11.
    return {{"x", whole(box.left)},
            {"y", whole(stage::Screen::Size().y - box.top)},
            {"w", whole(box.Width())},
            {"h", whole(box.Height())}};
}

Json Show(const SeenControl& control) {
    Json shown{{"name", control.name}, {"calls", control.calls}, {"text", control.text}};
    shown.update(Place(control.box));
    shown["reachable"] = control.PressPoint().has_value();
    // A control without a value has no such member at all, rather than a null.
    if (control.value) shown["value"] = *control.value;
    return shown;
}

Json Show(const SeenText& text) {
    Json shown{{"name", text.name}, {"text", text.text}};
    shown.update(Place(text.box));
    shown["cut"] = text.isCut;
    return shown;
}

Json Show(const SeenBar& bar) {
    Json shown{{"name", bar.name}, {"calls", ""}, {"text", ""}};
    shown.update(Place(bar.box));
    // A bar has the same members as a control, since both end up in one list, but it can't be
    // pressed.
    shown["reachable"] = false;
    shown["value"] = bar.value;
    return shown;
}

// Declared ahead of ShowAll, which shows windows too, while the definition below needs ShowAll for
// a window's own lists.
Json Show(const SeenWindow& window);

template <typename Things>
Json ShowAll(const Things& things) {
    // Made an array at once, as a default Json is null and an empty list would be told as null
    // instead of [].
    Json list = Json::array();
    for (const auto& thing : things) list.push_back(Show(thing));
    return list;
}

Json Show(const SeenWindow& window) {
    // Controls come first and bars after them, so the places of the controls don't depend on the
    // bars.
    Json controls = ShowAll(window.controls);
    for (const SeenBar& bar : window.bars) controls.push_back(Show(bar));
    return {{"name", window.name}, {"controls", std::move(controls)}, {"texts", ShowAll(window.texts)}};
}

bool IsLevelShown() {
    const meta::RoomPort* room = meta::RoomPort::Current();
    // An engine line alone isn't enough: the room must exist, its welcome dialog must be closed
    // and the player must not be in the room.
    return room && room->IsWelcomeDialogClosed() && !room->IsRoomEntered() && engine::M3EngineLine::SharedEngine;
}

}  // namespace

Json ShowScreen(const LabGame& game) {
    const ui::SoundManager::HeardMusic music = ui::SoundManager::Instance().Music();
    const auto clock = std::chrono::floor<std::chrono::seconds>(game.Now());
    // With an editor, the editor alone decides and the room isn't asked. An editor that plays
    // gives "Match", one that doesn't gives "Constructor", and without an editor it is "Match" or
    // "Room" by IsLevelShown.
    const bool isMatch = game.Editor() ? game.Editor()->IsPlaying() : IsLevelShown();
    return {{"scene", isMatch         ? "Match"
                      : game.Editor() ? "Constructor"
                                      : "Room"},
            {"input", stage::Pointer::AreTargetsOn()},
            {"windows", ShowAll(SeenScreen().windows)},
            {"clock", clock.time_since_epoch().count()},
            {"music", {{"name", music.name}, {"volume", music.volume}}}};
}

Json ShowRoom() {
    // Checked before the manager's instance is asked for, so that a call made too early gets a
    // readable error.
    if (!meta::RoomPort::Current()) throw std::runtime_error("there is no room yet");
    const meta::RoomManager& room = meta::RoomManager::Instance();
    const meta::RoomParts& parts = room.Parts();
    Json objects = Json::array();
    for (const meta::RoomItemParams* item : parts.items.All()) {
        // An item may have no picture, told as an empty name, and no button, told as false like a
        // button that is not active.
        const stage::Sprite* picture = item->itemSpriteRenderer->GetSprite();
        const meta::UIIterationButton* button = parts.iterations.ButtonOf(item->type);
        const stage::Vector2 place = item->GetObject().Position();
        objects.push_back({{"slot", platform::NameOf(item->type)},
                           {"variant", parts.shown.ChoiceFor(item->type)},
                           {"sprite", picture ? picture->name : ""},
                           {"x", place.x},
                           {"y", place.y},
                           {"button", button && button->IsActive()}});
    }
    const meta::ControllingCameraAspectScript& camera = parts.scene.cam;
    const stage::Vector2 place = camera.GetObject().Position();
    // "current" is the room by the profile and "shown" the one that is displayed, so the two can
    // differ. The camera's size is half the height it sees.
    return {{"current", UserData::CurrentRoomIndex()},
            {"shown", parts.shown.currentRoomIndex},
            {"entered", room.IsRoomEntered()},
            {"objects", std::move(objects)},
            {"camera", {{"x", place.x}, {"y", place.y}, {"size", camera.Camera().HalfHeight()}}}};
}

Json ShowLevel() {
    const engine::M3EngineLine* level = engine::M3EngineLine::SharedEngine;
    // The engine line can exist before its tier is loaded, and then there is no board to show yet.
    if (!level || !level->level.IsTierLoaded()) throw std::runtime_error("no level runs");
    return board_state::Show(*level, level->finalBlow.IsTierWon(), UserData::GetCachedReward(game::RewardType::Coin));
}

Json ShowProfile() { return platform::ParseJson<Json>(game::WriteProfile(game::Profile())); }

void ChangeProfileMember(const std::string& way, const std::string& json) {
    std::string pointer = '/' + way;
    // Dots become the slashes of a JSON pointer: "general.coins" turns into "/general/coins". A
    // number in the way picks an element of a list.
    std::ranges::replace(pointer, '.', '/');
    const Json::json_pointer place(pointer);
    const auto require = [&](const Json& document, const Json::json_pointer& member) {
        if (!document.contains(member)) throw std::runtime_error("the profile has no " + way);
    };
    // The work is done on a copy that is assigned at the end, so an error on the way leaves the
    // game's profile as it was.
    game::UserProgressModel profile = game::Profile();
    const auto flying = std::exchange(profile.progress.flyingRewards, {});  // in a document they would have landed
    Json document = platform::ParseJson<Json>(game::WriteProfile(profile));
    // Only the parent has to exist here, as the member itself may be left out of the written
    // document. Whether the member is known shows after the round trip below.
    require(document, place.parent_pointer());
    // The new value is JSON text, so a string needs its quotes.
    document[place] = platform::ParseJson<Json>(json);
    profile = game::ReadProfile(platform::TextOfJson(document));
    // Writing the profile again tells whether the member survived being read. A name that the
    // profile doesn't know would be gone by now, and the call fails before anything is changed.
    require(platform::ParseJson<Json>(game::WriteProfile(profile)), place);
    profile.progress.flyingRewards = flying;
    game::ChangeProfile() = profile;  // in place, as others may hold pointers to its records
}

}  // namespace gamelab
