#pragma once

#include <string>
#include <string_view>

#include "platform/event.h"
#include "platform/named_enum.h"
#include "platform/stage/pointer.h"
#include "platform/stage/text_view.h"
#include "views/caller.h"
#include "views/view.h"

namespace views {

NAMED_ENUM(Letters, Any, Whole, Decimal);  // the last two are those of numbers

// One line that the player writes. A press begins it; Return or a press elsewhere ends it, Escape brings the old text
// back. With Ctrl, the arrows and what removes a letter take a whole word. The part "Text" starts at the line's left
// end, as far from the middle as the line is to reach on the other side. "Caret" stands where the next letter goes,
// "Hint" in an empty line while nobody writes.
class TextField : public View, public Caller {
public:
    TextField() { with = std::string(); }

    Letters letters = Letters::Any;
    int most = 0;             // letters; 0 is no limit
    bool choosesAll = false;  // who begins to write replaces what was there
    bool keepsOn = false;     // a press elsewhere doesn't end it: its window is there for nothing else

    const std::string& Text() const { return typed; }
    void SetText(std::string text);  // tells nobody

    void Begin();
    void End();
    static TextField* Writing();  // the one that takes the keys, if any

    platform::Event<const std::string&> Changed;  // with each change by the player
    platform::Event<const std::string&> Ended;    // the operation is called with it
    platform::Event<> Entered;                    // it has ended with Return

protected:
    void Made() override;
    void Update() override;
    void Disabled() override { End(); }

private:
    void Hear(const stage::PointerEvent& event);
    void Strike(const std::string& key);
    void MoveCaret(std::size_t to);
    void ChooseAll(bool isChosen);
    void Write(std::string_view letters);
    void Remove(std::size_t from, std::size_t end);
    bool Takes(std::string_view letter) const;
    std::size_t PlaceAt(platform::Vector2 screen) const;
    double WidthTo(std::size_t end) const;
    void Show();

    Part<stage::TextView> line{*this, "Text"};
    Part<> hint{*this, "Hint", Missing::IsAllowed};
    Part<> caret{*this, "Caret", Missing::IsAllowed};
    std::string typed;
    std::string before;       // when the writing began
    std::size_t place = 0;    // of the caret, in bytes, always between letters
    platform::Vector2 start;  // of the line
    bool isAllChosen = false;
    double shownAt = 0;
    platform::Subscription onTouch, onPressed, onStruck, onTyped;
};

}  // namespace views
