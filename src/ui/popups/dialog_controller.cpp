/*
 * Shows the pages of a dialog one at a time. Init takes them from the arguments, and UpdatePage
 * starts the typing of the current one and sets the switches to suit. Turning past the last page
 * closes the popup.
 */
#include "ui/popups/dialog_controller.h"

#include <algorithm>

#include "platform/clock.h"

namespace ui {
namespace {

constexpr double TypingSpeed = 2;  // pages a second

}  // namespace

void DialogController::Init(const PopupArgs& args) {
    PopupController::Init(args);
    pages = args.Get<std::vector<DialogPage>>("pages");
    // One page has to exist, since UpdatePage reads the current one without a check.
    if (pages.empty()) pages.push_back({"NO TEXT"});
    currentPage = 0;
    UpdatePage();
}

void DialogController::UpdatePage() {
    // Typing of the page before would otherwise go on and set its progress on the new text.
    setTextRunningRoutine.Stop();
    setTextRunningRoutine = Start(SetTextRoutine(pages[static_cast<std::size_t>(currentPage)].Text, TypingSpeed));
    const bool hasNext = HasNextPage();
    if (nextPageSwitch) nextPageSwitch->SetActive(hasNext);
    if (closePageSwitch) closePageSwitch->SetActive(!hasNext);
    if (skipPageSwitch) skipPageSwitch->SetActive(hasNext);
}

platform::Routine DialogController::SetTextRoutine(std::string newText, double speed) {
    text->SetText(newText);
    for (double progress = 0; progress < 1;) {
        // At speed 2 a step of 0.1 s adds 0.2, so a page takes half a second whatever its length.
        // The cap makes the last step exactly 1.
        progress = std::min(progress + platform::Clock::Delta() * speed, 1.0);
        text->SetTyped(progress);
        co_await platform::NextStep();
    }
}

bool DialogController::HasNextPage() const { return currentPage + 1 < static_cast<int>(pages.size()); }

bool DialogController::TryNextPage() {
    if (!HasNextPage()) return false;
    ++currentPage;
    UpdatePage();
    return true;
}

void DialogController::NextPageOrClose() {
    if (!TryNextPage()) Close();
}

void DialogController::OnBackgroundClick() {
    PopupController::OnBackgroundClick();
    // The base may have closed the popup just now, and then the tap must not turn a page as well.
    if (State() == PopupState::Shown) NextPageOrClose();
}

}  // namespace ui
