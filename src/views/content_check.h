#pragma once

#include "platform/event.h"
#include "platform/json_value.h"

namespace views {

// Looks for what is wrong in the content before a player does. It makes every template with the game's own readers, in
// each language, poses it by each of its clips, and looks up every name that code or content asks for. From its
// constructor on, every warning and error in the log is a fault.
class ContentCheck {
public:
    ContentCheck();
    ContentCheck(const ContentCheck&) = delete;
    ~ContentCheck();

    int Run();  // the number of faults; those of reading the content, which comes before, count

private:
    const platform::StrictReading strict;
    int faults = 0;
    platform::Subscription onLine;
};

}  // namespace views
