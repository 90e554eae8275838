#include "meta/windows/narrative_lines.h"

#include <utility>

#include "meta/ports/seasonal_event_port.h"
#include "meta/windows/window_queue_manager.h"

namespace meta {

// A line that is shown already keeps its place and always has a background.
Spawned<> NarrativeLines::CreateNarrativeMessage(const std::string& key, OnCancel onFinish, bool needBG) {
    hasBackground = needBG || IsNarativeMessageShowing();
    return NarrativeMessage.OpenOrReuse(key, std::move(onFinish), hasBackground);
}

// Who hears of it may show the next line meanwhile.
void NarrativeLines::HideNarrativeMessage() {
    NarrativeMessage.Hide();
    SeasonalEventPort::Current().OnMessageReceived(std::exchange(lastMessageId, -1));
    if (CallFinishAction) OnHide.Raise();
    if (IsNarativeMessageShowing()) OnShow.Raise();
    CallFinishAction = true;
    if (!std::exchange(RemoveQueue, false)) return;
    for (const WindowKind kind : {WindowKind::HeloweenBuyPopup, WindowKind::HeloweenContinuePopup})
        WindowQueueManager::Instance().RemoveWindowFromQueueByType(kind, true);
}

}  // namespace meta
