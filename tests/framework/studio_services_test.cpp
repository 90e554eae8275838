/*
 * Drives the login, token, profile, prize, time and catalogue services through real HTTPS calls to
 * a local server, and checks both what they answer and what they sent. The fixture points the
 * settings at that server; a test sets a reply for a path, lets Wait play frames until the
 * service's request is done, and then reads Asked(). Since Asked() also empties the list, a bare
 * call to it limits the next check to what follows. Separate tests feed the web controller broken
 * HTTP and switch the server off.
 */
#include "framework/core/local_storage/encryption.h"
#include "framework/web/api/auth_records.h"
#include "framework/web/services/addressables_service.h"
#include "framework/web/services/authentication_service.h"
#include "framework/web/services/data_services.h"
#include "framework_test.h"
#include "nonsense_server.h"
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
        // The reply is given before its request is handed out, so whoever waits for it finds it
        // done.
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

// The members are built before the constructor's body runs, so the services receive `settings`
// with its defaults and see the values set below through their reference to it.
class StudioServices : public FrameworkTest {
protected:
    StudioServices() {
        settings.Platform = "android";
        settings.Environment = "test";
        settings.UseServer = true;
        // Holds the port too, as in "studio.test:40123". The services put a host name such as
        // "game-identity." in front, and the certificate names the hosts that may stand there.
        settings.BaseDomain = server.Domain();
        settings.GameVersion = game::Version::Read("1.4");
        // The names under studio.test lead here, but the certificate is still checked against the
        // name that was asked for.
        HttpTransport::LeadAllTo("127.0.0.1");
    }
    // The setting is static and would otherwise outlive this test.
    ~StudioServices() override { HttpTransport::LeadAllTo(""); }

    // What the call answers. When it fails, the failure is thrown.
    template <typename Value>
    const Value& Wait(const services::Request<Value>& request) {
        // Both steps are needed: the first lets the transport's answers come in, the second plays
        // a frame in which the services go on with them. One request may take several rounds, as a
        // token does with its discovery call and the call for the token itself.
        while (!request.IsDone()) {
            HttpTransport::WaitForAnswers();
            Play(1.0 / 60);
        }
        // Static, so that the returned reference outlives the call. The next Wait for the same
        // type overwrites it, so a result that is needed longer must be copied, as `linked` is
        // further down.
        static Value answer;
        return answer = request.Answer();
    }
    // Getting a token takes two calls: the discovery document names the address, and that address
    // hands out the token. The token goes into the JSON as it is, so an escape sequence in it is
    // decoded by whoever reads the answer.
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
    // The login comes first, then the discovery document, then the token.
    ASSERT_THAT(asked, SizeIs(3));
    EXPECT_EQ(asked[0].method + " " + asked[0].path, "POST /api/auth");
    EXPECT_EQ(asked[0].Header("Content-Type"), "application/x-msgpack");
    EXPECT_EQ(asked[0].Header("Authorization"), "none");
    EXPECT_EQ(ReadMessage<api::AuthRequest>(asked[0].body)->Password, authentication.Password());
    EXPECT_EQ(asked[2].body, "grant_type=client_credentials&scope=link_server");
    // The space in "player 7" is percent-encoded before the name is joined to the password with a
    // colon.
    EXPECT_EQ(asked[2].Header("Authorization"),
              "Basic " + Encryption::Encrypt("player%207:" + authentication.Password()));

    server.Answer("/api/server-time", answers::TimeOfDay);
    EXPECT_EQ(Wait(time.GetAsync()), 1614556800);
    const auto timeAsked = server.Asked().at(0);
    // Two headers in one comparison: "Bearer first" and, right behind it, "session 1".
    EXPECT_EQ(timeAsked.Header("Authorization") + timeAsked.Header("sessionID"), "Bearer firstsession 1");
    for (const std::string& line : log) EXPECT_THAT(line, Not(HasSubstr(authentication.Password())));
}

TEST_F(StudioServices, RenewTheTokenAndKeepTheOldOneWhenThatFails) {
    GiveTokens("first");
    Wait(authentication.RequestAccessTokenAsync("player 7"));
    settings.TokenExpireCallsDelay = 10;
    authentication.StartTokenCheck();
    // 10.1 seconds go just beyond the delay of 10, so a check falls due. The five short rounds
    // give its discovery and token calls time to be answered, and with 0.25 seconds in all they
    // stay far from the next check.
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
    // Two kinds of failure follow, a refusal in JSON that names its error and a 503 whose body is
    // no JSON. "second" has to survive both.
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
    // Again a refusal, but without an "error" field. The caller still gets a response that says
    // IsError(), only the log line is left out.
    server.Answer("/connect/token", R"({"reason":"unknown"})", 400);
    EXPECT_TRUE(Wait(authentication.RequestAccessTokenAsync("player 7"))->IsError());
    EXPECT_THAT(log, Not(testing::Contains(HasSubstr("[Auth]")))) << "the host has named no error";
    // Drops the requests made so far, so that the check below sees only what a whole period brings
    // after StopTokenCheck().
    server.Asked();
    passPeriod();
    EXPECT_THAT(server.Asked(), IsEmpty()) << "a refusal doesn't make it ask again";
}

TEST_F(StudioServices, TellNoSecretToAnotherHost) {
    // This host lies outside the base domain, and the request ends without a token response.
    server.Answer(Discovery, R"({"token_endpoint":"https://elsewhere.test/token"})");
    EXPECT_FALSE(Wait(authentication.RequestAccessTokenAsync("player 7")));
    settings.ServerToken = "first";
    // The certificate covers the host named here and the same server would note a second request,
    // so a count of 1 shows that the redirect isn't followed.
    server.Answer("/api/server-time", "", 302, "https://game-identity." + server.Domain() + "/api/userdata");
    server.Asked();
    EXPECT_EQ(Wait(time.GetAsync()), -1) << "which is an empty answer";
    EXPECT_THAT(server.Asked(), SizeIs(1));
    settings.GameURLName = "stranger";  // the certificate is not for that name
    // The TLS handshake fails before anything of the request is sent, which is why the server has
    // noted nothing.
    EXPECT_EQ(Wait(time.GetAsync()), -1);
    EXPECT_THAT(server.Asked(), IsEmpty());
}

TEST_F(StudioServices, LinkASecondLogin) {
    server.Answer("/api/link-login", answers::LoginTaken);
    // A login that is taken is no failed call: the answer comes with success false and names the
    // other user and that user's data. ResolveConflictAsync is then given this id first and the
    // current one second.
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
    // An empty text is a valid answer and differs from none, which a failed call gives further
    // down. The CRC in the settings is still 77 afterwards.
    EXPECT_EQ(Wait(userData.GetUserDataAsync(5)).Text, "");
    EXPECT_EQ(settings.ServerUserDataCRC, 77U);
    server.Answer("/api/userdata", answers::Stored);
    EXPECT_EQ(Wait(userData.UpdateUserDataAsync("{}")), 78U);
    EXPECT_EQ(server.Asked().back().method, "PUT");
    server.Answer("/api/userdata", answers::Failed);
    // A store that failed answers 0, and the settings keep 78 from the last one that succeeded.
    EXPECT_EQ(Wait(userData.UpdateUserDataAsync("{}")), 0U);
    EXPECT_EQ(settings.ServerUserDataCRC, 78U);

    server.Answer("/api/prizes/get/v2", answers::Prizes);
    EXPECT_THAT(*Wait(prizes.GetAsync({api::PrizeStatus::NewServerGift, api::PrizeStatus::NewInApp})), SizeIs(2));
    EXPECT_EQ(server.Asked().back().body, answers::AskedForPrizes);
    server.Answer("/api/prizes/apply/v2", answers::Applied);
    EXPECT_THAT(*Wait(prizes.ChangeStatusAsync({{7, api::PrizeStatus::AppliedServerGift}})), SizeIs(2));
    server.Answer("/api/prizes/get/v2", answers::WrongPassword);
    // A refusal gives no list at all, which tells it apart from an empty list of prizes.
    EXPECT_FALSE(Wait(prizes.GetAsync({})));
}

TEST_F(StudioServices, ChooseTheCatalogueForThisBuild) {
    server.Answer("/api/v4/object/version/assets", answers::Catalogues);
    Wait(addressables.GetAddressablesVersionsAsync());
    EXPECT_EQ(server.Asked().at(0).path, "/api/v4/object/version/assets?platform=android&env=test");
    EXPECT_EQ(settings.AddressablesDownloadUrl, "first");
    EXPECT_TRUE(settings.NeedToUpdateCatalog);
    // Fresh settings, filled by the service's constructor alone: the chosen address was stored
    // outside the settings object and so reaches the next start.
    GameSettings ofNextStart;
    const AddressablesService inNextStart(web, ofNextStart, signals);
    EXPECT_EQ(ofNextStart.AddressablesDownloadUrl, "first");
    // It is passed to nobody; the service finds it through its base class once it exists.
    NotedContent content;
    // Makes the address in use differ from the stored one. The first update then leaves the
    // content alone, and the second gives it "first" with the catalogue's file name behind it. The
    // callback runs both times, so whoever waits for it can go on in either case.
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
    // The bytes arrive well and fail only when they are read, so the error comes out of Wait as an
    // exception. A bad status, as in the next loop, gives an answer without text instead.
    for (const std::string_view bad : {answers::HalfARecord, answers::HugeLength, answers::Nested}) {
        server.Answer("/api/userdata", bad);
        EXPECT_THROW(Wait(userData.GetUserDataAsync(5)), std::runtime_error);
    }
    // Forgets the signals of the broken records, so that only the two statuses count.
    fired.clear();
    for (const int status : {401, 500}) {
        server.Answer("/api/userdata", "", status);
        EXPECT_FALSE(Wait(userData.GetUserDataAsync(5)).Text);
    }
    // The 401 gives the first two, with the session's end in place of the API error that the 500
    // gives.
    EXPECT_THAT(fired, ElementsAre("SessionExpiredSignal", "ServerRequestPerformedSignal", "ServerApiErrorSignal",
                                   "ServerRequestPerformedSignal"));
    platform::Device::Here().isOnline = false;
    EXPECT_EQ(Wait(time.GetAsync()), -1);
    // The device is shared by the whole process, so it has to be online again for the tests that
    // follow.
    platform::Device::Here().isOnline = true;
}

TEST_F(StudioServices, OutliveAServerThatTalksNonsense) {
    const std::string ok = "HTTP/1.1 200 OK\r\n";
    const std::string many(10'000, 'x');
    const auto withBody = [&ok](const std::string& length, std::string_view body) {
        return ok + "Content-Length: " + length + "\r\n\r\n" + std::string(body);
    };
    const std::string inChunks = ok + "Transfer-Encoding: chunked\r\n\r\n";
    // `end` is the one note the exchange must leave. "answer" with its number and "no answer" come
    // from the response handler, "error" and "too late" from the failure handler, and "failure" is
    // an exception kept by the call itself.
    struct Case {
        const char* what;
        NonsenseServer::Nonsense said;
        const char* end;
    };
    // Where a case ends depends on who notices. A length of 2 cuts the packed time short, so the
    // transfer succeeds and the reading fails: "failure". A length of 99 promises more than comes,
    // so the transport itself gives up: "error". The 60 MB have a correct length and are refused
    // all the same.
    const Case cases[]{
        {"a good answer", {withBody("4", answers::Time)}, "answer 5"},
        {"nothing", {""}, "error"},
        {"no HTTP", {many}, "error"},
        {"no status", {"HTTP/1.1 000 \r\n\r\n"}, "error"},
        {"another protocol", {"HTTP/1.1 101 Switching Protocols\r\n\r\n" + many}, "error"},
        {"a long status", {"HTTP/1.1 200 " + many + many + many + "\r\nContent-Length: 0\r\n\r\n"}, "no answer"},
        {"an endless status", {"HTTP/1.1 200 ", many}, "error"},
        {"an endless header", {ok + "A: ", many}, "error"},
        {"headers without end", {ok, "A: b\r\n"}, "error"},
        {"heads without end", {"", "HTTP/1.1 103 Early Hints\r\n\r\n"}, "error"},
        {"half a head", {ok + "Content-Le"}, "error"},
        {"a short length", {withBody("2", answers::Time)}, "failure"},
        {"a long length", {withBody("99", answers::Time)}, "error"},
        {"a length below 0", {withBody("-3", answers::Time)}, "error"},
        {"a length beyond all numbers", {withBody("99999999999999999999999", answers::Time)}, "answer 5"},
        {"a body without end", {ok + "\r\n", many}, "error"},
        {"60 MB", {withBody("60000000", std::string(60'000'000, '\xc0'))}, "error"},
        {"no chunk", {inChunks + "what?\r\n"}, "error"},
        {"half a chunk", {inChunks + "ff\r\nabc"}, "error"},
        {"a chunk that is no record", {inChunks + "3\r\nabc\r\n0\r\n\r\n"}, "failure"},
        {"a chunk beyond all numbers", {inChunks + "ffffffffffffffffffff\r\n", many}, "error"},
        {"trailers without end", {inChunks + "0\r\n", "A: b\r\n"}, "error"},
        {"what is packed unasked", {ok + "Content-Encoding: gzip\r\n\r\n" + many}, "failure"},
        {"a way elsewhere", {"HTTP/1.1 302 \r\nLocation: http://elsewhere.test\r\n\r\n"}, "no answer"},
        {"a letter now and then", {ok + "A: ", "x", 20}, "too late"},
    };
    NonsenseServer nonsense;
    for (const Case& each : cases) {
        std::vector<std::string> ends;
        // Answering() sets what the next connection gets, so it has to run before each request is
        // sent.
        HttpExchange request = web.CreateServerRequest(RequestParameters::Get(nonsense.Answering(each.said)));
        // Only the last case has a pause. A letter every 20 milliseconds never leaves the line
        // silent for long, so running into 0.5 seconds shows that the limit covers the whole
        // exchange. The others get 20 seconds, and one that ended only by the clock would show up
        // as "too late".
        request.TimeLimit = each.said.pause > 0 ? 0.5 : 20;
        const auto hear = [&](const api::TimeResponse* response, ServerInteractionType) {
            ends.push_back(response ? "answer " + std::to_string(response->Time) : "no answer");
        };
        const WebController::Call call = web.MakeServerRequestAsync<api::TimeResponse>(
            std::move(request), hear,
            [&](const HttpExchange& failed) {
                ends.emplace_back(failed.Error.find("timed out") == std::string::npos ? "error" : "too late");
            },
            false);
        HttpTransport::WaitForAnswers();
        Play(0.1);
        // Asked only after the frame, in which the answer is read and an exception would be
        // caught.
        if (!call.Failure().empty()) ends.emplace_back("failure");
        // Exactly one element: an exchange that reported twice, or not at all, would fail here
        // too.
        EXPECT_THAT(ends, ElementsAre(each.end)) << each.what;
    }
}

TEST_F(StudioServices, SendNoHeaderThatHoldsAnother) {
    const std::string two = "first\r\nX-Rights: all";
    // The doubled backslashes put the escapes \\r\\n into the JSON, and its reader turns them into
    // a real line break. `two` holds such a break from the start.
    GiveTokens("first\\r\\nX-Rights: all");
    EXPECT_TRUE(Wait(authentication.RequestAccessTokenAsync("player 7"))->IsError());
    server.Answer("/api/auth", answers::LoginWithALineBreak);
    EXPECT_THROW(Wait(authentication.AuthenticateAsync("me", "device")), std::runtime_error);
    // Neither value may be kept, since both would go into the headers of later requests.
    EXPECT_FALSE(settings.ServerToken || settings.SessionId);
    // Goes round the check made on receiving, so that the one made on sending has to act: no
    // request reaches the server.
    settings.ServerToken = two;
    server.Asked();
    EXPECT_EQ(Wait(time.GetAsync()), -1);
    EXPECT_THAT(server.Asked(), IsEmpty());
}

TEST_F(StudioServices, AnswerHereWhenTheServerIsOff) {
    settings.UseServer = false;
    std::vector<ServerInteractionType> types;
    const auto note = [&](const api::TimeResponse* response, ServerInteractionType type) {
        EXPECT_FALSE(response);
        types.push_back(type);
    };
    // No frame is played here, so the handler must run inside the call itself. It gets no
    // response, and the last argument alone decides which type it is told: SimulatedServer without
    // it, SimulatedRequest with true.
    web.GetServerMsgPackAsync<api::TimeResponse>("https://nowhere", note);
    web.GetServerMsgPackAsync<api::TimeResponse>("https://nowhere", note, {}, true);
    EXPECT_THAT(types, ElementsAre(ServerInteractionType::SimulatedServer, ServerInteractionType::SimulatedRequest));
    EXPECT_FALSE(web.ReadyToCommunicateWithServer());
}

}  // namespace
}  // namespace framework
