#pragma once

#include <string>

#include "meta/windows/window.h"
#include "platform/event.h"

namespace meta {

// The line that the narrator says over the whole screen. What follows it hangs on these events, not on who showed it.
class NarrativeLines {
public:
    // A row of the table of windows: key, onFinish, needBG.
    static inline Window<std::string, OnCancel, bool> NarrativeMessage{{.view = "Narrative Message"}};

    Spawned<> CreateNarrativeMessage(const std::string& key, OnCancel onFinish, bool needBG);
    void HideNarrativeMessage();

    bool IsNarativeMessageShowing() const { return NarrativeMessage.Current() != nullptr; }
    bool IsMetanarativeMessage() const { return IsNarativeMessageShowing() && !hasBackground; }

    static inline platform::Event<> OnShow;
    static inline platform::Event<> OnHide;
    static inline int lastMessageId = 0;         // of the line that is shown
    static inline bool CallFinishAction = true;  // false: the next one that hides doesn't tell OnHide
    static inline bool RemoveQueue = false;  // true: the next one that hides takes the event's popups from the queue

private:
    bool hasBackground = false;
};

}  // namespace meta
