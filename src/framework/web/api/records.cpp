/*
 * Gives the web records their form on the wire and builds the functions that send and read them.
 * Each WireMembers table pairs numbers with members; WriteMessage and ReadMessage work from these
 * tables for a record whose type is known beforehand. WriteAnyResponse and ReadAnyResponse put a
 * kind number in front, so that the reader can tell which record follows. The tables have to stand
 * above the IS_SENT lines, which make the compiler use them.
 */
#include "framework/web/api/any_response.h"
#include "framework/web/wire/message.h"
#include "framework/web/wire/wire_record.h"

using namespace framework::api;
using framework::WireMember;
using framework::WireMembersWith;

// Numbers 0 and 1 are taken by these two in every answer, so an answer's own members begin at 2 or
// later. The numbers are what both sides agree on: renaming a member is harmless, renumbering it
// isn't.
template <>
constexpr auto framework::WireMembers<BaseResponse> =
    std::tuple{WireMember{0, &BaseResponse::Status}, WireMember{1, &BaseResponse::Error}};
// A table isn't inherited, so a derived record needs its own even if it adds nothing. Pointers to
// members of the base work on the derived record, which is why the same table will do.
template <>
constexpr auto framework::WireMembers<DefaultResponse> = framework::WireMembers<BaseResponse>;

// ---- Logging in

template <>
constexpr auto framework::WireMembers<AuthRequest> =
    std::tuple{WireMember{0, &AuthRequest::Platform},    WireMember{1, &AuthRequest::Environment},
               WireMember{2, &AuthRequest::Password},    WireMember{3, &AuthRequest::Login},
               WireMember{4, &AuthRequest::Locale},      WireMember{5, &AuthRequest::LoginType},
               WireMember{6, &AuthRequest::BuildVersion}};
// Only the record's own members are listed; those of the base come in through WireMembersWith.
template <>
constexpr auto framework::WireMembers<AuthResponse> = WireMembersWith<BaseResponse>(
    WireMember{2, &AuthResponse::UserId}, WireMember{3, &AuthResponse::IsNew}, WireMember{4, &AuthResponse::SessionID},
    WireMember{5, &AuthResponse::UserData}, WireMember{6, &AuthResponse::UserDataCRC});
template <>
constexpr auto framework::WireMembers<LinkLoginRequest> =
    std::tuple{WireMember{0, &LinkLoginRequest::Login}, WireMember{1, &LinkLoginRequest::LoginType}};
template <>
constexpr auto framework::WireMembers<LinkLoginResponse> = WireMembersWith<BaseResponse>(
    WireMember{2, &LinkLoginResponse::UserId}, WireMember{3, &LinkLoginResponse::UserData});
template <>
constexpr auto framework::WireMembers<ResolveConflictRequest> = std::tuple{
    WireMember{0, &ResolveConflictRequest::DeactivatedUserId}, WireMember{1, &ResolveConflictRequest::ChosenUserId}};
template <>
constexpr auto framework::WireMembers<ResolveConflictResponse> = framework::WireMembers<BaseResponse>;

template <>
constexpr auto framework::WireMembers<V1::LinkIDFARequest> = std::tuple{WireMember{0, &V1::LinkIDFARequest::IDFA}};
template <>
constexpr auto framework::WireMembers<V2::RegisterRequest> =
    std::tuple{WireMember{0, &V2::RegisterRequest::Platform}, WireMember{1, &V2::RegisterRequest::Environment},
               WireMember{2, &V2::RegisterRequest::Password}};
// UserId has number 10 here but 2 in AuthResponse. Equal names don't mean equal numbers, so take
// them from the record's own table.
template <>
constexpr auto framework::WireMembers<V2::RegisterResponse> = WireMembersWith<BaseResponse>(WireMember{
    10, &V2::RegisterResponse::UserId});
// The first three members keep their V2 numbers, and the new one goes at the end.
template <>
constexpr auto framework::WireMembers<V3::RegisterRequest> =
    std::tuple{WireMember{0, &V3::RegisterRequest::Platform}, WireMember{1, &V3::RegisterRequest::Environment},
               WireMember{2, &V3::RegisterRequest::Password}, WireMember{3, &V3::RegisterRequest::Idfa}};
template <>
constexpr auto framework::WireMembers<V3::RegisterResponse> = WireMembersWith<BaseResponse>(
    WireMember{10, &V3::RegisterResponse::UserId}, WireMember{11, &V3::RegisterResponse::IsNew});

// ---- The profile, the time, prizes

template <>
constexpr auto framework::WireMembers<UserDataRequest> = std::tuple{WireMember{0, &UserDataRequest::UserDataCRC}};
// The checksum comes before the profile here, while AuthResponse has them the other way round, as
// 6 and 5.
template <>
constexpr auto framework::WireMembers<UserDataResponse> = WireMembersWith<BaseResponse>(
    WireMember{2, &UserDataResponse::UserDataCRC}, WireMember{3, &UserDataResponse::UserData});
template <>
constexpr auto framework::WireMembers<WriteUserDataRequest> =
    std::tuple{WireMember{0, &WriteUserDataRequest::UserData}, WireMember{1, &WriteUserDataRequest::Analytics}};
template <>
constexpr auto framework::WireMembers<WriteUserDataResponse> = WireMembersWith<BaseResponse>(WireMember{
    2, &WriteUserDataResponse::UserDataCRC});
template <>
constexpr auto framework::WireMembers<TimeResponse> = WireMembersWith<BaseResponse>(WireMember{2, &TimeResponse::Time});

template <>
constexpr auto framework::WireMembers<GetPrizesRequest> = std::tuple{WireMember{0, &GetPrizesRequest::status_ids}};
// Travels only inside GetPrizesResponse, so it has a table but no IS_SENT line. The same goes for
// the other records that are mere list items.
template <>
constexpr auto framework::WireMembers<ServerPrize> =
    std::tuple{WireMember{0, &ServerPrize::prizeID}, WireMember{1, &ServerPrize::statusID},
               WireMember{2, &ServerPrize::perms}, WireMember{3, &ServerPrize::data}};
template <>
constexpr auto framework::WireMembers<GetPrizesResponse> = WireMembersWith<BaseResponse>(WireMember{
    2, &GetPrizesResponse::entities});
template <>
constexpr auto framework::WireMembers<ChangePrizeStatusCommand> = std::tuple{
    WireMember{0, &ChangePrizeStatusCommand::prizeID}, WireMember{1, &ChangePrizeStatusCommand::targetStatus}};
template <>
constexpr auto framework::WireMembers<ApplyPrizesRequest> = std::tuple{WireMember{0, &ApplyPrizesRequest::models}};
template <>
constexpr auto framework::WireMembers<PrizeApplyResult> =
    std::tuple{WireMember{0, &PrizeApplyResult::prizeID}, WireMember{1, &PrizeApplyResult::respStatus}};
// The list has number 10, whereas the one in GetPrizesResponse has 2.
template <>
constexpr auto framework::WireMembers<ApplyPrizeResponse> = WireMembersWith<BaseResponse>(WireMember{
    10, &ApplyPrizeResponse::models});
template <>
constexpr auto framework::WireMembers<CreateTestPrizeRequest> =
    std::tuple{WireMember{0, &CreateTestPrizeRequest::UserId}, WireMember{1, &CreateTestPrizeRequest::Status},
               WireMember{2, &CreateTestPrizeRequest::Data}};

// ---- Progress of older builds, versions, content, analytics

template <>
constexpr auto framework::WireMembers<AttributeReadResponse> = WireMembersWith<BaseResponse>(WireMember{
    10, &AttributeReadResponse::AttributeJson});
template <>
constexpr auto framework::WireMembers<AttributeWriteRequest> =
    std::tuple{WireMember{0, &AttributeWriteRequest::AttributeJson}};
// ServerVersion takes 0 and moves Version to 1; in AdressableVersionEntity, which lacks it,
// Version is 0.
template <>
constexpr auto framework::WireMembers<VersionEntity> =
    std::tuple{WireMember{0, &VersionEntity::ServerVersion}, WireMember{1, &VersionEntity::Version},
               WireMember{2, &VersionEntity::MinBuildVersion}};
template <>
constexpr auto framework::WireMembers<GetVersionResponse> = WireMembersWith<BaseResponse>(WireMember{
    10, &GetVersionResponse::Versions});
template <>
constexpr auto framework::WireMembers<AddressablesRequest> =
    std::tuple{WireMember{0, &AddressablesRequest::Platform}, WireMember{1, &AddressablesRequest::Env}};
template <>
constexpr auto framework::WireMembers<AdressableVersionEntity> =
    std::tuple{WireMember{0, &AdressableVersionEntity::Version},
               WireMember{1, &AdressableVersionEntity::MinBuildVersion}, WireMember{2, &AdressableVersionEntity::URL}};
template <>
constexpr auto framework::WireMembers<AddressablesResponse> = WireMembersWith<BaseResponse>(WireMember{
    2, &AddressablesResponse::Versions});
template <>
constexpr auto framework::WireMembers<AnalyticReportRequest> =
    std::tuple{WireMember{0, &AnalyticReportRequest::ReportId}, WireMember{1, &AnalyticReportRequest::Events}};

namespace framework {

template <typename Record>
std::string WriteMessage(const Record& record) {
    WireWriter writer;
    WriteWire(writer, record);
    return writer.Take();
}

// The message stays in a local variable while the record is built from its root. Asking for an
// optional leaves room for an answer without a record.
template <typename Record>
std::optional<Record> ReadMessage(std::string_view bytes) {
    const WireMessage message(bytes);
    return ReadWire<std::optional<Record>>(message.Root());
}

// The bodies of both templates are in this file alone, so other files can link only to the
// versions made here. A new record that is sent by itself needs its table above and a line below;
// without the line, its callers compile but don't link.
#define IS_SENT(Record)                               \
    template std::string WriteMessage(const Record&); \
    template std::optional<Record> ReadMessage<Record>(std::string_view)
IS_SENT(DefaultResponse);
IS_SENT(AuthRequest);
IS_SENT(AuthResponse);
IS_SENT(LinkLoginRequest);
IS_SENT(LinkLoginResponse);
IS_SENT(ResolveConflictRequest);
IS_SENT(ResolveConflictResponse);
IS_SENT(V1::LinkIDFARequest);
IS_SENT(V2::RegisterRequest);
IS_SENT(V2::RegisterResponse);
IS_SENT(V3::RegisterRequest);
IS_SENT(V3::RegisterResponse);
IS_SENT(UserDataRequest);
IS_SENT(UserDataResponse);
IS_SENT(WriteUserDataRequest);
IS_SENT(WriteUserDataResponse);
IS_SENT(TimeResponse);
IS_SENT(GetPrizesRequest);
IS_SENT(GetPrizesResponse);
IS_SENT(ApplyPrizesRequest);
IS_SENT(ApplyPrizeResponse);
IS_SENT(CreateTestPrizeRequest);
IS_SENT(AttributeReadResponse);
IS_SENT(AttributeWriteRequest);
IS_SENT(GetVersionResponse);
IS_SENT(AddressablesRequest);
IS_SENT(AddressablesResponse);
IS_SENT(AnalyticReportRequest);
#undef IS_SENT

namespace api {
namespace {

// Under which number each kind goes; the order is that of AnyResponse.
constexpr std::int32_t Kinds[] = {-1, 0, 1, 2, 4};

// The kind is known only at run time, but ReadWire needs the type at compile time, so every
// alternative is tried in turn. Places runs from 0 to 3, and the added 1 steps over
// std::monostate. Kind 4 thus matches at place 4 and reads an AddressablesResponse; kind 3 matches
// nothing, and the response stays none.
template <std::size_t... Places>
AnyResponse ReadKind(std::int32_t kind, const WireValue& body, std::index_sequence<Places...>) {
    AnyResponse response;
    const auto read = [&]<std::size_t Place>(std::integral_constant<std::size_t, Place>) {
        using Record = std::variant_alternative_t<Place, AnyResponse>;
        // The numbers in Kinds are all different, so at most one record is read. A nil body leaves
        // the response as none even if the kind is known.
        if (kind == Kinds[Place] && !body.IsNil()) response = ReadWire<Record>(body);
    };
    (read(std::integral_constant<std::size_t, Places + 1>()), ...);
    return response;
}

}  // namespace

// Writes a pair of kind and record, or a bare nil for none. ReadAnyResponse expects the same
// shape, so change them together.
std::string WriteAnyResponse(const AnyResponse& response) {
    WireWriter writer;
    const auto write = [&](const auto& record) {
        if constexpr (std::same_as<decltype(record), const std::monostate&>) {
            writer.Nil();
        } else {
            writer.Array(2);
            // The index is the place in AnyResponse: a V2::RegisterResponse is at 3 and goes out
            // as kind 2. A new alternative needs its number at the same place in Kinds. The -1 at
            // place 0 is never written, as none takes the branch above.
            writer.Signed(Kinds[response.index()]);
            WriteWire(writer, record);
        }
    };
    std::visit(write, response);
    return writer.Take();
}

AnyResponse ReadAnyResponse(std::string_view bytes) {
    const WireMessage message(bytes);
    const WireValue root = message.Root();
    // Has to come before the count, since nil is a proper answer and not a broken pair.
    if (root.IsNil()) return {};
    if (root.ItemCount() != 2)
        throw WireError("Invalid Union data was detected. Type:global::API.MessagePack.BaseResponse");
    // AnyResponse has five alternatives, so the sequence is 0 to 3, one place for each kind of
    // record.
    return ReadKind(ReadWire<std::int32_t>(root.ItemAt(0)), root.ItemAt(1),
                    std::make_index_sequence<std::variant_size_v<AnyResponse> - 1>());
}

// Relies on status_ids starting as an empty list, as the arrow must not be used on none. Order and
// duplicates are kept, and no statuses give an empty list, not none.
GetPrizesRequest::GetPrizesRequest(const std::vector<PrizeStatus>& statuses) {
    for (const PrizeStatus status : statuses) status_ids->push_back(static_cast<std::int32_t>(status));
}

ApplyPrizesRequest::ApplyPrizesRequest(const std::vector<std::pair<std::int64_t, PrizeStatus>>& prizes) {
    // Each pair goes to the constructor of ChangePrizeStatusCommand, which turns the status into
    // its number. Here, too, the list is there from the start.
    for (const auto& [prize, target] : prizes) models->emplace_back(prize, target);
}

}  // namespace api
}  // namespace framework
