/*
 * Serves whatever bytes a test has set, on a local port, to whoever connects. One thread accepts
 * connections and answers them in turn; the answer is shared with the test under a mutex.
 */
#include "nonsense_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <stdexcept>

NonsenseServer::NonsenseServer() : listener(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof(address);
    auto* place = reinterpret_cast<sockaddr*>(&address);
    // The port was left at 0, so the system picks a free one and getsockname tells which.
    if (bind(listener, place, length) != 0 || listen(listener, 8) != 0 || getsockname(listener, place, &length) != 0)
        throw std::runtime_error("there is no port for the server");
    port = ntohs(address.sin_port);
    thread = std::thread([this] {
        while (!isOver) {
            const int connection = accept(listener, nullptr, nullptr);
            if (connection < 0) continue;
            Answer(connection);
            close(connection);
        }
    });
}

NonsenseServer::~NonsenseServer() {
    isOver = true;
    // Wakes the thread from accept, so isOver must be set first. The socket is closed only after
    // the join, while nobody uses it.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
}

std::string NonsenseServer::Answering(Nonsense nonsense) {
    const std::scoped_lock lock(mutex);
    next = std::move(nonsense);
    return "http://127.0.0.1:" + std::to_string(port) + "/any";
}

void NonsenseServer::Answer(int connection) {
    char question[4096];
    if (recv(connection, question, sizeof(question), 0) <= 0) return;
    const Nonsense answer = [this] {
        const std::scoped_lock lock(mutex);
        return next;
    }();
    const auto tell = [connection](const std::string& text) {
        std::size_t told = 0;
        while (told < text.size()) {
            // A send may take just part of the text. MSG_NOSIGNAL turns a client's departure into
            // an error instead of a signal that ends the process.
            const ssize_t count = send(connection, text.data() + told, text.size() - told, MSG_NOSIGNAL);
            if (count <= 0) return false;
            told += static_cast<std::size_t>(count);
        }
        return true;
    };
    // An endless part is repeated until the client leaves or the server is destroyed.
    if (!tell(answer.start) || answer.endless.empty()) return;
    while (!isOver && tell(answer.endless)) std::this_thread::sleep_for(std::chrono::milliseconds(answer.pause));
}
