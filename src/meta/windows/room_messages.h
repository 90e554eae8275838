#pragma once

#include <vector>

#include "platform/pool.h"
#include "views/view.h"

namespace meta {

using platform::Object;
using platform::Spawned;

// The bubbles that hang over the room, one for each dialog that has something new.
class RoomMessages {
public:
    class Bubble : public views::View {
    public:
        virtual void SetSelectedState(bool isSelected) = 0;
    };

    Spawned<> CreateUIRoomMessage(int dialog, bool setFirst);
    void DespanwRoomMessages();

    bool IsDialogSpawned(int dialog) const { return GetRoomMessageByDialog(dialog) != nullptr; }
    Object* GetRoomMessageByDialog(int dialog) const;
    // Another dialog's bubble when this one has none, and none when there are no bubbles.
    Object* GetRoomMessageByDialogNotNull(int dialog) const;
    void SelectDialog(Bubble& msg);

private:
    struct SpawnedDialog {
        int dialog;
        Spawned<> bubble;
    };
    std::vector<SpawnedDialog> spawnedDialogs;
    platform::Ref<Bubble> selected;
};

}  // namespace meta
