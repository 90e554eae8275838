/*
 * Lets the player choose a zodiac sign from a grid and stores the choice. Show spawns an item from
 * the pool for each sign. A click on one clears the others, remembers its sign and lights the
 * claim button, and claiming saves the sign, tells the caller and closes.
 */
#include "meta/economy/zodiac/select_zodiak_popup.h"

#include <utility>

#include "game/profile/win_streak.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

constexpr platform::Color kColorSelection{1, 1, 1, 1}, kColorDeselection{1, 1, 1, 0.7F}, Grey{0.5F, 0.5F, 0.5F, 1};
constexpr int Columns = 6;
constexpr platform::Vector2 Cell{210, 236};

}  // namespace

void SelectZodiacItem::Init(const ZodiakSignsObject& sign, std::function<void(SelectZodiacItem& clicked)> onClick) {
    // Only the address is kept, so the sign must outlive the item.
    item = &sign;
    callback = std::move(onClick);
    icon->SetSprite(sign.itemSprite);
    caption->SetKey(sign.localizationKey);
    ResetSelection();
}

void SelectZodiacItem::OnClick() {
    // The callback resets all the items, this one too, so marking it has to come afterwards.
    callback(*this);
    Mark(true);
}

void SelectZodiacItem::Mark(bool isChosen) {
    icon->SetColor(isChosen ? kColorSelection : kColorDeselection);
    platform::Color words = caption->GetColor();
    words.a = isChosen ? 1 : kColorDeselection.a;
    caption->SetColor(words);
    bg->SetActive(isChosen);
}

void SelectZodiakPopup::Show(std::function<void(int sign)> claimAction) {
    mOnClaimAction = std::move(claimAction);
    mCurrentSelection = nullptr;
    for (const ZodiakSignsObject& sign : ZodiakSignsContainer::Instance().items) {
        const auto item = UIManager::UIPool().Spawn<SelectZodiacItem>("Zodiac Sign"_template, &*containerRect);
        const int place = static_cast<int>(spawnedItems.size());
        // Centres two rows of six around the middle. Place 0 lands at (-525, 118), and place 7 at
        // (-315, -118).
        item.GetObject()->SetPosition(
            {(place % Columns - (Columns - 1) / 2.0) * Cell.x, -(place / Columns - 0.5) * Cell.y});
        item->Init(sign, [this](SelectZodiacItem& clicked) {
            for (const auto& other : spawnedItems) other->ResetSelection();
            mCurrentSelection = &clicked.Sign();
            claimBtn->SetColor({});
        });
        spawnedItems.push_back(item);
    }
    // Grey is only a look: a click without a choice still arrives and gets a tooltip.
    claimBtn->SetColor(Grey);
    sky->Brighten();
    BaseShowAnim();
}

void SelectZodiakPopup::OnClaimClicked() {
    if (!mCurrentSelection) {
        UIManager::Instance().CreateTutorialTooltipDialog("need_choose_zodiak"_text, false, true,
                                                          TooltipPosition::Bottom, 3);
        return;
    }
    game::UserData::UserZodiakSign = static_cast<int>(mCurrentSelection->kind);
    if (mOnClaimAction) mOnClaimAction(static_cast<int>(mCurrentSelection->kind));
    RoomHudPort::Current().UpdateRoomUI();
    Hide();
}

void SelectZodiakPopup::Hide() {
    // The items stay until the popup has closed. Emptying the list lets the next Show count places
    // from 0 again.
    Close([this] {
        for (const auto& item : std::exchange(spawnedItems, {}))
            if (item) UIManager::UIPool().Despawn(*item.GetObject());
    });
}

}  // namespace meta
