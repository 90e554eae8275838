/*
 * Holds the fixed table of offers and answers questions about it. MakeOffers builds the table
 * once, with small helpers for entries that are alike, and Offers shares it with every lookup, so
 * the pointers and references handed out lead into that one table. An offer has a product of its
 * own and may have items to choose from, which are offers in form but are not searched by type or
 * by id. GetInfinityLivesOffer also needs the profile, for the id of the last purchase.
 */
#include "game/shop/offer_catalogue.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "game/profile/lives.h"
#include "game/profile/room_progress.h"
#include "game/profile/wallet.h"
#include "game/shop/season_dates.h"
#include "platform/named_enum.h"

namespace game {
namespace {

// Lengths of time in seconds: Day is 86400.
constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

// A cheaper twin of a pack of crystals. The id gets an ending while oldInappId keeps the pack's
// own: "gems_pack_02" is sold as "gems_pack_02_sale_50" and still points to "gems_pack_02".
OfferItemModel SaleOfCrystals(const char* id, float price, int crystals) {
    return {.product = {.inappId = std::string(id) + "_sale_50",
                        .defaultPrice = price,
                        .iconName = "img-offer_stol-k1",
                        .content = {{"crystals", crystals}}},
            .type = OfferType::Regular,
            .saleCount = 50,
            .oldInappId = id};
}

// The number ends the product's id and both description keys, so "02" gives "infinity_lives_02",
// "infinity_lives_desc_02" and "infinity_lives_time_02". The content counts seconds: 3 * Hour is
// granted as 10800. The cast is needed because braces refuse to narrow a variable, though they
// accept a constant that fits, such as Day.
OfferItemModel InfinityLives(const std::string& number, float price, std::int64_t length) {
    return {.product = {.inappId = "infinity_lives_" + number,
                        .defaultPrice = price,
                        .title = "offer_inf_life_title",
                        .content = {{"infinity_lives", static_cast<int>(length)}}},
            .type = OfferType::InfinityLives,
            .timeToReload = 7 * Day,
            .activeFromLevelIndex = 29,
            .description = "infinity_lives_desc_" + number,
            .aditionalDesc = "infinity_lives_time_" + number};
}

// The id serves twice: as the product's id and as the type of its first content line, by which
// GrantContent finds the look to set. Renaming it here alone would leave the buyer with a coin and
// no look.
OfferItemModel Hairs(const std::string& id, const char* title, float price, int crystals) {
    OfferItemModel item{
        .product = {.inappId = id, .defaultPrice = price, .title = title, .content = {{id, 1}}, .isForGood = true},
        .type = OfferType::Regular,
        .saleCount = 50};
    // No line is added for zero crystals, so "character_pack_01" holds its look and nothing else.
    if (crystals > 0) item.product.content.push_back({"crystals", crystals});
    return item;
}

// One choice within a seasonal offer. Its type is Regular, not that of the offer around it;
// lookups by type don't see it, as they stay with the outer offers.
OfferItemModel SeasonalPack(const char* id, const char* title, float price, std::vector<ShopItemContentItem> content) {
    return {.product = {.inappId = id, .defaultPrice = price, .title = title, .content = std::move(content)},
            .type = OfferType::Regular};
}

// What comes when something has happened (Turns, InfinityLives, Clever, WinStreakSale, HappyPack) has its conditions
// where it is opened: the level and the times here hold nothing back.
std::vector<OfferItemModel> MakeOffers() {
    // The order counts: of several offers of one type, GetOfferByType returns the one that stands
    // first. The words in the contents must be ones that Grant knows, since an unknown word is
    // paid out in coins. An offer whose goods are all among its itemsToBuy can leave its own
    // inappId empty, as the one for PomexyChest does; then it can be found by type or by address,
    // but not by id.
    return {
        {.product = {.inappId = "starter_offer",
                     .defaultPrice = 0.99F,
                     .oldDefaultPrice = 6.99F,
                     .title = "offer_title_starter",
                     .iconName = "img-offer_pack-1",
                     .content = {{"crystals", 800}, {"hammer", 1}, {"prebooster_bomb_line", 1}}},
         .type = OfferType::Starter,
         .activeTime = 6 * Hour,
         .saleCount = 75,
         .activeFromLevelIndex = 15,
         .oldInappId = "gems_pack_02"},
        {.product = {.inappId = "offer_turns",
                     .defaultPrice = 6.99F,
                     .oldDefaultPrice = 10.99F,
                     .title = "offer_title_turns",
                     .iconName = "turns_offer_icon",
                     .content = {{"turns", 5}}},
         .type = OfferType::Turns,
         .activeTime = Day,
         .timeToReload = 3 * Day,
         .activeFromLevelIndex = 30,
         .oldInappId = "gems_pack_02",
         .description = "offer_description_turns"},
        {.product = {.defaultPrice = 4.99F, .title = "offer_title_booster_match3"},
         .type = OfferType::Match3Boosters,
         .timeToReload = Day,
         .saleCount = 40,
         .activeFromLevelIndex = 20,
         .itemsToBuy = {{.product = {.inappId = "offer_booster_match3_00_sale_25",
                                     .defaultPrice = 1.99F,
                                     .iconName = "img-offer_box-1",
                                     .content = {{"hammer", 2}, {"brush", 1}}},
                         .type = OfferType::Match3Boosters,
                         .saleCount = 25},
                        {.product = {.inappId = "offer_booster_match3_01_sale_30",
                                     .defaultPrice = 4.99F,
                                     .iconName = "img-offer_box-2",
                                     .content = {{"hammer", 2}, {"brush", 2}, {"vacuum", 2}}},
                         .type = OfferType::Match3Boosters,
                         .saleCount = 30}}},
        {.product = {.defaultPrice = 6.99F, .title = "offer_title_pomexy_chest"},
         .type = OfferType::PomexyChest,
         .timeToReload = Day,
         .activeFromLevelIndex = 22,
         .scoresTarget = 150,
         .itemsToBuy = {{.product = {.inappId = "offer_booster_match3_00_sale_25",
                                     .priceType = ShopItemModel::PriceType::Ad,
                                     .iconName = "img-offer_present-1",
                                     .content = {{"prebooster_lightning", 1},
                                                 {"prebooster_bomb_line", 1},
                                                 {"prebooster_double_kite", 1}}},
                         .type = OfferType::PomexyChest},
                        {.product = {.inappId = "offer_pomexy_chest_00",
                                     .defaultPrice = 6.99F,
                                     .iconName = "img-offer_present-2",
                                     .content = {{"crystals", 900}, {"hammer", 1}, {"brush", 1}, {"vacuum", 1}}},
                         .type = OfferType::PomexyChest}}},
        {.product = {.title = "offer_title_regular_sale"},
         .type = OfferType::Regular,
         .activeTime = 2 * Hour,
         .timeToReload = 4 * Day,
         .timeFromLastPayment = 4 * Day,
         .saleCount = 40,
         .activeFromLevelIndex = 29,
         .itemsToBuy = {SaleOfCrystals("gems_pack_02", 2.99F, 1100), SaleOfCrystals("gems_pack_03", 4.99F, 2400),
                        SaleOfCrystals("gems_pack_04", 9.99F, 5000)}},
        InfinityLives("01", 1.99F, Hour),
        InfinityLives("02", 3.99F, 3 * Hour),
        InfinityLives("03", 5.99F, 8 * Hour),
        InfinityLives("04", 9.99F, UserData::LongestInfinityLives),
        {.product = {.inappId = "clever_offer",
                     .defaultPrice = 0.99F,
                     .title = "offer_clever_title",
                     .content = {{"clever", UserData::DoubleObjectsLength}}},
         .type = OfferType::Clever,
         .timeToReload = 7 * Day,
         .activeFromLevelIndex = 29},
        {.product = {.inappId = "winstreak_new_sale", .defaultPrice = 4.99F, .title = "offer_clever_title"},
         .type = OfferType::WinStreakSale,
         .activeFromLevelIndex = 25},
        {.product = {.inappId = "happy_pack_offer",
                     .defaultPrice = 0.99F,
                     .oldDefaultPrice = 2.49F,
                     .title = "offer_happy_pack_title",
                     .content = {{"infinity_lives", 15 * Minute},
                                 {"prebooster_lightning", 1},
                                 {"prebooster_bomb_line", 1},
                                 {"prebooster_double_kite", 1}}},
         .type = OfferType::HappyPack,
         .saleCount = 40,
         .oldInappId = "happy_pack_old",
         .description = "offer_happy_pack_desc"},
        {.product = {.title = "offer_title_regular_sale"},
         .type = OfferType::Hairs,
         .activeTime = 12 * Hour,
         .timeToReload = 7 * Day,
         .timeFromLastPayment = 4 * Day,
         .activeFromLevelIndex = 8,
         .itemsToBuy = {Hairs("character_pack_01", "character_pack_desc_01", 0, 0),
                        Hairs("character_pack_02", "character_pack_desc_02", 0.5F, 500),
                        Hairs("character_pack_03", "character_pack_desc_03", 0.5F, 500)}},
        {.product = {.inappId = "haloween_start", .defaultPrice = 5.99F, .isForGood = true},
         .type = OfferType::HeloweenStart,
         .activeTime = EndOfSeason,
         .activeFromLevelIndex = 0},
        {.product = {.inappId = "haloween_restart", .defaultPrice = 2.99F},
         .type = OfferType::HeloweenRestart,
         .activeFromLevelIndex = 0},
        {.product = {.title = "offer_title_regular_sale", .content = {{"infinity_lives", Day}}},
         .type = OfferType::HeloweenPacks,
         .activeTime = EndOfSeason,
         .activeFromLevelIndex = 29,
         .itemsToBuy = {SeasonalPack("heloween_pack_01", "character_pack_desc_01", 1.99F,
                                     {{"crystals", 400},
                                      {"prebooster_bomb_line", 2},
                                      {"prebooster_lightning", 2},
                                      {"prebooster_double_kite", 2}}),
                        SeasonalPack("heloween_pack_02", "character_pack_desc_02", 4.99F,
                                     {{"crystals", 1200}, {"cross", 3}}),
                        SeasonalPack("heloween_pack_03", "character_pack_desc_03", 9.99F,
                                     {{"crystals", 2000},
                                      {"prebooster_lightning", 2},
                                      {"prebooster_double_kite", 2},
                                      {"hammer", 2},
                                      {"vacuum", 2}})}},
    };
}

// Whose last purchase stands here is offered the lives beside it; everybody else the longest.
constexpr struct {
    // Compared with the whole id of the last purchase, so "gems_pack_02_sale_50" doesn't count as
    // "gems_pack_02".
    const char* lastBought;
    // Must be the id of an offer made in MakeOffers, because GetInfinityLivesOffer follows it
    // without a check.
    const char* lives;
} LivesAfter[]{{"gems_pack_01", "infinity_lives_01"},    {"boosters_pack_01", "infinity_lives_01"},
               {"gems_pack_02", "infinity_lives_02"},    {"boosters_pack_02", "infinity_lives_02"},
               {"gems_pack_03", "infinity_lives_03"},    {"gems_pack_04", "infinity_lives_03"},
               {"boosters_pack_03", "infinity_lives_03"}};

}  // namespace

// Built on the first call and constant from then on. The other functions hand out addresses inside
// this vector, so it must neither grow nor be rebuilt while the game runs.
const std::vector<OfferItemModel>& OfferCatalogue::Offers() {
    static const std::vector<OfferItemModel> offers = MakeOffers();
    return offers;
}

// For the Match3Boosters offer this gives its two boxes and then the offer's own product, which
// has no id. Whoever looks through the list by id has to expect such empty ones.
std::vector<const ShopItemModel*> OfferCatalogue::GetAllItems() {
    std::vector<const ShopItemModel*> all;
    for (const OfferItemModel& offer : Offers()) {
        for (const OfferItemModel& item : offer.itemsToBuy) all.push_back(&item.product);
        all.push_back(&offer.product);
    }
    return all;
}

// InfinityLives has four offers, of which this returns "infinity_lives_01"; GetInfinityLivesOffer
// is the way to the one that suits the player. A type without an offer, such as Unknown, throws,
// so a type that is new in the enum needs an entry in MakeOffers before it is asked for here.
const OfferItemModel& OfferCatalogue::GetOfferByType(OfferType type) {
    const auto found = std::ranges::find(Offers(), type, &OfferItemModel::type);
    if (found == Offers().end()) throw std::logic_error("There is no offer " + platform::NameOf(type));
    return *found;
}

// An empty id must find nothing: several offers have none themselves, and the first of them would
// match. "gems_pack_02_sale_50" gives null too, being an item within an offer.
const OfferItemModel* OfferCatalogue::GetOfferByInappId(std::string_view id) {
    const auto found = std::ranges::find_if(
        Offers(), [id](const OfferItemModel& offer) { return !id.empty() && offer.product.inappId == id; });
    return found == Offers().end() ? nullptr : &*found;
}

// Compares addresses, not ids, since products without an id couldn't be told apart. The product
// must therefore come from this catalogue, through GetAllItems for instance; a copy of it finds
// nothing. For an item the result is the offer around it, not the item.
const OfferItemModel* OfferCatalogue::GetOfferWith(const ShopItemModel& product) {
    const auto isIt = [&product](const OfferItemModel& item) { return &item.product == &product; };
    const auto found = std::ranges::find_if(Offers(), [isIt](const OfferItemModel& offer) {
        return isIt(offer) || std::ranges::any_of(offer.itemsToBuy, isIt);
    });
    return found == Offers().end() ? nullptr : &*found;
}

// Starts from the longest and lets a matching row replace it. After "gems_pack_04" the answer is
// "infinity_lives_03"; after "starter_offer", which has no row, it stays "infinity_lives_04". The
// loop runs on after a match, so if an id stood in two rows, the later would win.
const OfferItemModel& OfferCatalogue::GetInfinityLivesOffer() {
    const std::string last = UserData::GetLastInappId();
    const char* lives = "infinity_lives_04";
    for (const auto& pair : LivesAfter)
        if (last == pair.lastBought) lives = pair.lives;
    // The pointer is followed unchecked: the four ids from "infinity_lives_01" to
    // "infinity_lives_04" have to stay in MakeOffers.
    return *GetOfferByInappId(lives);
}

// Looks at the items alone: an offer without any gives an empty list, even if its own product has
// a price. Of the three looks in the Hairs offer two come back, since "character_pack_01" costs 0.
// The pointers lead into the offer passed in, so it must live as long as they are used, as those
// from Offers do.
std::vector<const OfferItemModel*> OfferCatalogue::GetAllInapps(const OfferItemModel& offer) {
    std::vector<const OfferItemModel*> priced;
    for (const OfferItemModel& item : offer.itemsToBuy)
        if (item.product.defaultPrice > 0) priced.push_back(&item);
    return priced;
}

}  // namespace game
