/*
 * Builds a small set of game content in a temporary folder and checks what the game's own
 * services, the launch settings and the designers' graph of texts then make of it. The fixture
 * writes sources that build without a fault and points the platform at its own data and content
 * folders; a test changes some sources, counts the changes, builds and reads the result. Counting
 * has to come before building, because a build over uncounted changes throws. The last test puts
 * one fault after another into the sources and expects the message of the failure to name it.
 */
#include "data_build/data_build.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "data_build/source_changes.h"
#include "data_build/story.h"
#include "data_build/text_nodes.h"
#include "engine/model/level_json.h"
#include "game/databases/dialogs_service.h"
#include "game/databases/levels_container.h"
#include "game/databases/levels_service.h"
#include "game/databases/localization_service.h"
#include "game/settings/launch_settings.h"
#include "platform/files.h"
#include "platform/services/local/content_catalogue.h"
#include "test_folder.h"

namespace data_build {
namespace {

using platform::Files;
using testing::ElementsAre;
using testing::HasSubstr;

// The id ends up in the JSON text, and that is how the first test tells which level it was given.
std::string Level(int id, const char* name = "") {
    engine::M3LevelModel level;
    level.Udid = id;
    level.Name = name;
    return engine::ToJson(level);
}

// Holds sources that build as they stand: ten levels, one text, one message of the story and one
// download. A test overwrites or removes what it is about and leaves the rest alone.
class DataBuild : public testing::Test {
protected:
    DataBuild() {
        // The id is the number in the file name plus ten: garden_1 to garden_9 get 11 to 19, and
        // garden_10 gets 20. Indexes start at 0, so index 1 is garden_2 with id 12, and the hard
        // index 9 below is garden_10.
        Write("levels/garden_10.json", Level(20, "Rain"));
        for (int number = 1; number < 10; ++number)
            Write(fmt::format("levels/garden_{}.json", number), Level(10 + number));
        Write("settings/levels_container.json", R"({"hardLevelsIndexes": [9]})");
        Write("texts/words.json", R"({"play": {"en": "Play {0}", "ru": "Играть {0}"}})");
        Write(
            "story/room_0.json",
            R"({"roomId": 0, "passages": [{"lines": [{"id": 1, "author": "Gustav", "en": "Up!", "ru": "Подъём!"}]}]})");
        Write("downloads/blockgame.txt", "1.5.0");
        // Both folders are settings of the whole process, so the destructor has to put the former
        // ones back, or later tests would go on in the folder of this one.
        Files::SetDataFolder(folder / "data");
        Files::SetContentFolder(built);
    }
    ~DataBuild() override {
        Files::SetDataFolder(dataBefore);
        Files::SetContentFolder(contentBefore);
    }

    void Write(const std::string& file, const std::string& text) { Files::Write(content / file, text); }
    void Build() { BuildData(content, built); }
    // Counting first makes the present sources the known ones, so that Build accepts them. Calling
    // it again without a change leaves the versions as they are.
    void CountAndBuild() {
        SourceChanges(content).Count();
        Build();
    }
    // Gives the message of whatever stopped the count or the build. As the changes are counted
    // first, a faulty source is reported for its own fault and not as an uncounted change.
    std::string Failure() {
        try {
            CountAndBuild();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    }

    // Has to stay above content and built: members are initialised in the order of their
    // declaration, and both paths are made from it.
    TestFolder folder;
    std::filesystem::path content = folder / "content";
    std::filesystem::path built = folder / "built";

private:
    // These initialisers run before the body of the constructor switches the folders, so they
    // still see the former ones. Set after the switch, they would make the destructor restore the
    // folders of the test.
    std::filesystem::path dataBefore = Files::DataFolder();
    std::filesystem::path contentBefore = Files::ContentFolder();
};

TEST_F(DataBuild, TheGameReadsWhatIsMade) {
    CountAndBuild();
    game::LevelsService levels("Levels.db");
    // Both branches of the test have to find the same levels at the same indexes.
    for (const auto branch : {game::UserLevelsABTests::Old, game::UserLevelsABTests::New}) {
        EXPECT_THAT(levels.GetLevelByIndex(1, game::M3LevelKind::Main, branch).value().json, HasSubstr("12"));
        EXPECT_THAT(levels.GetLevelByIndex(9, game::M3LevelKind::Main, branch).value().json, HasSubstr("20"));
    }
    EXPECT_EQ(game::LocalizationService("Localization.db").ui.GetLocalization("play", "ru"), "Играть {0}");
    EXPECT_EQ(game::DialogsService("Dialogs.db").GetAllMessagesForRoom(0).at(0).author, "Gustav");

    // The route of a player who downloads the levels: the catalogue gives the name of the file,
    // which is relative to the host folder, and the version inside that file has to equal the one
    // in the launch settings.
    const auto host = services::ContentCatalogue::Read(built / "host/catalog_vq.json");
    const auto downloaded = game::ReadLevelsContainer(Files::Read(built / "host" / host.Find("Levels")->file).value());
    EXPECT_EQ(downloaded.branchB.size(), 10U);
    EXPECT_THAT(downloaded.hardLevelsIndexes, ElementsAre(9));
    EXPECT_EQ(downloaded.levelsVersion, game::LoadLaunchSettings().cachedLevelsVersion);
    EXPECT_NE(host.Find("blockgame"), nullptr);
}

TEST_F(DataBuild, AChangeMustBeCountedAndGivesItsDatabasesANewVersion) {
    // Loads the settings anew at each call, so it shows what the latest build wrote.
    const auto versions = [] {
        const game::LaunchSettings settings = game::LoadLaunchSettings();
        return std::vector{settings.cachedLevelsVersion, settings.cachedLocalizationVersion,
                           settings.cachedDialogsVersion};
    };
    // Nothing has been counted yet, so even the untouched sources of the fixture are refused.
    EXPECT_THROW(Build(), std::runtime_error);
    CountAndBuild();
    // The numbers fit one step per new source: ten levels and their container make 11, the words
    // and the story, which holds texts too, make 2, and the story alone makes 1.
    EXPECT_THAT(versions(), ElementsAre(11, 2, 1));
    CountAndBuild();
    EXPECT_THAT(versions(), ElementsAre(11, 2, 1));

    Write("texts/words.json", R"({"play": {"en": "Go", "ru": "Вперёд"}})");
    std::filesystem::remove(content / "levels/garden_10.json");
    // The hard index 9 has to go together with garden_10: nine levels end at index 8, and an index
    // without a level stops the build. The two changes take the levels from 11 to 13, while the
    // one in the words takes the texts from 2 to 3.
    Write("settings/levels_container.json", R"({"hardLevelsIndexes": []})");
    EXPECT_THROW(Build(), std::runtime_error);
    CountAndBuild();
    EXPECT_THAT(versions(), ElementsAre(13, 3, 1)) << "a file that is gone is a change, too";
}

TEST_F(DataBuild, LinesOfTheStoryFollowEachOther) {
    // The second message has no id and gets the one after its predecessor, 6. Its first answer
    // names no next message and so leads on to 10, the next one told, while the second jumps to 20
    // in the other room.
    Write("story/room_0.json", R"({"roomId": 0, "passages": [
        {"iterationId": 0, "dialogId": 0, "dialogType": "Meta", "lines": [
            {"id": 5, "author": "Presto", "emotion": "Joy", "en": "Express!", "ru": "Экспресс!"},
            {"author": "Me", "answers": [{"en": "Hello", "ru": "Привет"}, {"en": "No", "ru": "Нет", "nextMessageId": 20}]}]},
        {"iterationId": 2, "dialogId": 1, "lines": [
            {"id": 10, "author": "Ada", "mediaId": 3, "deleteDuration": 1.5}]}]})");
    Write("story/room_1.json",
          R"({"roomId": 1, "passages": [{"lines": [{"id": 20, "author": "Ada", "en": "Up", "ru": "Вверх"}]}]})");
    Write("story/event.json",
          R"({"roomId": -2, "passages": [{"lines": [{"id": 7, "author": "Anna", "en": "Sun", "ru": "Солнце"}]}]})");
    const Story story = ReadStory(content / "story");
    std::vector<std::string> told;
    // One line per message puts the id, its successor and the key into a single comparison. A
    // message without a text of its own has an empty key, so its line ends in a space.
    for (const game::DBMessage& message : story.messages)
        told.push_back(fmt::format("{} then {}, {} {} {}", message.id, message.nextMessageId, message.dialogType,
                                   message.emotion, message.localizedKey));
    // Message 10 runs on into the next room, to 20, but 20 doesn't run on into the event: the
    // event is told last and stands apart. A key joins room, iteration, dialog, author and id,
    // with -1 where the passage names no iteration or dialog.
    EXPECT_THAT(told, ElementsAre("5 then 6, 1 3 0_0_Penny_Presto_5", "6 then -1, 1 -1 ", "10 then 20, 0 -1 ",
                                  "20 then -1, 0 -1 1_-1_-1_Ada_20", "7 then -1, 0 -1 -2_-1_-1_Anna_7"));
    ASSERT_EQ(story.answers.size(), 2U);
    EXPECT_EQ(story.answers[0].nextMessageId, 10);
    EXPECT_EQ(story.answers[1].nextMessageId, 20);
    EXPECT_TRUE(story.answers[1].ownMessage);
    // The key of an answer continues that of its message, 6, and ends in 61 for the second answer,
    // as answers are numbered from 0.
    EXPECT_EQ(story.answers[1].localizedKey, "0_0_Penny_Me_6_61");
    EXPECT_EQ(story.patterns.at(0).messageId, 10);
}

TEST_F(DataBuild, TextsArePrintedAsInABook) {
    // The raw string needs a delimiter of its own, because the first text contains a bracket
    // followed by a quotation mark, which would end a plain one.
    Write("texts/words.json", R"json({
        "quoted": {"en": "\"Who's there?\" {0} <color=\"red\">(\"us\")", "ru": "Кто там? {0} <color=\"red\">мы"},
        "held": {"en": "Sleep", "ru": "Я сплю в 5 минутах от вас, и не во сне"},
        "narrow": {"en": "Asleep", "ru": "Он спит не в электричестве"},
        "button": {"en": "Later", "ru": "Я не устала"}})json");
    CountAndBuild();
    game::LocalizationService texts("Localization.db");
    // Quotation marks inside a tag stay straight, since they belong to the markup, and one after
    // an opening bracket opens.
    EXPECT_EQ(texts.ui.GetLocalization("quoted", "en"), "“Who’s there?” {0} <color=\"red\">(“us”)");
    // Short words are tied to the next word by a no-break space, and so is a number. The escape
    // takes exactly four digits, so the 5 after it is the number in the text.
    EXPECT_EQ(texts.ui.GetLocalization("held", "ru"),
              "Я\u00A0сплю в\u00A05\u00A0минутах от\u00A0вас, и\u00A0не\u00A0во\u00A0сне");
    // Here the second short word keeps its plain space: tied as well, the last three words would
    // form one long piece that can't be broken across lines.
    EXPECT_EQ(texts.ui.GetLocalization("narrow", "ru"), "Он\u00A0спит не\u00A0в электричестве");
    // Tying both short words would leave this text no place to break at all, so it stays as
    // written.
    EXPECT_EQ(texts.ui.GetLocalization("button", "ru"), "Я не устала");
}

TEST_F(DataBuild, ItsTextsGoThroughTheGraphOfDesignersUnchanged) {
    Write("texts/words.json", R"({"play": {"en": "Play", "ru": "Играть \"сейчас\"", "hint": "a button"},
                                  "stop": {"en": "Stop", "ru": "Стоп"}})");
    CountAndBuild();
    const auto database = built / "databases/Localization.db", graph = folder / "texts.json";
    // Opens the database anew at each call, so the rows are those in the file at that moment and
    // not ones kept from before a save.
    const auto rows = [&](const std::string& language) {
        std::vector<std::string> all;
        game::LocalizationService texts{storage::Database(database)};
        for (const auto& row : texts.ui.GetAllLocalizationForLang(language))
            all.push_back(row.key + "|" + row.val + "|" + row.keyHint);
        return all;
    };
    const auto russian = rows("ru"), english = rows("en");
    LoadTextNodes(database, graph);
    const std::string first = Files::Read(graph).value();
    SaveTextNodes(graph, database);
    EXPECT_EQ(rows("ru"), russian);
    EXPECT_EQ(rows("en"), english);
    // Loading over the graph that is already there must give the same bytes, or each round would
    // change the file.
    LoadTextNodes(database, graph);
    EXPECT_EQ(Files::Read(graph), first);

    auto editor = TolvarLocalizationCustomEditor::Open(graph);
    // Node 0 is play and node 1 is stop. The edits cover a new key, a new text, a moved node and
    // two new nodes that share a key, both of which have to reach the database.
    editor.nodes[1].key = "gone";
    editor.nodes[0].val = "Вперёд";
    editor.nodes[0].x = 300;
    editor.nodes.push_back({.key = "next", .val = "Дальше"});
    editor.nodes.push_back({.key = "next", .val = "Далее"});
    editor.Write(graph);
    SaveTextNodes(graph, database);
    EXPECT_THAT(rows("ru"), ElementsAre("play|Вперёд|a button", "gone|Стоп|", "next|Дальше|", "next|Далее|"));
    // Building from the sources brings back play and stop and drops what was saved from the graph.
    // The next load keeps the place of play, x 300, since its key is still there, and removes the
    // nodes whose keys are gone.
    CountAndBuild();
    LoadTextNodes(database, graph);
    editor = TolvarLocalizationCustomEditor::Open(graph);
    ASSERT_EQ(editor.nodes.size(), 2U) << "what is gone from the database has no node";
    EXPECT_EQ(editor.nodes[0].x, 300);
    EXPECT_EQ(editor.nodes[1].key, "stop");

    EXPECT_THROW(SaveTextNodes(folder / "none.json", database), std::runtime_error);
    // The failed save must not have emptied the database on its way.
    EXPECT_EQ(rows("ru").size(), 2U);
    // Each file is passed where the other kind is expected, first the graph as a database and then
    // the database as a graph, and the message has to name the file at fault.
    for (const auto& [from, to, wrong] :
         {std::tuple(graph, graph, "texts.json"), {database, database, "Localization.db"}})
        EXPECT_THAT([&] { LoadTextNodes(from, to); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(wrong)));
}

TEST_F(DataBuild, AFaultInASourceEndsTheBuildAndIsNamed) {
    struct Fault {
        std::string file, text, named;
    };
    // Wraps the rest of message 1. The rest may close that message and open another, as in the
    // rows with a second id, because the closing brace added here then ends the last one.
    const auto line = [](const std::string& rest) {
        return R"({"roomId": 0, "passages": [{"lines": [{"id": 1, )" + rest + "}]}]}";
    };
    // Each row replaces or adds one file and gives a part of the expected message. For example,
    // garden_12 fails because ten levels leave number 11 missing, and hard index 10 fails because
    // ten levels end at index 9.
    for (const Fault& fault : std::vector<Fault>{
             {"texts/shop.json", R"({"buy": {"en": "Беру", "ru": "Беру"}})",
              "the English text buy has Russian letters"},
             {"texts/shop.json", R"({"buy": {"en": "{1} left", "ru": "Ещё {1}"}})", "the text buy for {1}"},
             {"texts/shop.json", R"({"buy": {"en": "%name%!", "ru": "%name%!"}})", "the text buy for %name%"},
             {"texts/a.json", R"({"next": {"en": "Next {0}", "ru": "Ещё {0}}"}})", "next has a brace too many"},
             {"texts/a.json", R"({"next": {"en": "Next { 0}", "ru": "Ещё { 0}"}})", "next has a brace too many"},
             {"texts/a.json", R"({"next": {"en": "Next"}})", "a.json: "},
             {"texts/a.json", R"({"next": {"en": "Next", "ru": ""}})", R"("Next" has no Russian one, "ru")"},
             {"texts/a.json", R"({"next": {"en": "Next {0}", "ru": "Next {0}"}})", "next isn't translated"},
             {"texts/a.json", R"({"next": {"en": "{0} and <sprite=3>", "ru": "{0}"}})", "next differs"},
             {"texts/z.json", R"({"play": {"en": "Play", "ru": "Играть"}})", "words.json"},
             {"levels/garden_12.json", Level(1), "before it is missing"},
             {"levels/other_3.json", Level(1), "its number"},
             {"levels/garden_3.json", Level(1, "Rain"), "has its name, too"},
             {"levels/garden_5.json", R"({"id": "five"})", "garden_5.json"},
             {"settings/levels_container.json", R"({"hardLevelsIndexes": [10]})", "index 10"},
             {"changes.json", "{\n<<<<<<< HEAD\n", "changes.json: "},
             {"story/room_0.json", line(R"("author": "Ada", "emotion": "Joi", "en": "Up", "ru": "Вверх")"), "emotion"},
             {"story/room_0.json", line(R"("author": "Ada", "answers": [{"en": "Up", "ru": "Вверх"}])"), "not Ada"},
             {"story/room_0.json", line(R"("author": "Ada", "en": "Up", "ru": "Вверх"}, {"id": 1, "author": "Ada")"),
              "message 1: it comes too late"},
             {"story/room_0.json", line(R"("author": "Ada", "en": "Up", "ru": "Вверх"}, {"id": 2200, "author": "Ada")"),
              "message 2200: the ids from 2200 on belong to the season"},
             {"story/room_0.json", line(R"("author": "Me", "crystalPrise": 9, "en": "Up", "ru": "Вверх")"),
              "crystalPrice"},
             {"story/room_0.json", line(R"("author": "Me", "en": "Up", "ru": "Вверх", "nextMessageId": 8)"), "with 8"},
             {"story/room_0.json", line(R"("author": "Me", "en": "Up", "ru": "Вверх", "nextMessageId": 1)"),
              "back to 1"},
             {"story/room_0.json",
              line(R"("author": "Ada", "en": "Up", "ru": "Вверх", "nextMessageId": -1}, {"id": 9, "author": "Ada")"),
              "message 1: the story would end here"},
             {"story/room_0.json", line(R"("author": "Me", "en": "Up", "ru": "Вверх", "mediaId": 8)"), "see its text"},
             {"story/room_0.json", line(R"("author": "Me", "en": "Up", "answers": [{"en": "Up", "ru": "Вверх"}])"),
              "what else it says"},
             {"story/room_0.json", line(R"("author": "Ada", "en": "{0}, up", "ru": "{0}, вверх")"),
              "there is %username%"},
             {"story/room_0.json", line(R"("author": "Me", "answers": [])"), "message 1: it needs a text, or answers"},
             {"story/room_0.json", line(R"("author": "Me", "answers": [{"en": "A", "ru": "Б", "crystalPrice": 9}])"),
              "each answer costs crystals"},
             {"story/room_0.json",
              line(
                  R"("author": "Me", "answers": [{"en": "A", "ru": "Б"}, {"en": "B", "ru": "В"}, {"en": "C", "ru": "Г"},
                      {"en": "D", "ru": "Д"}, {"en": "E", "ru": "Ж"}])"),
              "it has 5 answers, there can be 4"},
             {"texts/a.json", R"({"a": {"en": "A", "ru": ""}, "b": {"en": "", "ru": "B"}})", R"(a.json: the text "B")"},
         }) {
        // Empty when the row adds a file that wasn't there. In that case the file is just deleted
        // afterwards; otherwise its former text is written back, so that the next row meets a
        // single fault.
        const auto before = Files::Read(content / fault.file);
        Write(fault.file, fault.text);
        EXPECT_THAT(Failure(), HasSubstr(fault.named)) << fault.file << " " << fault.text;
        Files::Delete(content / fault.file);
        if (before) Write(fault.file, *before);
    }
    // With the sources restored the build has to pass again, which shows that no row left its
    // fault behind for the others.
    EXPECT_EQ(Failure(), "");
}

}  // namespace
}  // namespace data_build
