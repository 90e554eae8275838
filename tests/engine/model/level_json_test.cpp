/*
 * Level texts go through the parser, an M3Level and the writer here and must come out letter for
 * letter, while texts that lack something must fail with a message that says where. SavedAgain
 * makes the round trip, and because its result is compared as text, the order of members and the
 * choice of what is left out are tested too. The refusals stop in the parser and reach no M3Level.
 * LevelText, TierText and UnusedTier wrap one tier into a whole level, since the parser wants all
 * three.
 */
#include "engine/model/level_json.h"

#include <gmock/gmock.h>

#include "engine/model/m3_level.h"
#include "level_text.h"

namespace engine {
namespace {

// Goes through M3Level and not just through the model, so a repair made by Config shows up twice:
// in the text and in haveUnsavedChanges, which must stay false for a text that is already in
// order.
std::string SavedAgain(const std::string& text) {
    M3Level level;
    level.Config(ParseRecord<M3LevelModel>(text), 0);
    EXPECT_FALSE(level.haveUnsavedChanges);
    return ToJson(level.ToModel());
}

// Members of all records of a level, written as the game writes them: loading and saving changes nothing.
TEST(LevelJson, ComesBackAsItWas) {
    // Members stand in the order the writer gives them, or the comparison fails. A piece in row 0
    // or column 0 has no "r" or "c", so the first one lies at (0, 0). The path in "hwa" begins at
    // the piece's own cell, (1, 0).
    const std::string pieces = R"({"k":2,"clr":4,"l":1,"rd":-1},)"
                               R"({"c":1,"k":23,"dstrclr":5,"l":2,"b":{"k":2,"l":1,"bk":5},"rd":-1},)"
                               R"({"c":2,"k":9,"l":1,"t":5,"rd":-1},)"
                               R"({"c":3,"k":60,"l":1,"rd":-1,"ih":true},)"
                               R"({"r":1,"k":34,"l":1,"rd":-1,"hwa":[{"r":1},{"r":1,"c":1},{"r":2,"c":1}]},)"
                               R"({"r":1,"c":2,"k":36,"l":1,"rd":-1,"dg":{"dga":[3,4]}},)"
                               R"({"r":1,"c":3,"k":38,"l":1,"rd":-1,"dg":{"dga":[]},"mtk":-1,"mtc":6,"mic":true},)"
                               R"({"r":2,"k":115,"clr":4,"l":1,"rid":3,"rta":12},)"
                               R"({"r":2,"c":2,"k":107,"l":4,"rd":-1,"mawf":[{"x":1},{"y":1},{"x":1,"y":1}]},)"
                               R"({"r":3,"k":106,"l":1,"rd":-1},)"
                               R"({"r":3,"c":1,"k":117,"l":3,"rd":-1,"bmawf":[{"x":-1}]})";
    // Fourteen of the sixteen cells of the 4 by 4 board. The pieces above, and the topaz of width
    // 2 at (1, 0), all lie on cells listed here.
    const std::string cells =
        R"({},{"c":1,"b":{"k":1,"l":2,"bk":1}},{"c":2,"db":{"k":3,"l":1,"dbk":1}},{"c":3,"s":true,"sl":2},)"
        R"({"r":1,"g":{"r":1,"w":2,"h":1}},{"r":1,"c":1},{"r":1,"c":2,"Gravity":0,"go":4},{"r":1,"c":3},)"
        R"({"r":2},{"r":2,"c":1},{"r":2,"c":2},{"r":2,"c":3},{"r":3,"e":true},{"r":3,"c":1})";
    const std::string board =
        R"("clr":[4,5,6],"cls":[)" + cells + R"(],"els":[)" + pieces +
        R"(],"hw":[{"r":1,"hw":true,"l":1}],"vw":[{"r":1,"c":2,"d":true,"l":2}],)"
        R"("cnv":[{"r":2,"cnvd":3,"dg":{"dga":[7,3]}}],"p":[{"c":1,"tr":3,"tc":1,"tend":4,"texd":7}],)"
        R"("SmartDropSettings":{"generation_at_start":true,"compliment_down":0.25},"kbsi":[{"r":3}]})";
    // Opens the object that the last brace of board closes, so tier members can be put between the
    // two.
    const std::string size = R"({"MaxRowCount":4,"MaxColumnCount":4,)";
    const std::string first =
        size +
        R"("trn":20,"m1c":7,"m2c":8,"m3c":9,"m1":30,"m2":31,"m3":32,"t1k":1,"t2k":2,"t3k":3,)"
        R"("s1k":71,"s2k":72,"s3k":73,"s1ik":4,"s2ik":5,"s3ik":6,"s1c":-1,"s2c":11,"s3c":12,"s1r":1,"s2r":2,"s3r":3,)"
        R"("ttrs1":{"tc":2,"tcl":4},"ttrs2":{"tc":3,"tcl":5},"ttrs3":{"tc":4,"tcl":6},"ttrs4":{"tc":5,"tcl":7},)"
        R"("ttrs5":{"tc":6,"tcl":8},)" +
        board;
    const std::string second =
        size + R"("tm":90,"m1":3,"t1k":33,"s1k":-1,"s2k":-1,"s3k":-1,"s1ik":-1,"s2ik":-1,"s3ik":-1,)" + board;
    // Lists are written even when they are empty, and these six members are written with their -1,
    // so an unused tier does not shrink to {}.
    const std::string unused = R"({"s1k":-1,"s2k":-1,"s3k":-1,"s1ik":-1,"s2ik":-1,"s3ik":-1,)"
                               R"("clr":[],"cls":[],"els":[],"hw":[],"vw":[],"cnv":[],"p":[],"kbsi":[]})";
    // The umlaut in the name checks that text beyond ASCII is written as it was read, not as an
    // escape.
    const auto level = [](const std::string& ft, const std::string& st, const std::string& tt) {
        return R"({"id":12,"lih":true,"level_version":"0.1","level_name":"Käse","ft":)" + ft + ",\"st\":" + st +
               ",\"tt\":" + tt + "}";
    };
    // The two orders put both filled tiers through "ft" and the empty one through "st" and "tt".
    for (const std::string& text : {level(first, second, unused), level(second, unused, first)})
        EXPECT_EQ(SavedAgain(text), text);
}

// The reader refuses a piece without "k", so the writer has to write the kind even when it is the
// default one.
TEST(LevelJson, KeepsAPieceOfNoKindReadable) {
    M3LevelModel model;
    model.FirstTier.Elements.emplace_back(M3ElementModel());
    EXPECT_EQ(ParseRecord<M3LevelModel>(ToJson(model)), model);
}

// The message begins with the path to the object at fault, such as ft.els[1] for the second piece.
// A null counts as missing, and which members a piece needs depends on its kind: 34 needs "hwa",
// 107 needs "mawf".
TEST(LevelJson, RefusesALevelWithoutWhatItNeeds) {
    const auto with = [](const std::string& piece) { return LevelText(TierText("", piece)); };
    for (const auto& [text, problem] : std::vector<std::pair<std::string, std::string>>{
             {"", "not a JSON document"},
             {R"({"ft":{},"st":{}})", "ft: \"clr\" is missing"},
             {R"({"ft":)" + UnusedTier + R"(,"st":)" + UnusedTier + "}", "the document: \"tt\" is missing"},
             {LevelText(R"({"clr":[],"cls":[],"els":[],"hw":[],"vw":[]})"), "ft: \"p\" is missing"},
             {LevelText(R"({"clr":[],"cls":null,"els":[],"hw":[],"vw":[],"p":[]})"), "ft: \"cls\" is missing"},
             {with(R"({"l":1})"), "ft.els[0]: \"k\" is missing"},
             {with(R"({"k":2},{"k":34})"), "ft.els[1]: \"hwa\" is missing"},
             {with(R"({"k":36})"), "ft.els[0]: \"dg\" is missing"},
             {with(R"({"k":38,"dg":{}})"), "ft.els[0].dg: \"dga\" is missing"},
             {with(R"({"k":107})"), "ft.els[0]: \"mawf\" is missing"},
             {with(R"({"k":117})"), "ft.els[0]: \"bmawf\" is missing"},
             {with(R"({"k":2,"r":"one"})"), "ft.els[0].r: a whole number is expected"},
         }) {
        try {
            ParseRecord<M3LevelModel>(text);
            // Reached only when nothing was thrown. An exception of another type is not caught
            // here and fails the test too.
            ADD_FAILURE() << text << " was read";
        } catch (const platform::JsonError& error) {
            EXPECT_THAT(error.what(), testing::StartsWith(problem));
        }
    }
}

TEST(LevelJson, ReadsTheSmallerDocuments) {
    // Members with their default value are left out, which leaves nothing of this record.
    EXPECT_EQ(ToJson(UserConfigRootModel()), "{}");
    EXPECT_EQ(ParseRecord<IndexRootModel>(ToJson(IndexRootModel{41})).LevelsUdid, 41);
    const auto levels = ParseRecord<MatchLevelsModel>(R"({"puzzle":[)" + LevelText(UnusedTier) + "]}");
    EXPECT_EQ(levels.Puzzle.at(0).Udid, 7);
    const auto booster = ParseRecord<M3BoosterDataModel>(
        R"({"name":"Shovel","charge":"time","chargeTargets":[{"type":"t","kind":20,"value":3}],"price":9})");
    EXPECT_EQ(booster.ChargeTargets.at(0).Kind, M3ElementKind::Box);
}

}  // namespace
}  // namespace engine
