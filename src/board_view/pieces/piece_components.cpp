/*
 * Connects the piece views with the templates that describe them. The JsonMembers specialisations
 * pair a key in the JSON with the member it fills, and AddPieceComponents registers the classes
 * themselves. Views added through AddViews also understand two words that switch tweens off. A
 * specialisation has to stand before the first use of JsonMembers for its type, so they all come
 * ahead of the registration.
 */
#include "board_view/pieces/piece_components.h"

#include "board_view/pieces/animal_views.h"
#include "board_view/pieces/animated_views.h"
#include "board_view/pieces/blocker_views.h"
#include "board_view/pieces/bomb_views.h"
#include "board_view/pieces/bonus_views.h"
#include "board_view/pieces/chameleon_view.h"
#include "board_view/pieces/drop_views.h"
#include "board_view/pieces/heart_view.h"
#include "board_view/pieces/ice_views.h"
#include "board_view/pieces/jar_view.h"
#include "board_view/pieces/joined_views.h"
#include "board_view/pieces/m3_element_view.h"
#include "board_view/pieces/match_round_views.h"
#include "board_view/pieces/mold_view.h"
#include "board_view/pieces/rocket_view.h"
#include "board_view/pieces/sheet_marble_view.h"
#include "board_view/pieces/sheet_piece_views.h"
#include "board_view/pieces/sheet_tile_views.h"
#include "board_view/pieces/shell_view.h"
#include "board_view/pieces/spring_views.h"
#include "board_view/pieces/wakey_face.h"
#include "platform/component_types.h"

namespace platform {

using namespace board_view;

// The string is the key that templates use and the pointer is the member. Renaming a member leaves
// templates valid as long as the string stays.
template <>
constexpr auto JsonMembers<Range> = std::tuple{JsonMember{"Min", &Range::Min}, JsonMember{"Max", &Range::Max}};

template <>
constexpr auto JsonMembers<EditorStateSettings> =
    std::tuple{JsonMember{"StartTimeFactor", &EditorStateSettings::StartTimeFactor},
               JsonMember{"Speed", &EditorStateSettings::Speed}};

template <>
constexpr auto JsonMembers<ElementAnimator> = std::tuple{
    JsonMember{"clips", &ElementAnimator::clips}, JsonMember{"playAutomatically", &ElementAnimator::playAutomatically},
    JsonMember{"settings", &ElementAnimator::settings}};
// A specialisation for a base class doesn't carry over to derived ones, so each animator needs its
// own. The base's tuple can be reused because pointers to members of a base also work on a derived
// object.
template <>
constexpr auto JsonMembers<MarbleAnimator> = JsonMembers<ElementAnimator>;
template <>
constexpr auto JsonMembers<DestroyAnimator> = JsonMembers<ElementAnimator>;

template <>
constexpr auto JsonMembers<WakeyFace> = std::tuple{JsonMember{"animal", &WakeyFace::animal}};

template <>
constexpr auto JsonMembers<BonusIconController> =
    std::tuple{JsonMember{"KiteSprite", &BonusIconController::KiteSprite},
               JsonMember{"LineSprite", &BonusIconController::LineSprite},
               JsonMember{"LineVerticalSprite", &BonusIconController::LineVerticalSprite},
               JsonMember{"BombSprite", &BonusIconController::BombSprite},
               JsonMember{"LightningSprite", &BonusIconController::LightningSprite}};

// What templates may set in M3LivesView and in all that inherit it.
template <std::derived_from<M3LivesView> View>
constexpr auto JsonMembers<View> =
    std::tuple{JsonMember{"Sprites", &M3LivesView::Sprites}, JsonMember{"touch", &M3LivesView::touch},
               JsonMember{"damage", &M3LivesView::damage}};
// A full specialisation wins over the constrained one above, so the cake would lose Sprites, touch
// and damage if they weren't joined in here. New keys of M3LivesView reach the cake through this
// join.
template <>
constexpr auto JsonMembers<M3CakeView> =
    std::tuple_cat(JsonMembers<M3LivesView>, std::tuple{JsonMember{"effectColors", &M3CakeView::effectColors}});

// These sprites are a member of M3Chain itself, listed apart from those of M3LivesView.
template <>
constexpr auto JsonMembers<M3Chain> = std::tuple{JsonMember{"Sprites", &M3Chain::Sprites}};

template <>
constexpr auto JsonMembers<M3NativeIce> = std::tuple{JsonMember{"FrontSprites", &M3NativeIce::FrontSprites},
                                                     JsonMember{"BackSprites", &M3NativeIce::BackSprites}};

template <>
constexpr auto JsonMembers<M3NativeBushView> = std::tuple{JsonMember{"fruitsSprites", &M3NativeBushView::fruitsSprites},
                                                          JsonMember{"flareSprites", &M3NativeBushView::flareSprites}};

template <>
constexpr auto JsonMembers<M3NativeCupcakeView> =
    std::tuple{JsonMember{"emptySprite", &M3NativeCupcakeView::emptySprite},
               JsonMember{"fillSprite", &M3NativeCupcakeView::fillSprite}};

// The three stages are separate keys, not one list, so a further stage would need both a member
// and an entry here.
template <>
constexpr auto JsonMembers<M3Grass> =
    std::tuple{JsonMember{"Stage1", &M3Grass::Stage1}, JsonMember{"Stage2", &M3Grass::Stage2},
               JsonMember{"Stage3", &M3Grass::Stage3}, JsonMember{"colors", &M3Grass::colors}};

template <>
constexpr auto JsonMembers<M3JarView> = std::tuple{JsonMember{"coloredLampSprites", &M3JarView::coloredLampSprites}};

// The splash is named in the template, so another one can be chosen without a change to the code.
template <>
constexpr auto JsonMembers<M3BonusMatchRoundView> =
    std::tuple{JsonMember{"destroyView", &M3BonusMatchRoundView::destroyView}};

template <>
constexpr auto JsonMembers<M3NativeLightningView> =
    std::tuple{JsonMember{"ColoredSprites", &M3NativeLightningView::ColoredSprites}};

template <>
constexpr auto JsonMembers<M3NativeEvoBombView> =
    std::tuple{JsonMember{"SpriteLevel1", &M3NativeEvoBombView::SpriteLevel1},
               JsonMember{"SpriteLevel2", &M3NativeEvoBombView::SpriteLevel2},
               JsonMember{"SpriteLevel3", &M3NativeEvoBombView::SpriteLevel3}};

template <>
constexpr auto JsonMembers<M3EvoBombView> = std::tuple{JsonMember{"glowColors", &M3EvoBombView::glowColors}};

// Lists all its keys itself and takes none from the M3LivesView tuple.
template <>
constexpr auto JsonMembers<M3HalfHearthView> =
    std::tuple{JsonMember{"Sprites", &M3HalfHearthView::Sprites}, JsonMember{"leftLamp", &M3HalfHearthView::leftLamp},
               JsonMember{"rightLamp", &M3HalfHearthView::rightLamp}};

}  // namespace platform

namespace board_view {
namespace {

// Words that a template may use on a view besides the keys above. The setters are written against
// M3BaseView, whose fields they fill, so one table serves every class passed to AddViews.
constexpr platform::TemplateWord<M3BaseView> TweenWords[]{
    {"disableTransformTweens", [](auto& view, auto& value) { view.disableTransformTweens = value.Bool(); }},
    {"disableColorTweens", [](auto& view, auto& value) { view.disableColorTweens = value.Bool(); }}};

// The fold adds the classes one by one, from left to right, each with the same words. The
// constraint turns a class that isn't an M3BaseView, such as an animator, into a compile error.
template <std::derived_from<M3BaseView>... Views>
void AddViews() {
    (platform::ComponentTypes::Add<Views>(TweenWords), ...);
}

}  // namespace

// Has to run before a template that names one of these classes is built. A new view must join one
// of the lists below, or templates can't find it by name.
void AddPieceComponents() {
    // Added without TweenWords, so the two tween switches are not offered for these classes.
    platform::ComponentTypes::Add<M3ElementView, ElementAnimator, MarbleAnimator, DestroyAnimator,
                                  HandOffAnimationEvent, WakeyFace, BonusIconController, M3TiledView>();
    // For the look of sprites and clips. The look of sheets uses many of them, too.
    AddViews<M3GenericMarbleView, M3NativeMarbleView, M3PigView, M3RedBirdView, M3MouseView, M3OwlView, M3CatView,
             M3ChickenView, M3RabbitView, M3FrogView, M3FoxView, M3CoinView, M3MarbleRandomView, M3ChameleonView>();
    // M3MoldView has no JsonMembers here: its colours and picture names come from its own table,
    // not from templates.
    AddViews<M3NativeBoxView, M3NativeGraniteView, M3NativeFireworks, M3NativeBoxWithBolts, M3NativeIce, M3Chain,
             M3Vine, M3NativeBushView, M3NativeCupcakeView, M3Grass, M3MoldView>();
    // M3LivesView is registered itself as well as serving as a base, so a template can describe a
    // plain piece with lives by its keys alone. The filler view adds nothing to its base, but
    // still needs its own name here.
    AddViews<M3LivesView, M3TrashView, M3KeysBunchView, M3RollWallpaperView, M3Shell1View, M3HoneyPotView, M3CakeView,
             M3DropElementView, M3HalfHearthView, M3RocketView, M3JarView, M3JewelryBoxView, M3PinataView,
             M3NativeMatchRound, M3NativeMatchRoundWhole, M3BonusMatchRoundView, M3BonusMatchRoundFillerView>();
    // Some pieces have one class for each look, such as M3NativeSpringView here and M3SpringView
    // below. Both stay registered, and the template's class name picks one.
    AddViews<M3NativeSpringView, M3NativeKiteBonusView, M3NativeLightningView, M3SimpleBombView, M3NativeEvoBombView>();
    // For the look of sheets. The other look uses a few of them, too.
    AddViews<M3MarbleView, M3BoxView, M3GraniteView, M3FireworksView, M3IceCubeView, M3IceView, M3BushView,
             M3ImmoBushView, M3GroundView, M3GoldGroundView, M3CupcakeView, M3ShellView, M3SouvenirView, M3LadybugView,
             M3NoPlaceView, M3EvoBombView, M3SpringView, M3KiteBonusView, M3LightningView>();
}

}  // namespace board_view
