#pragma once

#include "platform/event.h"
#include "platform/json_value.h"

namespace views {

// Looks for what is wrong in the content before a player does. It makes every template with the game's own readers, in
// each language, poses every clip, and looks up every name that code or content asks for. All that the log is told from
// its making on is a fault.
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
