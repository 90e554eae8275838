#pragma once

namespace platform {

// While one lives, standard error is spared what is no fault. Listeners still hear all.
class QuietLog {
public:
    QuietLog();
    ~QuietLog();
    QuietLog(const QuietLog&) = delete;
};

}  // namespace platform
