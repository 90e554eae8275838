/*
 * Reads a room's tutorial script from JSON and checks the scripts for mistakes that would
 * otherwise show only in play. ReadTutorialSteps gives the steps sorted by id, and the checks of a
 * script work on that list. The two readers tie the checks to the content folders: one asks each
 * room that is no event for its script, the other looks at a script by itself first and then
 * together with the playable room it belongs to. What they find is logged as an error, and the
 * steps stay as they are.
 */
#include "meta/room/tutorial/tutorial_step_model.h"

#include <fmt/core.h>

#include <algorithm>
#include <initializer_list>

#include "game/content/room_files.h"
#include "meta/ports/first_room_steps.h"
#include "meta/room/tutorial/script_walk.h"
#include "platform/content_reader.h"
#include "platform/json_record.h"
#include "platform/log.h"

// The texts are the keys in the script files, so a member can be renamed here without touching the
// content, but a key can't. The specialization has to stand before ReadTutorialSteps, which reads
// through it.
template <>
constexpr auto platform::JsonMembers<meta::TutorialStepModel> =
    std::tuple{JsonMember{"id", &meta::TutorialStepModel::id},
               JsonMember{"type", &meta::TutorialStepModel::type},
               JsonMember{"finishAction", &meta::TutorialStepModel::finishAction},
               JsonMember{"messageId", &meta::TutorialStepModel::messageId},
               JsonMember{"messageIds", &meta::TutorialStepModel::messageIds},
               JsonMember{"prevStepId", &meta::TutorialStepModel::prevStepId},
               JsonMember{"rewindToStepId", &meta::TutorialStepModel::rewindToStepId},
               JsonMember{"iterationId", &meta::TutorialStepModel::iterationId},
               JsonMember{"nextMessageId", &meta::TutorialStepModel::nextMessageId},
               JsonMember{"dialogId", &meta::TutorialStepModel::dialogId},
               JsonMember{"delay", &meta::TutorialStepModel::delay},
               JsonMember{"screenshotName", &meta::TutorialStepModel::screenshotName},
               JsonMember{"isInstagramPost", &meta::TutorialStepModel::isInstagramPost},
               JsonMember{"locKey", &meta::TutorialStepModel::locKey},
               JsonMember{"needToHide", &meta::TutorialStepModel::needToHide},
               JsonMember{"tooltipPosition", &meta::TutorialStepModel::tooltipPosition},
               JsonMember{"callHideButtons", &meta::TutorialStepModel::callHideButtons}};

namespace meta {
namespace {

using Type = TutorialStepType;
using Steps = std::vector<TutorialStepModel>;

void LookForWays(const Steps& steps) {
    const auto count = [&](int id) { return std::ranges::count(steps, id, &TutorialStepModel::id); };
    for (const TutorialStepModel& step : steps) {
        // Two steps with the same id give two errors, one for each of them.
        if (count(step.id) > 1) platform::LogError("the step {} stands there twice", step.id);
        // -1 stands for no way at all. A prevStepId of 12 is reported when no step has the id 12.
        for (const int other : {step.prevStepId, step.rewindToStepId})
            if (other != -1 && count(other) == 0)
                platform::LogError("the step {} leads to {}, which isn't there", step.id, other);
    }
}

// A picture is taken once, and a finished room rewards once.
void LookForRepeated(const Steps& steps) {
    for (const TutorialStepModel& step : steps)
        for (const TutorialStepModel& done : steps) {
            const bool isOnce = done.type == Type::CaptureScreenshot || done.type == Type::ShowRoomCompletedPopup;
            // The way back runs from prevStepId up to the step itself, and prevStepId is included
            // because it is done again too. Step 9 with prevStepId 5 is reported over a picture at
            // 5 or 7, but with prevStepId 8 it isn't. A picture's own step doesn't count against
            // itself, since its id isn't below itself.
            if (isOnce && step.prevStepId != -1 && step.prevStepId <= done.id && done.id < step.id)
                platform::LogError("the step {} leads back over {}, which would be done again", step.id, done.id);
        }
}

// The picture feed looks for a room's picture under the name that its script gives it, the map under the room's
// roomScreenshotName.
void LookForPicture(const Steps& steps, const game::RoomSO& room) {
    for (const TutorialStepModel& step : steps) {
        if (step.type != Type::CaptureScreenshot) continue;
        // A step without a name is checked under the room's index, which is "3" for roomIndex 3.
        const std::string name = step.screenshotName.empty() ? std::to_string(room.roomIndex) : step.screenshotName;
        // A step gets one of the two errors at most. Only a step with isInstagramPost has to match
        // the room's name.
        if (name.ends_with(".png"))
            platform::LogError("the step {}: screenshotName {} needs no .png", step.id, name);
        else if (step.isInstagramPost && name != room.roomScreenshotName)
            platform::LogError("the step {} takes the picture {}, but the room's roomScreenshotName is {}", step.id,
                               name, room.roomScreenshotName);
    }
}

// Without these nothing stops, but something is lost for good.
void LookForEnding(const Steps& steps) {
    if (!std::ranges::count(steps, Type::ShowRoomCompletedPopup, &TutorialStepModel::type))
        platform::LogError("no step has the type ShowRoomCompletedPopup, so nobody would get its roomRewards");
    // A picture without isInstagramPost doesn't count here, and the place of the step in the
    // script doesn't matter.
    if (std::ranges::none_of(steps, [](const TutorialStepModel& step) {
            return step.type == Type::CaptureScreenshot && step.isInstagramPost;
        }))
        platform::LogError("no step CaptureScreenshot has isInstagramPost, so the room would have no picture");
}

void LookForStory(const Steps& steps, const game::RoomSO& room) {
    const bool isTold = std::ranges::any_of(steps, [](const TutorialStepModel& step) {
        return step.type == Type::OpenDialog || step.type == Type::OpenDialogWindow;
    });
    // One such step anywhere in the script is enough, and a room with needToAutoOpenDialogs needs
    // none.
    if (!room.needToAutoOpenDialogs && !isTold)
        platform::LogError("no step opens a chat, so its story is only told when the room has needToAutoOpenDialogs");
}

const platform::ContentReader roomReader("rooms", [](const auto& file) {
    const game::RoomSO room = game::ReadRoom(file);
    const std::string script = ScriptOfRoom(room.roomIndex);
    // Two parents up from a room's file is the folder that holds both rooms and tutorials. A room
    // with roomIndex 3 needs tutorials/Tutorial_4.json there.
    if (!room.isEvent && !exists(file.parent_path().parent_path() / "tutorials" / script))
        platform::LogError("there is no tutorials/{}, which leads through it", script);
});

const platform::ContentReader reader("tutorials", [](const auto& file) {
    const Steps steps = ReadTutorialSteps(file);
    LookForWays(steps);
    LookForRepeated(steps);
    if (file.filename() == ScriptOfRoom(0) &&
        !std::ranges::count(steps, FirstRoomSteps::TakePicture, &TutorialStepModel::id))
        platform::LogError("the first room needs a step {}, to go on once everything is chosen",
                           FirstRoomSteps::TakePicture);
    // The steps are sorted, so this is the one with the highest id, and no step follows that could
    // let the chats open again. The test for empty has to come first, as back() needs an element.
    if (!steps.empty() && KeepsChatsClosed(steps.back().type))
        platform::LogError("the step {} is the last and stays, so no chat would open by itself", steps.back().id);
    const std::vector<game::RoomSO> rooms = game::PlayableRooms();
    // A script that belongs to no playable room gets only the checks above.
    for (const game::RoomSO& room : rooms)
        if (file.filename() == ScriptOfRoom(room.roomIndex)) {
            LookForPicture(steps, room);
            LookForStory(steps, room);
            LookForEnding(steps);
            // Gaps between the indices don't matter: with rooms 0, 1 and 4, room 4 is the last.
            const bool isLast = std::ranges::none_of(
                rooms, [&room](const game::RoomSO& other) { return other.roomIndex > room.roomIndex; });
            const std::string fault = FaultOnTheWay(steps, room, isLast);
            if (!fault.empty()) platform::LogError("{}", fault);
        }
});

}  // namespace

// Gives the first fault it finds, or an empty text when there is none.
std::string TutorialStepModel::Fault() const {
    const auto isOneOf = [this](std::initializer_list<Type> types) { return std::ranges::count(types, type) > 0; };
    if (!platform::IsMember(tooltipPosition)) return "tooltipPosition is 0, 1 or 2";
    if (locKey.empty() && isOneOf({Type::ShowTooltip, Type::ShowTutorialTooltip}))
        return "it has no locKey, so nobody would see what it says";
    // OpenDialogWindow isn't listed, since its action leaves the chat out when dialogId is -1.
    if (dialogId < 0 && isOneOf({Type::OpenDialog, Type::SendMessage}))
        return "it has no dialogId, so no chat would open";
    return "";
}

bool IsFinishingRoom(Type step) {
    constexpr Type Finishing[]{Type::CaptureScreenshot, Type::ShowFinishAnimation, Type::ShowRoomCompletedPopup,
                               Type::OpenInstagramPost};
    return std::ranges::count(Finishing, step) > 0;
}

// A type that is added to IsFinishingRoom keeps the chats closed as well.
bool KeepsChatsClosed(Type step) {
    return IsFinishingRoom(step) || step == Type::StartCameraTutorialFlow || step == Type::WaitAction;
}

// Rooms count from 0 and files from 1, so room 0 has Tutorial_1.json.
std::string ScriptOfRoom(int roomIndex) { return fmt::format("Tutorial_{}.json", roomIndex + 1); }

std::vector<TutorialStepModel> ReadTutorialSteps(const platform::Files::Path& script) {
    std::vector<TutorialStepModel> steps;
    if (const auto text = platform::Files::Read(script)) platform::ReadJson(*text, steps);
    // The sort is stable, so steps with the same id keep their order from the file.
    std::ranges::stable_sort(steps, {}, &TutorialStepModel::id);
    return steps;
}

}  // namespace meta
