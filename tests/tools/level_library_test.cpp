/*
 * Loads, saves, renames and deletes levels in a temporary data folder, then looks at the files and
 * at the progress messages that were given. Each Load() makes a new library over the same folder,
 * which stands for starting the editor again, so what one library wrote is what the next one
 * finds. Write puts files there from outside, sound or odd, to be met by the next load. Two tests
 * at the end need no folder: they check the scaling of pictures and the sorting of names.
 */
#include "tools/library/level_library.h"

#include <gmock/gmock.h>

#include "engine/model/level_json.h"
#include "test_folder.h"
#include "tools/board/lacks.h"
#include "tools/library/natural_order.h"

namespace tools {
namespace {

using engine::M3LevelModel;
using platform::Files;

class LevelLibraryTest : public testing::Test {
protected:
    // The callback holds the fixture and not the local library, so it stays valid when the library
    // is returned. It records each message and lets the load go on.
    LevelLibrary Load() {
        LevelLibrary library(data,
                             [this](const std::string& text) { return said.push_back(text), platform::EndOfFrame(); });
        library.Load().CompleteNow();
        return library;
    }
    static void Save(LevelLibrary& library) { library.Save(library.ToSave(true)).CompleteNow(); }
    static M3LevelModel Read(const std::filesystem::path& file) {
        return engine::ParseRecord<M3LevelModel>(Files::Read(file).value());
    }
    // Levels of the editor, written from outside.
    void Write(const std::string& fileName, const std::string& levelName) const {
        M3Level level;
        level.Create(4, 4);
        level.levelName = levelName;
        level.version = "1";
        level.udid = 7;
        Files::Write(levels / (fileName + ".json"), engine::ToJson(level.ToModel()));
    }
    static std::vector<std::string> NamesOf(const LevelLibrary& library) {
        std::vector<std::string> names;
        for (const M3Level* level : library.Filtered("")) names.push_back(level->levelName);
        return names;
    }

    // Must stay before levels, whose path is built from it.
    TestFolder data;
    std::filesystem::path levels = data / "LocalServer/Constructor/Levels";
    std::vector<std::string> said;
};

TEST_F(LevelLibraryTest, KeepsTheLevelsOfTheGameAsTheyAre) {
    LevelLibrary library = Load();
    // The folder is empty at first, so the library has filled it with the levels of the game.
    ASSERT_GE(library.Levels().size(), 42U);
    EXPECT_TRUE(library.Filtered("", LevelLinkFilterState::Free).empty());
    Save(library);
    for (const auto& file : std::filesystem::directory_iterator(Files::ContentFolder() / "levels")) {
        if (file.path().extension() != ".json") continue;
        const M3LevelModel shipped = Read(file.path());
        // Loading may repair a level, so the saved file is compared with the shipped one after the
        // same repair, not with its raw content.
        M3Level repaired;
        repaired.Config(shipped, -1);
        EXPECT_EQ(Read(levels / (shipped.Name + ".json")), repaired.ToModel()) << shipped.Name;
        EXPECT_EQ(LackOf(*repaired.firstTier, 1), "") << shipped.Name;
        EXPECT_TRUE(std::filesystem::exists(levels / "Images" / (shipped.Name + "-1.png")));
    }
}

TEST_F(LevelLibraryTest, BeginsAgainWhereItWasInterrupted) {
    {
        LevelLibrary interrupted(data, [](const std::string& text) {
            // Breaks off the first load in the middle of copying. The next one has to complete the
            // set, not take the few files for the whole library.
            if (text.starts_with("Write Bundled Level File 3 ")) throw std::runtime_error("the power is gone");
            return platform::EndOfFrame();
        });
        EXPECT_THROW(interrupted.Load().CompleteNow(), std::runtime_error);
    }
    EXPECT_GE(Load().Levels().size(), 42U);
    EXPECT_THAT(said, testing::Not(testing::Contains(testing::StartsWith("Save"))));  // none has to be repaired
    // Without its list the library has to find the levels by their files. The messages are cleared
    // first, so that those checked below come from this load alone.
    std::filesystem::remove(levels / "levels.json");
    said.clear();
    EXPECT_GE(Load().Levels().size(), 42U);
    EXPECT_TRUE(std::filesystem::exists(levels / "levels.json"));
    EXPECT_THAT(said, testing::Not(testing::Contains(testing::HasSubstr("Image"))));  // they are there already
}

TEST_F(LevelLibraryTest, LosesNoLevelThatItCantUse) {
    // Two files claim the same name, and the third's name is a path that leads two folders up, to
    // LocalServer/gone.json. Both are listed under their file names instead, and the torn file
    // stays as it is, byte for byte.
    Write("One", "One");
    Write("Two", "One");
    Write("Three", "../../gone");
    Files::Write(levels / "Torn.json", "{\"id\": 3, \"ft\"");
    Files::Write(levels / "levels.json", "{");
    LevelLibrary library = Load();
    EXPECT_THAT(NamesOf(library), testing::ElementsAre("One", "Three", "Two"));
    EXPECT_EQ(Files::Read(levels / "Torn.json"), "{\"id\": 3, \"ft\"");
    EXPECT_FALSE(std::filesystem::exists(data / "LocalServer/gone.json"));
    // One more than the highest id found, which is 7.
    EXPECT_EQ(library.CreateLevelNamed("Four", {}).udid, 8);
}

TEST_F(LevelLibraryTest, FindsNamesInCapitalsAndSmallLetters) {
    Write("One", "Ёлка И Шар");
    Write("Two", "Pond");
    const LevelLibrary library = Load();
    // Case is ignored for Cyrillic letters as well as Latin ones, and so are spaces around the
    // search.
    for (const char* search : {"ёлка и шар", "ЁЛКА И ШАР", " pOND "})
        EXPECT_EQ(library.Filtered(search).size(), 1U) << search;
}

TEST_F(LevelLibraryTest, CallsALevelSavedWhenItsFileIsThere) {
    Write("Old name", "Old name");
    LevelLibrary library = Load();
    M3Level& level = *library.Levels().front();
    // A folder where the file should go makes the writing fail. The level must then keep its old
    // name and file, and the library must report a problem.
    std::filesystem::create_directories(levels / "New name.json" / "in the way");
    library.Rename(level, "New name").CompleteNow();
    EXPECT_FALSE(library.Problem().empty());
    EXPECT_EQ(level.levelName, "Old name");
    EXPECT_TRUE(std::filesystem::exists(levels / "Old name.json"));

    std::filesystem::remove_all(levels / "New name.json");
    library.Rename(level, "New name").CompleteNow();
    EXPECT_FALSE(std::filesystem::exists(levels / "Old name.json"));
    EXPECT_FALSE(std::filesystem::exists(levels / "Images/Old name-1.png"));
    EXPECT_THAT(NamesOf(Load()), testing::ElementsAre("New name"));
}

// Saving puts the level under its own name, so the file with the foreign name mustn't show up as a
// second level.
TEST_F(LevelLibraryTest, KeepsALevelFromElsewhereOnce) {
    Write("editor_43", "Rainy night");
    LevelLibrary library = Load();
    Save(library);
    EXPECT_THAT(NamesOf(Load()), testing::ElementsAre("Rainy night"));
}

TEST_F(LevelLibraryTest, KeepsADeletedLevelInAFolderOfItsOwn) {
    Write("editor_43", "Rainy night");
    // The same name is deleted twice; the second time it is kept with a number, so the first copy
    // isn't overwritten.
    for (const char* kept : {"Rainy night.json", "Rainy night 2.json"}) {
        LevelLibrary library = Load();
        EXPECT_TRUE(library.Delete(*library.Levels().front()));
        // Neither the deleted level nor those of the game come back into an emptied library.
        EXPECT_TRUE(Load().Levels().empty());
        EXPECT_EQ(Read(levels / "Deleted" / kept).Name, "Rainy night");
        Write("Rainy night", "Rainy night");
    }
}

TEST(TextureScale, TakesTheNearestPixelOrWhatLiesBetween) {
    const auto grey = [](const std::vector<int>& row) {
        stage::Picture picture{static_cast<int>(row.size()), 1, {}};
        for (const int value : row) picture.pixels.insert(picture.pixels.end(), 4, static_cast<std::uint8_t>(value));
        return picture;
    };
    const auto values = [](const stage::Picture& picture) {
        std::vector<int> row;
        for (std::size_t i = 0; i < picture.pixels.size(); i += 4) row.push_back(picture.pixels[i]);
        return row;
    };
    const stage::Picture wide = grey({0, 40, 80, 120, 160});
    // The step is 5 / 2 = 2.5 pixels, so the second value is taken from pixel 2.
    EXPECT_THAT(values(TextureScale::Point(wide, 2, 1)), testing::ElementsAre(0, 80));
    // The step is (5 - 1) / 8 = 0.5, so every other value lies halfway between two pixels, and the
    // last is 140, from position 3.5.
    EXPECT_THAT(values(TextureScale::Bilinear(wide, 8, 1)), testing::ElementsAre(0, 20, 40, 60, 80, 100, 120, 140));
    EXPECT_THAT(values(TextureScale::Mean(wide, 1, 1)), testing::ElementsAre(80));
    // A single pixel has no neighbour to blend with and is simply repeated.
    EXPECT_THAT(values(TextureScale::Bilinear(grey({7}), 2, 2)), testing::ElementsAre(7, 7, 7, 7));
}

TEST(NaturalOrder, CountsNumbersByTheirValue) {
    // The long number doesn't fit into 64 bits and must still come after 10. A01 counts as 1 in
    // spite of its zero. By bare character codes the capital Я would come before а, so the last
    // two show that case is ignored there too.
    std::vector<std::string> names{"Level 10", "a1c", "level 2", "Level 10a", "A01", "Level 99999999999999999999",
                                   "a1b",      "Яма", "арка"};
    std::ranges::sort(names, ComesBefore);
    EXPECT_THAT(names, testing::ElementsAre("A01", "a1b", "a1c", "level 2", "Level 10", "Level 10a",
                                            "Level 99999999999999999999", "арка", "Яма"));
}

}  // namespace
}  // namespace tools
