/*
 * Keeps a chat's rows in data and shows them through the list, with the same index in both. Row 0
 * is a spacer that takes up the height the messages leave free. Adding a live message glides to
 * the end and then sizes the spacer anew; JumpToEnd does so at once. The list's fillers refer to
 * elements of data, so the list is cleared before data is.
 */
#include "meta/story/bubbles/scroller_controller.h"

#include <algorithm>
#include <stdexcept>

#include "meta/story/bubbles/ui_dialog_message.h"
#include "platform/asked_names.h"

namespace meta {
namespace {

using MessageType = ScrollerData::MessageType;

constexpr double JumpTime = 0.2;

const char* ViewOf(MessageType type) {
    switch (type) {
        case MessageType::spacer:
            return "";
        case MessageType::myMessage:
            return "My Message"_template;
        case MessageType::otherMessage:
            return "Other Message"_template;
        case MessageType::myMediaMessage:
            return "My Media Message"_template;
        case MessageType::otherMediaMessage:
            return "Other Media Message"_template;
        case MessageType::systemMessage:
            return "System Message"_template;
    }
    throw std::logic_error("no message looks like that");
}

}  // namespace

void ScrollerController::InitScroller() {
    jump.Kill();
    scroller->Clear();
    data.clear();
    // A default row is the spacer; it has no message, so FindRow passes over it.
    data.emplace_back();
    scroller->Add({"", nullptr, 0});
    ResetSpacer();
}

void ScrollerController::Disabled() {
    jump.Kill();
    scroller->Clear();
    data.clear();
}

void ScrollerController::AddNewRow(ScrollerData row, bool isHistory) {
    if (data.empty()) InitScroller();
    // A live message from somebody else stays unreceived until ChatRows::Reveal marks it.
    row.isReceived = isHistory || row.IsOwn();
    ScrollerData& added = data.emplace_back(std::move(row));
    // Growing a deque at its end leaves its elements in place, so the captured reference holds; in
    // a vector it might not.
    scroller->Add(
        {ViewOf(added.messageType), [&added](Object& cell) { cell.Find<UIDialogMessage>()->SetData(added); }, 0});
    if (isHistory || added.messageType == MessageType::systemMessage) return;
    UpdateSizeAndJump();
}

ScrollerData* ScrollerController::FindRow(int messageId) {
    const auto found = std::ranges::find_if(
        data, [&](const ScrollerData& row) { return row._DBMessage && row._DBMessage->id == messageId; });
    return found == data.end() ? nullptr : &*found;
}

void ScrollerController::SetTextToData(int messageId, const std::string& text) {
    if (ScrollerData* row = FindRow(messageId)) row->messageText = text;
}

void ScrollerController::RefreshCells() {
    for (std::size_t i = 1; i < data.size(); ++i)
        if (scroller->Shown(i)) scroller->FillAgain(i);
}

void ScrollerController::UpdateSizeAndJump() {
    jump.Kill();
    scroller->GoTo(scroller->Length(), JumpTime);
    // ResetSpacer moves the list itself, so it waits until the glide is over.
    jump = platform::After(JumpTime, [this] { ResetSpacer(); }).SetTarget(*this);
}

void ScrollerController::JumpToEnd() {
    jump.Kill();
    ResetSpacer();
    scroller->GoTo(scroller->Length());
}

// What is seen stays where it is.
void ScrollerController::ResetSpacer() {
    if (data.empty()) return;
    const double before = scroller->Height(0);
    // In a view 800 high, messages of 300 get a spacer of 500. When they grow to 500, the spacer
    // falls to 300 and the place moves back by 200; from 800 on the spacer is 0.
    const double total = scroller->Top(data.size() - 1) + scroller->Height(data.size() - 1) - before;
    const double height = std::max(scroller->GetObject().Find<views::Rect>()->Size().y - total, 0.0);
    const double place = scroller->Place();
    scroller->SetHeight(0, height);
    scroller->GoTo(place + height - before);
}

}  // namespace meta
