#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <string_view>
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
    std::string Data;      // what a POST or PUT sends
    double TimeLimit = 0;  // in seconds; 0 stands for LongestWait

    // Reads the body of a success. It runs on the request's thread, as a long body would hold up the game.
    std::function<void(const std::string& body)> Read;

    Outcome Result = Outcome::InProgress;
    std::int64_t Code = 0;  // 0 without an answer
    std::string Error;
    std::string Body;                 // of the answer
    std::exception_ptr ReadingFault;  // what Read has thrown
    std::uint64_t BytesUploaded = 0, BytesDownloaded = 0;

    bool HasFailed() const { return Result == Outcome::ConnectionError || Result == Outcome::ProtocolError; }
};

// Sends requests from threads of their own. Certificates are checked, and a redirect is an answer like any other, so
// what a request carries never reaches another host.
class HttpTransport {
public:
    static services::Request<HttpExchange> Send(HttpExchange exchange);

    static void EndAll();          // cuts off all requests that are on their way
    static void WaitForAnswers();  // until nothing is on its way; for those who play faster than real time

    // Every host is looked for at this address, such as "127.0.0.1"; an empty one gives hosts back their own.
    static void LeadAllTo(std::string address);

    // A header ends with its line, and what stood behind a line break would be another one.
    static bool FitsIntoHeader(std::string_view text);

    static constexpr double LongestWait = 60;  // seconds for a whole answer
    static constexpr int LongestSilence = 15;
    static constexpr std::size_t LongestHead = 256 << 10;
    static constexpr std::size_t LongestBody = 16 << 20;  // a profile has some ten thousand bytes
};

}  // namespace framework
