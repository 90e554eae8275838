/*
 * Shows a banner for a new message: it slides in, waits three seconds, slides out and destroys its
 * own object, each step starting the next.
 */
#include "meta/story/conversations/dialog_notification.h"

#include <utility>

#include "meta/story/bubbles/story_words.h"

namespace meta {

void DialogNotification::Show(const game::DialogScriptableObject& dialogInfo, const std::string& body) {
    titleLbl->SetText(SpeakerOf(dialogInfo));
    bodyLbl->SetText(body);
    chatAvatar->SetSprite(dialogInfo.avatar);
    // The slide begins one plate height away, so the layout must be done before that size is read.
    views::LayOut();
    AnimateNotification(plate->Size().y, 0, [this] { HideNotification(); });
}

void DialogNotification::AnimateNotification(double fromY, double toY, std::function<void()> onComplete) {
    constexpr double Time = 0.25;
    selfRect->SetPosition({0, fromY});
    platform::MoveTo(*selfRect, {0, toY}).Over(Time).OnComplete(std::move(onComplete)).Play();
}

void DialogNotification::HideNotification() {
    constexpr double ReadingTime = 3;
    // The callback uses this view, so the delay is bound to it.
    platform::After(ReadingTime, [this] {
        AnimateNotification(0, plate->Size().y, [this] { GetObject().Destroy(); });
    }).SetTarget(*this);
}

}  // namespace meta
