/*
 * Loads and saves the template profile and its worlds in a test folder and checks what comes back.
 * An entity gives its state to a world by Store and gets it back by Populate. On the way through a
 * file the state is text, made by Write and taken in by Read, and a creator registered under its
 * type name supplies the object to read into.
 */
#include <gmock/gmock.h>

#include "meta/level/template_profile/user_data_manager.h"
#include "test_folder.h"

namespace meta::template_profile {
namespace {

using platform::Files;

class TemplateProfileTest : public testing::Test {
protected:
    TemplateProfileTest() { Files::SetDataFolder(folder); }

    TestFolder folder;
    UserDataManager manager;
};

struct Lamp : WorldEntityState {
    std::string TypeName() const override { return "Lamp"; }
    // An unlit lamp writes no field at all, so Read has to take a missing one as off.
    std::string Write() const override { return isLit ? R"({"lit": true})" : "{}"; }
    void Read(std::string_view json) override { isLit = json.find("true") != json.npos; }
    bool isLit = false;
};

struct LampPost : SaveableEntity {
    std::string EntityId() const override { return id; }
    std::unique_ptr<WorldEntityState> State() const override { return std::make_unique<Lamp>(lamp); }
    // The cast is to a reference, so a state of another kind throws std::bad_cast.
    void Restore(const WorldEntityState& state) override { lamp = dynamic_cast<const Lamp&>(state); }
    std::string id = "lamp 1";
    Lamp lamp;
};

TEST_F(TemplateProfileTest, BeginsWithFullLivesAndAWorldOfItsOwn) {
    manager.LoadProfile();
    EXPECT_TRUE(manager.Profile.HasMaxLives());
    // Lives are full already, so adding is refused.
    EXPECT_FALSE(manager.Profile.AddLives(3));
    // Taking more than there are still succeeds and leaves no life to play with.
    EXPECT_TRUE(manager.Profile.RemoveLives(9));
    EXPECT_FALSE(manager.Profile.CanPlayLevel());
    EXPECT_FALSE(manager.Profile.SpendTaps(1));
    EXPECT_THAT(manager.Profile.WorldUid, testing::MatchesRegex("[0-9a-f]{32}"));
    EXPECT_TRUE(manager.Worlds.at(manager.Profile.WorldUid).Entities.empty());
}

TEST_F(TemplateProfileTest, ReadsWhatAFileSaysAndBeginsAnewWithABrokenOne) {
    const Files::Path file = UserDataManager::GetProfileDirectory() / "profile.pomex";
    Files::Write(file, R"({"Lives": 2})");
    manager.LoadProfile();
    EXPECT_EQ(manager.Profile.Lives, 2);
    // The file names only Lives; what it leaves out gets its starting value.
    EXPECT_EQ(manager.Profile.LevelCounter, 1);
    EXPECT_NO_THROW(manager.SaveWorld(manager.Profile.WorldUid)) << "it has got a world of its own";

    // Text that can't be read gives a new profile with five lives, while loading leaves the file
    // as it was.
    Files::Write(file, "no profile");
    manager.LoadProfile();
    EXPECT_EQ(manager.Profile.Lives, 5);
    EXPECT_EQ(Files::Read(file), "no profile") << "it stays until somebody saves";
}

TEST_F(TemplateProfileTest, KeepsWorldsWithStatesOfKnownKinds) {
    // The kind must be registered before a world that contains it is loaded from its file.
    WorldEntityState::Add("Lamp", [] { return std::make_unique<Lamp>(); });
    LampPost post;
    post.lamp.isLit = true;
    // With false a world that has no file yet is accepted; with true it throws, as for the attic
    // below.
    manager.LoadWorld("garden", false);
    manager.Worlds["garden"].Store(post);
    manager.SaveWorld("garden");

    // A second manager shares nothing with the first but the files, so the light must have come
    // through them.
    UserDataManager later;
    later.LoadWorld("garden", true);
    LampPost found;
    later.Worlds["garden"].Populate(found);
    EXPECT_TRUE(found.lamp.isLit);

    found.id = "";
    EXPECT_THROW(later.Worlds["garden"].Store(found), std::invalid_argument);
    EXPECT_THROW(later.SaveWorld("attic"), std::invalid_argument);
    EXPECT_THROW(later.LoadWorld("attic", true), std::runtime_error);
    Files::Write(UserDataManager::GetProfileDirectory() / "secret.pomex", "{}");
    EXPECT_FALSE(UserDataManager::WorldExists("../secret")) << "a world's name is no way through folders";
}

}  // namespace
}  // namespace meta::template_profile
