/*
 * Lets the player edit one line of UTF-8 text by keyboard. A click leads through Hear to Begin,
 * which makes this field the one that is written in and subscribes to the keys; Strike handles
 * editing keys, Write takes typed text, and End unsubscribes and reports the result. The caret is
 * a byte offset that has to stay on the border of a letter, so it is moved with the helpers below.
 * Changes end in Show, which brings line, hint and caret into step with the text.
 */
#include "views/text_field.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/clock.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"

namespace views {
namespace {

using platform::Vector2;

// Shared by the fields, so that one at most hears the keys; null when nobody writes.
TextField* writing = nullptr;

bool IsInsideLetter(std::string_view text, std::size_t at) {
    // Bytes of the form 10xxxxxx carry on a UTF-8 letter. The end of the text isn't inside one,
    // which stops the loops below.
    return at < text.size() && (static_cast<unsigned char>(text[at]) & 0xC0) == 0x80;
}
// A letter of two bytes at 0 gives 2; at the end it stays there.
std::size_t After(std::string_view text, std::size_t at) {
    if (at < text.size()) ++at;
    while (IsInsideLetter(text, at)) ++at;
    return at;
}
std::size_t Before(std::string_view text, std::size_t at) {
    if (at > 0) --at;
    while (at > 0 && IsInsideLetter(text, at)) --at;
    return at;
}
// Spaces first, then the word: in "ab cd" 2 gives 5.
std::size_t AfterWord(std::string_view text, std::size_t at) {
    const std::size_t word = std::min(text.find_first_not_of(' ', at), text.size());
    return std::min(text.find(' ', word), text.size());
}
// Spaces before the caret go with the word: in "ab cd " 6 gives 3.
std::size_t BeforeWord(std::string_view text, std::size_t at) {
    while (at > 0 && text[at - 1] == ' ') --at;
    while (at > 0 && text[at - 1] != ' ') --at;
    return at;
}

}  // namespace

TextField* TextField::Writing() { return writing; }

void TextField::Made() {
    // Where the line stands with nothing hidden; Show counts from here, so it is kept before the
    // line first moves.
    start = line->GetObject().Position();
    auto& target = GetObject().Add<stage::PointerTarget>();
    onTouch = target.Happened.Subscribe([this](const stage::PointerEvent& event) { Hear(event); });
    onPressed = stage::PointerTargets::Pressed().Subscribe([this, &target](const stage::PointerTarget* pressed) {
        if (pressed != &target && !keepsOn) End();
    });
    Show();
}

// Doesn't raise Changed; Strike does that itself after restoring the old text.
void TextField::SetText(std::string text) {
    typed = std::move(text);
    place = typed.size();
    Show();
}

void TextField::Begin() {
    if (writing == this) return;
    // The other field reports its text before this one takes the keys.
    if (writing) writing->End();
    writing = this;
    // Escape comes back to this.
    before = typed;
    place = typed.size();
    onStruck = stage::Keys::Struck().Subscribe([this](const std::string& key) { Strike(key); });
    onTyped = stage::Keys::Typed().Subscribe([this](const std::string& text) { Write(text); });
    ChooseAll(choosesAll && !typed.empty());
    Show();
}

// A text that is chosen whole is pale: what is written next takes its place.
void TextField::ChooseAll(bool isChosen) {
    isAllChosen = isChosen;
    platform::Color color = line->GetColor();
    color.a = isChosen ? 0.5F : 1;
    line->SetColor(color);
}

void TextField::End() {
    if (writing != this) return;
    // Cleared before anyone is told, so that a listener which calls End again does nothing, and
    // one may call Begin.
    writing = nullptr;
    onStruck.End();
    onTyped.End();
    ChooseAll(false);
    Show();
    with = typed;
    Ended.Raise(typed);
    Call(GetObject());
}

void TextField::Hear(const stage::PointerEvent& event) {
    if (event.phase != stage::PointerPhase::Click) return;
    const bool wasWriting = writing == this;
    const std::size_t pressed = PlaceAt(event.position);  // before the line moves
    Begin();
    // The click that begins with all chosen leaves it so; another one puts the caret where it was
    // pressed.
    if (isAllChosen && !wasWriting) return;
    ChooseAll(false);
    place = pressed;
    Show();
}

void TextField::Update() {
    // Counted from the last Show, so the caret is seen for half a second after each change before
    // it blinks off.
    const double sinceChange = platform::Clock::RealNow() - shownAt;
    if (caret) caret->SetActive(writing == this && std::fmod(sinceChange, 1) < 0.5);
}

void TextField::Strike(const std::string& key) {
    const bool isReturn = key == "Return" || key == "Keypad Enter";
    if (key == "Escape" && typed != before) {
        SetText(before);
        Changed.Raise(typed);
    }
    if (isReturn || (key == "Escape" && !keepsOn)) End();
    if (isReturn) return Entered.Raise();

    const bool isWholeWord = stage::Keys::IsDown("Left Ctrl") || stage::Keys::IsDown("Right Ctrl");
    // While all is chosen the caret stands at the end, so from 0 to there is the whole text.
    const std::size_t back = isAllChosen ? 0 : isWholeWord ? BeforeWord(typed, place) : Before(typed, place);
    const std::size_t ahead = isWholeWord ? AfterWord(typed, place) : After(typed, place);
    if (key == "Backspace") Remove(back, place);
    if (key == "Delete") Remove(isAllChosen ? 0 : place, ahead);
    if (key == "Left") MoveCaret(back);
    if (key == "Right") MoveCaret(ahead);
    if (key == "Home") MoveCaret(0);
    if (key == "End") MoveCaret(typed.size());
}

void TextField::MoveCaret(std::size_t to) {
    ChooseAll(false);
    place = to;
    Show();
}

void TextField::Remove(std::size_t from, std::size_t end) {
    if (from == end) return;
    ChooseAll(false);
    typed.erase(from, end - from);
    place = from;
    Show();
    Changed.Raise(typed);
}

void TextField::Write(std::string_view text) {
    const std::string old = typed;
    if (isAllChosen) {
        typed.clear();
        place = 0;
    }
    for (std::size_t at = 0, next = 0; at < text.size(); at = next) {
        next = After(text, at);
        const std::string_view letter = text.substr(at, next - at);
        // Letters that don't fit are left out singly: "1a2" becomes "12" where digits alone are
        // taken.
        if (!Takes(letter)) continue;
        typed.insert(place, letter);
        place += letter.size();
    }
    // The text was cleared above and has to come back; it stays chosen.
    if (isAllChosen && typed.empty()) return SetText(old);  // a letter in place of a number changes nothing
    ChooseAll(false);
    Show();
    if (typed != old) Changed.Raise(typed);
}

bool TextField::Takes(std::string_view letter) const {
    // Counts letters rather than bytes, by leaving out those that carry one on.
    const auto count = std::ranges::count_if(typed, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (most > 0 && count >= most) return false;
    const char first = letter.front();
    // Control characters are refused; the first byte of a longer letter is above them, hence the
    // unsigned comparison.
    if (letters == Letters::Any) return static_cast<unsigned char>(first) >= ' ' && first != '\x7F';
    if (first == '-') return place == 0 && !typed.starts_with('-');
    if (first == '.') return letters == Letters::Decimal && typed.find('.') == typed.npos;
    return first >= '0' && first <= '9';
}

double TextField::WidthTo(std::size_t end) const {
    // Measured in the line's own style and through AsTyped, as Show writes it, so that the caret
    // meets the letters.
    return stage::TextLayout::Of(stage::AsTyped(std::string_view(typed).substr(0, end)), line->Style()).size.x;
}

std::size_t TextField::PlaceAt(Vector2 screen) const {
    // Seen from the line itself, so what is hidden on the left is already counted.
    const double wanted = line->GetObject().ToLocal(screen).x;
    std::size_t nearest = 0;
    for (std::size_t at = 0; at < typed.size();) {
        at = After(typed, at);
        if (std::abs(WidthTo(at) - wanted) < std::abs(WidthTo(nearest) - wanted)) nearest = at;
    }
    return nearest;
}

// A line that is too long is moved so that its caret is seen, and back when nobody writes.
void TextField::Show() {
    line->SetText(stage::AsTyped(typed));
    if (hint) hint->SetActive(typed.empty() && writing != this);
    // The line begins as far left of the middle as it may reach to the right: a start at -100
    // gives 200.
    const double room = std::max(-2 * start.x, 0.0);
    const double caretAt = writing == this ? WidthTo(place) : 0;
    double hidden = start.x - line->GetObject().Position().x;
    // Moves the line no further than the caret needs. With 200 of room and the caret at 260, at
    // least 60 is hidden.
    hidden = std::clamp(hidden, caretAt - room, std::max(caretAt, 0.0));
    // Leaves no gap on the right after letters are removed, and nothing hidden if the text fits.
    // When nobody writes, caretAt is 0 and the line goes back to its start.
    hidden = std::clamp(hidden, 0.0, std::max(WidthTo(typed.size()) - room, 0.0));
    line->GetObject().SetPosition(start - Vector2{hidden, 0});
    if (caret) caret->SetPosition({start.x - hidden + caretAt, caret->Position().y});
    shownAt = platform::Clock::RealNow();
}

}  // namespace views
