/*
 * Shows a character in a room, and each frame decides anew which portrait it has and whether it is
 * there at all. The mood in `felt` comes from the saved progress, and a routine started by
 * "onIterationMaked" overrides it for a few seconds. Presence depends on the story, the number of
 * choices made and the bed's current picture, which may also give the position. The reader at
 * namespace scope tests the same settings against each room's content and logs those that don't
 * fit.
 */
#include "meta/room/items/room_dweller.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>
#include <string_view>

#include "game/content/room_files.h"
#include "game/databases/story_file.h"
#include "game/profile/identity.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/room/room_items.h"
#include "meta/room/room_manager.h"
#include "meta/room/shown_room.h"
#include "platform/asked_names.h"
#include "platform/content_reader.h"
#include "platform/log.h"

namespace meta {
namespace {

// TypeA, like any value without a case, gets "pillow". The words become part of picture names, so
// changing one needs pictures of the new name.
const char* QuillsOf(game::MainAuthorEmotionsVariants look) {
    switch (look) {
        case game::MainAuthorEmotionsVariants::TypeB:
            return "topknot";
        case game::MainAuthorEmotionsVariants::TypeC:
            return "firework";
        default:
            return "pillow";
    }
}

// Visits the object itself before its children, at whatever depth they are.
template <typename Visit>
void ForEachDweller(const platform::Object& above, const Visit& visit) {
    if (const auto* dweller = above.Find<RoomDweller>()) visit(*dweller);
    for (const platform::Object* child : above.Children()) ForEachDweller(*child, visit);
}

// The handler belongs to the whole body, so a folder that can't be listed also counts as "said".
bool IsSaid(int line) try {
    bool isSaid = false;
    for (const auto& file : std::filesystem::directory_iterator(platform::Files::ContentFolder() / "story"))
        if (file.path().extension() == ".json")
            game::ReadStoryFile(file).ForEachLine([&](int id, const auto&) { isSaid |= id == line; });
    return isSaid;
} catch (const std::exception&) {
    return true;  // a damaged file is reported when the check comes to it
}

// A new room begins as a copy and shares the air of an earlier one. What doesn't fit into that yet is no fault.
bool HasOwnAir(const game::RoomSO& room) {
    // If rooms 3 and 5 name the same effect, 3 has its own air and 5 has not, so misfits in 5 are
    // logged as Info and not as Error.
    return std::ranges::none_of(game::PlayableRooms(), [&room](const game::RoomSO& other) {
        return other.roomIndex < room.roomIndex && other.roomVisualEffect == room.roomVisualEffect;
    });
}

const platform::ContentReader reader("rooms", [](const auto& file) {
    const game::RoomSO room = game::ReadRoom(file);
    const auto level = HasOwnAir(room) ? platform::LogLevel::Error : platform::LogLevel::Info;
    for (const platform::Object* root : platform::Object::Roots())  // the check has made all templates
        if (const platform::Object* air = root->Child(room.roomVisualEffect))
            ForEachDweller(*air, [&](const RoomDweller& dweller) {
                // FaultIn gives one fault at a time, so there is at most one message per dweller
                // and room.
                if (const std::string fault = dweller.FaultIn(room); !fault.empty())
                    platform::Log::Write(level,
                                         fmt::format("roomVisualEffect: {}: {}", dweller.GetObject().Way(), fault));
            });
});

}  // namespace

// Returns the first misfit in the order of the tests; a later one only shows once the earlier is
// mended.
std::string RoomDweller::FaultIn(const game::RoomSO& room) const {
    const int things = static_cast<int>(room.GetAllInteractions().size());
    const game::RoomObjectSO* slot = room.Find(bed);
    if (bed != game::RoomObjectType::None && !slot)
        return fmt::format("the room has no {}, which is the bed", platform::NameOf(bed));
    // Without `places` the template's position serves for all looks. As soon as one is listed,
    // each look of the slot needs its own, or IsThere would hide the dweller.
    if (slot && !places.empty())
        for (const game::RoomObjectParams& look : slot->objects)
            if (!places.Find(look.spriteName))
                return fmt::format("places lacks {}, and nobody would be there with it", look.spriteName);
    // Both ends are allowed: with 6 things, 0 means before any choice and 6 after the last, while
    // 7 could never come.
    for (const int choices : comesWith)
        if (choices < 0 || choices > things)
            return fmt::format("comesWith has {}, but the room has {} things to choose", choices, things);
    if (afterLine > 0 && !IsSaid(afterLine)) return fmt::format("afterLine is {}, which nobody says", afterLine);
    if (wakesAt > things) return fmt::format("wakesAt is {}, but the room has {} things to choose", wakesAt, things);
    return "";
}

// The running routine is stopped first. Otherwise, after two quick choices, the older one would
// end the newer one's surprise too early.
void RoomDweller::Made() {
    LookForPictures();
    onAction = ActionBus::Happened.Subscribe([this](std::string_view name, const ActionBus::Ids&) {
        if (name != "onIterationMaked") return;
        feeling.Stop();
        feeling = Start(SeeSomethingNew());
    });
}

// The scale grows twice as much in height as in width, so it looks like breathing and not like
// zooming.
void RoomDweller::Started() {
    felt = Calm();
    breath = platform::ScaleBy(GetObject(), {0.006, 0.012})
                 .Over(1.6)
                 .With(platform::Ease::InOutSine)
                 .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                 .Play();
}

// A finished room means joy, whatever `wakesAt` says. Otherwise, with `wakesAt` 3, the counts 0 to
// 2 give "asleep" and 3 gives "neutral".
std::string RoomDweller::Calm() const {
    const int room = RoomManager::Instance().CurrentRoomIndex();
    if (game::UserData::IsRoomFinished(room)) return "joy";
    return game::UserData::GetIterationCountForRoom(room) < wakesAt ? "asleep" : "neutral";
}

// "bramble" with TypeB and "joy" gives "bramble_topknot_joy". For others the look is ignored and
// the name is just person and mood.
std::string RoomDweller::PictureOf(const std::string& mood, game::MainAuthorEmotionsVariants look) const {
    const std::string looks = person == "bramble" ? fmt::format("_{}", QuillsOf(look)) : "";
    return fmt::format("{}{}_{}", person, looks, mood);
}

// Only the check of the content finds any missing.
void RoomDweller::LookForPictures() const {
    using Look = game::MainAuthorEmotionsVariants;
    // A set, because the three looks give the same names for everyone but "bramble": 12
    // combinations shrink to 4, or to 3 when `wakesAt` is 0 and no sleeping picture is needed.
    std::set<std::string> pictures;
    for (const Look look : {Look::TypeA, Look::TypeB, Look::TypeC})
        for (const char* mood : {"neutral", "joy", "surprise", "asleep"})
            if (wakesAt > 0 || mood != std::string_view("asleep")) pictures.insert(PictureOf(mood, look));
    for (const std::string& picture : pictures)
        if (const auto fault = platform::AskedName{platform::AskedName::Kind::Picture, picture}.Fault(); !fault.empty())
            platform::LogError("{}: {}", GetObject().Way(), fault);
}

// Calm is asked at the end, 4.2 seconds after the choice, and not remembered from the start, since
// this very choice may have woken them or finished the room.
platform::Routine RoomDweller::SeeSomethingNew() {
    felt = "surprise";
    co_await platform::Seconds(1.2);
    felt = "joy";
    co_await platform::Seconds(3);
    felt = Calm();
}

// Asks afresh in each frame instead of listening for events, so a new picture, colour or place of
// the bed is followed without further calls.
void RoomDweller::Update() {
    portrait->SetSprite(PictureOf(felt, game::UserData::CharacterVariant()));  // the quills may be new
    portrait->SetVisible(IsThere());
}

// `afterLine` must hold in addition to the rest, and strictly: with 40, message 40 is too early
// and 41 will do. `comesWith` and `comesLast` are alternatives: {2, 4} with `comesLast` in a room
// of 6 things means 2, 4 or 6 choices.
bool RoomDweller::HasCome() const {
    const ShownRoom& room = RoomManager::Instance().Parts().shown;
    if (afterLine > 0 && game::UserData::LastMessageId() <= afterLine) return false;
    if (comesWith.empty() && !comesLast) return true;
    return std::ranges::count(comesWith, room.ChoicesMade()) > 0 || (comesLast && room.IsAllChosen());
}

// They darken with the bed, and are gone while it has no picture or one that `places` lacks. Without `places` they are
// gone while it still has the one from before any choice.
bool RoomDweller::IsThere() {
    // More than a question: on the way to true it may move the object and tint the portrait.
    // Without a bed neither happens.
    const RoomManager& room = RoomManager::Instance();
    if (!HasCome()) return false;
    if (bed == game::RoomObjectType::None) return true;
    const RoomItemParams* item = room.Parts().items.GetItemParamsByType(bed);
    const stage::Sprite* look = item ? item->itemSpriteRenderer->GetSprite() : nullptr;
    if (!look) return false;
    // A listed picture wins over the test for the default one, so listing the bed's default
    // picture lets them be there before any choice.
    if (const platform::Vector2* place = places.Find(look->name))
        GetObject().SetPosition(*place);
    else if (!places.empty() || look->name == room.Parts().shown.model->Find(bed)->defaultParams.spriteName)
        return false;
    portrait->SetColor(item->itemSpriteRenderer->GetColor());
    return true;
}

}  // namespace meta
