/*
 * Carries out HTTP requests on detached threads and hands the results back through the frame loop.
 * Send refuses what can't go out, puts a Line into the shared list and starts Work, which lets
 * Perform drive libcurl, calls Read on a success, posts the exchange and strikes the line off. One
 * mutex guards the list and the address that requests are led to. EndAll and WaitForAnswers wait
 * for that list to become empty.
 */
#include "framework/web/http/http_exchange.h"

#include <curl/curl.h>
#include <fmt/core.h>
#include <signal.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <thread>

#include "platform/device.h"
#include "platform/frame_loop.h"

namespace framework {
namespace {

using Outcome = HttpExchange::Outcome;

// A request on its way, which can be cut off from outside.
class Line {
public:
    void Cut() {
        isCut = true;
        curl_multi_wakeup(transfers.get());
    }
    CURLcode Transfer(CURL* transfer) {
        curl_multi_add_handle(transfers.get(), transfer);
        int running = 1;
        // A line cut before its transfer begins skips the loop, finds no message below and reports
        // CURLE_ABORTED_BY_CALLBACK.
        while (running > 0 && !isCut) {
            curl_multi_perform(transfers.get(), &running);
            if (running > 0) curl_multi_poll(transfers.get(), nullptr, 0, 1000, nullptr);
        }
        int others = 0;
        const CURLMsg* end = curl_multi_info_read(transfers.get(), &others);
        const CURLcode result = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
        curl_multi_remove_handle(transfers.get(), transfer);
        return result;
    }

private:
    std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> transfers{curl_multi_init(), &curl_multi_cleanup};
    std::atomic<bool> isCut = false;
};

// The lines in use. It is never destroyed, because their threads may outlast everything else.
struct Exchange {
    Exchange() { curl_global_init(CURL_GLOBAL_DEFAULT); }

    std::mutex mutex;
    std::condition_variable hasChanged;
    std::vector<std::shared_ptr<Line>> lines;
    std::string address;
};

Exchange& Shared() {
    static Exchange& exchange = *new Exchange;
    return exchange;
}

// Escapes what no request line may hold; everything else goes as it is.
std::string Escaped(std::string_view url) {
    std::string escaped;
    for (const char letter : url) {
        const auto byte = static_cast<unsigned char>(letter);
        // The byte is unsigned, so a letter beyond ASCII isn't negative: "é" in UTF-8 becomes
        // %C3%A9, and a space %20. A percent sign stays, which keeps escapes that are already
        // there from being escaped twice.
        escaped += byte <= ' ' || byte >= 0x7F ? fmt::format("%{:02X}", byte) : std::string(1, letter);
    }
    return escaped;
}

// A list of lines, as the library takes it.
class Lines {
public:
    void Add(const std::string& line) {
        curl_slist* longer = curl_slist_append(first.get(), line.c_str());
        if (!longer) throw std::bad_alloc();
        // Appending to a list that isn't empty returns the same first entry, so it's released
        // before the reset, which would otherwise free the list just extended.
        first.release();
        first.reset(longer);
    }
    curl_slist* First() const { return first.get(); }

private:
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> first{nullptr, &curl_slist_free_all};
};

Lines HeadersOf(const HttpExchange& exchange) {
    Lines headers;
    // Without a value they keep the library from adding its own.
    for (const char* unasked : {"Content-Type:", "Expect:"}) headers.Add(unasked);
    headers.Add("Accept-Encoding: identity");
    // To the library "name:" means leaving the header out, while "name;" sends it with an empty
    // value.
    for (const auto& [name, value] : exchange.Headers) headers.Add(value.empty() ? name + ";" : name + ": " + value);
    return headers;
}

// Takes an answer as it comes, up to LongestHead and LongestBody.
struct Answer {
    std::string statusLine;
    std::size_t headLength = 0;
    bool hasHead = false;
    std::string body;
    bool isBodyTooLong = false;

    // Called once for each line of a head; a return other than count ends the transfer. An interim
    // answer has a head too, so the last status line stays, while headLength adds up all heads.
    static std::size_t TakeHead(const char* bytes, std::size_t, std::size_t count, void* itself) {
        Answer& answer = *static_cast<Answer*>(itself);
        const std::string_view line(bytes, count);
        if (line.starts_with("HTTP/")) answer.statusLine = line.substr(0, line.find_last_not_of("\r\n") + 1);
        answer.headLength += count;
        answer.hasHead |= line == "\r\n" || line == "\n";
        return answer.headLength > HttpTransport::LongestHead ? 0 : count;
    }
    static std::size_t TakeBody(const char* bytes, std::size_t, std::size_t count, void* itself) {
        Answer& answer = *static_cast<Answer*>(itself);
        answer.isBodyTooLong = answer.body.size() + count > HttpTransport::LongestBody;
        if (answer.isBodyTooLong) return 0;
        answer.body.append(bytes, count);
        return count;
    }

    // For an endless line the library only says that it has no room for it.
    std::string WhyItFailed(CURLcode result, const char* said) const {
        if (isBodyTooLong) return "the answer is too long";
        if (headLength > HttpTransport::LongestHead || (result == CURLE_OUT_OF_MEMORY && !hasHead))
            return "the head of the answer is too long";
        return *said ? said : curl_easy_strerror(result);
    }
};

void Perform(HttpExchange& exchange, Line& line, const std::string& leadsTo) {
    const Lines headers = HeadersOf(exchange);
    Lines directions;
    Answer answer;
    char why[CURL_ERROR_SIZE] = "";
    // Declared after the lists, the answer and the error buffer, so it's cleaned up while what it
    // points to still exists.
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> transfer(curl_easy_init(), &curl_easy_cleanup);
    const auto set = [&](CURLoption option, auto value) {
        if (curl_easy_setopt(transfer.get(), option, value) != CURLE_OK)
            throw std::runtime_error("the request can't be made");
    };
    set(CURLOPT_ERRORBUFFER, why);
    set(CURLOPT_URL, Escaped(exchange.Url).c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
    set(CURLOPT_PROXY, "");
    if (const char* trusted = std::getenv("SSL_CERT_FILE")) set(CURLOPT_CAINFO, trusted);
    if (!leadsTo.empty()) {
        // An empty host and port match every request, and the empty last port keeps the one asked
        // for: X gives "::X:". The certificate is still checked against the URL's own host.
        directions.Add("::" + leadsTo + ":");
        set(CURLOPT_CONNECT_TO, directions.First());
    }
    set(CURLOPT_HTTPHEADER, headers.First());
    // Other methods go out as a POST with their own name put over it. The size is given because
    // Data may hold zero bytes, and the library keeps only a pointer to Data, which must not
    // change during the transfer.
    if (exchange.Method != "GET") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(exchange.Data.size()));
        set(CURLOPT_POSTFIELDS, exchange.Data.c_str());
        set(CURLOPT_CUSTOMREQUEST, exchange.Method.c_str());
    }
    // The silence allowed is never shorter than a caller's own limit: 0 gives 60 seconds in all
    // and 15 of silence, 2.5 gives 2.5 and 15, 40 gives 40 and 40. The total is at least a
    // millisecond, as 0 would mean no limit to the library.
    const double limit = exchange.TimeLimit > 0 ? exchange.TimeLimit : HttpTransport::LongestWait;
    const long silence = std::max(HttpTransport::LongestSilence, static_cast<int>(std::ceil(exchange.TimeLimit)));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(limit * 1000)));
    set(CURLOPT_CONNECTTIMEOUT, silence);
    set(CURLOPT_LOW_SPEED_TIME, silence);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_HEADERFUNCTION, &Answer::TakeHead);
    set(CURLOPT_HEADERDATA, &answer);
    set(CURLOPT_WRITEFUNCTION, &Answer::TakeBody);
    set(CURLOPT_WRITEDATA, &answer);

    const CURLcode result = line.Transfer(transfer.get());
    if (result != CURLE_OK) throw std::runtime_error(answer.WhyItFailed(result, why));
    long code = 0;
    curl_easy_getinfo(transfer.get(), CURLINFO_RESPONSE_CODE, &code);
    if (code < 200 || !answer.hasHead) throw std::runtime_error("there is no answer to the request");
    exchange.Code = code;
    exchange.Body = std::move(answer.body);
    exchange.BytesUploaded = exchange.Method == "GET" ? 0 : exchange.Data.size();
    exchange.BytesDownloaded = exchange.Body.size();
    // A redirect such as 302 isn't followed and counts as a success; 404 is a ProtocolError that
    // keeps its body and gets its status line as the Error.
    exchange.Result = code < 400 ? Outcome::Success : Outcome::ProtocolError;
    if (exchange.HasFailed()) exchange.Error = std::move(answer.statusLine);
}

void FailToConnect(HttpExchange& exchange, const std::string& why) {
    exchange.Result = Outcome::ConnectionError;
    exchange.Error = why;
}

// Writing to a server that has hung up is an error of the call, not the end of the program.
void IgnoreBrokenPipes() {
    sigset_t pipes;
    sigemptyset(&pipes);
    sigaddset(&pipes, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &pipes, nullptr);
}

void Work(HttpExchange& exchange, const std::shared_ptr<Line>& line, const std::string& leadsTo,
          const services::Reply<HttpExchange>& reply) {
    IgnoreBrokenPipes();
    try {
        Perform(exchange, *line, leadsTo);
    } catch (const std::exception& error) {
        FailToConnect(exchange, error.what());
    }
    try {
        if (exchange.Read && !exchange.HasFailed()) exchange.Read(exchange.Body);
    } catch (...) {
        exchange.ReadingFault = std::current_exception();
    }
    const auto done = std::make_shared<HttpExchange>(std::move(exchange));
    platform::FrameLoop::Post([done, reply] { reply.Give(std::move(*done)); });
    // Only now, with the answer posted, does the line leave the list, so an empty list means that
    // nothing is still to be posted.
    const std::scoped_lock lock(Shared().mutex);
    std::erase(Shared().lines, line);
    Shared().hasChanged.notify_all();
}

}  // namespace

services::Request<HttpExchange> HttpTransport::Send(HttpExchange exchange) {
    const services::Reply<HttpExchange> reply;
    const bool canBeSent = std::ranges::all_of(exchange.Headers, [](const auto& header) {
        return FitsIntoHeader(header.first) && FitsIntoHeader(header.second);
    });
    if (!canBeSent || !platform::Device::Here().isOnline) {
        FailToConnect(exchange, canBeSent ? "there is no network" : "a header holds more than its line");
        reply.Give(std::move(exchange));
        return reply.Asked();
    }
    const auto line = std::make_shared<Line>();
    // Held until the line is in the list. Otherwise a quick thread could strike it off before it
    // was added, and the entry would stay for good and keep WaitForAnswers waiting.
    const std::scoped_lock lock(Shared().mutex);
    std::thread([exchange = std::move(exchange), line, leadsTo = Shared().address, reply]() mutable {
        Work(exchange, line, leadsTo, reply);
    }).detach();
    Shared().lines.push_back(line);
    return reply.Asked();
}

void HttpTransport::LeadAllTo(std::string address) {
    const std::scoped_lock lock(Shared().mutex);
    Shared().address = std::move(address);
}

bool HttpTransport::FitsIntoHeader(std::string_view text) {
    // An empty text passes, and so do bytes above 0x7F, which as signed letters would count as
    // less than a space.
    return std::ranges::none_of(text, [](unsigned char letter) { return letter < ' ' || letter == 0x7F; });
}

void HttpTransport::EndAll() {
    std::unique_lock lock(Shared().mutex);
    for (const auto& line : Shared().lines) line->Cut();
    // Waiting gives up the lock, without which no thread could strike off its line. A thread still
    // busy in Read may outlast the second.
    Shared().hasChanged.wait_for(lock, std::chrono::seconds(1), [] { return Shared().lines.empty(); });
}

void HttpTransport::WaitForAnswers() {
    std::unique_lock lock(Shared().mutex);
    // The answers are only posted by then; the frame loop still has to hand them out.
    Shared().hasChanged.wait(lock, [] { return Shared().lines.empty(); });
}

}  // namespace framework
