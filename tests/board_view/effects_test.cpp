/*
 * Starts effects on a small board, lets frames run and checks when they appear, end and go back to
 * the pool. Some are spawned from Match3Pool under an object of the test's own, others are asked
 * for through the visualizer. Several of the latter wait in the engine's main flow, so the test
 * has to call StartMainFlow before time does anything for them. What is on show is then read with
 * Seen or from the pool's HandedOut, and ends are counted through subscriptions.
 */
#include <functional>
#include <string>
#include <vector>

#include "board_view/destroy/generic_destroy_view.h"
#include "board_view/effects/awesome_word_effect.h"
#include "board_view/effects/line_wave_animator.h"
#include "board_view/effects/m3_effect_view.h"
#include "board_view/effects/native_flyers.h"
#include "board_view/effects/particle_ends.h"
#include "board_view/effects/sheet_effects.h"
#include "board_view/effects/show_prebooster_effect.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/bonus_icon_controller.h"
#include "board_view/pieces/spring_views.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/view_reports.h"
#include "shown_board.h"

namespace board_view {
namespace {

using engine::AwesomeWordType;
using platform::FrameLoop;
using platform::Object;
using platform::Vector2;

class Effects : public ShownBoard {
protected:
    void SetUp() override { Open({"R R Y", "B Y R", "Y R B"}); }

    platform::Object& Stage() { return Object::Make("Stage"); }
    // The kite is first put into the flow and flies once the flow is started, so the order of the
    // two calls matters. It lands after 1.2 seconds.
    void LetAKiteFly() {
        visualizer->ShowKiteEffect(1.2, {0, 0}, {}, 0, engine::M3ElementKind::None);
        session->Engine().mainFlow.StartMainFlow();
    }
    engine::ViewReports& Reports() { return session->Engine().viewReports; }
};

TEST_F(Effects, TellTheirEndOnceAndNeverAfterTheyWentBack) {
    std::vector<M3Effect*> over;
    const platform::Subscription onOver =
        M3Effect::On_M3EffectAnimationFinished.Subscribe([&](M3Effect& effect) { over.push_back(&effect); });
    const auto burst = Match3Pool().Spawn<M3EffectView>("Burst", &Stage());
    burst->Show();
    FrameLoop::RunFor(0.3);
    // Taken back in the middle of its run. The second that follows gives a leftover timer the time
    // to report an end that no longer counts.
    Match3Pool().Despawn(*burst.GetObject());
    FrameLoop::RunFor(1);
    EXPECT_TRUE(over.empty());

    const auto again = Match3Pool().Spawn<M3EffectView>("Burst", &Stage());
    again->Show();
    FrameLoop::RunFor(2);
    // Exactly one: the end of the second run, with none left over from the first.
    EXPECT_EQ(over.size(), 1U);
}

// A developer can leave the board for good while all moves.
TEST_F(Effects, EndWithTheBoard) {
    // The ray waits 0.2 seconds, so the board goes once during that wait and once when the ray is
    // under way.
    for (const double after : {0.05, 0.4}) {
        Object& board = Stage();
        const auto ray = Match3Pool().Spawn<M3BaseLightingLine>("LightingLine", &board);
        ray->Show({.target = *At(0, 0), .from = {}, .to = [] { return Vector2{3, 3}; }, .delay = 0.2});
        Match3Pool().Spawn<M3SpringView>("Sheet Spring", &board)->SetHor(true, true);
        const auto sign = Match3Pool().Spawn<BonusIconController>("Bonus Sign", &board);
        sign->ShowBonusIcon(engine::M3ElementKind::Kite, false);
        FrameLoop::RunFor(after);
        board.Destroy();
        // Long enough for delays and movements begun before the destruction to run out; one that
        // still reached for its object would do so here.
        FrameLoop::RunFor(3);
        EXPECT_FALSE(Seen<M3EffectView>());  // the ray leaves no glow
    }
}

// A kite's view is taken back two seconds after it has landed, but not when another flight uses it by then.
TEST_F(Effects, LeaveALaterFlightAlone) {
    LetAKiteFly();
    FrameLoop::RunFor(1.3);
    session->Restart();
    LetAKiteFly();
    // The first kite landed at 1.2, so its return is due at 3.2. The clock now stands at 1.3 + 2.2
    // = 3.5, past that moment, while the second flight's own return is due only at 1.3 + 3.2 =
    // 4.5.
    FrameLoop::RunFor(2.2);
    EXPECT_TRUE(Match3Pool().IsSpawned(Seen<M3NativeKiteEffect>()->GetObject()));
}

TEST_F(Effects, ShowWhereAFireflyIsGoing) {
    const auto firefly = Match3Pool().Spawn<M3Firefly>("Firefly", &Stage());
    Object& object = *firefly.GetObject();
    const Object& trail = *object.Child("Trail");
    firefly->Show(0.1);
    firefly->StartRandomFloat();
    FrameLoop::RunFor(0.2);
    EXPECT_FALSE(trail.IsActive());
    // The angle passed in holds until the firefly moves; from then on the trail follows the
    // direction of the movement.
    firefly->ChangeToTrail(90, 1);
    EXPECT_TRUE(trail.IsActive() && !object.Child("Body")->IsActive());
    EXPECT_EQ(trail.Angle(), 90);
    platform::MoveTo(object, {-3, 0}).Over(0.2).Play();
    FrameLoop::RunFor(0.1);
    // Straight to the left is 180 or -180 degrees, which are the same direction, so the sign is
    // dropped.
    EXPECT_NEAR(std::abs(trail.Angle()), 180, 1e-6);
    firefly->Hide();
    EXPECT_FALSE(trail.IsActive());
}

TEST_F(Effects, LeaveWhatOthersHangIntoTheBoardToThem) {
    LetAKiteFly();
    Object* effects = Seen<M3NativeKiteEffect>()->GetObject().Parent();
    // Hung beside the kite's view, under the same parent. The Ref turns false if the object is
    // destroyed, which would happen if the restart emptied that parent wholesale.
    const platform::Ref<Object> foreign = Object::Make("A goal's flyer", effects);
    session->Restart();
    EXPECT_TRUE(foreign);
    EXPECT_FALSE(Seen<M3NativeKiteEffect>());
}

TEST_F(Effects, LetAHedgeEatAPieceGiveItBackAndJoinItsNeighbourInTime) {
    engine::M3Element& piece = *At(1, 1);
    // The piece stays in the model and loses just its view, which is why the same reference can
    // bring it back below.
    visualizer->HideEatenElement(0, piece);
    session->Engine().mainFlow.StartMainFlow();
    FrameLoop::RunFor(1);
    EXPECT_FALSE(visualizer->GetElementView(piece));

    visualizer->ShowEatenElement({1, 1}, 0.2, piece);
    visualizer->ShowBushConnectorEffect(1, {}, true);
    auto* connector = Seen<M3BushConnectorAppearEffect>();
    ASSERT_TRUE(connector);
    // The time given to the connector is when it must be finished, so it starts earlier by its own
    // duration.
    const double begins = 1 - connector->Duration();
    const Object& drawn = *connector->GetObject().Child("Connector");
    session->Engine().mainFlow.StartMainFlow();
    FrameLoop::RunFor(begins - 0.05);
    EXPECT_TRUE(visualizer->GetElementView(piece)->GetElemView()->GetObject().IsActive());
    // The effect object exists from the call on, but its drawn child stays off until the start.
    // Looking 0.05 before and 0.05 after pins that moment down.
    EXPECT_FALSE(drawn.IsActive());
    FrameLoop::RunFor(0.1);
    EXPECT_TRUE(drawn.IsActive());
    FrameLoop::RunFor(1);
    EXPECT_FALSE(Seen<M3BushConnectorAppearEffect>());
}

TEST_F(Effects, PraiseWithAnotherWordEachTime) {
    const auto effect = Match3Pool().Spawn<AwesomeWordEffect>("AwesomeWordEffect", &Stage());
    // One round could differ by accident, so twenty are compared, each with the word that came
    // before it.
    for (int i = 0; i < 20; ++i) {
        const AwesomeWordType last = Reports().LastAwesomeWord();
        effect->Config(Reports(), {16, 9});
        EXPECT_NE(Reports().LastAwesomeWord(), last);
    }
    // Where there is only one word, it comes again.
    effect->awesomeWords = {};
    effect->awesomeWords.Ensure(AwesomeWordType::superb).text = "praise_superb";
    Reports().SetLastAwesomeWord(AwesomeWordType::superb);
    // The last word and the sole candidate are the same here. Ruling out the last word without
    // this exception would leave nothing to choose.
    effect->Config(Reports(), {16, 9});
    EXPECT_EQ(Reports().LastAwesomeWord(), AwesomeWordType::superb);
}

TEST_F(Effects, LetTheNextWordComeAfterASecond) {
    visualizer->CreateAwesomeWordEffect(0, {1, 1}, AwesomeWordType::superb);
    // The flag is up before a frame has run, so a second word asked for in the same moment can
    // already see it.
    EXPECT_TRUE(Reports().IsAwesomeWordActive());
    FrameLoop::RunFor(1.05);
    EXPECT_TRUE(Reports().IsAwesomeWordActive());
    FrameLoop::RunFor(0.2);
    EXPECT_FALSE(Reports().IsAwesomeWordActive());

    visualizer->CreateAwesomeWordEffect(5, {1, 1}, AwesomeWordType::superb);
    session->Restart();  // before the word has come
    EXPECT_FALSE(Reports().IsAwesomeWordActive());
    // The word was due after 5 seconds; running 6 shows that the restart has called it off and not
    // merely lowered the flag.
    FrameLoop::RunFor(6);
    EXPECT_FALSE(Seen<AwesomeWordEffect>());
}

TEST_F(Effects, ShineOnceForABonusFromBeforeTheLevel) {
    visualizer->ShowPreboosterSpawnEffect(*At(0, 0));
    session->Engine().mainFlow.StartMainFlow();
    FrameLoop::RunFor(0.1);
    EXPECT_TRUE(Seen<ShowPreboosterEffect>());
    FrameLoop::RunFor(1.5);
    EXPECT_FALSE(Seen<ShowPreboosterEffect>());
}

// A blow shows one shovel and darkens the screen once, however many lives of a box it takes.
TEST_F(Effects, ShowOneBlowForAllTheLivesThatItTakes) {
    // Counts what is out of the pool under a name. No frame runs in this test, so an effect too
    // many could not have gone back before the count.
    const auto count = [](std::string_view name) {
        return std::ranges::count_if(Match3Pool().HandedOut(),
                                     [name](const Object* object) { return object->Name() == name; });
    };
    // The delays differ by a hundredth of a second and still count as the same blow.
    for (const double delay : {0.7, 0.71, 0.72})
        visualizer->ShovelEffect(delay, *At(0, 0), engine::M3DamageType::ShovelHit);
    for (int life = 0; life < 3; ++life) visualizer->CreateEffectNamed("Booster_hammer", {});
    EXPECT_EQ(count("Screen Dark"), 1);
    EXPECT_EQ(count("Booster_hammer"), 1);
}

TEST_F(Effects, EndABreakWithItsCloud) {
    int ends = 0;
    const platform::Subscription onOver =
        M3DestroyView::On_DestroyAnimationFinished.Subscribe([&](M3DestroyView&) { ++ends; });
    // Built by hand instead of spawned: the view sits on the parent and the particles on a child,
    // so the end of the cloud has to travel up to the view.
    Object& breaking = Object::Make("Break", &Stage());
    breaking.Add<M3DestroyView>();
    Object& dust = Object::Make("Dust", &breaking);
    auto& cloud = dust.Add<stage::Particles>("leaves");
    dust.Add<M3DestroyParticleEffect>();
    cloud.Play();
    FrameLoop::RunFor(0.3);
    EXPECT_EQ(ends, 0);
    FrameLoop::RunFor(1);
    EXPECT_EQ(ends, 1);
}

TEST_F(Effects, EndTheBreakOfALightningWithoutAColour) {
    // Lightning normally breaks in a colour; with None the view must still appear and come to its
    // end.
    visualizer->CreateDestroyAnimationForElement(engine::M3ElementKind::Lightning, engine::M3Color::None, 1, {}, 10);
    EXPECT_TRUE(Seen<M3GenericDestroyView>());
    FrameLoop::RunFor(1.5);
    EXPECT_FALSE(Seen<M3GenericDestroyView>());
}

// Names keep the order in which the pool lists its objects, so a case with two names, such as Pool
// Break and Water Break, depends on that order too.
std::vector<std::string> Breaking() {
    std::vector<std::string> names;
    for (const Object* object : Match3Pool().HandedOut())
        if (object->Find<M3DestroyView>()) names.push_back(object->Name());
    return names;
}

TEST_F(Effects, ShowWhatWasHitBreakUpAsWhatItIs) {
    using engine::M3CellBlockerKind, engine::M3ElementBlockerKind, engine::M3ElementKind;
    // These three helpers return the hit instead of doing it, because the look has to be set
    // first. They capture by value, since kind and lives are gone by the time the hit runs.
    const auto piece = [this](M3ElementKind kind, int lives = 1) {
        return [=, this] { visualizer->CreateDestroyAnimationForElement(kind, engine::M3Color::None, lives, {}, 10); };
    };
    const auto cover = [this](M3CellBlockerKind kind, int lives) {
        return [=, this] { visualizer->AnimateDamageForCellBlocker(*CellAt(0, 0), kind, lives, {}); };
    };
    const auto held = [this](M3ElementBlockerKind kind, int lives) {
        return [=, this] { visualizer->AnimateDamageForElementBlocker(*At(0, 0), kind, lives, {}, {}); };
    };
    // A row is the hit, the names expected to break up and the look, which is 'B' unless given.
    // Lives are counted before the blow: in look 'A' snow with 2 gives Snow 2 Destroy and with 1
    // Snow 1 Destroy, while look 'B' gives Snow Break for both.
    const struct {
        std::function<void()> hit;
        std::vector<std::string> seen;
        char look = 'B';
    } cases[]{
        {piece(M3ElementKind::Box, 3), {"Wood Break"}},
        {piece(M3ElementKind::Granite, 2), {"Rock Break"}},
        {piece(M3ElementKind::Ground), {"Earth Break"}},
        {piece(M3ElementKind::GoldGround), {"Gold Earth Break"}},
        {piece(M3ElementKind::Bush), {"Leaves Break"}},
        {piece(M3ElementKind::Fireworks, 2), {"Fireworks Break"}},
        {piece(M3ElementKind::IceCube), {"Ice Break"}},
        {piece(M3ElementKind::HoneyPot), {"Honey Break"}},
        {piece(M3ElementKind::Cake), {"Cake Break"}},
        {piece(M3ElementKind::Jar), {"Glass Break"}},
        {piece(M3ElementKind::Pinata), {"Pinata Break"}},
        {piece(M3ElementKind::JewelryBox), {"Gold Break"}},
        {piece(M3ElementKind::BonusMatchAround), {"Pool Break", "Water Break"}},
        {piece(M3ElementKind::EvoBomb3), {"Bomb Break"}},
        {piece(M3ElementKind::Spring), {"Spring Break"}},
        {piece(M3ElementKind::Kite), {"Kite Break"}},
        {piece(M3ElementKind::Lightning), {"Lightning Break"}},
        {cover(M3CellBlockerKind::Snow, 2), {"Snow Break"}},
        {cover(M3CellBlockerKind::Snow, 1), {"Snow Break"}},
        {cover(M3CellBlockerKind::Honey, 1), {"Honey Break"}},
        {cover(M3CellBlockerKind::Slime, 1), {"Slime Break"}},
        {held(M3ElementBlockerKind::Chain, 2), {"Link Break"}},
        {held(M3ElementBlockerKind::Chain, 1), {"Chain Break"}},
        {held(M3ElementBlockerKind::Ice, 2), {"Ice Break"}},
        {held(M3ElementBlockerKind::Gold, 1), {"Gold Break"}},
        {held(M3ElementBlockerKind::Vine, 2), {}},  // nothing breaks before its last life
        {held(M3ElementBlockerKind::Vine, 1), {"Leaves Break"}},
        {piece(M3ElementKind::Box, 2), {"Box 2 Destroy"}, 'A'},
        {piece(M3ElementKind::Granite, 1), {"Granite B Destroy"}, 'A'},
        {piece(M3ElementKind::Ground), {"Ground Destroy"}, 'A'},
        {cover(M3CellBlockerKind::Snow, 2), {"Snow 2 Destroy"}, 'A'},
        {cover(M3CellBlockerKind::Snow, 1), {"Snow 1 Destroy"}, 'A'},
        {cover(M3CellBlockerKind::Honey, 1), {"Honey Destroy"}, 'A'},
        {cover(M3CellBlockerKind::Slime, 1), {"Slime Destroy"}, 'A'},
    };
    for (const auto& [hit, seen, look] : cases) {
        SetLook(look);
        hit();
        EXPECT_EQ(Breaking(), seen);
        // Lets the views end and go back; one still out would turn up among the names of the next
        // case.
        FrameLoop::RunFor(2);
    }
    // The last rows leave look 'A' on, so 'B' is put back for whatever runs next.
    SetLook('B');
}

// The kinds break together on one spot, so a single view that fails to end shows up in the last
// check.
TEST_F(Effects, BreakEveryKindAndLeaveNothingBehind) {
    for (const engine::M3ElementKind kind :
         {engine::M3ElementKind::Box, engine::M3ElementKind::Granite, engine::M3ElementKind::BonusMatchAround,
          engine::M3ElementKind::EvoBomb3, engine::M3ElementKind::Spring, engine::M3ElementKind::Trash,
          engine::M3ElementKind::Cake, engine::M3ElementKind::Jar, engine::M3ElementKind::Pinata})
        visualizer->CreateDestroyAnimationForElement(kind, engine::M3Color::None, 1, {}, 10);
    EXPECT_TRUE(Seen<M3DestroyView>());
    FrameLoop::RunFor(1.5);
    EXPECT_FALSE(Seen<M3DestroyView>());
}

TEST_F(Effects, DrawAWaveAsFarAsItsProgress) {
    Object& object = Object::Make("Line");
    auto& line = object.Add<stage::LineView>();
    auto& wave = object.Add<LineWaveAnimator>();
    wave.Target = {4, 0};
    wave.Segments = 4;
    wave.Resolution = 0.25;
    wave.Progress = 1;
    // The animator redraws the line during a frame, so changed fields show after the loop has run.
    FrameLoop::RunFor(0.05);
    ASSERT_EQ(line.Points().size(), 5U);
    EXPECT_NEAR(line.Points().back().x, 4, 1e-6);
    wave.Progress = 0.5;
    FrameLoop::RunFor(0.05);
    EXPECT_NEAR(line.Points().back().x, 2, 1e-6);
    wave.Resolution = 0.3;
    wave.Progress = 1;
    FrameLoop::RunFor(0.05);
    // Points lie at multiples of the resolution up to the progress: 0, 0.3, 0.6 and 0.9. The next
    // would be 1.2, so the line stops at 0.9 of 4, which is 3.6; with 0.25 it had five points and
    // reached 4.
    ASSERT_EQ(line.Points().size(), 4U);
    EXPECT_NEAR(line.Points().back().x, 3.6, 0.1);
}

}  // namespace
}  // namespace board_view
