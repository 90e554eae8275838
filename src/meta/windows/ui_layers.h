#pragma once

#include <functional>

#include "platform/object.h"

namespace meta {

using platform::Object;
using platform::Ref;

// Where UIManager puts windows, and what it hides behind them.
class UILayers {
public:
    // In which order canvases lie on each other. Those of the room and the level are below.
    static constexpr int Loader = 100;
    static constexpr int AboveLoader = 200;

    // The room hands these over when it is made.
    struct RoomLayers {
        Ref<Object> windowsParent;
        Ref<Object> uiRoomParent;               // the root of its own buttons and counters
        Ref<Object> uiRoomMessagesParent = {};  // of the bubbles of the story
    };
    void SetRoomLayers(const RoomLayers& layers) { roomLayers = layers; }

    // These are handed over when the level's screen is made.
    struct LevelLayers {
        Ref<Object> popupContainer;
        std::function<void(bool isVisible)> setUIVisibility;
    };
    void SetLevelLayers(LevelLayers layers) { levelLayers = std::move(layers); }

    Object& WindowsParent();  // without a room, a layer of its own above the loader
    Object& PopupContainer();
    Object* UIRoomMessagesParent() const { return roomLayers.uiRoomMessagesParent.Get(); }
    Object* UIRoomParent() const { return roomLayers.uiRoomParent.Get(); }

    void SetUIVisibility(bool state);      // of the buttons and counters of the screen that is active
    void SetUIState(bool state);           // of those of the room
    bool IsRoomUIHidden() const;           // only while the room is the active screen
    void SetInteractionState(bool state);  // whether any button reacts

private:
    RoomLayers roomLayers;
    LevelLayers levelLayers;
    Ref<Object> ownLayer;
};

}  // namespace meta
