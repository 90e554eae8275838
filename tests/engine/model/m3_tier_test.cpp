/*
 * Tiers are written as JSON, parsed, given to M3Tier::Config and then asked what became of them:
 * what was left out, brought up to date, counted or linked. ToModel gives the tier as it would be
 * saved, and mustBeResaved tells whether loading changed something that the file should take over.
 * The last test does the same for a whole M3Level, with its last saved version.
 */
#include "engine/model/m3_tier.h"

#include <gmock/gmock.h>

#include "engine/model/m3_level.h"
#include "level_text.h"
#include "platform/log.h"

namespace engine {
namespace {

using testing::HasSubstr;

// A tier is parsed as the first one of a whole level, so a text that lacks a required member
// throws here, before Config sees it.
M3TierModel Parsed(const std::string& tier) { return ParseRecord<M3LevelModel>(LevelText(tier)).FirstTier; }

// Collects the warnings logged while it lives, one per line, so it has to be made before the call
// that is to be watched.
class WarningLines {
public:
    std::string text;

private:
    // Declared after text on purpose: members are destroyed in reverse order, so the handler is
    // gone before the string it appends to. It holds this, so the object must stay where it was
    // made.
    platform::Subscription listening = platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
        if (line.level == platform::LogLevel::Warning) text += line.text + "\n";
    });
};

TEST(M3Tier, LeavesOutWhatNoBoardCanHold) {
    // A cell in the middle, so that the board has a place while the fault lies in the pieces or
    // the other members.
    const std::string square = R"({"r":1,"c":1})";
    struct Case {
        std::string cells, pieces, more, warning;
    };
    // One fault a row, on a board with rows and columns 0 to 3. The topaz in row 3 with height 2
    // would need row 4, so it reaches over the edge. 2147483647 is the largest int, and adding
    // even 1 to it would overflow.
    for (const auto& [cells, pieces, more, warning] : std::vector<Case>{
             {R"({"r":4})", "", "", "cell off the board at (4, 0)"},
             {R"({"c":-1})", "", "", "cell off the board at (0, -1)"},
             {R"({"r":3,"g":{"r":3,"w":1,"h":2}})", "", "", "topaz that reaches over the edge"},
             {R"({"g":{"w":2147483647,"h":1}})", "", "", "topaz that reaches over the edge"},
             {R"({"Gravity":8})", "", "", "cell whose gravity has no direction"},
             {R"({"b":{"bk":9,"l":1}})", "", "", "blocker of an unknown kind"},
             {square, R"({"r":-1,"k":2})", "", "piece off the board"},
             {square, R"({"k":72})", "", "piece of an unknown kind"},
             {square, R"({"k":2,"clr":13})", "", "piece of an unknown kind, colour"},
             {square, R"({"k":34,"hwa":[]})", "", "heart without a path"},
             {square, R"({"k":34,"hwa":[{},{"r":9}]})", "", "heart whose path leaves the board"},
             {square, R"({"k":107,"mawf":[{"x":2147483647,"y":1}]})", "", "piece that reaches over the edge"},
             {square, R"({"k":2,"l":2147483647})", "", "2147483647 of something"},
             {square, "", R"("trn":-5,)", "-5 of something"},
             {square, "", R"("s1c":-2,)", "-2 of something; 0 are enough"},
             {square, "", R"("cnv":[{"r":7,"dg":{"dga":[]}}],)", "belt tile off the board"},
             {square, "", R"("kbsi":[{"r":7}],)", "mark off the board"},
         }) {
        const WarningLines warnings;
        M3Tier tier;
        tier.Config(Parsed(TierText(cells, pieces, more)));
        EXPECT_THAT(warnings.text, HasSubstr(warning));
        EXPECT_TRUE(tier.mustBeResaved);
        // A repair has to last: loading the repaired model again must find nothing to mend and
        // give the same model. The same tier is used, so Config must also clear what the first
        // load left.
        const M3TierModel repaired = tier.ToModel();
        tier.Config(repaired);
        EXPECT_FALSE(tier.mustBeResaved) << warning;
        EXPECT_EQ(tier.ToModel(), repaired);
    }
}

TEST(M3Tier, RefusesASizeThatIsNoBoard) {
    for (const int size : {0, -1, 65, 2147483647}) {
        // Only the column count is bad; the row count keeps its default.
        M3TierModel model;
        model.MaxColumnCount = size;
        EXPECT_ANY_THROW(M3Tier().Config(model)) << size;
    }
}

TEST(M3Tier, BringsOldFilesUpToDate) {
    struct Case {
        std::string more;
        M3TaskHolder task;
        M3SpawnHolder spawner;
    };
    // A goal with a colour but no kind becomes MarbleOne, here with colour number 4, which is
    // Marble3, and 20 to collect. A count with neither becomes an empty goal. "ssc" and "ssr"
    // become the last two numbers of a Souvenir spawner.
    for (const auto& [more, task, spawner] : std::vector<Case>{
             {R"("m1c":4,"m1":20,)", {M3TaskKind::MarbleOne, M3Color::Marble3, 20}, {}},
             {R"("m1":5,)", {}, {}},
             {R"("ssc":5,"ssr":3,)", {}, {M3SpawnKind::Souvenir, M3SpawnKind::None, 5, 3}},
         }) {
        M3Tier tier;
        tier.Config(Parsed(TierText("{}", "", more)));
        EXPECT_EQ(tier.task1, task);
        EXPECT_EQ(tier.spawner1, spawner);
        EXPECT_TRUE(tier.mustBeResaved) << more;
    }
    M3Tier tier;
    // The first cell has "sa" without "sl" and gets level 1, the second keeps its 3. Neither this
    // nor the dropped goal asks for a new save, unlike the old members above.
    tier.Config(Parsed(TierText(R"({"sa":true},{"c":1,"sa":true,"sl":3})", "", R"("t1k":34,"m1c":4,"m1":20,)")));
    EXPECT_TRUE(tier.task1.IsDummy());  // boxes have no colour
    EXPECT_EQ(tier.cells.At({0, 0})->spawnerLevel, 1);
    EXPECT_EQ(tier.cells.At({0, 1})->spawnerLevel, 3);
    EXPECT_FALSE(tier.mustBeResaved);
}

TEST(M3Tier, CountsWhatTheBoardAsksFor) {
    M3Tier tier;
    // The last piece stands at (3, 0), where the tier below has no cell, so it is not counted.
    const std::string ground = R"({"k":23,"l":1},{"c":1,"k":23,"l":1},{"c":2,"k":5,"l":1},{"r":3,"k":5,"l":1})";
    // Goals that the board itself decides take their target from it: the 9 in the file gives way
    // to the 2 pieces of kind 23, and the second goal finds nothing and gets 0. What else is on
    // the board becomes autoTasks, one Souvenir and one Snow.
    tier.Config(Parsed(TierText(R"({},{"c":1,"b":{"bk":1,"l":1}},{"c":2})", ground, R"("t1k":38,"m1":9,"t2k":36,)")));
    EXPECT_EQ(tier.task1.target, 2);
    EXPECT_EQ(tier.task2.target, 0);
    EXPECT_THAT(tier.autoTasks, testing::ElementsAre(M3TaskHolder{M3TaskKind::Souvenir, M3Color::None, 1},
                                                     M3TaskHolder{M3TaskKind::Snow, M3Color::None, 1}));
    EXPECT_ANY_THROW(tier.Config(Parsed(TierText("{}", "", R"("t1k":70,)"))));  // no goal of a tier
}

TEST(M3Tier, LinksTopazesHeartsAndPortals) {
    M3Tier tier;
    tier.Config(Parsed(
        R"({"MaxRowCount":4,"MaxColumnCount":4,"clr":[],"cls":[{"g":{"w":2,"h":2}},{"c":1},{"r":1},{"r":3,"c":3}],)"
        R"("els":[{"k":34,"l":1,"hwa":[{},{"r":1}]},{"r":3,"c":3,"k":35}],"hw":[],"vw":[],)"
        R"("p":[{"c":1,"tr":3,"tc":3,"tend":4},{"tr":2,"tc":2},{"tr":99}]})"));
    // The topaz of 2 by 2 is shared by pointer among the cells it covers; (1, 1) has no cell and
    // is passed over.
    const M3Cell& anchor = *tier.cells.At({0, 0});
    EXPECT_EQ(tier.cells.At({1, 0})->topaz, anchor.topaz);
    EXPECT_EQ(tier.cells.At({0, 1})->topaz, anchor.topaz);
    // A copied anchor brings its topaz along, while a copy of another covered cell has none, so a
    // topaz does not multiply with its cells.
    EXPECT_EQ(M3Cell(anchor).topaz->width, 2);
    EXPECT_EQ(M3Cell(*tier.cells.At({0, 1})).topaz, nullptr);

    const auto& heart = dynamic_cast<const M3HeartsElem&>(*tier.elements.At({0, 0}));
    // The file names one heart; its other half is put at the end of the path, (1, 0), and ToModel
    // does not write it as a piece of its own.
    EXPECT_EQ(tier.elements.At({1, 0}), heart.PairedHeart());
    EXPECT_EQ(tier.elements.At({3, 3}), nullptr);  // a half alone

    // Of three portals one is left, from (0, 1) to (3, 3). The second leads to (2, 2), which has
    // no cell, and the third to row 99.
    const M3Portal& entrance = *tier.cells.At({0, 1})->portalEnter;
    EXPECT_EQ(entrance.pair, tier.cells.At({3, 3})->portalExit);
    EXPECT_EQ(entrance.pair->pair, &entrance);
    EXPECT_EQ(anchor.portalEnter, nullptr);
    EXPECT_EQ(tier.ToModel().Portals.size(), 1U);
    EXPECT_EQ(tier.ToModel().Elements.size(), 1U);
}

TEST(M3Tier, ResizesAndKnowsItsUsedPart) {
    M3Tier tier;
    tier.Create(8, 8);
    // With no cells the start lies behind the end, so a loop from one to the other does not run.
    EXPECT_EQ(tier.StartRow(), 8);
    EXPECT_EQ(tier.EndRow(), -1);
    for (const Position at : {Position{2, 3}, Position{5, 7}, Position{7, 1}})
        tier.cells.Set(at, &tier.Make<M3Cell>(at.Row, at.Column));
    // Six rows and nine columns: the cell in row 7 falls away, and with it column 1, so the used
    // part is rows 2 to 5 and columns 3 to 7.
    tier.Resize(6, 9);
    EXPECT_EQ(tier.cells.At({5, 7})->row, 5);
    EXPECT_EQ(tier.cells.At({7, 1}), nullptr);
    EXPECT_EQ((std::array{tier.StartRow(), tier.EndRow(), tier.StartCol(), tier.EndCol()}), (std::array{2, 5, 3, 7}));
    // Row 6 is the first one off the board now, and even a null may not be set there.
    EXPECT_THROW(tier.cells.Set({6, 0}, nullptr), std::logic_error);
}

TEST(M3Level, KnowsWhetherItCanBePlayedAndHasChanged) {
    const auto load = [](const std::string& text) {
        M3Level level;
        level.Config(ParseRecord<M3LevelModel>(text), 3);
        return level;
    };
    EXPECT_NO_THROW(load(LevelText(TierText("{}", ""))).RequirePlayable());
    EXPECT_ANY_THROW(load(LevelText(UnusedTier)).RequirePlayable());
    EXPECT_ANY_THROW(load(LevelText(R"({"clr":[],"cls":[{}],"els":[],"hw":[],"vw":[],"p":[]})")).RequirePlayable());

    // Without a version in the text the level gets one, which counts as an unsaved change.
    M3Level level = load(R"({"ft":)" + UnusedTier + ",\"st\":" + UnusedTier + ",\"tt\":" + UnusedTier + "}");
    EXPECT_EQ(level.version, "0.0.0.1");
    EXPECT_TRUE(level.haveUnsavedChanges);
    level.CommitLastSavedVersion(level.ToModel());
    level.levelName = "changed";
    // Brings back the committed model, so the new name is lost. The index 3 given by load does not
    // come back: it is -1 afterwards.
    level.RevertLastSavedVersion();
    EXPECT_EQ(level.levelName, "");
    EXPECT_FALSE(level.haveUnsavedChanges);
    EXPECT_EQ(level.levelIndex, -1);
}

}  // namespace
}  // namespace engine
