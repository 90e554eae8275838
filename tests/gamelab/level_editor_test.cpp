/*
 * Works the level editor as a designer would, with presses, keys and strokes over cells, and then
 * compares the level files on disk with what was drawn. The helpers open the editor, search,
 * create and save, and each waits for the load and save panel to leave before the next step.
 * LevelFile reads the stored result, while TextOf and Sees read the screen. Some tests also reach
 * into the scene's objects, or play the level and come back.
 */
#include <fstream>

#include "lab_test.h"
#include "meta/level/match_game_start.h"
#include "platform/shared_settings.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/stage/right_button.h"
#include "tools/editor/constructor_module.h"
#include "tools/editor/level_constructor.h"

namespace gamelab {
namespace {

class LevelEditorTest : public LabTest {
protected:
    // The options are read when the game is built, so this has to be set before OpenEditor starts
    // it.
    LevelEditorTest() { options.isEditor = true; }

    void OpenEditor() {
        StartGame();
        // Gives the panel a moment to open, as it would otherwise count as gone before it has
        // come.
        Do("wait 0.2");
        Do("gone saveLoadPanel 30");
    }
    void Search(const std::string& name) {
        Do("press searchIF");
        // Empties what an earlier search left in the field, up to 30 letters.
        for (int letter = 0; letter < 30; ++letter) Do("key Backspace");
        Do("type \"" + name + "\"");
        Do("key Return");
    }
    void CreateLevel(const std::string& name) {
        Do("press \"New Level\"");
        Do("type \"" + name + "\"");
        Do("press Create");
        Do("wait 0.2");
        Do("gone saveLoadPanel 10");
        // Levels made by this helper are stored with 64 entries in cls, which several tests below
        // count on.
        Do("key R");
    }
    void Save() {
        Do("key Ctrl+S");
        // Without this pause the wait for the panel could end before saving has begun, and
        // LevelFile would read the old file.
        Do("wait 0.1");
        Do("gone saveLoadPanel 10");
    }
    // What the first text with this name says; when `text` is given, the first that says just that.
    std::string TextOf(const std::string& name, const std::string& text = {}) {
        const Json screen = Do("screen");
        for (const Json& window : screen["windows"])
            for (const Json& shown : window["texts"])
                if (shown["name"].get<std::string>() == name &&
                    (text.empty() || shown["text"].get<std::string>() == text))
                    return shown["text"];
        // No such text gives an empty string, which a caller cannot tell from a text that is shown
        // empty.
        return {};
    }
    // The name must belong to an existing root object, because the result of the search is
    // dereferenced unchecked.
    static platform::Object& Root(const std::string& name) {
        return **std::ranges::find(platform::Object::Roots(), name, &platform::Object::Name);
    }
    // Reads the disk anew on each call, so it tells what was really saved and not what the editor
    // holds.
    Json LevelFile(const std::string& name) const {
        std::ifstream file(options.data / "LocalServer/Constructor/Levels" / (name + ".json"));
        return Json::parse(file);
    }
};

TEST_F(LevelEditorTest, DrawsALevelThatPlaysAtOnceAndStays) {
    OpenEditor();
    CreateLevel("By hand");
    // These three are stored in clr as 3, 4 and 5, one more than the number in each name.
    for (const char* marble : {"Marble2", "Marble3", "Marble4"}) Do(std::string("right ") + marble);
    Do("press Conveyor");
    // The stroke ends where it began and runs round a square of three by three cells. Its border
    // has 8 cells, which are the 8 entries expected in cnv.
    Do("draw 1,1 1,3 3,3 3,1 1,1");
    Do("press Heart");
    Do("draw 5,0 5,4 7,4");
    Do("press Portal");
    Do("draw 2,7");
    Do("draw 6,7");
    Do("press DestroyableWall");
    Do("wheel 0,0 1");
    Do("draw 4,2,top 4,3,top");
    Do("press Marble4");
    // Drawn and erased again, so that els must hold one entry in the end and not two.
    Do("draw 0,0");
    Do("erase 0,0");
    Do("press marble1ColorItem");
    Do("press \"pick Marble4\"");
    // Undone and redone: the colour that was picked has to be back, and m1c is stored as 5, the
    // same number that Marble4 has in clr.
    Do("key Ctrl+Z");
    Do("key Ctrl+Shift+Z");
    Do("press marble1IF");
    Do("key Backspace");
    Do("type 12");
    Do("key Return");
    Do("press turnIF");
    Do("key Backspace");
    Do("type 20");
    Do("key Return");
    Save();

    const Json tier = LevelFile("By hand")["ft"];
    EXPECT_EQ(tier["clr"], Json({3, 4, 5}));
    EXPECT_EQ(tier["cnv"].size(), 8U) << tier;
    EXPECT_EQ(tier["els"].size(), 1U);
    EXPECT_EQ(tier["hw"].size(), 2U);
    EXPECT_EQ(tier["p"].size(), 1U);
    EXPECT_EQ(tier["trn"], 20);
    EXPECT_EQ(tier["m1"], 12);
    EXPECT_EQ(tier["m1c"], 5);

    Do("key Space");
    Do("wait 3");
    EXPECT_EQ(Do("screen")["scene"], "Match");
    // The 20 typed into the turn field is stored as trn and is also the number of moves the board
    // starts with.
    EXPECT_EQ(Do("board")["moves"], 20);
    Do("best");
    Do("wait 3");
    EXPECT_EQ(Do("board")["made"], 1);
    meta::MatchGameStart::Instance()->Restart();
    Do("wait 5");
    EXPECT_EQ(Do("board")["made"], 0);
    Do("key Escape");
    Do("wait 0.5");
    EXPECT_EQ(Do("screen")["scene"], "Constructor");

    // From here on the level is loaded by a new game and saved again without a change. The file
    // must stay equal, so nothing may be lost or added on the way in and out.
    const Json saved = LevelFile("By hand");
    OpenEditor();
    Search("By hand");
    Do("twice \"By hand\"");
    Do("wait 0.2");
    Do("key Ctrl+Shift+S");
    Do("wait 0.1");
    Do("gone saveLoadPanel 30");
    EXPECT_EQ(LevelFile("By hand"), saved);
    EXPECT_EQ(Do("errors"), Json::array());
}

TEST_F(LevelEditorTest, TellsTheSceneWhenALevelIsTriedAndOpensOneByItsName) {
    // Writes down each switch between the two screens, so the test can check that they come once
    // each and in the right order.
    struct Diary : tools::ConstructorModuleBehaviour {
        void OnSwitchingToMatchScreen() override { lines.emplace_back("match"); }
        void OnSwitchingToConstructorScreen() override { lines.emplace_back("constructor"); }
        std::vector<std::string> lines;
    };
    OpenEditor();
    auto& diary = Root("Constructor").Add<Diary>();
    auto& constructor = *Root("Constructor Screen").Find<tools::LevelConstructor>();
    engine::M3Level wanted;
    // No level has this name. Asking for it must do no harm and log nothing, since the list of
    // errors at the end has room for the aspect ratio only.
    wanted.levelName = "Nobody's";
    constructor.OpenLevelWithHash(wanted.NameHash());
    wanted.levelName = "Good morning";
    constructor.OpenLevelWithHash(wanted.NameHash());

    auto& config = platform::Settings<tools::ConstructorConfig>();
    // A height of 0 gives no usable ratio. The level must still start, with one error in the log.
    config = {.CustomMatchScreenAspect = true, .MatchScreenAspect = {9, 0}};
    Do("key Space");
    Do("wait 3");
    EXPECT_EQ(Do("screen")["scene"], "Match");
    Do("key Escape");
    Do("wait 0.5");
    // These settings were changed in place through a reference, so they get their defaults back.
    config = {};
    EXPECT_THAT(diary.lines, testing::ElementsAre("match", "constructor"));
    EXPECT_EQ(Do("errors"), Json::array({{{"level", "error"}, {"text", "Invalid custom aspect ratio."}}}));
}

TEST_F(LevelEditorTest, AsksBeforeItForgetsAndTakesNothingForSavedThatIsNot) {
    OpenEditor();
    Search("Good morning");
    Do("twice \"Good morning\"");
    Do("wait 0.2");
    const Json before = LevelFile("Good morning");
    Do("press Conveyor");
    Do("draw 2,2 2,3 2,4");
    Do("key Ctrl+S");
    EXPECT_TRUE(Sees("errorInfoText"));  // a belt that leads nowhere
    Do("press \"Close Error\"");
    EXPECT_EQ(LevelFile("Good morning"), before);
    // Changing to the other board is refused for the same open belt that has just kept the level
    // from being saved.
    Do("press secondTierToggle");
    EXPECT_TRUE(Sees("errorInfoText"));
    Do("press \"Close Error\"");
    // The call does more than answer: when something is unsaved, the panel with the question is
    // seen shortly afterwards.
    EXPECT_TRUE(game->Editor()->AsksBeforeItCloses());
    Do("wait 0.1");
    EXPECT_TRUE(Sees("levelUnsavedPanel"));
    Do("press Cancel");
    Search("Cold feet");
    Do("twice \"Cold feet\"");
    Do("wait 0.1");
    EXPECT_TRUE(Sees("levelUnsavedPanel"));
    // Escape answers the question with neither yes nor no, so the drawn belt stays and the next
    // attempt to open a level asks again.
    Do("key Escape");
    EXPECT_FALSE(Sees("levelUnsavedPanel"));
    Do("twice \"Cold feet\"");
    Do("wait 0.1");
    Do("press No");
    Do("wait 0.3");
    EXPECT_FALSE(game->Editor()->AsksBeforeItCloses());
    // After No the belt is forgotten. Even a save with Ctrl+Shift+S must not bring it into the
    // file.
    Do("key Ctrl+Shift+S");
    Do("wait 0.1");
    Do("gone saveLoadPanel 30");
    EXPECT_EQ(LevelFile("Good morning"), before);
}

TEST_F(LevelEditorTest, TakesBackOnlyWhatWasDrawnOnTheSameBoard) {
    OpenEditor();
    CreateLevel("First");
    Do("press Box");
    Do("draw 2,2");
    Do("press secondTierToggle");
    // The box was drawn on the first board, so undoing on the second must leave it alone. The undo
    // after going back is the one that takes it away.
    Do("key Ctrl+Z");
    Do("press firstTierToggle");
    Do("key Ctrl+Z");
    Save();
    EXPECT_EQ(LevelFile("First")["ft"]["cls"].size(), 64U) << "only the box is gone";
    Search("Good morning");
    Do("twice \"Good morning\"");
    Do("wait 0.2");
    // The steps of the level before must not be undone in this one, which would make it count as
    // changed.
    Do("key Ctrl+Z");
    EXPECT_FALSE(game->Editor()->AsksBeforeItCloses());
}

TEST_F(LevelEditorTest, StaysWithALevelThatTheDiskRefuses) {
    OpenEditor();
    CreateLevel("Refused");
    const auto file = options.data / "LocalServer/Constructor/Levels/Refused.json";
    // A folder with something in it takes the place of the file, so the level cannot be written
    // there. After Yes the save fails, and the editor has to go on treating the level as unsaved.
    std::filesystem::remove(file);
    std::filesystem::create_directories(file / "in the way");
    Search("Good morning");
    Do("twice \"Good morning\"");
    Do("wait 0.2");
    Do("press Yes");
    Do("wait 0.2");
    Do("gone saveLoadPanel 10");
    EXPECT_TRUE(game->Editor()->AsksBeforeItCloses());
}

TEST_F(LevelEditorTest, ShowsANewLevelWhateverWasSearchedAndSavesATurnedBelt) {
    OpenEditor();
    // Leaves a filter on the list that matches no level. The one created next must be visible all
    // the same.
    Search("nothing is called so");
    CreateLevel("Ring");
    EXPECT_TRUE(Sees("Ring"));
    Do("press Conveyor");
    Do("draw 1,1 1,2 2,2 2,1 1,1");
    Save();
    const Json before = LevelFile("Ring");
    // Leads the belt out of its ring at 1,1. The file has to change and no error may be logged.
    Do("draw 1,1 0,1");
    Save();
    EXPECT_NE(LevelFile("Ring"), before);
    EXPECT_EQ(Do("errors"), Json::array());
}

TEST_F(LevelEditorTest, SaysWhatABoardLacksBeforeItIsTried) {
    OpenEditor();
    CreateLevel("Bare");
    // Tries the level and expects to stay in the editor with a message that contains the given
    // words. The message is closed again, so the next call can follow at once.
    const auto isRefusedFor = [this](const std::string& lack) {
        Do("key Space");
        Do("wait 0.1");
        EXPECT_EQ(Do("screen")["scene"], "Constructor");
        EXPECT_THAT(TextOf("errorInfoText"), testing::HasSubstr(lack));
        Do("press \"Close Error\"");
    };
    // The checks come one after another: each lack is mended before the next call, which then
    // meets the next message.
    isRefusedFor("no marbles");
    for (const char* marble : {"Marble2", "Marble3", "Marble4"}) Do(std::string("right ") + marble);
    isRefusedFor("asks for nothing");
    Do("press marble1ColorItem");
    Do("press \"pick Bush\"");
    isRefusedFor("won at once");
    Do("press Portal");
    Do("draw 3,3");
    isRefusedFor("no way out");
    Do("key Escape");
    // Leaves the second board empty and puts something on the third, a gap that is refused.
    for (const char* key : {"Tab", "Tab", "R"}) Do(std::string("key ") + key);
    Do("press firstTierToggle");
    isRefusedFor("Board 2 has no squares");  // the third would never be played
    EXPECT_EQ(TextOf("levelNameText"), "Bare-2");
    Do("press thirdTierToggle");
    // Takes back what was done on the third board, so the empty second one no longer stands in the
    // way when the level is tried at the end.
    Do("key Ctrl+Z");
    Do("press firstTierToggle");
    Do("press Snow");
    Do("draw 4,4");
    EXPECT_THAT(TextOf("Help"), testing::Not(testing::HasSubstr("Not here")));  // it has just worked
    // The snow is there already, so the same stroke now has no effect and the help line says so.
    Do("draw 4,4");
    EXPECT_THAT(TextOf("Help"), testing::HasSubstr("Not here"));

    // Several texts may share this name, so the wanted words are given as well; otherwise the
    // first of them would be returned.
    EXPECT_EQ(TextOf("Text", "endless"), "endless");  // no limit of moves
    Do("key Space");
    Do("wait 3");
    EXPECT_EQ(Do("screen")["scene"], "Match");
    EXPECT_TRUE(Sees("Way Back"));
    Do("key Escape");
    Do("wait 0.5");
    EXPECT_FALSE(Sees("Way Back"));
}

TEST_F(LevelEditorTest, AsksBeforeItDeletes) {
    OpenEditor();
    CreateLevel("Stays");
    Do("press \"Stays delete\"");
    Do("key Escape");
    EXPECT_TRUE(Sees("Stays"));
    Do("press \"Stays delete\"");
    Do("press Delete");
    Do("wait 0.1");
    EXPECT_FALSE(Sees("Stays"));
    // Deleting moves the file into a folder of its own, from which it could be fetched back.
    EXPECT_TRUE(std::filesystem::exists(options.data / "LocalServer/Constructor/Levels/Deleted/Stays.json"));
}

TEST_F(LevelEditorTest, OffersAGoalAgainThatWasLostByAStrayClick) {
    OpenEditor();
    Search("Good morning");
    Do("twice \"Good morning\"");
    // Ice takes the place of the goal that the level came with. Box must still be on offer
    // afterwards, although the board no longer asks for it.
    Do("press marble3ColorItem");
    Do("press \"pick Ice\"");
    Do("press marble3ColorItem");
    Do("press \"pick Box\"");  // which the editor shows where a board has no third goal
    Do("press marble3IF");
    Do("type 7");
    Do("key Return");
    Save();
    EXPECT_EQ(LevelFile("Good morning")["ft"]["t3k"], static_cast<int>(engine::M3TaskKind::Box));
}

TEST_F(LevelEditorTest, ShowsTheDesignersOwnLevelsAlone) {
    OpenEditor();
    CreateLevel("My own");
    // The level made above is the only one in this list, hence the count of 1. Clearing the filter
    // has to bring the others back.
    Do("right freeToggle");
    EXPECT_EQ(TextOf("levelsCountText"), "Levels: 1");
    EXPECT_TRUE(Sees("My own"));
    Do("press clearButton");
    EXPECT_NE(TextOf("levelsCountText"), "Levels: 1");

    auto& shelf = *Root("Constructor Screen").Find<tools::LevelShelf>();
    shelf.ShowExportImportPanel(true);
    shelf.ShowExportImportInfoText("One of two");
    // Pressed while the panel is open. The 64 squares in the saved file show that it has changed
    // nothing on the board.
    Do("key C");  // no key is heard now
    Do("wait 0.1");
    EXPECT_TRUE(Sees("writingLabel"));
    EXPECT_EQ(TextOf("infoText"), "One of two");
    shelf.HideExportImportPanel();
    Save();
    EXPECT_EQ(LevelFile("My own")["ft"]["cls"].size(), 64U);
}

TEST_F(LevelEditorTest, KeepsEachNumberWhereItWasTyped) {
    OpenEditor();
    CreateLevel("Numbers");
    // No Return is pressed in this test: a number has to be kept when the next field or button is
    // pressed.
    Do("press turnIF");
    Do("type 17");
    Do("press spawner2CountIF");
    Do("type 4");
    Do("press spawner2RateIF");
    Do("type 3");
    Do("twice secondTierToggle");  // each press is over within a frame
    Do("press SmartDropButton");
    Do("press Input1");
    // Steps back from the pressed field to the one before it. The 30 typed there is a percentage
    // and is stored as 0.3.
    Do("key Shift+Tab");
    Do("type 30");
    Do("press OkButton");
    Save();
    const Json level = LevelFile("Numbers");
    EXPECT_EQ(level["ft"]["trn"], 17);
    EXPECT_EQ(level["ft"]["s2r"], 3);
    // The turns were typed before the boards were switched, so the second board must not have
    // received them.
    EXPECT_FALSE(level["st"].contains("trn")) << level["st"];
    EXPECT_THAT(level["st"].dump(), testing::HasSubstr("\"compliment_side_any\":0.3"));
}

TEST_F(LevelEditorTest, DrawsAndErasesOnlyWhereItIsPressed) {
    using stage::Pointer;
    OpenEditor();
    CreateLevel("Stroke");
    // Drawing without a tool places nothing, but it leaves the pointer over the cell. That gives
    // the screen positions of 5,5 and 5,1 for the hand-made strokes below.
    Do("draw 5,5");  // with no tool yet
    const stage::Vector2 end = Pointer::Position();
    Do("draw 5,1");
    const stage::Vector2 start = Pointer::Position();
    Do("press Box");
    Pointer::FeedDown(start);
    game->PlayFrames(2);
    // Saves while the button is still down. The stroke must be over once it is lifted, so moving
    // on to the other cell adds no second box.
    Do("key Ctrl+S");
    Pointer::FeedUp(start);
    Do("gone saveLoadPanel 10");
    Pointer::FeedMove(end);
    game->PlayFrames(2);
    const stage::Vector2 besideTheBoard{5, 5};
    Pointer::FeedMove(besideTheBoard);
    // The right button goes down outside the board and is then dragged over the box. Such a stroke
    // must not erase, which leaves the one entry expected below.
    stage::RightButton::FeedDown(besideTheBoard);
    game->PlayFrames(2);
    Pointer::FeedMove(start);
    game->PlayFrames(2);
    stage::RightButton::FeedUp(start);
    Save();
    EXPECT_EQ(LevelFile("Stroke")["ft"]["els"].size(), 1U);
    // No frame is played between down and up, so the editor has to notice a click that is already
    // over when it looks.
    stage::RightButton::FeedDown(start);
    stage::RightButton::FeedUp(start);  // within a frame
    Save();
    EXPECT_EQ(LevelFile("Stroke")["ft"]["els"].size(), 0U);
}

}  // namespace
}  // namespace gamelab
