/*
 * Spoils copies of the game's content in one place at a time and checks that reading them logs a
 * line which names the mistake. SlipsIn() is the heart of it: it runs the readers responsible for
 * a file and returns the lines logged meanwhile, so an empty list means that nothing was found.
 * The later tests build larger changes, such as a new room made from an old one, or take the end
 * from each step of a script. The content folder, the lookup of names and the frame loop outlast a
 * test, so whatever changes them puts them back.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <regex>
#include <string>
#include <vector>

#include "game/content/room_files.h"
#include "meta/economy/season/event_script.h"
#include "meta/room/items/room_dweller.h"
#include "meta/room/room_prices.h"
#include "meta/room/tutorial/script_walk.h"
#include "platform/asked_names.h"
#include "platform/content_reader.h"
#include "platform/frame_loop.h"
#include "platform/guarded.h"
#include "platform/json_value.h"
#include "platform/log.h"
#include "test_folder.h"

namespace meta {
namespace {

// Finds a text in a file; a # in it is whatever number stands there now.
std::regex WithItsNumbers(const std::string& text) {
    // Puts a backslash before everything but word characters, white space and #, so brackets and
    // dots in the text are taken literally. This has to come before # is replaced, or the brackets
    // of the number pattern would be escaped too. For example, "price": # then finds "price": 500
    // as well as "price": 0.
    const std::string plain = std::regex_replace(text, std::regex(R"([^\w\s#])"), R"(\$&)");
    return std::regex(std::regex_replace(plain, std::regex("#"), "[-.0-9]+"));
}

// Copied content, for tests to change.
class ContentSlips : public testing::Test {
protected:
    ContentSlips() {
        for (const char* part : {"rooms", "tutorials", "events", "story", "settings", "levels"})
            copy(usual / part, folder / part, std::filesystem::copy_options::recursive);
        // Comes after the copying, so that the readers find the copied parts in place.
        platform::Files::SetContentFolder(folder);
    }
    ~ContentSlips() override { platform::Files::SetContentFolder(usual); }

    // The file is given relative to the content folder, as in rooms/room_0.json, because it is
    // compared with the places of the readers.
    std::vector<std::string> SlipsIn(const std::filesystem::path& file) const {
        std::vector<std::string> slips;
        const platform::StrictReading strict;
        // Takes lines of every level, not just errors. The subscription refers to slips and ends
        // with this function, so lines logged later are not added.
        const platform::Subscription onLine =
            platform::Log::Written().Subscribe([&slips](const platform::LogLine& line) { slips.push_back(line.text); });
        // A reader is responsible for a whole folder or for a single file, so both are compared.
        // More than one may match, and their lines end up in the same list.
        for (const platform::ContentReader& reader : platform::ContentReader::All())
            if (reader.place == file.parent_path() || reader.place == file)
                platform::Guarded([&] { reader.read(folder / file); });
        return slips;
    }

    // Set before the constructor's body changes the content folder, so it still names the usual
    // one, for the copying and for the way back.
    const std::filesystem::path usual = platform::Files::ContentFolder();
    TestFolder folder;
};

TEST_F(ContentSlips, AreNamedWithWhatWouldBeRight) {
    // The cases below change this event, so the test ends here if it has no steps at all.
    ASSERT_FALSE(ReadEventScript(folder / "events/spare_hour.json").empty());
    // "from" is a pattern for WithItsNumbers(), "to" is what replaces its first match, and "line"
    // is a part of the line expected. As "to" goes through std::regex_replace, a $ in it would
    // have a special meaning.
    struct Case {
        const char *file, *from, *to, *line;
    };
    // The order is free, as each case starts from the sound file. A # keeps a case valid when a
    // price or position changes; the numbers in the expected lines are fixed, so those that speak
    // of levels or counts change with the content.
    constexpr Case Cases[]{
        {"tutorials/Tutorial_1.json", R"("finishAction": "captureScreenShot")", R"("finishAction": "onLevelWin")",
         "the step 341 waits for onLevelWin, which doesn't happen there; what does: captureScreenShot"},
        {"tutorials/Tutorial_2.json", R"(, "finishAction": "onInstagramHided")", "",
         "the step 370 has no finishAction, so it never ends; what happens there: onInstagramHided"},
        {"tutorials/Tutorial_1.json", R"("iterationId": 7)", R"("iterationId": 70)",
         "the step 300 has the iterationId 70, but the room has 7 things to choose"},
        {"tutorials/Tutorial_2.json", R"("iterationId": 6)", R"("iterationId": 5)",
         "the step 341 comes when only 5 of the room's 6 things are chosen"},
        {"tutorials/Tutorial_3.json", R"("type": "ShowSelectRoom")", R"("type": "InstagramViewed")",
         "no step has the type ShowSelectRoom, which leads out of the room"},
        {"tutorials/Tutorial_2.json", "selectRoomShowed", "commingSoonPopupOpened",
         "the step 411 waits for commingSoonPopupOpened, which doesn't happen there; what does: selectRoomShowed"},
        {"tutorials/Tutorial_2.json", R"("isInstagramPost": true, )", "",
         "no step CaptureScreenshot has isInstagramPost, so the room would have no picture"},
        {"events/spare_hour.json", R"("startFromMessageId": 2257)", R"("startFromMessageId": 2255)",
         "the step 11 waits for the line 2255, which some answers leave out; everybody hears 2257"},
        {"events/spare_hour.json", R"("startFromMessageId": 2257, )", "",
         "it has no startFromMessageId, so it would never come"},
        {"events/spare_hour.json", R"("startFromMessageId": 2258)", R"("startFromMessageId": 2257)",
         "the step 12 has the startFromMessageId 2257 of the step 11, and would never come"},
        {"events/spare_hour.json", R"("startFromMessageId": 2315)", R"("startFromMessageId": 2316)",
         "some answers lead past all lines for which the steps ShowEnd_... wait"},
        {"rooms/room_2.json", R"("roomIndex": 2)", R"("roomIndex": 1)",
         "roomIndex: it is 1, which belongs into room_1.json"},
        {"rooms/room_0.json", R"(ferns", "price": #, )", R"(ferns", )",
         R"(roomObjects[1].objects[0]: "price" is missing)"},
        {"rooms/room_0.json", R"(ferns", "price": #)", R"(ferns", "price": 4500)",
         "z2: 4500 coins are those of 6 levels; there can be 5"},
        {"rooms/room_0.json", R"(ferns", "price": #)", R"(ferns", "price": 0)", "its price is 0"},
        {"rooms/room_0.json", R"(ferns", "price": #)", R"(ferns", "price": 3000)",
         "z2: room_0_wallpaper_stars costs less than the look before it"},
        {"rooms/room_0.json", R"("spriteName": "room_0_wallpaper_ferns")", R"("spriteName": "")",
         R"(roomObjects[1].objects[0]: "spriteName" is missing)"},
        {"rooms/room_0.json", R"("bgSprite": "room_0_back", )", "", "bgParams: it has no walls"},
        {"rooms/room_0.json", R"("overrideSortingOrder": 3, )", "",
         R"(roomObjects[2]: "overrideSortingOrder" is missing)"},
        {"rooms/room_0.json", R"("overrideSortingOrder": 1, )", R"("overrideSortingOrder": 3, )",
         "z3: it would lie behind z2, so it needs an overrideSortingOrder above 3"},
        {"rooms/room_0.json", R"("overrideSortingOrder": 3, "buttonPosition": [#, #], "animationType": "Bounce")",
         R"("overrideSortingOrder": 1, "buttonPosition": [1.1, -2.9])", "z3: it would lie behind z2"},
        {"tutorials/Tutorial_1.json", R"("locKey": "tutorial_room_boxes", )", "",
         "it has no locKey, so nobody would see what it says"},
        {"rooms/room_0.json", R"(, {"types": ["z7"]})", "", "z7 has looks, but nobody is ever offered them"},
        {"rooms/room_0.json", R"({"types": ["z2"]})", R"({"types": ["z2"]}, {"types": ["z2"]})", "z2 is offered twice"},
        {"rooms/room_0.json", R"("type": "Crystal")", R"("type": "Lives")", "nobody is ever given Lives"},
        {"rooms/room_0.json", R"({"startInteractionNumber": 0})",
         R"({"startInteractionNumber": 3}, {"startInteractionNumber": 0})",
         "zoomParams: a stage that begins earlier must stand before the others"},
        {"rooms/room_-2.json", R"("price": 0)", R"("price": 100)", "the season's things cost nothing"},
        {"rooms/room_0.json", R"("room_0_wallpaper_stars")", R"("room_0_wallpaper_ferns")",
         "the look room_0_wallpaper_ferns stands there twice"},
        {"settings/local_store.json", R"("gems_pack_02": #)", R"("gems_pack_02": 999.99)",
         "gems_pack_02 costs 999.99, and gems_pack_03, which has more, "},
        {"settings/local_store.json", R"("gems_pack_01": #)", R"("gems_pack_01": 0)",
         "gems_pack_01 costs 0; a price is dollars with their cents, as in 1.99"},
        {"settings/local_store.json", R"("gems_pack_01": #)", R"("gems_pack_01": 99.99)",
         "gems_pack_01 costs 99.99, but its record in src/game/shop has the defaultPrice "},
        {"settings/local_store.json", R"("gems_pack_02_sale_50": #)", R"("gems_pack_02_sale_50": 99.99)",
         "gems_pack_02_sale_50 costs 99.99, and without its sale only"},
        {"story/room_1.json", R"("iterationId": 6, )", R"("iterationId": 5, )",
         "nobody says anything after the last choice, which needs a passage with the iterationId 6"},
        {"story/room_1.json", R"("iterationId": 1, )", "", "it has no iterationId, after how many choices it comes"},
        {"story/room_0.json", R"("dialogId": 1, "dialogType": "Dialog")", R"("dialogId": 0, "dialogType": "Dialog")",
         "its dialogType is Dialog, but the dialog 0 begins as Meta after this choice and would go on so"},
    };
    for (const Case& slip : Cases) {
        // The sound file must be silent first. Otherwise a line found below could have been there
        // without the change.
        EXPECT_TRUE(SlipsIn(slip.file).empty()) << slip.file;
        const std::string sound = platform::Files::Read(folder / slip.file).value();
        // Only the first match is replaced, since a text such as "price": 0 may stand in a file
        // many times and one slip is wanted.
        const std::string spoilt =
            std::regex_replace(sound, WithItsNumbers(slip.from), slip.to, std::regex_constants::format_first_only);
        // An unchanged text means that the pattern found nothing, so the case no longer fits the
        // content. Comparing inside ASSERT_TRUE keeps both whole files out of the message.
        ASSERT_TRUE(spoilt != sound) << slip.from;
        platform::Files::Write(folder / slip.file, spoilt);
        // Other lines may come along, since one change can break more than one rule.
        EXPECT_THAT(SlipsIn(slip.file), testing::Contains(testing::HasSubstr(slip.line)));
        // The next case may use the same file and expects it to be sound.
        platform::Files::Write(folder / slip.file, sound);
    }
}

TEST_F(ContentSlips, AnEventMayHaveFewerEndings) {
    constexpr const char* Event = "events/spare_hour.json";
    std::string steps = platform::Files::Read(folder / Event).value();
    // Both names have nine characters, so replacing keeps the length. The search goes on from the
    // same place and still ends, because the new name doesn't contain the old one.
    for (std::size_t at = steps.find("ShowEnd_6"); at != steps.npos; at = steps.find("ShowEnd_6", at))
        steps.replace(at, 9, "ShowEnd_1");
    platform::Files::Write(folder / Event, steps);
    EXPECT_THAT(SlipsIn(Event), testing::IsEmpty());
}

TEST_F(ContentSlips, ANewRoomIsAskedForWhatIsShownOfIt) {
    std::vector<game::RoomSO> others = game::PlayableRooms();
    // Sorted by index, so that back() below belongs to the last of the rooms there are.
    std::ranges::sort(others, {}, &game::RoomSO::roomIndex);
    std::filesystem::remove_all(folder / "levels");
    std::filesystem::create_directory(folder / "levels");
    // Writes the levels 0 to n - 1, where n is what the present rooms need together. A further
    // room with prices then has no levels left to pay for it, which is the complaint expected at
    // the end.
    for (int level = 0; level < LevelsThatPayFor(others).back(); ++level)  // just enough of them without the new room
        platform::Files::Write(folder / fmt::format("levels/{}.json", level), "{}");

    std::string room = platform::Files::Read(folder / "rooms/room_2.json").value();
    const std::string index = R"("roomIndex": 2)";
    // The index alone changes; the looks and prices are still those of room 2.
    room.replace(room.find(index), index.size(), R"("roomIndex": 3)");
    platform::Files::Write(folder / "rooms/room_3.json", room);
    // An empty answer means that the name is known. Names that begin with room_3_ are reported as
    // missing and all others accepted, so the complaints are about the new room's own texts.
    platform::AskedName::lookUp = [](const platform::AskedName& asked) {
        return asked.name.starts_with("room_3_") ? "there is no " + std::string(asked.name) : "";
    };
    const std::vector<std::string> slips = SlipsIn("rooms/room_3.json");
    // The lookup belongs to the class and not to this test, so it is taken away before anything
    // else reads content.
    platform::AskedName::lookUp = nullptr;
    EXPECT_THAT(slips, testing::IsSupersetOf({"there is no room_3_title", "there is no room_3_desc"}));
    // How many levels are missing depends on the prices, so any number will do.
    EXPECT_THAT(slips, testing::Contains(testing::ContainsRegex("there must be [0-9]+ more")));
}

// A fourth room begins as a copy of the bathroom, and gets its own things one by one.
TEST_F(ContentSlips, ARoomMayHaveTheAirOfAnotherForAWhile) {
    // Makes an air for the bathroom whose dweller sleeps in z30, which the room doesn't have.
    platform::Object& air = platform::Object::Make("Bathroom Air", &platform::Object::Make("Screen"));
    air.Add<stage::SpriteView>();
    air.Add<RoomDweller>().bed = game::RoomObjectType::z30;
    std::vector<platform::LogLevel> said;
    // SlipsIn() returns texts without their levels, so the test listens for itself and keeps the
    // level of the one line that matters.
    const platform::Subscription onLine = platform::Log::Written().Subscribe([&said](const platform::LogLine& line) {
        if (line.text.find("the room has no z30") != line.text.npos) said.push_back(line.level);
    });
    std::string room = platform::Files::Read(folder / "rooms/room_2.json").value();
    const std::string index = R"("roomIndex": 2)";
    platform::Files::Write(folder / "rooms/room_3.json",
                           room.replace(room.find(index), index.size(), R"("roomIndex": 3)"));
    // The order gives the expected levels: for the bathroom the missing bed is an error, for the
    // copy that still borrows its air it is mere information.
    SlipsIn("rooms/room_2.json");
    SlipsIn("rooms/room_3.json");
    EXPECT_THAT(said, testing::ElementsAre(platform::LogLevel::Error, platform::LogLevel::Info));
    // The fixture's destructor puts back nothing but the content folder, so a test that has made
    // objects resets the frame loop itself.
    platform::FrameLoop::Reset();
}

TEST_F(ContentSlips, NoStepOfARoomsScriptMayForgetItsEnd) {
    const std::vector<game::RoomSO> rooms = game::PlayableRooms();
    // The room with the highest index is judged as the last one, which is passed on to each check
    // of its script.
    const int last = std::ranges::max(rooms, {}, &game::RoomSO::roomIndex).roomIndex;
    for (const game::RoomSO& room : rooms) {
        if (room.isEvent) continue;
        const bool isLast = room.roomIndex == last;
        const auto steps = ReadTutorialSteps(folder / "tutorials" / ScriptOfRoom(room.roomIndex));
        // The script must be faultless as it is, so that a fault found below comes from the step
        // that was changed.
        EXPECT_EQ(FaultOnTheWay(steps, room, isLast), "");
        // The final step is left out, as it may do without a finishAction. Written as i + 1 <
        // size(), the condition also holds for an empty script, where size() - 1 would wrap around
        // to a huge number.
        for (std::size_t i = 0; i + 1 < steps.size(); ++i) {
            // A fresh copy for each round, so exactly one step has lost its end.
            auto spoilt = steps;
            spoilt[i].finishAction.clear();
            EXPECT_NE(FaultOnTheWay(spoilt, room, isLast), "") << room.roomIndex << ", step " << steps[i].id;
        }
    }
}

}  // namespace
}  // namespace meta
