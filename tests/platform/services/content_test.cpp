/*
 * Runs the content service against a host folder on disk, slowed to 1000 bytes per second so that
 * game time shows how far a download has come. The fixture fills the host and publishes its
 * catalogue; the tests then ask for keys, let time pass and compare sizes, bytes or failure
 * messages. A second LocalServices in the same folders plays the next run and finds what the first
 * one left on disk.
 */
#include "services_test.h"

namespace services {
namespace {

using platform::Files;

class ContentTest : public ServicesTest {
protected:
    ContentTest() {
        // The files come before Publish, as the catalogue is made from what the host folder holds
        // at that moment.
        Put("Levels.json", "first");
        Put("room_1/z1.png", std::string(3000, 'a'));
        Put("room_1/z2.png", std::string(1000, 'b'));
        Publish();
        outside.content.bytesPerSecond = 1000;
    }

    void Put(const std::string& file, const std::string& bytes) { Files::Write(host / file, bytes); }
    void Publish() { ContentCatalogue::Of(host).Write(host / ContentCatalogue::FileName); }

    static std::int64_t SizeOf(const std::string& key) {
        const auto size = Content::Here().SizeToDownload(key);
        // The answer comes with a later frame, so it cannot be read right after asking.
        Pass(0.02);
        return size.Answer();
    }
    std::string Loaded(const std::string& key) {
        const auto loaded = Content::Here().Load(key);
        // Long enough for the largest pack here: 4000 bytes at 1000 a second take 4 seconds.
        Pass(10);
        return loaded.HasSucceeded() ? Files::Read(loaded.Answer()).value() : loaded.Failure();
    }

    std::filesystem::path host = folder / "content/host";
};

TEST_F(ContentTest, APackComesWholeAndStays) {
    // A key counts with its whole pack, 3000 + 1000 bytes. One second brings 1000 of them, a
    // quarter, and after 4.1 seconds all have come.
    EXPECT_EQ(SizeOf("z1"), 4000);
    const Request<> download = Content::Here().Download("z1");
    Pass(1);
    EXPECT_NEAR(download.Progress(), 0.25, 0.01);
    EXPECT_FALSE(download.IsDone());
    Pass(3.1);
    EXPECT_TRUE(download.HasSucceeded());

    outside.Tell("network", R"({"online": false})");
    EXPECT_EQ(SizeOf("z2"), 0);
    EXPECT_TRUE(Content::Here().Load("z2").HasSucceeded());  // without losing a frame
    EXPECT_EQ(Loaded("Levels"), "the network has gone");
}

TEST_F(ContentTest, ADownloadFailsWhenTheNetworkGoesAndCanBeTriedAgain) {
    const Request<> download = Content::Here().Download("z1");
    // By now the 3000 bytes of z1 and half of z2 have come, so only the 1000 of z2 are left to
    // fetch again.
    Pass(3.5);
    outside.Tell("network", R"({"online": false})");
    Pass(0.1);
    EXPECT_EQ(download.Failure(), "the network has gone");
    outside.Tell("network", R"({"online": true})");
    EXPECT_EQ(SizeOf("z1"), 1000);  // what came whole is kept
    EXPECT_EQ(Loaded("z1"), std::string(3000, 'a'));
}

TEST_F(ContentTest, ANewVersionComesWithTheNextRun) {
    EXPECT_EQ(Loaded("Levels"), "first");
    Put("Levels.json", "second");
    Publish();
    // Publishing alone changes nothing for a run that has its catalogue already.
    EXPECT_EQ(Loaded("Levels"), "first");

    LocalServices nextRun;
    nextRun.content.Start();
    Pass(0.1);
    EXPECT_EQ(Loaded("Levels"), "second");
    const std::filesystem::directory_iterator downloads(folder / "data/downloads");
    EXPECT_EQ(std::distance(begin(downloads), end(downloads)), 2) << "the old file is still there";
}

TEST_F(ContentTest, ARunWithoutANetworkUsesTheCatalogueOfTheLastOne) {
    EXPECT_EQ(Loaded("Levels"), "first");
    outside.Tell("network", R"({"online": false})");
    LocalServices nextRun;
    nextRun.content.Start();
    EXPECT_EQ(Loaded("Levels"), "first");
    EXPECT_EQ(SizeOf("z1"), 4000);
}

TEST_F(ContentTest, WhatIsMissingOrDamagedFails) {
    outside.Tell("content", R"({"missing": ["z1"], "slow": 100000})");
    EXPECT_THROW(SizeOf("z1"), std::runtime_error);
    EXPECT_EQ(Loaded("z1"), "there is nothing to download under z1");
    EXPECT_EQ(Loaded("z2"), std::string(1000, 'b')) << "the rest of the pack is there";
    EXPECT_EQ(Loaded("z9"), "there is nothing to download under z9");

    // As long as "first", so the size alone would not give the change away.
    Put("Levels.json", "other");  // not what the catalogue says
    EXPECT_EQ(Loaded("Levels"), "Levels.json has not come whole");
}

TEST_F(ContentTest, AForgottenFileComesAnew) {
    EXPECT_EQ(Loaded("Levels"), "first");
    Content::Here().Forget("Levels");
    EXPECT_EQ(SizeOf("Levels"), 5);
    EXPECT_EQ(Loaded("Levels"), "first");
}

TEST_F(ContentTest, AFolderCanBeLaidOverTheHost) {
    outside.content.laidOver = folder / "over";
    Files::Write(folder / "over/z2.png", "new");
    Files::Write(folder / "over/blockgame.txt", "1.5.0");
    // The 3000 bytes of z1 from the host and the 3 of the z2 laid over it.
    EXPECT_EQ(SizeOf("z1"), 3003) << "it stays in its pack";
    EXPECT_EQ(Loaded("z2"), "new");
    EXPECT_EQ(Loaded("blockgame"), "1.5.0");
}

TEST_F(ContentTest, AnotherCatalogueTakesThePlaceOfTheFirst) {
    Put("Levels.json", "second");
    // Written beside the first catalogue, which still describes the old "Levels" until
    // UseCatalogue succeeds.
    ContentCatalogue::Of(host).Write(host / "catalog_new.json");
    const auto none = Content::Here().UseCatalogue("https://host/3/catalog_none.json");
    Pass(0.1);
    EXPECT_FALSE(none.HasSucceeded());
    const auto taken = Content::Here().UseCatalogue("https://host/3/catalog_new.json");
    Pass(0.1);
    EXPECT_TRUE(taken.HasSucceeded());
    EXPECT_EQ(Loaded("Levels"), "second");
}

TEST_F(ContentTest, TwoFilesOfOneKeyAreAFault) {
    // Keys leave out folder and ending, so this would be a second "z1" beside the one in room_1.
    Put("room_2/z1.png", "c");
    EXPECT_THROW(Publish(), std::runtime_error);
}

}  // namespace
}  // namespace services
