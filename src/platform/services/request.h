#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

namespace services {

struct Done {};  // the answer to a request that asks for no value

// What a service was asked for. Awaiting it throws nothing, also when it fails:
//     const Request<Login> login = Account::Here().LogIn(id, Account::Unknown::Fail);
//     co_await login;
//     if (login.HasSucceeded()) Greet(login.Answer());
template <typename Value = Done>
class Request {
public:
    bool IsDone() const { return state->value || !state->failure.empty(); }
    bool HasSucceeded() const { return state->value.has_value(); }
    const std::string& Failure() const { return state->failure; }  // empty unless it has failed
    double Progress() const { return state->value ? 1 : state->progress; }
    const Value& Answer() const {  // throws the failure
        if (!state->value) throw std::runtime_error(state->failure.empty() ? "no answer yet" : state->failure);
        return *state->value;
    }

private:
    template <typename>
    friend class Reply;
    struct State {
        std::optional<Value> value;
        std::string failure;
        double progress = 0;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

// The side of the one who answers. It belongs to the game's thread: others hand what they have to FrameLoop::Post.
template <typename Value = Done>
class Reply {
public:
    const Request<Value>& Asked() const { return request; }

    void Progress(double part) const { request.state->progress = std::clamp(part, 0.0, 1.0); }
    void Give(Value value) const { request.state->value = std::move(value); }
    void Fail(std::string why) const { request.state->failure = why.empty() ? "unknown" : std::move(why); }

private:
    Request<Value> request;
};

}  // namespace services
