#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/settings/vocabulary.h"
#include "platform/content_names.h"

// What is for sale.
namespace game {

struct ShopItemContentItem {
    std::string type;  // also the middle of its picture's name
    int count = 0;     // in seconds for endless lives and doubled objects
};

struct ShopItemModel {
    enum class PriceType { Real, Ad };  // money, or a video that is watched

    std::string inappId = {};  // by which the store knows it; empty: it can't be bought
    PriceType priceType = PriceType::Real;
    float defaultPrice = 0;     // in US dollars; the store may have another
    float oldDefaultPrice = 0;  // struck out
    platform::TextKey title = {};
    platform::PictureName iconName = {};
    bool playerChoose = false;  // "the players' choice"
    std::vector<ShopItemContentItem> content = {};
    bool isForGood = false;  // who has it can't use a second one
};

// Times are in seconds, and -1 stands for none. Not every offer goes by them.
struct OfferItemModel {
    ShopItemModel product = {};
    OfferType type = OfferType::Unknown;
    std::int64_t activeTime = -1;           // of seasonal offers: when they end
    std::int64_t timeToReload = -1;         // about how long it stays away after it was shown or bought
    std::int64_t timeFromLastPayment = -1;  // who has paid within this time isn't offered it
    int saleCount = -1;                     // in percent
    int activeFromLevelIndex = -1;
    int scoresTarget = -1;        // with so many the mascot's suitcase is full
    std::string oldInappId = {};  // whose price in the store is struck out
    platform::TextKey description = {};
    platform::TextKey aditionalDesc = {};
    std::vector<OfferItemModel> itemsToBuy = {};  // when there are several
};

}  // namespace game
