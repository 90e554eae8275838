#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/settings/vocabulary.h"
#include "platform/content_names.h"
#include "platform/vector2.h"

// What a room of the house consists of, as the files in content/rooms say. Pictures go by their names, which are also
// the keys under which those of later rooms are downloaded; places are in board units from the room's middle.
namespace game {

using platform::Vector2;

// Where the camera looks while a slot is being decorated.
NAMED_ENUM(CamZoomPos, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft,
           BottomCenter, BottomRight);

// How a new look comes in: at once, with a dissolve, or with a hop.
NAMED_ENUM(RoomItemAnimationType, None = -1, Fade, Bounce);

// One look of a slot. The zoomed form is for rooms that are seen from nearby; without it a chosen look is hidden there.
struct RoomObjectParams {
    platform::PictureName spriteName{};  // empty shows nothing
    platform::PictureName spriteZoomedName{};
    platform::PictureName iconName{};  // on its button in the picker
    platform::TextKey locKey{};
    int price = 200;
    Vector2 objectPosition{};
    Vector2 objectZoomedPosition{};
};

// One object of a room that the player decorates.
struct RoomObjectSO {
    RoomObjectType type = RoomObjectType::None;
    RoomObjectType subType = RoomObjectType::None;  // the slot that changes together with this one
    std::vector<RoomObjectParams> objects{};        // cheapest first; a saved choice is a place in this list
    RoomObjectParams defaultParams{};               // before any choice; its price is that of clearing the slot away
    bool isFree = false;
    std::string descLocKey{};  // may stand in a room's file; the game doesn't use it
    Vector2 buttonPosition{};
    double zoomFactor = 0;  // the width that a 16:9 screen shows while the picker is open; 0 leaves it as it is
    CamZoomPos zoomPos = CamZoomPos::UpperLeft;
    bool changeColorToOthersItems = true;  // the room around it is darkened while its look is being chosen
    bool needToShowInFade = true;
    RoomItemAnimationType animationType = RoomItemAnimationType::None;
    bool needToSkipEndAnimation = false;
    bool needToLoadDefaultOnFinish = true;
    int overrideSortingOrder = 0;                   // 0 takes the one of its type
    bool ignoreSubtypeInInteractionsCount = false;  // subType counts as a choice of its own
    bool animatedReplaceObject = false;             // the old look dissolves, too
};

// What can be chosen at the same time; the next step opens when all of it is done.
struct RoomIterationQueueModel {
    std::vector<RoomObjectType> types{};
};

// How the camera shows the room, from so many choices on.
struct RoomZoomParams {
    int startInteractionNumber = 0;
    bool isZoomed = false;
    double zoomValue = 0;  // 0 is the default width
    Vector2 camPosition{};
};

struct RoomBGParams {
    platform::PictureName bgSprite{};  // comes with the game
    std::string bgSpriteName{};        // is downloaded, and wins
    Vector2 position{};
};

struct RoomReward {
    RewardType type = RewardType::Coin;
    int count = 0;

    std::string Fault() const { return count < 1 ? "nobody gets anything" : ""; }
};

// Below the room's post in the picture feed.
struct RoomInstagramComment {
    std::string author{};  // the authorName of somebody in the story
    platform::TextKey locKey{};
};

struct RoomSO {
    int roomIndex = 0;
    bool isEvent = false;  // the season's room, which has the index -2
    std::vector<RoomObjectSO> roomObjects{};
    std::vector<RoomIterationQueueModel> iterations{};
    std::vector<RoomZoomParams> zoomParams{};
    std::vector<RoomBGParams> bgParams{};
    platform::TextKey instagramDesc{};
    std::vector<RoomInstagramComment> instagramComments{};
    bool needToAutoOpenDialogs = false;  // its story opens by itself, not only at steps of the room's script
    double roomScaleFactor = 1;          // multiplies the places that the camera zooms to, and its width there
    int oneLikePerSeconds = 288;
    int startedLikes = 100;
    int oneFolowerPerSeconds = 864;
    platform::TemplateName roomVisualEffect{};  // a template that is there as long as the room
    std::string roomOwner{};                    // the authorName of who lives here
    std::string roomScreenshotName{};
    double cameraYPos = 0;
    std::vector<RoomReward> roomRewards{};
    platform::PictureName m3RoomObject{};  // the picture of what levels hide for this room
    int maxRoomObjectsCount = 0;
    std::int64_t m3RoomObjectsTime = 0;  // seconds; 0 is no event
    platform::SoundName audioClipName{};
    std::string eventJsonName{};
    std::string contentFolderPath{};

    std::vector<RoomObjectType> GetAllInteractions() const;  // the slots that are offered, step after step
    int GetInteractionsCount() const { return static_cast<int>(roomObjects.size()); }
    const RoomZoomParams* GetCurrentZoomParams(int choices) const;  // of the last stage that so many choices reach
    const RoomObjectSO* Find(RoomObjectType type) const;            // the slot of a type; none when there is none
    const RoomObjectSO* FindParent(RoomObjectType subType) const;   // the slot that has this one for a companion
    std::string Key() const;                                        // what brings all its pictures when downloaded
    void DownloadDependencies() const;                              // in the background
};

}  // namespace game
