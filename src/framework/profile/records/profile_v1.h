/*
 * Gathers the sections of a player's profile into one object, under version number 1. Each section
 * is an optional that starts with a default record, and Part finds a section by its type, so
 * callers need not know the member's name. Members lists the places of the members for code that
 * handles a profile without knowing its version.
 */
#pragma once

#include <tuple>

#include "framework/profile/records/base_profile.h"
#include "game/records/user_progress_model.h"

namespace framework {

// The first version: the game's own records. A member is none only when the saved text says so.
struct ProfileV1 : BaseProfile {
    std::optional<game::RoomsModel> rooms = game::RoomsModel();
    std::optional<game::UserGeneralModel> general = game::UserGeneralModel();
    std::optional<game::M3ProgressModel> progress = game::M3ProgressModel();
    std::optional<game::DialogsProgressModel> dialogs = game::DialogsProgressModel();
    std::optional<game::TutorialUIModel> tutorials = game::TutorialUIModel();
    std::optional<game::UserInstagramModel> instagram = game::UserInstagramModel();
    std::optional<game::Bonuses> bonuses = game::Bonuses();
    std::optional<game::UserWeeklyProgress> weeklyProgress = game::UserWeeklyProgress();
    std::optional<game::UserOffers> offers = game::UserOffers();
    std::optional<game::UserWinStreakModel> winStreak = game::UserWinStreakModel();
    std::optional<game::UserABTests> abTests = game::UserABTests();

    ProfileV1() : BaseProfile(1) {}
    std::vector<MemberPlace> Members() override;

    // The member that holds such a record. One that is none is made anew.
    template <typename Record>
    Record& Part() {
        // The lookup is done at compile time, by the type of the member pointer. It needs each
        // record type to occur exactly once in the tuple: a type that is absent, or held by two
        // members, does not compile. The cast is needed because core belongs to BaseProfile, so
        // its pointer would otherwise have the type of the base.
        constexpr auto member = std::get<std::optional<Record> ProfileV1::*>(
            std::tuple{&ProfileV1::rooms, &ProfileV1::general, &ProfileV1::progress, &ProfileV1::dialogs,
                       &ProfileV1::tutorials, &ProfileV1::instagram, &ProfileV1::bonuses, &ProfileV1::weeklyProgress,
                       &ProfileV1::offers, &ProfileV1::winStreak, &ProfileV1::abTests,
                       static_cast<std::optional<CoreModel> ProfileV1::*>(&ProfileV1::core)});
        std::optional<Record>& part = this->*member;
        // The reference points into the optional, so it is good only until that member is reset or
        // the profile is gone.
        return part ? *part : part.emplace();
    }
};

}  // namespace framework
