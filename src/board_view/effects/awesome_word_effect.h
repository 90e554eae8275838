#pragma once

#include "board_view/effects/flyers.h"
#include "engine/ports/awesome_word.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/stage/group.h"
#include "platform/stage/text_view.h"

namespace board_view {

// How a word is shown and heard.
struct AwesomeWordModel {
    platform::TextKey text;
    platform::PictureName plate;
    platform::PictureName toy;
    std::vector<platform::SoundName> soundNames;  // its voices, of which one is heard
};

// A word of praise: it flies to the middle of the screen, rests in front of a star, and is gone after a second.
class AwesomeWordEffect : public M3BaseAwesomeWord {
public:
    // From the template.
    platform::OrderedMap<engine::AwesomeWordType, AwesomeWordModel> awesomeWords;
    std::vector<platform::SoundName> fxSounds;

    void Config(engine::ViewReports& reports, platform::Vector2 screenInWorld) override;
    void ResetEffect() override;

private:
    engine::AwesomeWordType DrawWord(engine::AwesomeWordType last) const;

    views::Part<platform::Object> wordContainer{*this, "Flyer"};
    views::Part<stage::Group> word{*this, "Word"};
    views::Part<stage::TextView> text{*this, "Text"};
    views::Part<stage::SpriteView> plate{*this, "Plate"};
    views::Part<stage::SpriteView> toy{*this, "Toy"};
    views::Part<stage::SpriteView> rotatingStar{*this, "Star"};
    views::Part<stage::SpriteView> yellowBackground{*this, "Yellow Flash"};
    views::Part<stage::SpriteView> purpleBackground{*this, "Purple Flash"};
    platform::Tween spin;
    platform::Sequence show;
};

}  // namespace board_view
