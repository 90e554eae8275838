/*
 * Answers questions about a loaded room by walking its lists, and starts the download of its
 * pictures. The pointers returned lead into the room's own vectors, so they hold only while the
 * room lives and those lists are unchanged.
 */
#include "game/content/room_content.h"

#include <algorithm>

#include "platform/routine.h"
#include "platform/services/content.h"

namespace game {
namespace {

// The key is taken by value, since the routine may outlast the string of its caller.
platform::Routine Fetch(std::string key) {
    const services::Request<std::int64_t> size = services::Content::Here().SizeToDownload(key);
    co_await size;
    if (size.HasSucceeded() && size.Answer() > 0) services::Content::Here().Download(key);
}

const RoomObjectSO* FindBy(const std::vector<RoomObjectSO>& slots, RoomObjectType RoomObjectSO::*member,
                           RoomObjectType type) {
    const auto found = std::ranges::find(slots, type, member);
    // None marks a slot without a companion, so a search for it would hit an unrelated slot; it
    // finds nothing instead.
    return found == slots.end() || type == RoomObjectType::None ? nullptr : &*found;
}

}  // namespace

std::vector<RoomObjectType> RoomSO::GetAllInteractions() const {
    std::vector<RoomObjectType> all;
    for (const RoomIterationQueueModel& step : iterations) all.insert(all.end(), step.types.begin(), step.types.end());
    return all;
}

const RoomZoomParams* RoomSO::GetCurrentZoomParams(int choices) const {
    // The last match wins, which relies on ascending stages: with stages from 0, 5 and 12, seven
    // choices give the one from 5.
    const RoomZoomParams* reached = nullptr;
    for (const RoomZoomParams& stage : zoomParams)
        if (stage.startInteractionNumber <= choices) reached = &stage;
    return reached;
}

const RoomObjectSO* RoomSO::Find(RoomObjectType type) const { return FindBy(roomObjects, &RoomObjectSO::type, type); }

const RoomObjectSO* RoomSO::FindParent(RoomObjectType subType) const {
    return FindBy(roomObjects, &RoomObjectSO::subType, subType);
}

std::string RoomSO::Key() const { return roomObjects.empty() ? "" : roomObjects.front().defaultParams.spriteName; }

void RoomSO::DownloadDependencies() const {
    // One picture's key is enough to ask for; a room without looks starts no download.
    const auto withLooks = std::ranges::find_if(roomObjects, [](const auto& slot) { return !slot.objects.empty(); });
    if (withLooks != roomObjects.end()) platform::StartTask(Fetch(withLooks->objects.front().spriteName));
}

}  // namespace game
