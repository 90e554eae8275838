/*
 * Writes the count and the time label anew on timer ticks and on changes of the lives, from what
 * the profile says at that moment, so no state is kept here between two updates.
 */
#include "meta/room/hud/lives_counter.h"

#include "game/boot/timers_manager.h"
#include "game/profile/lives.h"
#include "game/settings/game_settings.h"
#include "platform/asked_names.h"

namespace meta {

using game::TimersManager;
namespace UserData = game::UserData;

void LivesCounter::Follow() {
    // Without a timers manager there is no tick, but changes of the lives still come through.
    if (TimersManager* tick = TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this](double) { UpdateTime(); });
    onChanged = UserData::OnLivesChanged().Subscribe([this] { UpdateTime(); });
    UpdateTime();
}

void LivesCounter::UpdateTime() {
    const int lives = UserData::GetLivesCount();
    const bool isEndless = UserData::IsHaveInfinityLives();
    infinityIcon->SetActive(isEndless);
    countLbl->SetText(isEndless ? "" : std::to_string(lives));
    if (!isEndless && lives >= UserData::MaxLives) return lbl->SetKey("lives_full"_text);
    // Each date is measured against its own clock. A life last added at 1000 with a reset time of
    // 1800 leaves 1200 at 1600.
    const std::int64_t left =
        isEndless ? UserData::GetInfinityLivesDate() - game::GameSettings::Timestamp()
                  : UserData::LastLivesIncrementDate() + UserData::TimeToResetLive - TimersManager::Timestamp();
    lbl->SetText(TimersManager::FormatTimerForLabel(left));
}

}  // namespace meta
