/*
 * Runs work on a detached thread and passes the text of a failure to the frame loop, which logs
 * it.
 */
#include "storage/data_service.h"

#include <thread>

#include "platform/frame_loop.h"
#include "platform/log.h"

namespace storage {

void DataService::RunInNewThread(std::function<void()> action) {
    std::thread([work = std::move(action)] {
        try {
            work();
        } catch (const std::exception& error) {
            // The text is copied, since error is gone once this handler ends.
            platform::FrameLoop::Post([problem = std::string(error.what())] { platform::LogError("{}", problem); });
        }
    }).detach();
}

}  // namespace storage
