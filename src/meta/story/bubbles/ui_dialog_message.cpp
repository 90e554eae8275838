/*
 * Draws one bubble in two roles, depending on which parts its template has. As a row, SetData
 * fills the parts that exist and then measures the height. As an answer, Show starts looping dots
 * and a gentle breathing, then ShowTextMessage or ShowShortAnswer ends the dots and puts in the
 * words, and FitInto narrows them to the button. Bubbles come from a pool, so Show and OnDespawned
 * both clear what an earlier use left behind.
 */
#include "meta/story/bubbles/ui_dialog_message.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

#include <fmt/core.h>

#include "game/registry/data_manager.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/windows/ui_manager.h"
#include "platform/stage/screen.h"
#include "platform/wall_clock.h"

namespace meta {

using game::DataManager;
using platform::Vector2;
using namespace std::chrono_literals;

namespace {

constexpr double MediaHeight = 310;
constexpr double BelowText = 35;  // between two bubbles
constexpr double DotTime = 0.25;
constexpr double LongestAnswer = 600;

// How long the lines are: shorter on a screen of 4 to 3.
double WidthOfWords() {
    const Vector2 screen = stage::Screen::Size();
    // 1024 by 768 gives 133 and so 465; 1920 by 1080 gives 178 and so 680.
    return std::lround(100 * screen.x / screen.y) == 133 ? 465 : 680;
}

}  // namespace

// ---- Rows and bubbles

void UIDialogMessage::SetData(ScrollerData& row) {
    if (mediaImg) ShowPicture(row.mediaSprite);
    if (sizer) {
        // The limit is set first because ShowWords lays the text out with it, and
        // RecalculateLayout then reads the resulting height.
        sizer->MaxSize.x = WidthOfWords();
        const bool isSystem = row.messageType == ScrollerData::MessageType::systemMessage;
        ShowWords(isSystem ? fmt::format("<i>{}</i>", row.messageText) : row.messageText);
    }
    if (authorImg) authorImg->SetSprite(row.authorSprite);
    if (authorHolder) authorHolder->SetActive(!row.authorSprite.empty());
    if (arrowsObject) arrowsObject->SetActive(row.isReceived);
    RecalculateLayout(row);
}

void UIDialogMessage::RecalculateLayout(ScrollerData& row) {
    // A text bubble 80 high makes a row of 115; without a sizer the row takes the fixed 310.
    row.cellSize = sizer ? sizer->GetObject().Find<views::Rect>()->size.y + BelowText : MediaHeight;
    rect->size.y = row.cellSize;
}

void UIDialogMessage::Appear() {
    Object& moved = *bubble;
    moved.SetScale(0.6);
    platform::ScaleTo(moved, 1).Over(0.3).With(platform::Ease::OutBack).Play();
}

void UIDialogMessage::ShowWords(const std::string& text) {
    // One to three dots are drawn as that many sprites; anything else is shown as it is.
    const bool areDots = !text.empty() && text.size() <= 3 && text.find_first_not_of('.') == std::string::npos;
    std::string shown = areDots ? "" : text;
    for (std::size_t i = 0; areDots && i < text.size(); ++i) shown += fmt::format("<sprite={}>", "typing_dot"_picture);
    messageLbl->SetText(shown);
    sizer->ForceUpdate();
}

// In its own shape, with a frame around it. Until it is there, the frame is empty.
void UIDialogMessage::ShowPicture(const stage::Sprite* picture) {
    constexpr Vector2 Most{440, 240}, Frame{64, 44};
    Vector2 size{Most.x * 0.8, Most.y};
    // A picture of 800 by 400 takes the factor 0.55, not 0.6, and becomes 440 by 220, its bubble
    // 504 by 264.
    if (picture) size = picture->Size() * std::min(Most.x / picture->Size().x, Most.y / picture->Size().y);
    mediaImg->SetSprite(picture);
    mediaImg->GetObject().Find<views::Rect>()->size = size;
    bubble->Find<views::Rect>()->size = size + Frame;
}

void UIDialogMessage::OnMediaClicked() const {
    if (const stage::Sprite* picture = mediaImg->GetSprite()) UIManager::CreateDialogMediaViewer(picture);
}

// ---- An answer

void UIDialogMessage::Show(const Answer& answer) {
    answerMsg = answer;
    onClick = nullptr;
    if (timeLbl) {
        const auto now = platform::WallClock::LocalNow().time_since_epoch();
        timeLbl->SetText(fmt::format("{}:{}", now / 1h % 24, now / 1min % 60));
    }
    priceHolder->SetActive(false);

    writeAnimationSequence.Kill();
    platform::Sequence dots;
    for (const char* shown : {".", "..", "..."}) {
        dots.Append([this, shown] { ShowWords(shown); });
        dots.AppendPause(DotTime);
    }
    writeAnimationSequence = dots.Loop(platform::Endless).SetTarget(*this).Play();
    ShowWords("...");

    variantSeq.Kill();
    // A killed breath may stop at any size, and ScaleBy is relative, so each one starts from 1.
    bubble->SetScale(1);
    variantSeq = platform::ScaleBy(*bubble, {0.03, 0.03})
                     .Over(1)
                     .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                     .Play();
}

void UIDialogMessage::ShowTextMessage(bool isUILocalization) {
    writeAnimationSequence.Kill();
    if (!answerMsg) return;
    const std::string& key = answerMsg->localizedKey;
    if (isUILocalization) priceHolder->SetActive(false);
    ShowWords(isUILocalization ? WithPlayersName(DataManager::GetUILocalization(key)) : DialogText(key));
}

void UIDialogMessage::ShowShortAnswer() {
    writeAnimationSequence.Kill();
    if (!answerMsg) return;
    const bool isPriced = answerMsg->crystalPrice > 0;
    priceHolder->SetActive(isPriced);
    if (isPriced) priceLbl->SetText(std::to_string(answerMsg->crystalPrice));
    // Without a short form the full text stands in; false keeps the price that was just set.
    if (answerMsg->shortAnswer.empty()) return ShowTextMessage(false);
    ShowWords(DataManager::GetShortAnswer(answerMsg->shortAnswer));
}

void UIDialogMessage::FitInto(double width) {
    // A button 286 wide with a padding of 40 leaves 246 for words; a very wide one stops at 600.
    sizer->MaxSize.x = std::min(width - sizer->Padding.x, LongestAnswer);
    sizer->ForceUpdate();
}

void UIDialogMessage::Click() {
    variantSeq.Kill();
    // A copy, because the call may despawn this bubble, and OnDespawned then clears onClick while
    // it still runs.
    if (const OnClick told = onClick) told();
}

void UIDialogMessage::OnDespawned() {
    writeAnimationSequence.Kill();
    variantSeq.Kill();
    answerMsg.reset();
    onClick = nullptr;
}

}  // namespace meta
