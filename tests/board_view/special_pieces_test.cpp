/*
 * Checks the looks and sounds of single board pieces. A test takes a view from the shared pool,
 * calls it much as the board would, lets time pass with FrameLoop::RunFor and compares texts,
 * sprite names, positions or clip names. Delays and animations move on with that loop, so each
 * duration is chosen to fall within or after them. Several tests give a view back and take its
 * template again, since a pooled view could bring along traces of its last use. Tests that need
 * engine pieces call Open first.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <map>

#include "board_view/dressing/dressing.h"
#include "board_view/pieces/blocker_views.h"
#include "board_view/pieces/bonus_icon_controller.h"
#include "board_view/pieces/ice_views.h"
#include "board_view/pieces/jar_view.h"
#include "board_view/pieces/joined_views.h"
#include "board_view/pieces/match_round_views.h"
#include "board_view/pieces/mold_view.h"
#include "board_view/pieces/rocket_view.h"
#include "board_view/pieces/spring_views.h"
#include "board_view/view_sounds.h"
#include "engine/model/kind_conversions.h"
#include "shown_board.h"

namespace board_view {
namespace {

using platform::FrameLoop;

// Views as the board takes them from their pool. Most tests need no board.
class SpecialPieces : public BoardView {
protected:
    // The sound hook outlives a single test and holds a pointer to this fixture, so the destructor
    // has to clear it. Otherwise a later sound would write into a list that is gone. The hook
    // keeps the clip's name and drops its second argument.
    SpecialPieces() {
        ViewSounds() = [this](std::string_view clip, double) { heard.emplace_back(clip); };
    }
    ~SpecialPieces() override { ViewSounds() = nullptr; }

    // PreshowConfig comes before the object becomes active, for a new view and a reused one alike,
    // so the tests of reuse go through the same steps as those of a first use.
    template <typename View>
    Spawned<View> Take(const char* templateName) {
        const Spawned<View> view = Match3Pool().Spawn<View>(templateName);
        view->PreshowConfig();
        view->GetObject().SetActive(true);
        return view;
    }
    static void GiveBack(M3BaseView& view) { Match3Pool().Despawn(view.GetObject()); }
    // Reads the first text found below the view. The view must have one, as the result isn't
    // checked for null.
    static std::string TextOf(const M3BaseView& view) { return view.GetObject().FindBelow<stage::TextView>()->Text(); }
    // Gives the name of the sprite that the part shows, or an empty string if it has none. The
    // part itself must exist and carry a SpriteView, so a wrong part name crashes here instead of
    // failing an expectation.
    static std::string PictureOf(const M3BaseView& view, std::string_view part) {
        const stage::Sprite* shown = PartOf(view.GetObject(), part)->Find<stage::SpriteView>()->GetSprite();
        return shown ? shown->name : "";
    }
    // Searches depth first: a child is compared before its own children, and its whole branch
    // before the next child. The first of two equal names wins. The starting object itself isn't
    // compared, and null means that no part has the name.
    static platform::Object* PartOf(const platform::Object& below, std::string_view name) {
        for (platform::Object* child : below.Children()) {
            if (child->Name() == name) return child;
            if (platform::Object* found = PartOf(*child, name)) return found;
        }
        return nullptr;
    }

    // Clip names in the order they were played. Tests that care only about a later step clear it
    // just before that step.
    std::vector<std::string> heard;
};

// The number goes from 5 to 3 after 0.2 seconds. The 4 that is due at 0.4 is higher than what is
// shown by then, so it must be dropped.
TEST_F(SpecialPieces, TheCleaningMachineNeverCountsUpAndForgetsHitsOfItsLastUse) {
    auto machine = Take<M3RocketView>("Rocket");
    machine->SetTaskAmount(5);
    machine->SetTaskAmountWithDelay(3, 0.2);
    machine->SetTaskAmountWithDelay(4, 0.4);  // comes too late to be shown
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(TextOf(*machine), "3");
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(TextOf(*machine), "3");

    machine->SetTaskAmountWithDelay(1, 0.2);
    // The change to 1 is still waiting when the machine goes back. Half a second into the next use
    // its time is long past, and the 9 must still stand.
    GiveBack(*machine);
    machine = Take<M3RocketView>("Rocket");
    machine->SetTaskAmount(9);
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(TextOf(*machine), "9");
}

// Dimming has to multiply the machine's own tint, not replace it: with 0.5 in each channel, red
// and blue end at half of what they were.
TEST_F(SpecialPieces, TheCleaningMachineKeepsItsColourInTheDark) {
    const auto machine = Take<M3RocketView>("Rocket");
    const auto color = [&] { return PartOf(machine->GetObject(), "Machine")->Find<SpriteView>()->GetColor(); };
    machine->SetTintColor(M3Color::Marble4, {});
    const Color own = color();
    // Half of the default colour would prove nothing about the tint, so the tint must first have
    // changed something.
    EXPECT_NE(own, Color());
    machine->AnimateDarklight({0.5, 0.5, 0.5, 1}, 0.1);
    FrameLoop::RunFor(0.2);
    EXPECT_NEAR(color().r, own.r / 2, 0.01);
    EXPECT_NEAR(color().b, own.b / 2, 0.01);
}

// One hit must play exactly one clip, whichever it is. Zero means a silent view, two a sound that
// is started twice.
TEST_F(SpecialPieces, AreHeardWhenTheyAreHit) {
    for (const char* name : {"Box", "Bush", "Cake", "Fireworks", "Granite", "Ground", "Honey Pot", "Jar", "JewelryBox",
                             "Key Bunch", "MarbleChameleon", "MatchRound", "Mold", "Pinata", "Shell", "Trash"}) {
        heard.clear();
        Take<M3BaseView>(name)->PlaySFX(engine::ViewSound::Damage);
        EXPECT_EQ(heard.size(), 1u) << name;
    }
}

// The colour arrives with the hit, 0.2 seconds after the call, so the lamp must still be unlit
// right after it. The second colour is pending when the jar is given back, and must not light the
// lamp of the next use.
TEST_F(SpecialPieces, ALanternTakesTheColourOfItsHitAndIsUnlitInItsNextUse) {
    auto jar = Take<M3JarView>("Jar");
    jar->SetLampSpriteWithDelay(0.2, M3Color::Marble3);
    EXPECT_EQ(PictureOf(*jar, "Lamp"), "jar_2");
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(PictureOf(*jar, "Lamp"), "jar_red_bird");
    jar->SetLampSpriteWithDelay(0.2, M3Color::Marble4);
    GiveBack(*jar);
    jar = Take<M3JarView>("Jar");
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(PictureOf(*jar, "Lamp"), "jar_2");
}

// The second hit comes at 0.06 seconds, while the box is still up. At 0.11 it must be lower than
// it was then, which shows that the first jolt runs on and isn't started anew.
TEST_F(SpecialPieces, ABoxJoltsOnceForTwoHitsAndComesToRest) {
    const auto box = Take<M3NativeBoxView>("Box");
    box->UpdateLives(3);
    box->AnimateDamageTo(2);
    FrameLoop::RunFor(0.06);
    const double height = box->ScaleContainer().Position().y;
    EXPECT_GT(height, 0.3);
    box->AnimateDamageTo(1);
    FrameLoop::RunFor(0.05);
    EXPECT_LT(box->ScaleContainer().Position().y, height);
    FrameLoop::RunFor(0.3);
    // Compared exactly, without a tolerance: the jolt must end by setting the resting place, as
    // any remainder would leave the box a little off its square.
    EXPECT_EQ(box->ScaleContainer().Position(), Vector2());
    EXPECT_EQ(box->ScaleContainer().Angle(), 0);
}

// With two lives the offset is that of the second plate. The hit is animated while this count
// still stands, and only then is it lowered, so the offset asked for next belongs to the other
// plate.
TEST_F(SpecialPieces, PlatesFlyOneByOneFromWhereTheyLay) {
    const auto plates = Take<M3NativeMatchRoundWhole>("MatchAroundWhole");
    plates->UpdateLives(2);
    const Vector2 second = plates->GetActualOffset();
    EXPECT_GT(plates->GetAnimationLength(), 0);
    plates->AnimateDamageTo(1);
    plates->UpdateLives(1);
    EXPECT_NE(plates->GetActualOffset(), second);
    EXPECT_TRUE(PartOf(plates->GetObject(), "Turning")->IsActive());
    FrameLoop::RunFor(0.6);
    EXPECT_FALSE(PartOf(plates->GetObject(), "Turning")->IsActive());
    plates->UpdateLives(0);
    // The offset is 0.14 both ways. Zero lives must not lead to a place before the first plate.
    EXPECT_EQ(plates->GetActualOffset(), Vector2(-0.5 + 0.64, -0.5 + 0.64)) << "of the first plate, as there is none";
}

// Without a target colour the picture follows the lives, so 3 lives give lawn_flowers_3. With a
// colour it follows the colour, and the lives falling to 2 don't change it.
TEST_F(SpecialPieces, GrassKeepsTheFlowersOfItsLivesWhenAnyMatchClearsIt) {
    const auto grass = Take<M3Grass>("Ground");
    grass->UpdateLives(3);
    grass->UpdateDestroyTargetColor(M3Color::None);
    EXPECT_EQ(PictureOf(*grass, "Inner"), "lawn_flowers_3");
    grass->UpdateDestroyTargetColor(M3Color::Marble2);
    grass->UpdateLives(2);
    EXPECT_EQ(PictureOf(*grass, "Inner"), "lawn_flower_pig");
    // Drops the sounds of the steps before, so that the list holds just what losing the last life
    // plays.
    heard.clear();
    grass->UpdateLives(0);
    EXPECT_THAT(heard, testing::ElementsAre("sfx_box_activ"));
}

// Unlike the test of the many hit sounds, this one settles which clip it is, and that no other
// comes with it.
TEST_F(SpecialPieces, ABlockOfIceIsHeardWhenItIsHit) {
    Take<M3IceCubeView>("Ice Cube")->PlaySFX(engine::ViewSound::Damage);
    EXPECT_THAT(heard, testing::ElementsAre("ice_destroy"));
}

// Here the views are dressed from engine pieces, as on a board. A used view goes back to the pool
// and a piece with other traits is dressed next, so whatever DressPiece doesn't set again would
// show through.
TEST_F(SpecialPieces, ShowNothingOfWhatTheirViewsHaveShownBefore) {
    Open({"R R"});
    // The board of the open session makes the piece, the pool the composite, and DressPiece gives
    // the composite the element view that is returned. GiveBack then returns this inner view
    // alone, while its composite stays out.
    const auto dressed = [this](M3ElementKind kind, int lives = 1, M3Color destroyColor = M3Color::None) {
        engine::M3Element& piece = session->Engine().board.MakePiece(kind, {0, 0});
        piece.lives = lives;
        piece.destroyColor = destroyColor;
        const auto composite = Match3Pool().Spawn<M3ElementView>("M3ElementView");
        DressPiece(piece, PresentLook(), {}, *composite);
        return composite->GetElemView();
    };
    GiveBack(*dressed(M3ElementKind::Ground, 1, M3Color::Marble2));
    EXPECT_EQ(PictureOf(*dressed(M3ElementKind::Ground, 3), "Inner"), "lawn_flowers_3");
    GiveBack(*dressed(M3ElementKind::EvoBomb4));
    EXPECT_EQ(PictureOf(*dressed(M3ElementKind::EvoBombRandom), "Body"), "evo_bomb_random");
    // The piece has its colour from the start, so the lamp must be lit without any time passing.
    EXPECT_EQ(PictureOf(*dressed(M3ElementKind::Jar, 1, M3Color::Marble3), "Lamp"), "jar_red_bird");
}

// The chain and the rocket's amount are put into the tier model, so 15 has to be shown by the
// opening itself, without a hit. The chain of two must look like chain_1 once it is hit.
TEST_F(SpecialPieces, SayHowMuchTheyStillTake) {
    Open({"R B"}, [](engine::M3TierModel& tier) {
        engine::PieceOf(tier, 0, 0).Blocker = {{engine::M3BlockerKind::kElement, 2},
                                               engine::M3ElementBlockerKind::Chain};
        engine::NewPiece<engine::M3RocketElementModel>(tier, 0, 1, M3ElementKind::Rocket).rocketTaskAmount = 15;
    });
    EXPECT_EQ(TextOf(*Seen<M3RocketView>()), "15");
    visualizer->AnimateDamageForElementBlocker(*At(0, 0), engine::M3ElementBlockerKind::Chain, 2, {}, {});
    EXPECT_EQ(PictureOf(*Seen<M3Chain>(), "Body"), "chain_1");
}

TEST_F(SpecialPieces, AskForWhatTheyWantWithAPictureOfItsOwn) {
    const auto mold = Take<M3MoldView>("Mold");
    std::map<std::string, std::string> asked;
    for (const auto& [kind, name] : platform::EnumMembers<engine::M3MoldKind>) {
        if (kind == engine::M3MoldKind::None || kind == engine::M3MoldKind::Trash) continue;
        mold->SetCurTarget(kind, 1, false);
        // emplace keeps the earlier entry when the picture is already taken, so place->second
        // names the first kind with that icon and the message tells which two kinds look alike.
        const auto [place, isNew] = asked.emplace(PictureOf(*mold, "Icon"), name);
        EXPECT_TRUE(isNew) << name << " looks like " << place->second;
    }
}

// The direction picks between two pictures for Spring alone, which is why it has two rows. The
// other kinds are asked once, with false.
TEST_F(SpecialPieces, OnMarblesAreToldByTheirSigns) {
    struct {
        M3ElementKind bonus;
        bool isHorizontal;
        const char* picture;
    } constexpr Signs[]{{M3ElementKind::Spring, true, "preview_line_horizontal"},
                        {M3ElementKind::Spring, false, "preview_line_vertical"},
                        {M3ElementKind::Kite, false, "preview_kite"},
                        {M3ElementKind::EvoBomb3, false, "preview_bomb"},
                        {M3ElementKind::Lightning, false, "preview_lightning"}};
    for (const auto& [bonus, isHorizontal, picture] : Signs) {
        const auto sign = Match3Pool().Spawn<BonusIconController>("Bonus Sign");
        sign->ShowBonusIcon(bonus, isHorizontal);
        FrameLoop::RunFor(1);
        EXPECT_EQ(PartOf(sign->GetObject(), "Bonus Icon")->Find<stage::SpriteView>()->GetSprite()->name, picture);
    }
}

// Nine lives are more than there are pictures, so the highest picture must stand in: box_3 and
// chain_2. A hit from there down to 1 must leave the chain's body fully opaque.
TEST_F(SpecialPieces, WithMoreLivesThanPicturesLookTheirStrongest) {
    constexpr int Many = 9;
    const auto box = Take<M3NativeBoxView>("Box");
    box->UpdateLives(Many);
    EXPECT_EQ(PictureOf(*box, "Body"), "box_3");
    const auto chain = Take<M3Chain>("Chain");
    chain->UpdateLives(Many);
    EXPECT_EQ(PictureOf(*chain, "Body"), "chain_2");
    chain->AnimateDamageTo(1);
    EXPECT_EQ(PartOf(chain->GetObject(), "Body")->Find<stage::SpriteView>()->GetColor().a, 1);
}

// Freezes pieces of nearly all kinds in both sorts of ice, with more lives than usual, and asks
// for a picture of the piece as well as of the ice in front. A new element kind is covered as soon
// as it is in the enum.
TEST_F(SpecialPieces, CanAllBeSeenInTheStrongestIce) {
    Open({"R R"});
    const auto look = [&](M3BaseIceView& ice, const engine::M3Element& frozen) {
        ice.SetElement(frozen);
        ice.UpdateLives(9);
        EXPECT_NE(PictureOf(ice, "Element"), "") << NameOf(frozen.kind);
        EXPECT_NE(PictureOf(ice, "Front"), "") << NameOf(frozen.kind);
    };
    const auto drawn = Take<M3NativeIce>("Ice");
    const auto ofSheets = Take<M3IceView>("Sheet Ice");
    for (const auto& [kind, name] : platform::EnumMembers<M3ElementKind>) {
        // Leaves out the kinds up to NoPlace, HoneyKite, and the kinds that merely fill further
        // squares of a larger piece.
        if (kind <= M3ElementKind::NoPlace || kind == M3ElementKind::HoneyKite || engine::IsMulticellFillerKind(kind))
            continue;
        engine::M3Element& frozen = session->Engine().board.MakePiece(kind);
        frozen.lives = 1;
        // A marble's picture depends on its colour, so it needs one before it is frozen.
        if (kind == M3ElementKind::Marble) frozen.color = M3Color::Marble1;
        look(*drawn, frozen);
        look(*ofSheets, frozen);
    }
}

// Giving a view back isn't a hit: the ice must go without its breaking sound.
TEST_F(SpecialPieces, BreakNoIceWhenTheyLeaveTheBoard) {
    GiveBack(*Take<M3NativeIce>("Ice"));
    EXPECT_THAT(heard, testing::IsEmpty());
}

// Splashes are counted as objects that the pool has handed out from the "Pool Break" template. The
// first UpdateLives only sets the number and must make none; going from 3 to 2 must make one. No
// time passes in between, so a splash can't have ended before it is counted.
TEST_F(SpecialPieces, APoolSplashesOnlyWhenADuckLeavesIt) {
    const auto countSplashes = [] {
        return std::ranges::count(Match3Pool().HandedOut(), "Pool Break",
                                  [](const platform::Object* shown) { return platform::Pool::TemplateOf(*shown); });
    };
    const auto pool = Take<M3BonusMatchRoundView>("BonusMatchAround");
    pool->UpdateLives(3);
    EXPECT_EQ(countSplashes(), 0);
    pool->UpdateLives(2);
    EXPECT_EQ(countSplashes(), 1);
}

// A large piece is drawn over all its squares, whichever of them the others are counted from.
TEST_F(SpecialPieces, CoverTheirSquares) {
    // In both cases the piece covers two neighbouring columns. Counted from column 0 its filler
    // lies at +1, so the middle is half a pitch to the right; counted from column 2 it lies at -1,
    // and the middle is half a pitch to the left.
    for (const auto& [at, side] : {std::pair(engine::Position{2, 0}, 1), {engine::Position{2, 2}, -1}}) {
        Open({"x x x", "x x x", "R R R"}, [at = at, side = side](engine::M3TierModel& tier) {
            auto& plates = engine::NewPiece<engine::M3MatchAroundWholeModel>(tier, at.Row, at.Column,
                                                                             M3ElementKind::MatchAroundWhole, 4);
            plates.Fillers = {{0, side}};
        });
        const auto* plates = Seen<M3NativeMatchRoundWhole>();
        ASSERT_TRUE(plates);
        EXPECT_NEAR(PartOf(plates->GetObject(), "Middle")->Position().x, side * engine::CellPitch / 2, 1e-9);
    }
}

// Where bushes join, one of them draws the shared corner. Joined at the left and top, this bush
// keeps just its bottom right corner. Joined at the right and bottom, it draws the shared ones
// itself, with _h, _v and _d added to the picture for the joins across, down and diagonal.
TEST_F(SpecialPieces, HedgesShareTheCornersWhereTheyMeet) {
    const auto bush = Take<M3NativeBushView>("Bush");
    const auto shown = [&] {
        std::vector<std::string> corners;
        // Hidden corners are left out, and the fixed order here is the one that ElementsAre
        // compares with.
        for (const char* corner : {"Top Left", "Top Right", "Bottom Left", "Bottom Right"})
            if (PartOf(bush->GetObject(), corner)->IsActive()) corners.push_back(PictureOf(*bush, corner));
        return corners;
    };
    bush->UpdateVisual(1, {});
    EXPECT_THAT(shown(), testing::ElementsAre("bush_t_l", "bush_t_r", "bush_b_l", "bush_b_r"));
    bush->UpdateVisual(1, {.left = true, .top = true});
    EXPECT_THAT(shown(), testing::ElementsAre("bush_b_r"));
    bush->UpdateVisual(1, {.right = true, .bottom = true, .bottomRight = true});
    EXPECT_THAT(shown(), testing::ElementsAre("bush_t_l", "bush_t_r_h", "bush_b_l_v", "bush_b_r_h_v_d"));
}

// The picture is named after the sides that are open, up or down before left or right: right and
// top give tray_up_right.
TEST_F(SpecialPieces, TraysAreOpenWhereTheyMeet) {
    const auto tray = Take<M3NativeCupcakeView>("Cupcake");
    for (const auto& [joins, picture] : {std::pair(NeighbourFlags{}, "tray_closed"),
                                         {{.right = true, .top = true}, "tray_up_right"},
                                         {{.left = true, .bottom = true}, "tray_down_left"}}) {
        tray->UpdateVisual(1, joins);
        EXPECT_EQ(PictureOf(*tray, "Body"), picture);
    }
}

// The spring goes back after each measurement, so the second one may run on the view that has just
// pulsed the other way. The body's width must then follow the new direction: about 0.95 lying,
// 0.71 upright.
TEST_F(SpecialPieces, ASpringPulsesTheWayItLiesInEachUse) {
    const auto bodyAfterHalfAPulse = [&](bool isHor) {
        const auto spring = Take<M3SpringView>("Sheet Spring");
        spring->SetHor(isHor, false);
        spring->AnimateIdle(true);
        FrameLoop::RunFor(0.9);
        const Vector2 scale = PartOf(spring->GetObject(), "Body")->Scale();
        GiveBack(*spring);
        return scale;
    };
    EXPECT_NEAR(bodyAfterHalfAPulse(true).x, 0.95, 0.01);
    EXPECT_NEAR(bodyAfterHalfAPulse(false).x, 0.71, 0.01);
}

TEST_F(SpecialPieces, ASpringIsSeenTheWayItFires) {
    Open({"R R B", "G S Y", "B Y G"});
    for (const bool isTurned : {false, true}) {
        if (isTurned) {
            session->Tap({0, 0});
            FrameLoop::RunFor(3);
        }
        // Both the piece and the expected angle are taken from the engine in each pass, so the
        // view is held to what the engine says now. The cast to a reference throws if no spring is
        // there any more.
        const auto& spring = dynamic_cast<const engine::M3SpringElement&>(*At(1, 1));
        const platform::Object& view = visualizer->GetElementView(spring)->GetElemView()->GetObject();
        EXPECT_NEAR(PartOf(view, "Turned")->Angle(), spring.isHor ? 0 : 90, 0.5) << isTurned;
    }
}

// The idle pulse is started before the turn, so both work on the same view. After the turn the arm
// "Top" must be shown in place of "Left". The angle is -90 here, which lies along the same line as
// 90.
TEST_F(SpecialPieces, ASpringEndsItsTurnAtRest) {
    const auto spring = Take<M3SpringView>("Sheet Spring");
    spring->SetHor(true, false);
    spring->AnimateIdle(true);
    spring->SetHor(false, true);
    FrameLoop::RunFor(0.53);
    EXPECT_NEAR(PartOf(spring->GetObject(), "Turned")->Angle(), -90, 0.5);
    EXPECT_NEAR(PartOf(spring->GetObject(), "Body")->Scale().x, 0.77, 0.01);
    EXPECT_TRUE(PartOf(spring->GetObject(), "Top")->IsActive());
    EXPECT_FALSE(PartOf(spring->GetObject(), "Left")->IsActive());
}

}  // namespace
}  // namespace board_view
