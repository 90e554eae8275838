#pragma once

#include <string>

#include "meta/windows/hints/tutorial_aids.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

using views::Operation;
using views::Part;

// A hint that the player's hedgehog gives, at an edge or in the middle of the screen. With needToHide it leaves again
// when it is tapped or after some seconds.
class TooltipDialog : public views::View {
public:
    void Show(const std::string& locKey, bool needToHide, double timeToShow);
    void ShowAt(TooltipPosition showPosition, const std::string& locKey, bool needToHide, double hideInterval);
    void Hide();

private:
    void Say(const std::string& locKey, bool needToHide);
    void SlideFrom(double start);
    platform::Tween SlideTo(double end);
    void Place(double aboveEdge);
    void HideAfter(platform::Sequence& entry, double seconds);

    Part<views::Rect> selfRect{*this};
    Part<stage::Group> group{*this};
    Part<stage::TextView> messageLbl{*this, "Words"};
    Part<stage::SpriteView> icon{*this, "Icon"};
    Operation click{*this, "OnClick", [this] {
                        if (hideByClose) Hide();
                    }};

    platform::Tween showSequence;
    double slid = 0;  // how far it stands above its place in the layout
    bool hideByClose = true;
};

}  // namespace meta
