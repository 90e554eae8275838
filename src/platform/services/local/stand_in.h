#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "platform/event.h"
#include "platform/services/named_values.h"
#include "platform/services/request.h"

namespace services {

// What a stand-in answers from now on, until this is changed.
template <typename Value = Done>
struct NextAnswer {
    Value value{};
    double delay = 0;    // in seconds of game time; infinity: never
    bool fails = false;  // in place of answering
};

// What the game has asked of a stand-in.
struct Question {
    std::string service;
    std::string call;
    std::string data;  // JSON
};
platform::Event<const Question&>& Asked();

// What the local stand-ins share. They answer by game time, and in a frame's poll except for downloads, so the same run
// gives the same answers. They must outlive the last frame.
class StandIn {
protected:
    explicit StandIn(std::string serviceName) : name(std::move(serviceName)) {}

    void Note(const std::string& call, const NamedValues& data = {}) const;
    void NoteText(const std::string& call, const std::string& text) const;

    static void After(double gameSeconds, std::function<void()> answer);

    // For what needs no network. When it fails nothing comes.
    template <typename Value>
    static void Tell(const NextAnswer<Value>& next, std::function<void()> answer) {
        if (!next.fails) After(next.delay, std::move(answer));
    }

    // Gives what `make` makes. Fails when `make` throws, when `next` says so, and without a network that it needs.
    enum class Needs { Network, Nothing };
    template <typename Value, typename Make>
    static auto Answer(const NextAnswer<Value>& next, Make make, Needs needs = Needs::Network)
        -> Request<std::invoke_result_t<Make>> {
        const Reply<std::invoke_result_t<Make>> reply;
        const auto isCutOff = [needs] { return needs == Needs::Network && !IsOnline(); };
        After(isCutOff() ? 0 : next.delay, [fails = next.fails, make = std::move(make), isCutOff, reply] {
            try {
                RefuseWhen(isCutOff(), "there is no network");
                RefuseWhen(fails, "the service does not answer");
                reply.Give(make());
            } catch (const std::exception& error) {
                reply.Fail(error.what());
            }
        });
        return reply.Asked();
    }
    template <typename Value>
    static Request<Value> Answer(const NextAnswer<Value>& next) {
        return Answer(next, [value = next.value] { return value; });
    }

    static bool IsOnline();
    static void RefuseWhen(bool isSo, const char* why);

private:
    std::string name;
};

}  // namespace services
