/*
 * Fills a pooled card for one room index and plays the animations of that card. Config chooses
 * texts, face and button, then starts ShowPicture, which loads the picture and sets pictureScale,
 * the size at which AnimateShow later lets the picture settle. For the show of a finished room,
 * HideContent has to come first, since it sets the values from which AnimateShow starts. The
 * picture routine and the endless pulse can outlast a use of the card, so OnDespawned stops both.
 */
#include "meta/room/map/select_room_object.h"

#include <fmt/core.h>

#include <algorithm>
#include <filesystem>

#include "game/content/name_of_room.h"
#include "game/profile/identity.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/player_folders.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/room_manager.h"
#include "meta/windows/room_picture.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/text_layout.h"

namespace meta {

using namespace game;
using platform::Color;
using platform::Object;

namespace {

constexpr double ScreenshotScale = 0.9;  // so that it fills the card, and nobody is cut off

const NameOfRoom Title(platform::AskedName::Kind::Text, "room_{}_title");
const NameOfRoom Description(platform::AskedName::Kind::Text, "room_{}_desc", 0,
                             [](const RoomSO& room) { return !room.roomOwner.empty(); });
const NameOfRoom Icon(platform::AskedName::Kind::Picture, "room_icon_{}");

std::string Text(const std::string& key) { return DataManager::GetUILocalization(key); }

bool IsPlayersRoomFinished() { return RoomManager::Instance().Parts().completion.IsRoomFinished(); }

// The picture that the player took when the room was finished, if there is one.
std::string PhotoOf(const RoomSO* room) {
    // An empty result makes ShowPicture fall back to the room's icon.
    if (!room || room->roomScreenshotName.empty() || !UserData::IsInstagramPostExist(room->roomIndex)) return {};
    const std::string file = UserData::ScreenshotCustomRoomPath(fmt::format("Room_{}.png", room->roomScreenshotName));
    // With an error code, exists doesn't throw; a path that can't be checked counts as no photo.
    std::error_code isMissing;
    return !file.empty() && std::filesystem::exists(file, isMissing) ? file : "";
}

std::string DateOf(int roomIndex) {
    const int year = UserData::GetRoomFinishYear(roomIndex), month = UserData::GetRoomFinishMonth(roomIndex);
    // A year of -1 or a month of 0 or less means that no date is stored; the empty text also
    // switches off the dusk behind it.
    if (year == -1 || month <= 0) return {};
    // The pattern is a translation known only at run time, so fmt can't check it while compiling.
    // It has to suit three arguments: room number, month name and year. Index 0 is shown as room
    // 1.
    return fmt::format(fmt::runtime(Text("room_finished_date"_text)), roomIndex + 1,
                       Text(platform::Numbered("month_{1..12}"_text, month)), year);
}

}  // namespace

void SelectRoomObject::Made() {
    // A bad nextOwner is only logged; the card is still made.
    const std::string fault = DataManager::Instance().story.FaultOf(nextOwner);
    if (!fault.empty()) platform::LogError("{}: nextOwner: {}", GetObject().Way(), fault);
}

void SelectRoomObject::Config(int roomIndex, bool isLocked, bool isComingSoon) {
    curRoomIndex = roomIndex;
    // A reused card may still hold the callback of its last room. Because it is dropped here, a
    // caller has to set the new one after Config, and a card without one ignores its button.
    onClickCallback = {};
    WayIn().SetName(fmt::format("card {}", roomIndex));
    glowImg->SetColor({1, 1, 1, 0});
    if (isComingSoon) {
        // Who lives there is only seen once the last room is done.
        dateLbl->SetText("");
        bottomTitleLbl->SetText(isLocked ? "" : Text("room_coming_soon_name"_text));
        middleTitleLbl->SetText(Text("room_coming_soon_title"_text));
        // Null once the owner has a room, and then the card shows no face or name.
        const DialogAuthorScriptableObject* owner = NextOwner();
        authorObject->SetActive(owner != nullptr);
        namePlate->SetActive(!isLocked);
        if (owner) {
            authorNameLbl->SetText(Text(owner->authorNameKey));
            authorImg->SetSprite(isLocked ? "downstairs_hide"_picture : owner->authorSprite);
        }
    } else {
        const RoomSO* room = DataManager::Instance().GetRoomByIndex(roomIndex);
        const DialogAuthorScriptableObject* owner =
            room ? DataManager::Instance().GetDialogAuthorByName(room->roomOwner) : nullptr;
        authorObject->SetActive(owner != nullptr);
        namePlate->SetActive(true);
        bottomTitleLbl->GetObject().SetActive(owner != nullptr);
        dateLbl->SetText(DateOf(roomIndex));
        if (owner) {
            const auto look = static_cast<MainAuthorEmotionsVariants>(UserData::CharacterVariant());
            authorImg->SetSprite(owner->GetAuthorSpriteByTypeAndEmotion(look));
            // Only room 0 bears the name that the player has entered. While that is empty, the
            // owner's translated name stands in.
            const std::string name = roomIndex == 0 ? std::string(UserData::UserName()) : "";
            authorNameLbl->SetText(name.empty() ? Text(owner->authorNameKey) : stage::AsTyped(name));
            bottomTitleLbl->SetText(Text(Description.Of(roomIndex)));
        }
        // Has to follow the block above, because it replaces the description set there.
        if (isLocked) bottomTitleLbl->SetText(Text("select_room_locked_desc"_text));
        middleTitleLbl->SetText(isLocked ? Text("select_room_locked_title"_text) : Text(Title.Of(roomIndex)));
        SetButton(roomIndex);
    }
    // Both branches have set the date by now, so the dusk never stays on from the card's last use.
    dusk->SetActive(!dateLbl->Text().empty());
    if (isComingSoon)
        loading = Start(ShowPicture("", isLocked ? "room_icon_cs"_picture : "roof"_picture));
    else
        loading = Start(ShowPicture(PhotoOf(DataManager::Instance().GetRoomByIndex(roomIndex)), Icon.Of(roomIndex)));
}

const DialogAuthorScriptableObject* SelectRoomObject::NextOwner() const {
    const DataManager& data = DataManager::Instance();
    // Compares with the owners of all the rooms, event rooms included.
    const bool hasMovedIn = std::ranges::count(data.rooms, nextOwner, &RoomSO::roomOwner) > 0;
    return hasMovedIn ? nullptr : data.GetDialogAuthorByName(nextOwner);
}

void SelectRoomObject::SetButton(int roomIndex) {
    // Both parts may be missing from a layout; such a card has no button to set.
    if (!btnImg || !buttonLbl) return;
    const int current = UserData::CurrentRoomIndex();
    // With room 3 current and unfinished, card 2 gets the finish text, 3 the current one and 4 the
    // claim one. Once room 3 is finished, it is treated like card 2.
    const bool isCurrent = roomIndex == current && !IsPlayersRoomFinished();
    const bool isNext = roomIndex > current;
    buttonLbl->SetText(Text(isCurrent ? "select_room_current_btn"_text
                            : isNext  ? "select_room_claim_btn"_text
                                      : "select_room_finish_btn"_text));
    btnImg->SetSprite(isCurrent || isNext ? "button_primary"_picture : "button_secondary"_picture);
}

// The strings are taken by value because the routine can pause at co_await, when the temporaries
// that Config passed are already gone.
platform::Routine SelectRoomObject::ShowPicture(std::string photo, std::string door) {
    Object& place = roomImg->GetObject();
    pictureScale = photo.empty() ? 1 : ScreenshotScale;
    place.SetScale(pictureScale);
    // Keeps the picture of the card's last room from showing while the new icon loads.
    roomImg->SetSprite(nullptr);
    if (!photo.empty()) {
        roomImg->SetSprite(stage::Sprites::FromFile(photo));
        co_return;
    }
    const RoomPicture icon(door);
    co_await icon;
    roomImg->SetSprite(icon.Sprite());
}

void SelectRoomObject::OnChangeRoomClicked() {
    if (onClickCallback) onClickCallback(curRoomIndex);
}

void SelectRoomObject::OnCardClicked() {
    if (onClickCardCallback) onClickCardCallback(curRoomIndex);
}

void SelectRoomObject::OnDespawned() {
    StopSelectAnimation();
    loading.Stop();
}

// ---- Its show, once a room is finished

std::vector<stage::Group*> SelectRoomObject::Groups(Object& holder) const {
    // Only direct children that have a group count. Their order among the children is the order in
    // which AnimateShow brings them in.
    std::vector<stage::Group*> groups;
    for (Object* child : holder.Children())
        if (auto* group = child->Find<stage::Group>()) groups.push_back(group);
    return groups;
}

void SelectRoomObject::HideContent() {
    roomImg->SetColor({1, 1, 1, 0});
    roomImg->GetObject().SetScale(2);
    for (stage::Group* group : Groups(*animated)) {
        group->GetObject().SetScale(1.5);
        group->SetColor({1, 1, 1, 0});
    }
    // These keep their scale, since AnimateShow only fades them in.
    for (stage::Group* group : Groups(*endAnimated)) group->SetColor({1, 1, 1, 0});
}

// With an interval of 0.3 the picture fades in and shrinks from 0.3 to 0.8, a little below its
// final size, and settles by 1.0. For a photo that is 2, then 0.81, then 0.9. The animated groups
// start at 0.7, each 0.1 after the one before.
platform::Sequence SelectRoomObject::AnimateShow(double interval) {
    platform::Sequence show;
    Object& picture = roomImg->GetObject();
    show.Insert(interval, platform::Fade(*roomImg, 1).Over(0.5));
    show.Insert(interval, platform::ScaleTo(picture, pictureScale * 0.9).Over(0.5));
    show.Insert(interval + 0.5, platform::ScaleTo(picture, pictureScale).Over(0.2));
    double at = interval + 0.4;
    for (stage::Group* group : Groups(*animated)) {
        show.Insert(at, platform::ScaleTo(group->GetObject(), 1).Over(0.5));
        show.Insert(at, platform::Fade(*group, 1).Over(0.5));
        at += 0.1;
    }
    // By now the time is 0.1 past the start of the last animated group, and all the end groups
    // fade in together.
    for (stage::Group* group : Groups(*endAnimated)) show.Insert(at, platform::Fade(*group, 1).Over(0.5));
    return show;
}

void SelectRoomObject::ShowGlowEffect(stage::SpriteView& screenBlocker, Color glowColor) {
    // Read before the tween changes it, so that the blocker can return to its own colour.
    const Color own = screenBlocker.GetColor();
    platform::Sequence glow;
    glow.Insert(0, platform::Fade(*glowImg, 1).Over(0.2));
    glow.Insert(0.2, platform::Fade(*glowImg, 0).Over(1));
    glow.Insert(0, platform::ColorTo(screenBlocker, glowColor).Over(0.2));
    glow.Insert(0.2, platform::ColorTo(screenBlocker, own).Over(1));
    glow.SetTarget(*this).Play();
}

void SelectRoomObject::ShowSelectAnim() {
    // Ends a pulse that still runs and resets its scale, so that two loops don't work on the same
    // group.
    StopSelectAnimation();
    const std::vector<stage::Group*> last = Groups(*endAnimated);
    if (last.empty()) return;
    selectSeq = platform::ScaleTo(last.front()->GetObject(), 1.07)
                    .Over(1)
                    .With(platform::Ease::InOutCubic)
                    .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                    .Play();
}

void SelectRoomObject::StopSelectAnimation() {
    if (!selectSeq.IsAlive()) return;
    selectSeq.Kill();
    // There is a first group, because the pulse is only started when one was found. Its scale is
    // reset as the loop may have been stopped halfway.
    Groups(*endAnimated).front()->GetObject().SetScale(1);
}

}  // namespace meta
