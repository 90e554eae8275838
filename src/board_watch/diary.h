#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "board_watch/live_views.h"
#include "engine/ports/sound_manager_base.h"
#include "platform/event.h"

namespace board_watch {

// Notes what begins to be seen and heard on the board, and when.
class Diary {
public:
    Diary();

    void TurnBegan();  // times count from here
    void SoundAsked(std::string_view clip, const engine::BoardSound& how);
    void Vibrated();

    Json Read();  // what has happened since the last call, the earliest first

private:
    struct Entry {
        double time;  // of the game
        std::string what;
        Json details;
    };
    void Note(double time, std::string what, Json details = Json::object());
    void NoteSight(std::string what, std::string_view name, const platform::Object& view);
    void LookAround();
    double TurnBefore(double time) const;

    std::vector<Entry> entries;
    std::vector<double> turns{0};
    std::map<unsigned, std::string> namesOfEffects;  // by Pool::HandOut
    std::vector<unsigned> shown;                     // Pool::HandOut of effects and breaking pieces seen and still out
    std::vector<platform::Subscription> subscriptions;
};

}  // namespace board_watch
