/*
 * Carries the notes and the timing that the local services share: each note goes out at once
 * through the one event in Asked(), while answers wait for the frame loop.
 */
#include "platform/services/local/stand_in.h"

#include <cmath>
#include <stdexcept>
#include <utility>

#include "platform/device.h"
#include "platform/frame_loop.h"
#include "platform/json_value.h"
#include "platform/routine.h"

namespace services {
namespace {

// The parameters are taken by value because the routine outlives the call that starts it.
platform::Routine PostAfter(double gameSeconds, std::function<void()> answer) {
    co_await platform::Seconds(gameSeconds);
    platform::FrameLoop::Post(answer);
}

}  // namespace

platform::Event<const Question&>& Asked() {
    static platform::Event<const Question&> asked;
    return asked;
}

void StandIn::Note(const std::string& call, const NamedValues& data) const {
    Asked().Raise({name, call, WriteJson(data)});
}

void StandIn::NoteText(const std::string& call, const std::string& text) const {
    std::string data;
    platform::WriteJsonText(data, text);
    Asked().Raise({name, call, data});
}

// Even without a delay the answer is posted and not called here, so the caller has its request in
// hand first. An infinite delay drops the answer.
void StandIn::After(double gameSeconds, std::function<void()> answer) {
    if (gameSeconds <= 0)
        platform::FrameLoop::Post(std::move(answer));
    else if (std::isfinite(gameSeconds))
        platform::StartTask(PostAfter(gameSeconds, std::move(answer)));
}

bool StandIn::IsOnline() { return platform::Device::Here().isOnline; }

void StandIn::RefuseWhen(bool isSo, const char* why) {
    if (isSo) throw std::runtime_error(why);
}

}  // namespace services
