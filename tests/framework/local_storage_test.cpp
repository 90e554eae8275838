/*
 * Checks the kinds of local storage: named files, preferences, database tables, and the localized
 * texts with their chosen language. Most tests write through a connector and then look at the raw
 * file or preference beneath it, which pins the stored form as well as the reading back. The
 * fixture's own data folder keeps these files apart from other tests.
 */
#include "framework/core/local_storage/local_storage.h"

#include "framework/core/local_storage/encryption.h"
#include "framework/core/texts/localization.h"
#include "framework_test.h"
#include "platform/device.h"
#include "platform/files.h"

namespace framework {

struct Letter {
    static constexpr const char* TableName = "Letter";
    int id = 0;
    std::string text;
};

}  // namespace framework

// Lists the members a record is stored by. It has to come before the first table of Letter, since
// a specialization must be declared before its use.
template <>
constexpr auto platform::JsonMembers<framework::Letter> =
    std::tuple{JsonMember{"id", &framework::Letter::id}, JsonMember{"text", &framework::Letter::text}};

namespace framework {
namespace {

using platform::Files;
using testing::SizeIs;

class LocalStorageTest : public FrameworkTest {};
class LocalizationTest : public FrameworkTest {};

TEST_F(LocalStorageTest, KeepsFilesInTheirForms) {
    const FileSystemConnector files = LocalStorage::GetFileSystemConnector("Profiles");
    // A file that isn't there reads as nothing, not as an empty text.
    EXPECT_FALSE(files.Read("Current", true));
    files.Write("Current", "a longer text", true);
    files.Write("Current", "abc", true);
    // "abc" is YWJj in Base64. The shorter text must replace the longer one whole, with no tail
    // left.
    EXPECT_EQ(Files::Read(folder / "data/LocalStorage/Files/Profiles/Current.tvr"), "YWJj");
    EXPECT_EQ(files.Read("Current", true), "abc");
    // The length is given because the zero byte would otherwise end the text at once.
    const std::string bytes("\0\xFF\n=", 4);
    const auto written = files.WriteAsync("Other", bytes, true);
    while (!written.IsDone()) Play(0.01);
    EXPECT_EQ(files.Read("Other", true), bytes);
    // In turn: a group of three characters, padding before a letter, too much padding, a sign
    // outside the alphabet, and a fifth character after a whole group.
    for (const char* bad : {"YWJ", "YW=j", "Y===", "YW!j", "YWJj-"}) EXPECT_ANY_THROW(Encryption::Decrypt(bad)) << bad;
    files.Clear();
    EXPECT_FALSE(files.Read("Other", true));
}

TEST_F(LocalStorageTest, KeepsPreferencesAsTexts) {
    const auto preferences = LocalStorage::GetPlayerPrefsConnector("Localization", {"Language", "Size"});
    EXPECT_EQ(preferences.ReadInt("Language", 1), 1);
    preferences.WriteInt("Language", 2);
    // The stored key is the connector's name, a dot and the key.
    EXPECT_EQ(platform::Preferences::Text("Localization.Language"), "2");
    preferences.WriteFloat("Size", 0.5F);
    EXPECT_EQ(platform::Preferences::Text("Localization.Size"), "0.5");
    EXPECT_EQ(preferences.ReadDouble("Size", 0), 0.5);
    preferences.WriteBool("Size", true);
    EXPECT_EQ(platform::Preferences::Text("Localization.Size"), "True");
    EXPECT_TRUE(preferences.ReadBool("Size", false));
    // "True" is no number, and the reading throws instead of falling back to the default. A key
    // that wasn't listed when the connector was made throws too.
    EXPECT_THROW(preferences.ReadInt("Size", 0), std::runtime_error);
    EXPECT_THROW(preferences.HasKey("Colour"), std::out_of_range);
    platform::Preferences::SetText("another", "one");
    // Clears this connector's keys only; ClearPlayerPrefs below also removes the foreign one.
    preferences.Clear();
    EXPECT_FALSE(preferences.HasKey("Language"));
    EXPECT_TRUE(platform::Preferences::Has("another"));
    LocalStorage::ClearPlayerPrefs();
    EXPECT_FALSE(platform::Preferences::Has("another"));
}

TEST_F(LocalStorageTest, KeepsTablesOfRecords) {
    auto letters = LocalStorage::GetDbTableConnector<Letter>("post");
    EXPECT_TRUE(exists(folder / "data/LocalStorage/Databases/post.db"));
    // The quote in the last text would break a statement put together from raw values.
    EXPECT_EQ(letters.Insert(std::vector<Letter>{{0, "a"}, {0, "b"}, {0, "'; --"}}), 3);
    EXPECT_THAT(letters.Fetch(2), SizeIs(2));
    EXPECT_THAT(letters.Fetch(0), SizeIs(0));
    const auto found = letters.First([](const Letter& letter) { return letter.text == "b"; });
    ASSERT_TRUE(found);
    letters.Update(Letter{found->id, "c"});
    // Fetch(1) gives "a", the first record, so "c", the former "b", moves to the front.
    letters.Delete(letters.Fetch(1));
    EXPECT_EQ(letters.FetchAll().front().text, "c");
    EXPECT_EQ(letters.Count(), 2);
    // Afterwards the file is gone and the table can't be used.
    letters.Connector()->CloseAndClear();
    EXPECT_ANY_THROW(letters.Count());
    EXPECT_FALSE(exists(folder / "data/LocalStorage/Databases/post.db"));
}

TEST_F(LocalizationTest, LooksTextsUpInTheChosenLanguage) {
    using Loc = LocalizationExtensions;
    create_directories(folder / "content");
    storage::Database file(folder / "content/Localization.db");
    // The table is filled by hand before any text is looked up. "play" has only an empty text, in
    // language 2: English falls back to the key, while Russian finds the empty text and must
    // return it.
    file.Run("CREATE TABLE LocalizationRecord(Id integer primary key autoincrement, Key, Language, Localized)");
    file.Run(
        "INSERT INTO LocalizationRecord(Key, Language, Localized) VALUES('level', 1, 'Level {0}, {1} %s'), "
        "('play', 2, '')");
    Localization::ConfigureAvailableLocales({Language::Russian});
    Localization::SetLanguage(Language::English);
    // Only {0} has an argument; other marks stay as they are.
    EXPECT_EQ(Loc::LocF("level", 3), "Level 3, {1} %s");
    EXPECT_EQ(Loc::Loc("play"), "play");
    Localization::SetLanguage(Language::Russian);
    EXPECT_EQ(Loc::Loc("play"), "");
    Localization::SetLanguage(Language::French);
    // French isn't among the configured locales, so the choice falls to English, which is also
    // what gets stored.
    EXPECT_EQ(Localization::CurrentLanguage(), Language::English);
    EXPECT_EQ(platform::Preferences::Text("Localization.Language"), "1");

    // The device's language is shared by the process, so the old value is kept and put back below.
    // "uk" leads to Russian only while Russian is configured.
    const std::string before = std::exchange(platform::Device::Here().language, "uk");
    EXPECT_EQ(Localization::DetectLanguage(), Language::Russian);
    Localization::ConfigureAvailableLocales({});
    EXPECT_EQ(Localization::DetectLanguage(), Language::English);
    platform::Device::Here().language = before;
    EXPECT_EQ(Loc::TryParseLanguage("EN"), Language::English);
    EXPECT_EQ(Loc::TryParseLanguage("eng"), Language::Unknown);
}

}  // namespace
}  // namespace framework
