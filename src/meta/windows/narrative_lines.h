#pragma once

#include <string>

#include "meta/windows/window_table.h"
#include "platform/event.h"

namespace meta {

// The line that the narrator says over the whole screen. What follows it waits for OnHide; onFinish is only called
// when the line can't be shown.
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
    bool RemoveQueueAfterLine();                        // the pages of HeloweenPopup; false when no line is shown

private:
    // Of the line that is shown.
    bool hasBackground = false;
    int lastMessageId = OfNoStory;
    bool CallFinishAction = true;
    bool RemoveQueue = false;
};

}  // namespace meta
