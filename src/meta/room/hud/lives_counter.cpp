#include "meta/room/hud/lives_counter.h"

#include "game/boot/timers_manager.h"
#include "game/profile/lives.h"
#include "game/settings/game_settings.h"
#include "platform/asked_names.h"

namespace meta {

using game::TimersManager;
namespace UserData = game::UserData;

void LivesCounter::Follow() {
    if (TimersManager* tick = TimersManager::Instance())
        onTick = tick->OnTimerUpdate.Subscribe([this](double time) { UpdateTimer(time); });
    onChanged = UserData::OnLivesChanged().Subscribe([this] { UpdateTime(); });
    UpdateTime();
}

void LivesCounter::UpdateTime() {
    const int lives = UserData::GetLivesCount();
    countLbl->SetText(std::to_string(lives));
    infinityIcon->SetActive(UserData::IsHaveInfinityLives());
    if (UserData::IsHaveInfinityLives()) return UpdateInfinityLives();
    if (lives >= UserData::MaxLives) {
        secondsLeft = 0;
        lbl->SetKey("lives_full"_text);
        return;
    }
    const auto next = UserData::LastLivesIncrementDate() + UserData::TimeToResetLive - TimersManager::Timestamp();
    if (next > 0) secondsLeft = static_cast<double>(next);
    UpdateTimer(0);
}

void LivesCounter::UpdateTimer(double time) {
    infinityIcon->SetActive(UserData::IsHaveInfinityLives());
    if (UserData::IsHaveInfinityLives()) return UpdateInfinityLives();
    if (countLbl->Text().empty()) return UpdateTime();  // the endless ones are over
    if (secondsLeft <= 0) return;
    secondsLeft -= time;
    lbl->SetText(TimersManager::FormatTimerForLabel(static_cast<std::int64_t>(secondsLeft)));
}

void LivesCounter::UpdateInfinityLives() {
    countLbl->SetText("");
    lbl->SetText(
        TimersManager::FormatTimerForLabel(UserData::GetInfinityLivesDate() - game::GameSettings::Timestamp()));
}

}  // namespace meta
