#pragma once

#include <functional>
#include <string>

#include "ui/ports/home_screen.h"

namespace meta {

// What windows, levels, the story, the economy and the start ask of the room. There is none before its scene is loaded.
class RoomPort : public ui::HomeScreen {
public:
    static RoomPort* Current() { return current; }

    virtual bool IsWelcomeDialogClosed() const = 0;
    virtual bool IsRoomEntered() const = 0;  // the room is the screen that is active
    virtual void SetRoomEntered(bool isEntered) = 0;
    virtual void SetCanRunLevel(bool canRun) = 0;
    virtual int CurrentRoomIndex() const = 0;

    virtual void StartGame() = 0;      // once, by the boot
    virtual void OnRoomEntered() = 0;  // after the welcome window
    virtual void StartTutorial() = 0;  // goes on where the room's script stands
    virtual void CheckTutorials() = 0;
    virtual void ShowIterationButtons() = 0;
    virtual void HideIterationButtons() {}  // and the play button
    virtual void ConfigureIterationButtons() = 0;
    virtual void ReturnToPrevRoom(std::function<void()> onFinish) = 0;
    virtual void CheckRoomZoom() = 0;
    virtual void ZoomCameraToCenter(double time) = 0;
    virtual void UnzoomCameraToCenter() = 0;

    // While the story is told over it.
    virtual void SetMetaBlurState(bool /*isBehind*/) {}    // it steps back behind a chat or talk
    virtual void OnIterationMaked(int /*iterationId*/) {}  // looks again whether the story has more to tell
    virtual int GetTutorialStepId() const { return -1; }
    virtual void OnFirstRoomSkipped() {}                            // the player has skipped its last chat or talk
    virtual bool IsCommentAwaited() const { return false; }         // its script leads to a comment of the picture feed
    virtual bool IsCloseButtonHiddenNext() const { return false; }  // by the script, in the chat that opens

    // The way into a level and back.
    virtual void PlayMainLevel(bool /*runLevel*/) {}
    virtual void ShowAfterLevel() {}                                   // behind the curtain
    virtual void OnRoomEnterFromMatch3() {}                            // the curtain has opened
    virtual void FBLog(const std::string& /*call*/, int /*param*/) {}  // the publisher and the social network count it

protected:
    RoomPort() { current = this; }
    ~RoomPort() override {
        if (current == this) current = nullptr;
    }

private:
    static inline RoomPort* current = nullptr;
};

}  // namespace meta
