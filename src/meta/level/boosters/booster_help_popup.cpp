#include "meta/level/boosters/booster_help_popup.h"

#include <algorithm>

#include "platform/asked_names.h"

namespace meta {
namespace {

using game::M3BoosterKind;

struct Help {
    M3BoosterKind kind;
    const char* picture;
    const char* text;
};

constexpr Help All[]{{M3BoosterKind::Shovel, "booster_shovel"_picture, "level_11_step_1_tutorial"_text},
                     {M3BoosterKind::UFO, "booster_vacuum"_picture, "level_13_step_1_tutorial"_text},
                     {M3BoosterKind::Tornado, "booster_brush"_picture, "level_18_step_1_tutorial"_text},
                     {M3BoosterKind::Cross, "booster_cross"_picture, "booster_cross_desc"_text}};

}  // namespace

void BoosterHelpPopup::Show(M3BoosterKind boosterKind) {
    if (const auto* help = std::ranges::find(All, boosterKind, &Help::kind); help != std::end(All)) {
        boosterImage->SetSprite(help->picture);
        descriptionText->SetKey(help->text);
    }
    BaseShowAnim();
}

}  // namespace meta
