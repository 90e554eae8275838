#pragma once

#include <string>

#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/screen/booster_screen.h"
#include "platform/content_names.h"
#include "platform/stage/group.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

using engine::M3BoosterKind;
using platform::Object;
using views::Part;

// One booster beside the board: how many the player has, whether it is free now, and whether it is being used.
class Match3BoosterButton : public views::View, public engine::MatchBoosterButton {
public:
    M3BoosterKind kind = M3BoosterKind::None;
    platform::PictureName availableSprite, unAvailableSprite;  // the booster's own, awake and asleep, when empty

    void UpdateButton(const engine::MatchTutorialsBase& tutorials);
    void StartScaleAnim();  // it is selected
    void StopScaleAnim();
    void DarkLight(bool dark);                                     // while another one is selected
    void StartTutorialScaleBounce(const std::string& tooltipKey);  // so that the player thinks of it
    void StopTutorialScaleBounce() override;

protected:
    void Made() override;
    void Update() override;
    void Destroyed() override;

private:
    void ShowTooltip(const std::string& tooltipKey);
    Object* MarkToDarken() const;

    Part<stage::SpriteView> bgImg{*this, "Back"};
    Part<> highlightImg{*this, "Highlight"};
    Part<stage::SpriteView> iconImg{*this, "Icon"};
    Part<stage::SpriteView> iconAddImg{*this, "Icon Light"};
    Part<> buttonDarkImage{*this, "Dark"};
    Part<> counterObject{*this, "Counter"};
    Part<stage::TextView> countLbl{*this, "Count"};
    Part<> plusObject{*this, "Plus"};
    Part<> counterDarkImage{*this, "Counter Dark"};
    Part<> freeLblObject{*this, "Free"};
    Part<> freeLblDarkImage{*this, "Free Dark"};
    Part<stage::Group> tooltipGroup{*this, "Tooltip"};
    Part<stage::TextView> tooltipText{*this, "Tooltip Words"};

    bool isBoosterAvailable = false;  // from its first level on, and always in the level editor
    bool isFree = false;
    int count = 0;
    platform::Sequence bounceAnim, tutorialSeq, tooltipSeq;
};

}  // namespace meta
