/*
 * Declares the game-specific half of analytics: static entry points that code can call without
 * holding the object, and the overrides with which BaseAnalytics fills a call. The statics that
 * need the profile reach it through one registered instance, while the rest only forward to the
 * section builders. An object serves them from Initialize until its destruction.
 */
#pragma once

#include "framework/analytics/base_analytics.h"
#include "framework/profile/client/user_data.h"
#include "game/calls/sections.h"

namespace framework {

struct AnalyticsCallExtensions {
    static game::CallNames GetCallType(game::AnalyticsCall call);  // no names for TrackTime, which only the game sends
};

// Makes the calls of this game, with what the framework's own profile says of the player.
class Analytics : public BaseAnalytics {
public:
    // The base keeps its reference to the profile private, so this class holds its own, of the
    // client's type.
    Analytics(SignalBus& bus, WebController& web, client::UserData& itsUserData, GameSettings& itsSettings)
        : BaseAnalytics(bus, web, itsUserData, itsSettings), userData(itsUserData) {}
    ~Analytics() override;
    // The constructor does not register the object; a later call on another object replaces this
    // one.
    void Initialize() { instance = this; }

    using BaseAnalytics::Fire;
    // Would hide the inherited Fire but for the using line above; the default timestamp of -1
    // makes CreateCallBase take the present time.
    static void Fire(game::AnalyticsCall call, std::int64_t timestamp = -1, const game::CallSections& sections = {});
    // Returns the repaired text and stores nothing.
    static std::string Repair(const std::string& record) { return Instance().DoRepair(record); }

    using Level = game::sections::Level;
    static game::CallSection M3Base(Level level);
    static game::CallSection M3Closeness(Level level, int tierIndex, const engine::M3TaskResult& goal, bool isWin);
    static game::CallSection M3Complete(Level level);
    static game::CallSection M3Lose(Level level, int tierIndex, bool isByQuit);
    static game::CallSection RoomInfo() { return game::sections::RoomInfo(Room()); }
    static game::CallSection IterationMaker(const std::string& interaction, int attempts, int variant) {
        return game::sections::IterationMaker(Room(), interaction, attempts, variant);
    }
    static game::CallSection WeeklyBonusGet();

    // These sections need nothing but their arguments.
    static constexpr auto M3RunMethod = &game::sections::M3RunMethod;
    // A pointer to the function, so calls look like those of the static methods but default
    // arguments are not available.
    static constexpr auto BoosterUsed = &game::sections::BoosterUsed;
    static constexpr auto BoosterGet = &game::sections::BoosterGet;
    static constexpr auto ResourcesGet = &game::sections::ResourcesGet;
    static constexpr auto ResourcesSpend = &game::sections::ResourcesSpend;
    static constexpr auto CrystalsSpend = &game::sections::CrystalsSpend;
    static constexpr auto InApp = &game::sections::InApp;
    static constexpr auto DialogInfo = &game::sections::DialogInfo;

protected:
    game::CallObject CreateCallBase(game::CallNames names, std::int64_t timestamp) override;
    game::CallSection UserDataSection() override;
    std::string DoRepair(const std::string& record) override;

private:
    static Analytics& Instance();  // throws while there is none
    static game::sections::Room Room();

    // Not owned: the destructor clears it, so that Instance throws instead of returning a dead
    // object.
    static inline Analytics* instance = nullptr;
    client::UserData& userData;
};

}  // namespace framework
