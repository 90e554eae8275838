#pragma once

#include <string>

#include "meta/windows/window_table.h"
#include "platform/event.h"

namespace meta {

// The line that the narrator says over the whole screen. What follows it hangs on these events, not on who showed it.
class NarrativeLines {
public:
    static constexpr int OfNoStory = -1;
    Spawned<> CreateNarrativeMessage(const std::string& key, OnCancel onFinish, bool needBG, int messageId = OfNoStory);
    void HideNarrativeMessage();

    bool IsNarativeMessageShowing() const { return WindowTable::NarrativeMessage.Current() != nullptr; }
    bool IsMetanarativeMessage() const { return IsNarativeMessageShowing() && !hasBackground; }

    static inline platform::Event<> OnShow;
    static inline platform::Event<> OnHide;

    void StopAfterLine() { CallFinishAction = false; }  // its end isn't told to OnHide
    bool RemoveQueueAfterLine();                        // the event's popups; false when no line is shown

private:
    // Of the line that is shown.
    bool hasBackground = false;
    int lastMessageId = OfNoStory;
    bool CallFinishAction = true;
    bool RemoveQueue = false;
};

}  // namespace meta
