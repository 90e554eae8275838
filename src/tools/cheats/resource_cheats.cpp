/*
 * Fills the sections for coins, crystals and lives, and holds the coin cheat that can also be
 * called from outside the menu. Coins and crystals are changed in the profile first and the
 * counters are refreshed after that, so they show the new amount.
 */
#include "game/profile/lives.h"
#include "game/profile/wallet.h"
#include "game/settings/game_settings.h"
#include "meta/ports/room_hud_port.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {

namespace UserData = game::UserData;
using game::CoinsSpendTargetKind;

namespace {

constexpr auto Place = game::TAnalyticsResourceFlowPlace::None;

void AddCoins(int count) {
    UserData::AddCoins(count, Place);
    meta::RoomHudPort::Current().UpdateCounters();
}

}  // namespace

// This one is also bound to an operation of the window, which a layout's button may call, so it
// asks for itself whether cheats are on.
void AddCoinsCheat() {
    if (game::GameSettings::UseCheats()) AddCoins(cheatsAddCoinsCount);
}

void AddResourceCheats() {
    const auto look = [] { meta::RoomHudPort::Current().UpdateCounters(); };
    CheatsSection& coins = Cheats::GetSection("Coins", "Resources");
    // Spends exactly what is there, which leaves 0 whatever the amount was.
    coins.AddButton(": 0", [look] {
        UserData::SpendCoins(UserData::CoinsCount(), CoinsSpendTargetKind::Cheats);
        look();
    });
    CheatsSection& crystals = Cheats::GetSection("Crystals", "Resources");
    crystals.AddButton(": 0", [look] {
        UserData::SpendCrystals(UserData::CrystalsCount(), CoinsSpendTargetKind::Unknown);
        look();
    });
    // One loop fills both sections, so they offer the same steps. AddCoins refreshes the counters
    // itself, while the crystal button has to call look.
    for (const int count : {1, 100, 1000, 10000}) {
        coins.AddButton("+" + std::to_string(count), [count] { AddCoins(count); });
        crystals.AddButton("+" + std::to_string(count), [look, count] {
            UserData::AddCrystals(count, Place);
            look();
        });
    }
    Cheats::GetSection("Lives", "Resources")
        .AddButton("+1", [] { UserData::AddLives(1, false); })
        .AddButton("-1", [] { UserData::AddLives(-1, false); })
        .AddButton("Inf. 2 hours", [] { UserData::AddInfinityLives(); });
}

}  // namespace tools
