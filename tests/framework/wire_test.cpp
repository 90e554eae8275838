/*
 * Holds the reading and writing of MessagePack records to prepared bytes, so that an error made
 * alike in both directions can't go unseen. Reading is also tried with shorter and longer records
 * than the current ones, with answers that may be of several kinds, and with broken input, which
 * must end in a WireError.
 */
#include <gmock/gmock.h>

#include "framework/web/api/any_response.h"
#include "framework/web/wire/message.h"
#include "server_answers.h"

namespace framework::api {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

TEST(Wire, ReadsWhatTheServerSends) {
    EXPECT_EQ(ReadMessage<TimeResponse>(answers::Time)->Time, 5);
    const AuthResponse login = ReadMessage<AuthResponse>(answers::Login).value();
    EXPECT_EQ(login.UserId, "player 7");
    EXPECT_TRUE(login.IsNew);
    // All 64 bits are set, so a reader that went through a signed or a smaller type would fail.
    EXPECT_EQ(login.UserDataCRC, ~std::uint64_t{0});
    for (const std::string_view form : {answers::Profile, answers::ProfileInBlocks})
        EXPECT_EQ(ReadMessage<UserDataResponse>(form)->UserData->size(), 61U);
    EXPECT_EQ(ReadMessage<UserDataResponse>(answers::EmptyProfile)->UserData, "") << "which is not none";

    const GetPrizesResponse prizes = ReadMessage<GetPrizesResponse>(answers::Prizes).value();
    ASSERT_THAT(*prizes.entities, SizeIs(2));
    EXPECT_THAT(*prizes.entities->front().data, ElementsAre(1, 255));
    EXPECT_EQ(prizes.entities->back().Status(), PrizeStatus::NewInApp);
    EXPECT_EQ(ReadMessage<ApplyPrizeResponse>(answers::Applied)->models->back().Status(),
              PrizeTransactionStatus::NotFound);
}

TEST(Wire, UnderstandsOlderAndNewerPeers) {
    EXPECT_FALSE(ReadMessage<TimeResponse>(answers::Nil));
    EXPECT_EQ(ReadMessage<TimeResponse>(answers::FromLater)->Time, 7);
    // Fields that a shorter record lacks become none or false, whatever a newly made record would
    // hold.
    const AuthResponse login = ReadMessage<AuthResponse>(answers::ShortHead).value();
    EXPECT_FALSE(login.UserId || login.SessionID || login.IsNew);
    EXPECT_FALSE(ReadMessage<ApplyPrizeResponse>(answers::ShortHead)->models) << "not the empty list of a new record";
    EXPECT_EQ(ReadMessage<V2::RegisterResponse>(answers::RegisteredV3)->UserId, "player 7");
}

TEST(Wire, WritesWhatTheServerReads) {
    EXPECT_EQ(WriteMessage(GetPrizesRequest({PrizeStatus::NewServerGift, PrizeStatus::NewInApp})),
              answers::AskedForPrizes);
    EXPECT_EQ(WriteMessage(ApplyPrizesRequest({{7, PrizeStatus::AppliedServerGift}, {9, PrizeStatus::AppliedInApp}})),
              answers::AppliesPrizes);
    WriteUserDataRequest profile;
    profile.UserData = "{}";
    EXPECT_EQ(WriteMessage(profile), answers::StoresProfile);
    EXPECT_EQ(WriteMessage(AuthRequest{"android", "test", "secret", {}, "en", "device", "1.5.0"}), answers::LogsIn);
    // The length is given because the text holds a zero byte, where a plain C string would end.
    EXPECT_EQ(WriteMessage(AttributeReadResponse{{}, "{}"}),
              std::string("\x9b\x00\xc0\xc0\xc0\xc0\xc0\xc0\xc0\xc0\xc0\xa2{}", 14));
}

TEST(Wire, CompressesFrom64BytesOn) {
    for (const std::size_t length : {63U, 64U, 5000U}) {
        // The array's head takes 1 byte and the text's head 2, or 3 for a text beyond 255 bytes.
        // So 63 leaves 60 letters and 5000 leaves 4996.
        const std::size_t text = length - (length < 200 ? 3 : 4);  // behind the heads of the array and the text
        const AttributeWriteRequest request{std::string(text, 'x')};
        const std::string message = WriteMessage(request);
        // An uncompressed message starts with the head of an array of one, a compressed one with
        // something else.
        EXPECT_EQ(message.front() == '\x91', length < 64) << length;
        EXPECT_EQ(ReadMessage<AttributeWriteRequest>(message)->AttributeJson, request.AttributeJson);
    }
}

TEST(Wire, TellsKindsOfAnswersApart) {
    const AnyResponse registered = ReadAnyResponse(answers::AnyRegistered);
    EXPECT_EQ(std::get<V2::RegisterResponse>(registered).UserId, "player 7");
    EXPECT_EQ(WriteAnyResponse(registered), answers::AnyRegistered);
    // A kind nobody knows is no error: it gives the first alternative. An envelope of the wrong
    // size, as in the next line, is one.
    EXPECT_EQ(ReadAnyResponse(answers::AnyUnknown).index(), 0U);
    EXPECT_THROW(ReadAnyResponse(answers::AnyOfThree), WireError);
}

TEST(Wire, RefusesWhatIsBrokenOrHostile) {
    using namespace answers;
    // Only a WireError will do. A huge length that led to std::bad_alloc, or nesting that used up
    // the stack, would fail the test.
    for (const std::string_view bad : {TextForNumber, TooLarge, HalfARecord, MissingPart, HugeLength, NegativeLength,
                                       WrongLength, Nested, EndlessArray, ArraysInArrays, std::string_view("\xc1")})
        EXPECT_THROW(ReadMessage<TimeResponse>(bad), WireError) << bad.substr(0, 20);
}

}  // namespace
}  // namespace framework::api
