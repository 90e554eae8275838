#include "framework/core/local_storage/encryption.h"
#include "framework/web/api/auth_records.h"
#include "framework/web/services/addressables_service.h"
#include "framework/web/services/authentication_service.h"
#include "framework/web/services/data_services.h"
#include "framework_test.h"
#include "platform/device.h"
#include "server_answers.h"
#include "studio_server.h"

namespace framework {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

constexpr const char* Discovery = "/.well-known/openid-configuration";

// Notes which catalogue it is told to use.
struct NotedContent : services::Content {
    std::string address;

    services::Request<> UseCatalogue(const std::string& itsAddress) override {
        address = itsAddress;
        const services::Reply<> reply;
        reply.Give({});
        return reply.Asked();
    }
    services::Request<> Start() override { return {}; }
    services::Request<std::int64_t> SizeToDownload(const std::string&) override { return {}; }
    services::Request<> Download(const std::string&) override { return {}; }
    services::Request<std::filesystem::path> Load(const std::string&) override { return {}; }
    services::Request<> Forget(const std::string&) override { return {}; }
};

class StudioServices : public FrameworkTest {
protected:
    StudioServices() {
        settings.Platform = "android";
        settings.Environment = "test";
        settings.UseServer = true;
        settings.BaseDomain = server.Domain();
        settings.GameVersion = game::Version::Read("1.4");
        HttpTransport::LeadAllTo("127.0.0.1");
    }
    ~StudioServices() override { HttpTransport::LeadAllTo(""); }

    // What the call answers, or its failure.
    template <typename Value>
    const Value& Wait(const services::Request<Value>& request) {
        while (!request.IsDone()) {
            HttpTransport::WaitForAnswers();
            Play(1.0 / 60);
        }
        static Value answer;
        return answer = request.Answer();
    }
    void GiveTokens(const std::string& token) {
        server.Answer(Discovery,
                      R"({"token_endpoint":"https://game-identity.)" + server.Domain() + R"(/connect/token"})");
        server.Answer("/connect/token", R"({"access_token":")" + token + R"(","expires_in":3600})");
    }

    StudioServer server;
    GameSettings settings;
    WebController& web = holder.Add<WebController>(settings, profile, signals);
    AuthenticationService authentication{web, settings, signals, profile};
    ServerUserDataService userData{web, settings, signals};
    PrizeService prizes{web, settings, signals};
    TimeService time{web, settings, signals};
    AddressablesService addressables{web, settings, signals};
};

TEST_F(StudioServices, LogInAndHoldAToken) {
    server.Answer("/api/auth", answers::Login);
    GiveTokens("first");
    EXPECT_TRUE(Wait(authentication.AuthenticateAndRequestAccessTokenAsync("me", "device")));
    EXPECT_EQ(settings.UserId, "player 7");
    EXPECT_EQ(settings.ServerToken, "first");
    const auto asked = server.Asked();
    ASSERT_THAT(asked, SizeIs(3));
    EXPECT_EQ(asked[0].method + " " + asked[0].path, "POST /api/auth");
    EXPECT_EQ(asked[0].Header("Content-Type"), "application/x-msgpack");
    EXPECT_EQ(asked[0].Header("Authorization"), "none");
    EXPECT_EQ(ReadMessage<api::AuthRequest>(asked[0].body)->Password, authentication.Password());
    EXPECT_EQ(asked[2].body, "grant_type=client_credentials&scope=link_server");
    EXPECT_EQ(asked[2].Header("Authorization"),
              "Basic " + Encryption::Encrypt("player%207:" + authentication.Password()));

    server.Answer("/api/server-time", answers::TimeOfDay);
    EXPECT_EQ(Wait(time.GetAsync()), 1614556800);
    const auto timeAsked = server.Asked().at(0);
    EXPECT_EQ(timeAsked.Header("Authorization") + timeAsked.Header("sessionID"), "Bearer firstsession 1");
    for (const std::string& line : log) EXPECT_THAT(line, Not(HasSubstr(authentication.Password())));
}

TEST_F(StudioServices, RenewTheTokenAndKeepTheOldOneWhenThatFails) {
    GiveTokens("first");
    Wait(authentication.RequestAccessTokenAsync("player 7"));
    settings.TokenExpireCallsDelay = 10;
    authentication.StartTokenCheck();
    const auto passPeriod = [this] {
        Play(10.1);
        for (int step = 0; step < 5; ++step) {
            HttpTransport::WaitForAnswers();
            Play(0.05);
        }
    };
    GiveTokens("second");
    passPeriod();
    EXPECT_EQ(settings.ServerToken, "second");
    server.Answer("/connect/token", R"({"error":"invalid_client"})", 400);
    passPeriod();
    EXPECT_THAT(log, testing::Contains("[Auth] Error on token request: invalid_client"));
    server.Answer("/connect/token", "out of order", 503);
    passPeriod();
    EXPECT_EQ(settings.ServerToken, "second");
    GiveTokens("third");
    passPeriod();
    EXPECT_EQ(settings.ServerToken, "third") << "it goes on asking";
    authentication.StopTokenCheck();
    log.clear();
    server.Answer("/connect/token", R"({"reason":"unknown"})", 400);
    EXPECT_TRUE(Wait(authentication.RequestAccessTokenAsync("player 7"))->IsError());
    EXPECT_THAT(log, Not(testing::Contains(HasSubstr("[Auth]")))) << "the host has named no error";
    server.Asked();
    passPeriod();
    EXPECT_THAT(server.Asked(), IsEmpty()) << "a refusal doesn't make it ask again";
}

TEST_F(StudioServices, TellNoSecretToAnotherHost) {
    server.Answer(Discovery, R"({"token_endpoint":"https://elsewhere.test/token"})");
    EXPECT_FALSE(Wait(authentication.RequestAccessTokenAsync("player 7")));
    settings.ServerToken = "first";
    server.Answer("/api/server-time", "", 302, "https://game-identity." + server.Domain() + "/api/userdata");
    server.Asked();
    EXPECT_EQ(Wait(time.GetAsync()), -1) << "which is an empty answer";
    EXPECT_THAT(server.Asked(), SizeIs(1));
    settings.GameURLName = "stranger";  // the certificate is not for that name
    EXPECT_EQ(Wait(time.GetAsync()), -1);
    EXPECT_THAT(server.Asked(), IsEmpty());
}

TEST_F(StudioServices, LinkASecondLogin) {
    server.Answer("/api/link-login", answers::LoginTaken);
    const auto linked = Wait(authentication.LinkLoginAsync("me", "social"));
    EXPECT_FALSE(linked.success);
    EXPECT_EQ(linked.conflictedUserId, "player 8");
    EXPECT_EQ(linked.conflictedUserData, "{}");
    server.Answer("/api/resolve-conflict", answers::Done);
    EXPECT_TRUE(Wait(authentication.ResolveConflictAsync("player 8", "player 7")));
    server.Answer("/api/auth", answers::WrongPassword);
    EXPECT_FALSE(Wait(authentication.AuthenticateAsync("me", "device")).authenticated);
    EXPECT_FALSE(settings.UserId);
}

TEST_F(StudioServices, KeepTheProfileAndGivePrizes) {
    server.Answer("/api/userdata", answers::Profile);
    EXPECT_EQ(Wait(userData.GetUserDataAsync(5)).CRC, 77U);
    server.Answer("/api/userdata", answers::EmptyProfile);
    EXPECT_EQ(Wait(userData.GetUserDataAsync(5)).Text, "");
    EXPECT_EQ(settings.ServerUserDataCRC, 77U);
    server.Answer("/api/userdata", answers::Stored);
    EXPECT_EQ(Wait(userData.UpdateUserDataAsync("{}")), 78U);
    EXPECT_EQ(server.Asked().back().method, "PUT");
    server.Answer("/api/userdata", answers::Failed);
    EXPECT_EQ(Wait(userData.UpdateUserDataAsync("{}")), 0U);
    EXPECT_EQ(settings.ServerUserDataCRC, 78U);

    server.Answer("/api/prizes/get/v2", answers::Prizes);
    EXPECT_THAT(*Wait(prizes.GetAsync({api::PrizeStatus::NewServerGift, api::PrizeStatus::NewInApp})), SizeIs(2));
    EXPECT_EQ(server.Asked().back().body, answers::AskedForPrizes);
    server.Answer("/api/prizes/apply/v2", answers::Applied);
    EXPECT_THAT(*Wait(prizes.ChangeStatusAsync({{7, api::PrizeStatus::AppliedServerGift}})), SizeIs(2));
    server.Answer("/api/prizes/get/v2", answers::WrongPassword);
    EXPECT_FALSE(Wait(prizes.GetAsync({})));
}

TEST_F(StudioServices, ChooseTheCatalogueForThisBuild) {
    server.Answer("/api/v4/object/version/assets", answers::Catalogues);
    Wait(addressables.GetAddressablesVersionsAsync());
    EXPECT_EQ(server.Asked().at(0).path, "/api/v4/object/version/assets?platform=android&env=test");
    EXPECT_EQ(settings.AddressablesDownloadUrl, "first");
    EXPECT_TRUE(settings.NeedToUpdateCatalog);
    GameSettings ofNextStart;
    const AddressablesService inNextStart(web, ofNextStart, signals);
    EXPECT_EQ(ofNextStart.AddressablesDownloadUrl, "first");
    NotedContent content;
    settings.AddressablesDownloadUrl = "old";
    int calls = 0;
    Wait(addressables.UpdateAddressablesAsync([&] { ++calls; }));
    EXPECT_EQ(content.address, "") << "the new one waits for the next start";
    Wait(addressables.UpdateAddressablesAsync([&] { ++calls; }));
    EXPECT_EQ(content.address, "first/catalog_vq.json");
    EXPECT_EQ(calls, 2);
}

TEST_F(StudioServices, EndInAnErrorOfTheirOwn) {
    settings.IsWebDebugSignalsEnabled = true;
    for (const std::string_view bad : {answers::HalfARecord, answers::HugeLength, answers::Nested}) {
        server.Answer("/api/userdata", bad);
        EXPECT_THROW(Wait(userData.GetUserDataAsync(5)), std::runtime_error);
    }
    fired.clear();
    for (const int status : {401, 500}) {
        server.Answer("/api/userdata", "", status);
        EXPECT_FALSE(Wait(userData.GetUserDataAsync(5)).Text);
    }
    EXPECT_THAT(fired, ElementsAre("SessionExpiredSignal", "ServerRequestPerformedSignal", "ServerApiErrorSignal",
                                   "ServerRequestPerformedSignal"));
    platform::Device::Here().isOnline = false;
    EXPECT_EQ(Wait(time.GetAsync()), -1);
    platform::Device::Here().isOnline = true;
}

TEST_F(StudioServices, AnswerHereWhenTheServerIsOff) {
    settings.UseServer = false;
    std::vector<ServerInteractionType> types;
    const auto note = [&](const api::TimeResponse* response, ServerInteractionType type) {
        EXPECT_FALSE(response);
        types.push_back(type);
    };
    web.GetServerMsgPackAsync<api::TimeResponse>("https://nowhere", note);
    web.GetServerMsgPackAsync<api::TimeResponse>("https://nowhere", note, {}, true);
    EXPECT_THAT(types, ElementsAre(ServerInteractionType::SimulatedServer, ServerInteractionType::SimulatedRequest));
    EXPECT_FALSE(web.ReadyToCommunicateWithServer());
}

}  // namespace
}  // namespace framework
