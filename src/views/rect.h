#pragma once

#include <optional>
#include <vector>

#include "platform/object.h"
#include "platform/ref.h"
#include "platform/stage/sprite.h"

namespace stage {
class SpriteView;
class TextView;
}  // namespace stage

namespace views {

using platform::Object;
using platform::Vector2;
using stage::Box;

// A rectangle on a canvas that hangs on the next one above, or on the screen. When that one changes, the object moves
// by as much as its anchor, so that code and tweens move it like any other. What the object has takes the rectangle's
// size: a picture is stretched, a text is broken and shrunk, a mask and a touch area cover it.
class Rect : public platform::Component {
public:
    Vector2 anchor{0.5, 0.5};                     // a point of the one above, in parts of its size from the lower left
    std::optional<Vector2> pivot;                 // its own point that lies there; the same one where none is said
    Vector2 size;                                 // 0 is as large as its picture, text or content
    std::optional<double> fillWidth, fillHeight;  // as large as the one above, but for this distance on each side

    Vector2 Size() const { return fitted; }
    Box Inside() const;  // from its object's place

    virtual void LayOut(const Box& around);  // itself and what is below; `around` is in the space its object stands in

protected:
    void Fit(const Box& around);
    virtual Vector2 OwnSize(Vector2 given) const;  // for the sides that are 0 in `given`

private:
    void FindWhatItShows();
    void BreakText(Vector2 given);
    void Stretch(Vector2 next);

    stage::SpriteView* picture = nullptr;
    stage::TextView* text = nullptr;
    Vector2 origin{0.5, 0.5};  // where its object stands in it: the middle, or where its picture or text has its place
    Vector2 lastGiven;
    Vector2 fitted;
    Vector2 place;         // where its object belonged when it was fitted last
    unsigned handOut = 0;  // Pool::HandOut of its object at that time
    bool isPlaced = false;
};

// Puts the active children of its object in a row or a column. Those that fill its length share what the others leave.
// Scales don't count, so that a button may swing without moving its neighbours.
class Stack : public Rect {
public:
    double gap = 0;
    Vector2 margin;

    void LayOut(const Box& around) override;

protected:
    enum class Way { Right, Down };
    explicit Stack(Way itsWay) : way(itsWay) {}
    Vector2 OwnSize(Vector2) const override { return content; }

private:
    struct Slot {
        platform::Ref<Object> object;
        unsigned handOut = 0;
        Box box;        // where it belongs
        Box taken;      // what it takes up, from its own place
        Vector2 moved;  // how far the stack has moved it; 0 when its own rectangle does that
        bool fillsLength = false;
    };
    Slot& SlotOf(Object& child, std::size_t index);
    bool Measure();  // each says whether it has changed anything, so that all has to be laid out again
    bool Arrange();

    Way way;
    Vector2 content;
    double length = 0;  // of those that don't fill it, with the gaps
    int filling = 0;
    std::vector<Slot> slots;  // one for each child
};

class Row : public Stack {
public:
    Row() : Stack(Way::Right) {}
};

class Column : public Stack {
public:
    Column() : Stack(Way::Down) {}
};

// Everything visible below canvases is laid out before each frame is drawn. Who needs places and sizes at once calls
// this for himself.
void LayOut();

}  // namespace views
