/*
 * Runs operations of the game's services by name, with a JSON list of arguments, and answers in
 * JSON. CallStudio finds the name in the Operations table, waits through Studio until the services
 * are installed, subscribes to the signals with Hear and then makes the call. Calls that give a
 * Request are played to their end by Play, while the others answer at once. The Told overloads
 * turn results into JSON, and signals fired during the call are listed by class name beside the
 * answer.
 */
#include "gamelab/studio_commands.h"

#include <fmt/core.h>

#include "framework/popups/popup_signals.h"
#include "meta/start/client_installer.h"
#include "platform/json_text.h"

namespace gamelab {
namespace {

using namespace framework;
using services::Request;
using Installed = meta::ClientInstaller::Installed;

// ---- Answers as JSON: none is null, a record is an object or a list of its members, bytes are hexadecimal digits

Json Told(bool value) { return value; }
Json Told(const std::string& value) { return value; }
Json Told(std::int64_t value) { return value; }
Json Told(std::uint64_t value) { return value; }
Json Told(const services::Done&) { return nullptr; }
// Two digits for each byte, with a leading zero: the bytes 10 and 255 become "0aff".
Json Told(const Bytes& bytes) {
    std::string digits;
    for (const std::uint8_t byte : bytes) digits += fmt::format("{:02x}", byte);
    return digits;
}
// Declared ahead because the overloads for records below call it for their members before its
// definition comes.
template <typename Value>
Json Told(const std::optional<Value>& value);
// A list and not an object, so the order counts: authenticated first, then isNew.
Json Told(const AuthenticationService::Authenticated& result) { return {result.authenticated, result.isNew}; }
Json Told(const AuthenticationService::Linked& result) {
    // A list of three, in this order: success, the conflicted data, the conflicted id.
    return {result.success, Told(result.conflictedUserData), Told(result.conflictedUserId)};
}
Json Told(const ServerUserDataService::UserData& result) { return {Told(result.Text), result.CRC}; }
Json Told(const TokenResponse& token) {
    // "Error" is null unless the token reports an error, so a reader can test either member.
    return {{"AccessToken", token.AccessToken},
            {"TokenType", token.TokenType},
            {"ExpiresIn", token.ExpiresIn},
            {"Error", token.IsError() ? Json(token.Error) : Json()},
            {"IsError", token.IsError()}};
}
Json Told(const api::ServerPrize& prize) {
    return {
        {"prizeID", prize.prizeID}, {"statusID", prize.statusID}, {"perms", prize.perms}, {"data", Told(prize.data)}};
}
Json Told(const api::PrizeApplyResult& result) {
    return {{"prizeID", result.prizeID}, {"respStatus", result.respStatus}};
}
template <typename Value>
Json Told(const std::vector<Value>& values) {
    // An empty vector is told as [], not as null.
    Json list = Json::array();
    for (const Value& value : values) list.push_back(Told(value));
    return list;
}
template <typename Value>
Json Told(const std::optional<Value>& value) {
    return value ? Told(*value) : Json();
}

// ---- Operations

// What an operation was called with.
class Arguments {
public:
    // Only a reference is kept, so the list must outlive this object. In CallStudio it is the
    // caller's own list, which lasts for the whole call.
    explicit Arguments(const Json& theList) : list(theList) {
        // An operation without arguments still needs an empty list; null or an object is refused.
        if (!list.is_array()) throw std::runtime_error("the arguments are a list");
    }
    const Json& At(std::size_t place) const {
        // Places count from 0 in the code but from 1 in the message: At(0) on an empty list says
        // that argument 1 is missing.
        if (place >= list.size()) throw std::runtime_error(fmt::format("argument {} is missing", place + 1));
        return list[place];
    }
    template <typename Value>
    Value Get(std::size_t place) const {
        // A value of the wrong JSON type throws from the library, for example a null where a text
        // is asked for.
        return At(place).get<Value>();
    }
    std::string Text(std::size_t place) const { return Get<std::string>(place); }
    // A null counts as not given, so a caller can skip an optional argument and still give a later
    // one, as in [3, null, []]. At doesn't make this difference and returns the null.
    bool Has(std::size_t place) const { return place < list.size() && !list[place].is_null(); }

private:
    const Json& list;
};

template <typename Value>
Json Play(LabGame& game, const Request<Value>& request) {
    // The request is looked at while the game plays on. Its answer is read only once it is done;
    // otherwise the call ends with an error.
    if (!game.PlayUntil([&] { return request.IsDone(); }, 60)) throw std::runtime_error("not done in a minute");
    return Told(request.Answer());
}

std::vector<api::PrizeStatus> Statuses(const Json& numbers) {
    std::vector<api::PrizeStatus> statuses;
    // Statuses come as their numbers. A null gives an empty result and a bare number a single
    // status, because that is how the JSON library iterates them.
    for (const Json& number : numbers) statuses.push_back(static_cast<api::PrizeStatus>(number.get<int>()));
    return statuses;
}

std::vector<PrizeService::Change> Changes(const Json& pairs) {
    // Each change is a pair of a 64-bit number and the number of a status: [[5, 2], [6, 2]] gives
    // two changes to status 2. A pair that is too short throws.
    std::vector<PrizeService::Change> changes;
    for (const Json& pair : pairs)
        changes.emplace_back(pair.at(0).get<std::int64_t>(), static_cast<api::PrizeStatus>(pair.at(1).get<int>()));
    return changes;
}

// Sections are pairs of a key and an object.
Json FireCall(const Arguments& with) {
    // Sections are optional: when they are left out or null, the call is fired without any.
    const Json sections = with.Has(2) ? with.At(2) : Json::array();
    // All keys are gathered before the first section is built from them, so the vector no longer
    // grows and keys[i] stays where it is. It lives until Fire has returned.
    std::vector<std::string> keys;
    for (const Json& section : sections) keys.push_back(section.at(0).get<std::string>());
    game::CallSections read;
    for (std::size_t i = 0; i < keys.size(); ++i)
        read.push_back({keys[i], game::CallObject::Read(platform::TextOfJson(sections[i].at(1)))});
    // Without a second argument the number is -1. So the list [5] fires call 5 with -1 and no
    // sections.
    Analytics::Fire(static_cast<game::AnalyticsCall>(with.Get<int>(0)), with.Has(1) ? with.Get<std::int64_t>(1) : -1,
                    read);
    return nullptr;
}

// The call is a plain function pointer, which lambdas without captures convert to, so the table
// below can be constexpr.
struct Operation {
    const char* name;
    Json (*call)(LabGame& game, Installed& studio, const Arguments& with);
};

// Names must match exactly. To add an operation, unpack its arguments by place and return exactly
// Json, as a lambda with another return type doesn't convert to the pointer. A Request goes
// through Play, a plain value is wrapped in Json(), and a call with nothing to tell is followed by
// ", Json()", which answers null.
constexpr Operation Operations[] = {
    {"AuthenticationService.AuthenticateAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.authenticationService.AuthenticateAsync(with.Text(0), with.Text(1)));
     }},
    {"AuthenticationService.RequestAccessTokenAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.authenticationService.RequestAccessTokenAsync(with.Text(0)));
     }},
    {"AuthenticationService.AuthenticateAndRequestAccessTokenAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game,
                     studio.authenticationService.AuthenticateAndRequestAccessTokenAsync(with.Text(0), with.Text(1)));
     }},
    {"AuthenticationService.LinkLoginAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.authenticationService.LinkLoginAsync(with.Text(0), with.Text(1)));
     }},
    {"AuthenticationService.ResolveConflictAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.authenticationService.ResolveConflictAsync(with.Text(0), with.Text(1)));
     }},
    {"AuthenticationService.HasToken",
     [](LabGame&, Installed& studio, const Arguments&) { return Json(studio.authenticationService.HasToken()); }},
    {"AuthenticationService.IsTokenExpired",
     [](LabGame&, Installed& studio, const Arguments&) { return Json(studio.authenticationService.IsTokenExpired()); }},
    {"AuthenticationService.IsTokenValid",
     [](LabGame&, Installed& studio, const Arguments&) { return Json(studio.authenticationService.IsTokenValid()); }},
    {"AuthenticationService.LoadIdfa",
     [](LabGame&, Installed& studio, const Arguments&) { return studio.authenticationService.LoadIdfa(), Json(); }},
    {"AuthenticationService.Password",
     [](LabGame&, Installed& studio, const Arguments&) { return Json(studio.authenticationService.Password()); }},
    {"AuthenticationService.StartTokenCheck",
     [](LabGame&, Installed& studio, const Arguments&) {
         // The comma runs the call first and then gives a null as the answer.
         return studio.authenticationService.StartTokenCheck(), Json();
     }},
    {"AuthenticationService.StopTokenCheck",
     [](LabGame&, Installed& studio, const Arguments&) {
         return studio.authenticationService.StopTokenCheck(), Json();
     }},

    {"ServerUserDataService.GetUserDataAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.serverUserDataService.GetUserDataAsync(with.Get<std::uint64_t>(0)));
     }},
    {"ServerUserDataService.UpdateUserDataAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         api::List<std::string> analytics;
         // Left out or null, the analytics stay an empty list.
         if (with.Has(1)) analytics = with.Get<std::vector<std::string>>(1);
         return Play(game, studio.serverUserDataService.UpdateUserDataAsync(with.Text(0), analytics));
     }},
    {"PrizeService.GetAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         // The list itself is required, though it may be empty.
         return Play(game, studio.prizeService.GetAsync(Statuses(with.At(0))));
     }},
    {"PrizeService.ChangeStatusAsync",
     [](LabGame& game, Installed& studio, const Arguments& with) {
         return Play(game, studio.prizeService.ChangeStatusAsync(Changes(with.At(0))));
     }},
    {"TimeService.GetAsync",
     [](LabGame& game, Installed& studio, const Arguments&) { return Play(game, studio.timeService.GetAsync()); }},
    {"RestoreUserProgressService.RestoreUserDataAsync",
     [](LabGame& game, Installed& studio, const Arguments&) {
         return Play(game, studio.restoreUserProgressService.RestoreUserDataAsync());
     }},
    {"AddressablesService.GetAddressablesVersionsAsync",
     [](LabGame& game, Installed& studio, const Arguments&) {
         return Play(game, studio.addressablesService.GetAddressablesVersionsAsync());
     }},
    {"AddressablesService.UpdateAddressablesAsync",
     [](LabGame& game, Installed& studio, const Arguments&) {
         return Play(game, studio.addressablesService.UpdateAddressablesAsync({}));
     }},

    {"UserData.Load", [](LabGame&, Installed& studio, const Arguments&) { return studio.userData.Load(), Json(); }},
    {"UserData.Serialize",
     [](LabGame&, Installed& studio, const Arguments&) { return Json(studio.userData.Serialize()); }},
    {"UserData.AddCoins",
     [](LabGame&, Installed& studio, const Arguments& with) {
         // The place is the number of the enum's value and is 0 when not given.
         const int place = with.Has(1) ? with.Get<int>(1) : 0;
         studio.userData.AddCoins(with.Get<int>(0), static_cast<game::TAnalyticsResourceFlowPlace>(place));
         return Json();
     }},
    {"Analytics.Fire", [](LabGame&, Installed&, const Arguments& with) { return FireCall(with); }},
    {"Analytics.OnSendDataRequested",
     [](LabGame&, Installed& studio, const Arguments&) { return studio.analytics.OnSendDataRequested(), Json(); }},
};

// ---- Signals

template <typename... Signals>
std::vector<platform::Subscription> Hear(SignalBus& bus, Json& names) {
    // The fold subscribes once for each signal type, in the order of the template arguments. The
    // handlers keep a reference to names, so names must outlive the returned subscriptions. A
    // signal fired twice is listed twice.
    std::vector<platform::Subscription> heard;
    (heard.push_back(
         bus.Subscribe<Signals>([&names](const Signals&) { names.push_back(platform::ClassName(typeid(Signals))); })),
     ...);
    return heard;
}

Installed& Studio(LabGame& game) {
    // Asked anew each time, since the installer may not exist yet, and may exist before it has
    // installed anything.
    const auto find = [] {
        meta::ClientInstaller* installer = meta::ClientInstaller::Instance();
        return installer ? installer->GetInstalled() : nullptr;
    };
    if (!game.PlayUntil([&] { return find() != nullptr; }, 60))
        throw std::runtime_error("the game has not come so far in a minute");
    // PlayUntil has just seen this to be non-null, so it can be dereferenced.
    return *find();
}

}  // namespace

Json CallStudio(LabGame& game, const std::string& operation, const Json& arguments) {
    for (const Operation& known : Operations) {
        // An unknown name falls through to the error at the end, without the game being played at
        // all.
        if (operation != known.name) continue;
        // Comes before the subscriptions, which need the bus of the installed services. Signals
        // fired during this wait are therefore not in the answer.
        Installed& studio = Studio(game);
        Json signals = Json::array();
        // Not used again, but it has to stay alive for the length of the call. It is declared
        // after signals and so is destroyed before it, which matters because the handlers write
        // there.
        const auto heard =
            Hear<UserDataChangedSignal, CloseAllPopupsSignal, SendDataToServerSignal, AnalyticsCallGeneratedSignal,
                 SessionExpiredSignal, ServerRequestPerformedSignal, ServerApiErrorSignal, UpdateAddressablesSignal,
                 GameLoadingProgressChangedSignal, GameLoadedSignal, ShowWelcomePopupSignal, UserProgressRestoredSignal,
                 RestoreUserProgressSignal, SendAnalyticsToServerSignal>(studio.signalBus, signals);
        // Called on a line of its own, before signals is moved into the result, so that the names
        // fired meanwhile are in it.
        Json answer = known.call(game, studio, Arguments(arguments));
        return {{"answer", std::move(answer)}, {"signals", std::move(signals)}};
    }
    throw std::runtime_error("the studio has no operation " + operation);
}

// Waits for the installation just as an operation does, and throws if it doesn't come in time.
Json ShowStudioSettings(LabGame& game) { return platform::ParseJson<Json>(Studio(game).gameSettings.ToJson()); }

}  // namespace gamelab
