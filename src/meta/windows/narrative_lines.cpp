#include "meta/windows/narrative_lines.h"

#include <utility>

#include "meta/ports/season_port.h"
#include "meta/windows/window_queue_manager.h"

namespace meta {

// A line that comes while another one is shown takes its place, and always has a background.
Spawned<> NarrativeLines::CreateNarrativeMessage(const std::string& key, OnCancel onFinish, bool needBG,
                                                 int messageId) {
    hasBackground = needBG || IsNarativeMessageShowing();
    if (!IsNarativeMessageShowing()) {
        CallFinishAction = true;
        RemoveQueue = false;
    }
    if (messageId != OfNoStory) lastMessageId = messageId;
    return WindowTable::NarrativeMessage.OpenOrReuse(key, std::move(onFinish), hasBackground);
}

bool NarrativeLines::RemoveQueueAfterLine() { return RemoveQueue = IsNarativeMessageShowing(); }

// Who hears that the line has ended may show the next one at once.
void NarrativeLines::HideNarrativeMessage() {
    const bool removesQueue = std::exchange(RemoveQueue, false);
    WindowTable::NarrativeMessage.Hide();
    SeasonPort::Current().OnMessageReceived(std::exchange(lastMessageId, OfNoStory));
    if (CallFinishAction) OnHide.Raise();
    if (IsNarativeMessageShowing()) OnShow.Raise();
    CallFinishAction = true;
    if (!removesQueue) return;
    for (const WindowKind kind : {WindowKind::HeloweenBuyPopup, WindowKind::HeloweenContinuePopup})
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(kind, true);
}

}  // namespace meta
