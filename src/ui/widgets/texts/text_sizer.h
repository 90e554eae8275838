#pragma once

#include <limits>

#include "platform/named_enum.h"
#include "platform/stage/text_view.h"
#include "views/rect.h"

namespace ui {

using platform::Vector2;

// Makes its rectangle as large as the text in it needs, between two sizes. From the first Refresh on it follows the
// text.
class TextSizer : public platform::Component {
public:
    NAMED_MEMBER_ENUM(Mode, None = 0, Horizontal = 1, Vertical = 2, Both = 3);

    bool ResizeTextObject = true;  // the text's own rectangle, too
    Vector2 Padding;               // more than the text itself, both sides together
    Vector2 MaxSize{1000, std::numeric_limits<double>::infinity()};
    Vector2 MinSize;
    Mode ControlAxes = Mode::Both;

    void Refresh();      // finds its text, and sizes with the next step
    void ForceUpdate();  // now
    stage::TextView* Text() const { return text; }

    virtual double MinX() const { return Controls(Mode::Horizontal) ? MinSize.x : rect->size.x - Padding.x; }
    virtual double MinY() const { return Controls(Mode::Vertical) ? MinSize.y : rect->size.y - Padding.y; }
    virtual double MaxX() const { return Controls(Mode::Horizontal) ? MaxSize.x : rect->size.x - Padding.x; }
    virtual double MaxY() const { return Controls(Mode::Vertical) ? MaxSize.y : rect->size.y - Padding.y; }

protected:
    void Created() override { FindText(); }
    void Update() override;

private:
    struct Seen {
        std::string text;
        Vector2 size;
        Mode axes = Mode::None;
        bool operator==(const Seen&) const = default;
    };
    bool Controls(Mode axis) const { return (static_cast<int>(ControlAxes) & static_cast<int>(axis)) != 0; }
    Seen Look() const { return {text->Text(), rect->size, ControlAxes}; }
    void FindText();
    void Size();

    stage::TextView* text = nullptr;
    views::Rect* rect = nullptr;
    Seen last;
    bool hasBegun = false;
    bool forceRefresh = false;
};

}  // namespace ui
