#pragma once

#include <functional>
#include <string>
#include <vector>

#include "meta/level/tutorial/tutorials_collection.h"
#include "platform/content_names.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

using platform::Object;
using platform::Vector2;

// The light on pieces of the board, and on things beside it. On pieces it is measured like their pictures, 128 to a
// square, so that it fits every board.
struct TutorialStyle {
    Vector2 elementHighlightSize{300, 300};
    platform::PictureName elementHighlightSprite = "hole_circle"_picture;
    Vector2 uiHighlightSize{300, 300};  // of what has no rectangle
    platform::PictureName uiHighlightSprite = "hole_square"_picture;
};

// Shows what a step of a level's tutorial wants: a dark screen with holes where to look, a finger, and what the
// player's hedgehog has to say. Places are screen pixels.
class TutorialEngineVisualizer : public views::View {
public:
    using Callback = std::function<void()>;

    void Reset();

    // The finger shows a piece; without one a tap anywhere ends the step.
    void ShowElementTutorial(const std::string& text, const Vector2* piece, TutorialBubblePosition position,
                             Callback onTapped);
    void ShowUITutorial(const std::string& text, const std::string& uiElementName, TutorialBubblePosition position,
                        double delay, Callback onTapped);
    void ShowBoosterTutorial(const std::string& text, const std::string& uiElementName, const Vector2* piece,
                             TutorialBubblePosition position);
    void HideTutorialVisuals();  // of whatever kind
    void ForgetPlaces();         // before the same step is shown once more, where its things are now

    void HighlightElement(Vector2 place, double square);  // `square`: how many pixels wide the board's squares are
    void ShowTextBubble(const std::string& text, TutorialBubblePosition position, const std::string& face = "");
    void HideTextBubble();
    void Click(Vector2 place);  // of a finger
    void DrawLine(const std::vector<Vector2>& way, double duration);
    void TakeFingersAway();  // at once, as what they point at may be gone

private:
    void Made() override { HighlightsContainer->SetOn(false); }  // until a step wants a tap anywhere
    void ActiveBlackout();
    void HideBlackout();
    void HighlightAtPosition(Vector2 place, const std::string& sprite, Vector2 size);
    void HighlightUI(const Object& thing);
    void EnableBlackoutInteraction(Callback onTapped);
    void Point(Vector2 place, double delayBefore, double delayAfter);

    views::Part<stage::PointerTarget> HighlightsContainer{*this, "Highlights"};
    views::Part<> ClickContainer{*this, "Fingers"};
    views::Part<stage::ClipPlayer> TutorialAnimation{*this, "Bubble"};
    views::Part<views::Rect> Bubble{*this, "Bubble"};
    views::Part<stage::TextView> bubbleText{*this, "Words"};
    views::Part<stage::SpriteView> tooltipIcon{*this, "Icon"};

    platform::Ref<Object> blackout;  // made for each step, with its holes
    platform::Subscription onBlackoutTapped;
    std::vector<platform::Tween> tutorialTweens;  // fingers, and a step that is still to come
    bool isBubbleShown = false;
};

}  // namespace meta
