#include "framework/web/http/http_exchange.h"

#include <fmt/core.h>
#include <httplib.h>
#include <signal.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "framework/web/http/received_bytes.h"
#include "platform/device.h"
#include "platform/frame_loop.h"

namespace framework {
namespace {

using Clock = std::chrono::steady_clock;
using Outcome = HttpExchange::Outcome;

// A connection that can be cut off from outside. It has a handle of its own, which nobody else closes.
class Line {
public:
    explicit Line(Clock::time_point itsEnd) : end(itsEnd) {}
    ~Line() { Hold(-1); }
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;

    void Hold(int newSocket) {
        const std::scoped_lock lock(mutex);
        if (socket >= 0) close(socket);
        socket = newSocket >= 0 ? dup(newSocket) : -1;
        if (isCut) shutdown(socket, SHUT_RDWR);
    }
    void Cut() {
        const std::scoped_lock lock(mutex);
        isCut = true;
        if (socket >= 0) shutdown(socket, SHUT_RDWR);
    }
    bool IsCut() {
        const std::scoped_lock lock(mutex);
        return isCut;
    }
    void HasHead() {
        const std::scoped_lock lock(mutex);
        hasHead = true;
    }
    bool IsOverdue() {  // or it sends more before its answer than any answer needs
        const std::scoped_lock lock(mutex);
        return Clock::now() > end || (!hasHead && socket >= 0 && ReceivedBytes(socket) > LongestHead);
    }

private:
    static constexpr std::uint64_t LongestHead = 1 << 20;

    std::mutex mutex;
    int socket = -1;
    bool isCut = false;
    bool hasHead = false;
    Clock::time_point end;
};

// The lines in use. It is never destroyed, because their threads may outlast everything else.
struct Exchange {
    std::mutex mutex;
    std::condition_variable hasChanged;
    std::vector<std::shared_ptr<Line>> lines;
    std::string address;

    std::vector<std::shared_ptr<Line>> Lines() {
        const std::scoped_lock lock(mutex);
        return lines;
    }
};

Exchange& Shared() {
    static Exchange& exchange = *new Exchange;
    return exchange;
}

struct Address {
    std::string server;  // with its protocol and port
    std::string host;
    std::string path;
};

Address Split(const std::string& url) {
    const std::size_t host = std::min(url.find("://"), url.size() - 3) + 3;
    const std::size_t path = std::min(url.find_first_of("/?", host), url.size());
    const std::string_view name = std::string_view(url).substr(host, path - host);
    Address address{url.substr(0, path), std::string(name.substr(0, name.find(':'))), url.substr(path)};
    if (!address.path.starts_with('/')) address.path.insert(0, "/");
    return address;
}

// What no request line may hold; everything else goes as it is.
std::string Escaped(std::string_view path) {
    std::string escaped;
    for (const char letter : path) {
        const auto byte = static_cast<unsigned char>(letter);
        escaped += byte <= ' ' || byte >= 0x7F ? fmt::format("%{:02X}", byte) : std::string(1, letter);
    }
    return escaped;
}

httplib::Request RequestOf(const HttpExchange& exchange, const std::string& path) {
    httplib::Request request;
    request.method = exchange.Method;
    request.path = Escaped(path);
    for (const auto& [name, value] : exchange.Headers) request.headers.emplace(name, value);
    request.headers.emplace("Accept-Encoding", "identity");
    if (exchange.Method == "GET") return request;
    request.content_length_ = exchange.Data.size();
    request.content_provider_ = [&exchange](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
        return sink.write(exchange.Data.data() + offset, length);
    };
    return request;
}

void Perform(HttpExchange& exchange, Line& line, const std::string& leadsTo) {
    const Address address = Split(exchange.Url);
    httplib::Client client(address.server);
    if (!client.is_valid()) throw std::runtime_error("the address can't be used");
    if (!leadsTo.empty()) client.set_hostname_addr_map({{address.host, leadsTo}});
    client.set_url_encode(false);
    client.set_decompress(false);
    const int silence = std::max(HttpTransport::LongestSilence, static_cast<int>(std::ceil(exchange.TimeLimit)));
    client.set_connection_timeout(silence);
    client.set_read_timeout(silence);
    client.set_write_timeout(silence);
    client.set_socket_options([&line](socket_t socket) { line.Hold(socket); });

    httplib::Request request = RequestOf(exchange, address.path);
    request.response_handler = [&line](const httplib::Response&) { return line.HasHead(), true; };
    std::string body;
    request.content_receiver = [&](const char* bytes, std::size_t count, std::uint64_t, std::uint64_t) {
        if (body.size() + count > HttpTransport::LongestBody) return false;
        body.append(bytes, count);
        return true;
    };
    const httplib::Result result = client.send(request);
    if (!result) throw std::runtime_error(line.IsCut() ? "it takes too long" : httplib::to_string(result.error()));
    exchange.Code = result->status;
    exchange.Body = std::move(body);
    exchange.BytesUploaded = exchange.Method == "GET" ? 0 : exchange.Data.size();
    exchange.BytesDownloaded = exchange.Body.size();
    exchange.Result = result->status < 400 ? Outcome::Success : Outcome::ProtocolError;
    if (exchange.HasFailed()) exchange.Error = fmt::format("HTTP/1.1 {} {}", result->status, result->reason);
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

void Work(HttpExchange exchange, const std::shared_ptr<Line>& line, const std::string& leadsTo,
          const services::Reply<HttpExchange>& reply) {
    IgnoreBrokenPipes();
    try {
        Perform(exchange, *line, leadsTo);
    } catch (const std::exception& error) {
        FailToConnect(exchange, error.what());
    }
    platform::FrameLoop::Post([done = std::move(exchange), reply] { reply.Give(done); });
    const std::scoped_lock lock(Shared().mutex);
    std::erase(Shared().lines, line);
    Shared().hasChanged.notify_all();
}

}  // namespace

services::Request<HttpExchange> HttpTransport::Send(HttpExchange exchange) {
    const services::Reply<HttpExchange> reply;
    if (!platform::Device::Here().isOnline) {
        FailToConnect(exchange, "there is no network");
        reply.Give(std::move(exchange));
        return reply.Asked();
    }
    const std::chrono::duration<double> limit(exchange.TimeLimit > 0 ? exchange.TimeLimit : LongestWait);
    const auto line = std::make_shared<Line>(Clock::now() + std::chrono::duration_cast<Clock::duration>(limit));
    const std::scoped_lock lock(Shared().mutex);
    std::thread([exchange = std::move(exchange), line, leadsTo = Shared().address, reply]() mutable {
        Work(std::move(exchange), line, leadsTo, reply);
    }).detach();
    Shared().lines.push_back(line);
    return reply.Asked();
}

void HttpTransport::LeadAllTo(std::string address) {
    const std::scoped_lock lock(Shared().mutex);
    Shared().address = std::move(address);
}

void HttpTransport::EndOverdue() {
    for (const auto& line : Shared().Lines())
        if (line->IsOverdue()) line->Cut();
}

void HttpTransport::EndAll() {
    for (const auto& line : Shared().Lines()) line->Cut();
    std::unique_lock lock(Shared().mutex);
    Shared().hasChanged.wait_for(lock, std::chrono::seconds(1), [] { return Shared().lines.empty(); });
}

void HttpTransport::WaitForAnswers() {
    std::unique_lock lock(Shared().mutex);
    while (!Shared().lines.empty()) {
        Shared().hasChanged.wait_for(lock, std::chrono::milliseconds(10));
        lock.unlock();
        EndOverdue();
        lock.lock();
    }
}

}  // namespace framework
