#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "platform/services/request.h"

namespace framework {

// One request to a server and, when it is done, what came of it.
struct HttpExchange {
    enum class Outcome { InProgress, Success, ConnectionError, ProtocolError };  // the last has an answer: 400 or more

    std::string Url;
    std::string Method = "GET";
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Data;      // what is sent
    double TimeLimit = 0;  // in seconds; 0 is the longest that anybody waits

    Outcome Result = Outcome::InProgress;
    std::int64_t Code = 0;  // 0 without an answer
    std::string Error;
    std::string Body;  // of the answer
    std::uint64_t BytesUploaded = 0, BytesDownloaded = 0;

    bool HasFailed() const { return Result == Outcome::ConnectionError || Result == Outcome::ProtocolError; }
};

// Sends requests from threads of their own. Certificates are checked, and a redirect is an answer like any other, so
// what a request carries never reaches another host.
class HttpTransport {
public:
    static services::Request<HttpExchange> Send(HttpExchange exchange);

    static void EndOverdue();      // to be called now and then
    static void EndAll();          // nobody waits any more
    static void WaitForAnswers();  // until nothing is on its way; for those who play faster than real time

    // Every host is looked for there, as in "127.0.0.1"; empty gives them back their own addresses.
    static void LeadAllTo(std::string address);

    static constexpr double LongestWait = 60;  // seconds for a whole answer
    static constexpr int LongestSilence = 15;
    static constexpr std::size_t LongestBody = 64 << 20;
};

}  // namespace framework
