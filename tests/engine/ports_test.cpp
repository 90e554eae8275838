/*
 * Checks what the engine's presentation interfaces promise to the classes that implement them.
 * Small recording classes take the calls: a picture class put together from separate parts, a
 * speaker and a lightning icon. The first two tests call the base class directly, while the last
 * goes through the view reports of a running board and a restart.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/board/view_reports.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {
namespace {

class Falls : public virtual MotionVisuals {
public:
    void AnimateFalling(M3Element&, double, bool) override { ++seen; }
    int seen = 0;
};

class Bonuses : public virtual BonusVisuals {
public:
    double GetKiteFlyDuration(bool) const override { return 7; }
};

// Falls and Bonuses inherit their interfaces virtually, so their overrides also answer calls made
// through MatchVisualizerBase, with no forwarding here.
class Pictures : public MatchVisualizerBase, public Falls, public Bonuses {};

TEST(Ports, APresentationIsTheSumOfAClassForEachSubject) {
    Pictures pictures;
    MatchVisualizerBase& asked = pictures;
    M3Element piece;
    asked.AnimateFalling(piece, 0, false);
    EXPECT_EQ(pictures.seen, 1);
    EXPECT_EQ(asked.GetKiteFlyDuration(false), 7);
}

class Speaker : public SoundManagerBase {
public:
    std::vector<std::string> asked;
    std::vector<std::string> heard;

protected:
    void OnCalled(std::string_view operation) const override {
        // The hook is const, so recording needs the cast; it is allowed because the test's Speaker
        // is not a const object.
        const_cast<Speaker*>(this)->asked.emplace_back(operation);
    }
    void Play(std::string_view clip, const BoardSound&) override { heard.emplace_back(clip); }
};

TEST(Ports, ASoundThatTheGameKeepsSilentGoesNoFurther) {
    Speaker speaker;
    speaker.PlaySound("bounce", {.randomPitch = true, .isHeard = false});
    speaker.PlaySound("boom", {.delay = 1});
    // Both calls reach the hook, the delayed one under a name of its own, but isHeard = false
    // keeps "bounce" from Play.
    EXPECT_EQ(speaker.asked, (std::vector<std::string>{"PlaySound", "PlaySoundWithDelay"}));
    EXPECT_EQ(speaker.heard, std::vector<std::string>{"boom"});
}

class Icon : public LightingLine {
public:
    bool IsHorizontal() const override { return true; }
    void ChangeSortingLayer(std::string_view) override {}
    void HideBonus() override { isHidden = true; }
    bool isHidden = false;
};

TEST(Ports, IconsThatALightningLeavesAreHiddenWhenReplacedOrLeftOver) {
    TestBoard board({"R B"});
    ViewReports& reports = board.Engine().viewReports;
    const auto first = std::make_shared<Icon>();
    const auto second = std::make_shared<Icon>();
    const auto used = std::make_shared<Icon>();
    reports.AddLightingBonus(*board.At(0, 0), first);
    reports.AddLightingBonus(*board.At(0, 0), second);
    reports.AddLightingBonus(*board.At(0, 1), used);
    EXPECT_TRUE(first->isHidden);
    EXPECT_FALSE(second->isHidden);
    // Taking an icon ends the reports' hold on it, so the restart below hides second and leaves
    // used alone.
    EXPECT_EQ(reports.TakeLightingBonus(*board.At(0, 1)), used);
    board.Session().Restart();
    EXPECT_TRUE(second->isHidden);
    EXPECT_FALSE(used->isHidden);  // whoever took it hides it
}

}  // namespace
}  // namespace engine
