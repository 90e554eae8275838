#pragma once

#include <string>

#include "platform/services/local/stand_in.h"
#include "platform/services/videos.h"

namespace services {

// Videos of a second, with nothing to see.
class LocalVideos : public Videos, public StandIn {
public:
    enum class Result { Watched, Skipped, Failed };

    LocalVideos() : StandIn("videos") {}

    void Start(const std::string& applicationKey) override;
    void Show(const std::string& placement) override;
    void Pause(bool isPaused) override;
    void CheckIntegration() override;

    void SetAvailable(bool isNowAvailable);

    NextAnswer<Result> next;  // its delay is the time from the end of a video to its reward

private:
    void TellAvailability();

    bool isStarted = false;
    bool isAvailable = true;
};

}  // namespace services
