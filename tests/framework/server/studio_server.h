#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "test_folder.h"

namespace httplib {
class SSLServer;
}

// Stands in for the studio's server and its identity host, on this machine and with a certificate of its own. Its
// packed answers come from server_answers.py, not from the game's own code.
class StudioServer {
public:
    struct Question {
        std::string method, path, body;
        std::multimap<std::string, std::string> headers;

        std::string Header(const std::string& name) const {
            const auto found = headers.find(name);
            return found == headers.end() ? "none" : found->second;
        }
    };

    StudioServer();
    ~StudioServer();

    void Answer(const std::string& path, std::string_view body, int status = 200, const std::string& location = "");
    std::vector<Question> Asked();  // since this function was last called
    std::string Domain() const;

private:
    struct Reply {
        std::string body, location;
        int status;
    };

    TestFolder folder;
    std::unique_ptr<httplib::SSLServer> server;
    int port = 0;
    std::mutex mutex;
    std::map<std::string, Reply> answers;
    std::vector<Question> asked;
    std::thread thread;
};
