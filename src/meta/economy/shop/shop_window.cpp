/*
 * Runs the shop from its opening to its end. Show picks a few parcels by what the player has
 * spent, ShowContent lays them out in columns, and MakeCard sends each card's click to
 * OnBuyClicked, which either buys or swaps the shelves for the whole catalogue. A showing ends
 * through OnBought or through OnHideClicked. Each drops the other's callback before closing, so
 * the caller doesn't hear of both a purchase and a cancel.
 */
#include "meta/economy/shop/shop_window.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/shop/shop_catalogue.h"
#include "meta/economy/shop/buying.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/templates.h"

using namespace meta;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<SmallShopContentModel> =
    std::tuple{JsonMember{"maxSpend", &SmallShopContentModel::maxSpend},
               JsonMember{"contentIndexes", &SmallShopContentModel::contentIndexes}};

template <>
constexpr auto platform::JsonMembers<ShopWindow> =
    std::tuple{JsonMember{"smallShopContent", &ShopWindow::smallShopContent}};

namespace meta {

namespace UserData = game::UserData;
using game::ShopItemModel;

namespace {

// Its empty content is what marks it: the card takes its own layout for it, and OnBuyClicked opens
// the full shelves instead of buying. Cards keep its address, so it lives as long as the program.
const ShopItemModel AllOthers;  // stands for them among the parcels

// Who buys in a level sees the offer at home, and may have won the last level by then.
struct EndlessLivesModel : OfferPopupModel {
    EndlessLivesModel() : OfferPopupModel(game::OfferType::InfinityLives) {}
    void Open() override {
        if (game::DataManager::Instance().IsLevelLeft()) OfferPopupModel::Open();
    }
};

// The columns come one after the other.
void LetPopUp(Object& card, double column) {
    constexpr double Time = 0.3, Between = 0.06;
    // The card is shrunk at once, or it would stand there in full size until its turn. The third
    // column starts after 0.18.
    card.SetScale(0);
    platform::ScaleTo(card, 1).Over(Time).With(platform::Ease::OutBack).StartAfter(column * Between).Play();
}

}  // namespace

void ShopWindow::Show(Vector2 openPos, Callback onSuccess, const OnCancel& onClose) {
    mOnSuccess = std::move(onSuccess);
    mOnClose = onClose;
    crystals->SetCounter(UserData::CrystalsCount());
    // Hide turns this on again, so each showing must end through Hide.
    crystals->SubscribeToTimers(false);
    Talk();
    ShowContent(ConfigSmallContent(), false);
    openSoundName = "shop_bell"_sound;
    SetOpenPosition(openPos);
    CalculatePivot();
    BaseShowAnim();
}

// ---- The shelves

std::string SmallShopContentModel::Fault() const {
    // Refuses indexes outside the catalogue, which ConfigSmallContent looks up with at(), and
    // empty shelves, as it puts the way to all others before the last parcel. An empty answer
    // means no fault.
    const int count = static_cast<int>(game::ShopCatalogue::AllShopItems().size());
    for (const int index : contentIndexes)
        if (index < 0 || index >= count)
            return fmt::format("the shop has no parcel {}, only 0 to {}", index, count - 1);
    return contentIndexes.empty() ? "these shelves are empty" : "";
}

std::vector<const ShopItemModel*> ShopWindow::ConfigSmallContent() const {
    const float spent = UserData::TotalSpendUSD();
    // The first entry above the sum wins, so the entries must stand in rising order. With bounds 5
    // and 20, who has spent exactly 5 gets the second.
    auto fitting = std::ranges::find_if(smallShopContent, [spent](const auto& some) { return some.maxSpend > spent; });
    // Who has spent more than all bounds gets the last entry, which needs the list to hold at
    // least one.
    if (fitting == smallShopContent.end()) fitting = std::prev(fitting);
    std::vector<const ShopItemModel*> items;
    for (const int index : fitting->contentIndexes)
        items.push_back(&game::ShopCatalogue::AllShopItems().at(static_cast<std::size_t>(index)));
    // Indexes 0, 3 and 5 become 0, 3, all others, 5. A single parcel comes after the way to the
    // others.
    items.insert(std::prev(items.end()), &AllOthers);
    return items;
}

// A big card takes a whole column, two others share one.
void ShopWindow::ShowContent(const std::vector<const ShopItemModel*>& items, bool isFull) {
    // The same shelves serve both contents, so the full one must not start where the small one was
    // scrolled to.
    shelves->GoTo(0);
    content->anchor.x = isFull ? 0 : 0.5;
    Object& row = content->GetObject();
    // Destroyed columns may still be listed among the children for a while, which is why MakeCard
    // leaves them out of its count.
    for (Object* column : row.Children()) column->Destroy();
    Object* above = nullptr;  // a place that is still free
    for (const ShopItemModel* item : items) {
        if (ShopCard::IsBigCard(*item)) {
            MakeCard(*item, row);
        } else if (above) {
            // The place is given away and forgotten in one step, so the next small card begins a
            // new pair.
            MakeCard(*item, *std::exchange(above, nullptr));
        } else {
            // The lower place is filled first. A big card in between leaves the upper one free:
            // small, big, small makes two columns, with the last card above the first. With an odd
            // number of small cards one upper place stays empty.
            const Object& pair = platform::Templates::Make("Shop Pair"_template, &row);
            above = pair.Child("Above");
            MakeCard(*item, *pair.Child("Below"));
        }
    }
}

void ShopWindow::MakeCard(const ShopItemModel& item, Object& place) {
    const char* const form = ShopCard::IsEmpty(item)     ? "ShopAllCard"_template
                             : ShopCard::IsBigCard(item) ? "ShopBigCard"_template
                                                         : "ShopSmallCard"_template;
    auto& card = platform::Templates::Make<ShopCard>(form, &place);
    card.Setup(item, [this](const ShopItemModel& bought) { OnBuyClicked(bought); });
    // The card's own column is already counted here, so the first column waits one step too. Two
    // cards of a pair made one after the other share a number and pop up together.
    const auto column = std::ranges::count(content->GetObject().Children(), false, &Object::IsDestroyed);
    LetPopUp(card.GetObject(), static_cast<double>(column));
}

void ShopWindow::Talk() {
    constexpr int Lines = 10;
    static int said = 0;
    words->SetKey(platform::Numbered("shop_keeper_{1..10}"_text, said++ % Lines + 1));
    // A nod still under way is finished first, so that quick taps don't start a new one from a
    // half-bent keeper.
    nodding.Complete();
    nodding = platform::PunchScale(*keeper, {0.04, -0.06}, 4).Over(0.5).Play();
}

// ---- Buying

void ShopWindow::OnBuyClicked(const ShopItemModel& item) {
    if (!ShopCard::IsEmpty(item)) return Buy(item);
    std::vector<const ShopItemModel*> all;
    for (const ShopItemModel& one : game::ShopCatalogue::AllShopItems()) all.push_back(&one);
    ShowContent(all, true);
}

// What is paid later comes when this showing of the shop has long ended.
void ShopWindow::Buy(const ShopItemModel& item) {
    const platform::Spawned<ShopWindow> shop(this, GetObject(), platform::Pool::HandOut(GetObject()));
    // The function holds the handle instead of `this` and leaves the window alone once the handle
    // no longer stands for this showing.
    BuyProduct(item.inappId, [shop] {
        if (shop) shop->OnBought();
    });
}

void ShopWindow::OnBought() {
    // A purchase is no cancel, so the caller's cancel function goes before the window closes. The
    // success function is moved out of the window too, and runs from the closing callback, ahead
    // of the offer of endless lives.
    mOnClose = {};
    Hide([onSuccess = std::exchange(mOnSuccess, {})] {
        if (onSuccess) onSuccess();
        CheckInfinityLives();
    });
}

void ShopWindow::CheckInfinityLives() {
    constexpr int LastLevelWithout = 28;
    // Level index 29 is the first to get the offer.
    if (!UserData::IsHaveInfinityLives() && UserData::GetLevelIndex() > LastLevelWithout &&
        !RoomHudPort::Current().IsRoomEvent())
        WindowQueueManager::Open(EndlessLivesModel());
}

// ---- Closing

void ShopWindow::Hide(Callback onHided) {
    crystals->SubscribeToTimers(true);
    Close([this, onHided = std::move(onHided)] {
        // The cards go when the closing calls back, not when it begins, so the shelves don't empty
        // before the player's eyes.
        for (Object* column : content->GetObject().Children()) column->Destroy();
        if (onHided) onHided();
    });
}

void ShopWindow::OnHideClicked() {
    // A purchase that comes through while the window closes must not report success to a caller
    // who has been told of a cancel.
    mOnSuccess = {};
    Hide();
    // The member is emptied before the call, so a second tap doesn't report the cancel again.
    if (const OnCancel onClose = std::exchange(mOnClose, {})) onClose();
}

// Has to run before anyone asks UIManager for the shop, as it ties that request to
// ShopWindow::Show.
void AddShop() {
    platform::ComponentTypes::Add<ShopWindow, ShopCard, ShopPackObject, StruckPrice>();
    UIManager::CreateShopWindow.Is<ShopWindow>(&ShopWindow::Show);
    AskForProducts();
}

}  // namespace meta
