#include "game/profile/lives.h"
#include "game/profile/wallet.h"
#include "meta/ports/room_hud_port.h"
#include "tools/cheats/cheats.h"
#include "tools/cheats/room_cheats.h"

namespace tools {

namespace UserData = game::UserData;
using game::CoinsSpendTargetKind;

void AddResourceCheats() {
    constexpr auto Place = game::TAnalyticsResourceFlowPlace::None;
    const auto look = [] { meta::RoomHudPort::Current().UpdateCounters(); };
    CheatsSection& coins = Cheats::GetSection("Coins", "Resources");
    coins.AddButton(": 0", [look] {
        UserData::SpendCoins(UserData::CoinsCount(), CoinsSpendTargetKind::Cheats);
        look();
    });
    CheatsSection& crystals = Cheats::GetSection("Crystals", "Resources");
    crystals.AddButton(": 0", [look] {
        UserData::SpendCrystals(UserData::CrystalsCount(), CoinsSpendTargetKind::Unknown);
        look();
    });
    for (const int count : {1, 100, 1000, 10000}) {
        coins.AddButton("+" + std::to_string(count), [look, count] {
            UserData::AddCoins(count, Place);
            look();
        });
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
