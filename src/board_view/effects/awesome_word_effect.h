#pragma once

#include "board_view/effects/flyers.h"
#include "engine/ports/awesome_word.h"
#include "platform/ordered_map.h"
#include "platform/stage/text_view.h"

namespace board_view {

// A word of praise: it flies to the middle of the screen, rests there before a star, and is gone after a second.
class AwesomeWordEffect : public M3BaseAwesomeWord {
public:
    platform::OrderedMap<engine::AwesomeWordType, std::string> awesomeWords;  // of the template: their texts' keys
    std::vector<std::string> fxSounds;

    void Config(engine::ViewReports& reports) override;
    void ResetEffect() override;

private:
    engine::AwesomeWordType DrawWord(engine::AwesomeWordType last) const;

    views::Part<platform::Object> wordContainer{*this, "Flyer"};
    views::Part<stage::TextView> word{*this, "Word"};
    views::Part<stage::SpriteView> rotatingStar{*this, "Star"};
    views::Part<stage::SpriteView> yellowBackground{*this, "Yellow Flash"};
    views::Part<stage::SpriteView> purpleBackground{*this, "Purple Flash"};
    platform::Tween spin;
    platform::Sequence show;
};

}  // namespace board_view
