/*
 * Carries out a choice for the shown room in a fixed order: the coins are spent, the look is
 * stored, completion is checked, and then the script, the story and the season may be told.
 */
#include "meta/room/decorating.h"

#include "game/boot/game_events.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/season_port.h"
#include "meta/room/finish/room_completion.h"
#include "meta/room/level_road.h"
#include "meta/room/room_parts.h"
#include "meta/room/room_rewards.h"
#include "meta/room/shown_room.h"
#include "platform/asked_names.h"

namespace meta {

namespace UserData = game::UserData;

bool Choose(RoomParts& parts, const Choice& choice) {
    const game::SavePause oneSave;
    // Coins still flying are credited only when the purse falls short, before SpendCoins decides
    // whether to refuse.
    if (choice.price > UserData::CoinsCount()) parts.rewards.CreditFlyingCoins();
    if (!UserData::SpendCoins(choice.price, game::CoinsSpendTargetKind::BuyItemMeta)) return false;
    if (choice.onPaid) choice.onPaid();
    const int room = parts.shown.currentRoomIndex;
    UserData::SetRoomSelectedObject(room, choice.slot, choice.look);
    const int attempts = UserData::GetRoomObjectByType(room, choice.slot)->attempt;
    UserData::OnInteractionChanged(parts.shown.ChoicesMade(), attempts, choice.look);
    parts.completion.CheckRoomIsCompleted();
    if (choice.isToldAtOnce) TellOfChoices(parts);
    return true;
}

void TellOfChoices(RoomParts& parts) {
    ActionBus::OnAction("onIterationMaked"_action, {parts.shown.ChoicesMade()});
    // In a room that isn't the player's own, the level road and the season hear nothing of the
    // choice.
    if (!parts.shown.IsPlayersOwn()) return;
    parts.levels.OnIterationMaked(parts.shown.ChoicesMade());
    SeasonPort::Current().OnIterationMaked();
}

}  // namespace meta
