/*
 * Checks the prices and rewards of a room when its content is read, and works out how many levels
 * a player must win to pay for the rooms. The reader at file scope looks at each slot and coin
 * reward of a room, and for the last room of the house also compares the levels needed with the
 * level files there are. Both uses rest on FirstPriceOf, so the check and the count agree on what
 * a slot costs.
 */
#include "meta/room/room_prices.h"

#include <algorithm>
#include <filesystem>

#include "game/content/room_files.h"
#include "game/databases/levels_container.h"
#include "game/profile/level_progress.h"
#include "platform/content_reader.h"
#include "platform/log.h"
#include "platform/shared_settings.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

// Finds prices and rewards with a digit too many.
void LookAtSum(const std::string& name, int coins) {
    constexpr int MostLevels = 5;
    // The division drops the remainder, so a sum just over the limit is still reported as that of
    // 5 levels.
    if (coins > MostLevels * UserData::CoinsFromLevel)
        platform::LogError("{}: {} coins are those of {} levels; there can be {}", name, coins,
                           coins / UserData::CoinsFromLevel, MostLevels);
}

int CountLevels(const std::filesystem::path& folder) {
    return static_cast<int>(std::ranges::count_if(std::filesystem::directory_iterator(folder),
                                                  [](const auto& file) { return file.path().extension() == ".json"; }));
}

// Whoever makes a room wants to see it before its levels are drawn, so missing ones are told of, but no fault.
void CountMissingLevels(const std::filesystem::path& content) {
    std::vector<game::RoomSO> rooms = game::PlayableRooms();
    // LevelsThatPayFor carries coins over from one room to the next, so the order of the rooms
    // changes its result.
    std::ranges::sort(rooms, {}, &game::RoomSO::roomIndex);
    const std::vector<int> needed = LevelsThatPayFor(rooms);
    const int there = CountLevels(content / "levels");
    // The counts run on from room to room, so the last one covers the whole house. It is empty
    // when all rooms are event rooms.
    if (!needed.empty() && needed.back() > there)
        platform::LogInfo("{} levels may not pay for all of it; before players get it, there must be {} more", there,
                          needed.back() - there);
}

const platform::ContentReader reader("rooms", [](const auto& file) {
    const game::RoomSO room = game::ReadRoom(file);
    for (const game::RoomObjectType slot : room.GetAllInteractions()) {
        const int price = FirstPriceOf(*room.Find(slot));
        LookAtSum(platform::NameOf(slot), price);
        if (room.isEvent && price > 0)
            platform::LogError("{}: the season's things cost nothing", platform::NameOf(slot));
    }
    for (const game::RoomReward& reward : room.roomRewards)
        if (reward.type == game::RewardType::Coin) LookAtSum("roomRewards", reward.count);
    // Only a room with no later one among the playable rooms starts the count, so it isn't
    // repeated for each room that is read.
    const auto isLater = [&room](const game::RoomSO& other) { return other.roomIndex > room.roomIndex; };
    if (!room.isEvent && std::ranges::none_of(game::PlayableRooms(), isLater))
        CountMissingLevels(file.parent_path().parent_path());
});

}  // namespace

int FirstPriceOf(const game::RoomObjectSO& slot) {
    // With the cheapest first, the last look is the dearest. A slot without looks falls back to
    // its default price.
    return slot.objects.empty() ? slot.defaultParams.price : slot.objects.back().price;  // the cheapest come first
}

std::vector<int> LevelsThatPayFor(const std::vector<game::RoomSO>& rooms, int onTop) {
    // These indexes are compared with `level`, which starts at 0, so index 0 means the first level
    // won.
    const std::vector<int>& hard = platform::Settings<game::LevelsContainer>().hardLevelsIndexes;
    std::vector<int> levels;
    int level = 0;
    int coins = 0;
    for (const game::RoomSO& room : rooms) {
        if (room.isEvent) continue;
        for (const game::RoomObjectType slot : room.GetAllInteractions()) {
            const int price = FirstPriceOf(*room.Find(slot));
            // Wins just as many levels as the price needs. If a level paid 50, a price of 120 with
            // no coins in hand would take three, and the 30 left over would go towards the next
            // slot. A level has to pay more than nothing, or this would not end.
            for (; coins < price; ++level)
                coins += onTop + (std::ranges::count(hard, level) > 0 ? UserData::CoinsFromHardLevel
                                                                      : UserData::CoinsFromLevel);
            coins -= price;
        }
        // Noted before the room's own reward is added, since those coins come only when it is done
        // and can help only with later rooms. Event rooms add no entry, so the result may be
        // shorter than `rooms`.
        levels.push_back(level);
        for (const game::RoomReward& reward : room.roomRewards)
            if (reward.type == game::RewardType::Coin) coins += reward.count;
    }
    return levels;
}

}  // namespace meta
