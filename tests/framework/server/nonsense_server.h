#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <thread>

// Answers every call with bytes that may be anything, on this machine and without a certificate.
class NonsenseServer {
public:
    struct Nonsense {
        std::string start;
        std::string endless = {};  // comes behind it, for as long as anybody listens
        int pause = 0;             // milliseconds before `endless` comes again
    };

    NonsenseServer();
    ~NonsenseServer();

    std::string Answering(Nonsense nonsense);  // the address where the next call gets it

private:
    void Answer(int connection);

    int listener;
    int port = 0;
    std::mutex mutex;
    Nonsense next;
    std::atomic<bool> isOver = false;
    std::thread thread;
};
