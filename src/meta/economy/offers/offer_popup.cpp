/*
 * Shows one offer in a shared window: Show keeps the callbacks and the type, and ConfigContent
 * then picks the layout for that type, makes its content and places the character. The window
 * closes through Hide after a purchase, when the offer's time is over or when the cross is
 * pressed, but only the cross calls mOnCancel. AddOffers at the end registers the window and its
 * parts, and adds the room's button that opens the current offer.
 */
#include "meta/economy/offers/offer_popup.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/offers/offer_meta_button.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"
#include "platform/log.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

using namespace meta;
using platform::JsonMember;

// This stands outside namespace meta because a specialization written with a qualified name must
// be in a namespace that encloses platform.
template <>
constexpr auto platform::JsonMembers<OfferContentByType> = std::tuple{
    JsonMember{"type", &OfferContentByType::type},         JsonMember{"content", &OfferContentByType::content},
    JsonMember{"author", &OfferContentByType::author},     JsonMember{"emotion", &OfferContentByType::emotion},
    JsonMember{"xReverse", &OfferContentByType::xReverse}, JsonMember{"isRight", &OfferContentByType::isRight}};

template <>
constexpr auto platform::JsonMembers<OfferPopup> =
    std::tuple{JsonMember{"contentByTypes", &OfferPopup::contentByTypes}};

namespace meta {

namespace OfferCatalogue = game::OfferCatalogue;
namespace UserData = game::UserData;
using game::OfferType;

void OfferPopup::Made() {
    constexpr OfferType WithWindowsOfTheirOwn[]{OfferType::WinStreakSale, OfferType::Hairs, OfferType::HeloweenStart,
                                                OfferType::HeloweenRestart, OfferType::HeloweenPacks};
    // A gap is only logged here, while ConfigContent throws when such an offer is shown. The set
    // reports a type once even if the catalogue holds several offers of it.
    std::set<OfferType> missing;
    for (const game::OfferItemModel& offer : OfferCatalogue::Offers())
        if (!std::ranges::count(contentByTypes, offer.type, &OfferContentByType::type) &&
            !std::ranges::count(WithWindowsOfTheirOwn, offer.type))
            missing.insert(offer.type);
    for (const OfferType type : missing)
        platform::LogError("{}: contentByTypes has nothing for the offer {}", GetObject().Way(),
                           platform::NameOf(type));
}

void OfferPopup::Show(OfferType type, const OnCancel& onCancel, Callback onSuccess) {
    constexpr double TurnOfRays = 24;  // in seconds
    // The fields are set before ConfigContent, which reads _curType. Clearing isHideTooltipShowed
    // lets the cross ask again each time the window is shown.
    mOnSuccess = std::move(onSuccess);
    mOnCancel = onCancel;
    isHideTooltipShowed = false;
    _curType = type;
    BaseShowAnim();
    ConfigContent();
    platform::TurnBy(*linesContainer, 360).Over(TurnOfRays).With(platform::Ease::Linear).Loop(platform::Endless).Play();
    RoomHudPort::Current().UpdateRoomUI();
}

void OfferPopup::OnPopupOpened() { ui::SoundManager::Instance().PlaySound("sfx_popap_offer"_sound); }

void OfferPopup::ConfigContent() {
    const auto look = std::ranges::find(contentByTypes, _curType, &OfferContentByType::type);
    if (look == contentByTypes.end())
        throw std::logic_error("the offer " + platform::NameOf(_curType) + " has no layout");
    titleLbl->SetKey(OfferCatalogue::GetOfferByType(_curType).product.title);
    _spawnedContent = platform::Templates::Make<OfferUIContent>(look->content, &*contentRect);
    // Infinity lives take their model from a call of their own; the other types are looked up by
    // type.
    _spawnedContent->Config(
        _curType == OfferType::InfinityLives ? OfferCatalogue::GetInfinityLivesOffer()
                                             : OfferCatalogue::GetOfferByType(_curType),
        [this] {
            if (mOnSuccess) mOnSuccess();
            Hide();
        },
        [this] { Hide(); });
    ShowCharacter(*look);
}

void OfferPopup::ShowCharacter(const OfferContentByType& look) {
    const auto* author = game::DataManager::Instance().GetDialogAuthorByName(look.author);
    characterImg->GetObject().SetActive(author && !look.isRight);
    characterRightImg->GetObject().SetActive(author && look.isRight);
    if (!author) return;
    stage::SpriteView& shown = look.isRight ? *characterRightImg : *characterImg;
    // The size is read from y, which is never mirrored. After a reversed look has set x to -1, the
    // next one still reads 1 and can face the right way again.
    const double size = shown.GetObject().Scale().y;
    shown.SetSprite(author->GetEmotionSprite(look.emotion));
    shown.GetObject().SetScale({look.xReverse ? -size : size, size});
}

// ---- Closing

bool OfferPopup::AsksOnceMore() {
    // The chest asks once and remembers that in UserData, so later windows don't ask again. The
    // other three types ask once per Show: exchange returns the old flag, so the first press gives
    // true and the second false. For the remaining types the flag isn't touched and the window
    // closes at once.
    if (_curType == OfferType::PomexyChest) {
        if (UserData::IsPomexyAlertViewed()) return false;
        UserData::IsPomexyAlertViewed = true;
        return true;
    }
    const bool isLostWithIt =
        _curType == OfferType::Turns || _curType == OfferType::InfinityLives || _curType == OfferType::HappyPack;
    return isLostWithIt && !std::exchange(isHideTooltipShowed, true);
}

void OfferPopup::OnCloseClicked() {
    if (AsksOnceMore()) {
        UIManager::Instance().CreateTutorialTooltipDialog("attention_popup_body"_text, false, true,
                                                          TooltipPosition::Top, 3);
        return;
    }
    // These two lines are reached only when the window really closes, not on the press that brings
    // up the tooltip.
    if (_curType == OfferType::Turns) UserData::TurnsOfferBuyOrCancelTime = game::GameSettings::Timestamp();
    if (_curType == OfferType::HappyPack) UserData::LooseCountInOneLevel = 0;
    Hide();
    // The callback is taken out before it is called, so a second press during the closing can't
    // call it again, and a callback that shows this window anew doesn't lose the one it passes in.
    if (const OnCancel onCancel = std::exchange(mOnCancel, {})) onCancel();
}

// Many offers open without a turn in the queue. Popups that have come to wait meanwhile follow now.
void OfferPopup::Hide() {
    // A purchase, the countdown and the cross can all lead here, and only the first of them may
    // start the closing.
    if (IsClosing()) return;
    UIManager::Instance().HideTooltipDialog();
    // The content stays until the window has closed, and only then may the queue bring the next
    // window.
    Close([this] {
        if (_spawnedContent) _spawnedContent->GetObject().Destroy();
        WindowQueueManager::Instance().CheckQueue();
    });
}

// ---- Beside the room

namespace {

// The packs go before the current offer, in the same order as the button's countdown, so the
// window matches the time shown.
void OpenPresentOne() {
    if (OffersPort::Current().IsHeloweenPacksOfferAvailable())
        WindowQueueManager::Open(HeloweenOfferPopupModel());
    else if (UserData::CurrentOfferType() != OfferType::Unknown)  // it may have ended just now
        WindowQueueManager::Open(OfferPopupModel(OfferType::Unknown));
}

}  // namespace

void AddOffers() {
    platform::ComponentTypes::Add<OfferPopup, OfferUIContent, OfferGoods, OfferMetaButton>();
    UIManager::CreateOfferPopup.Is<OfferPopup>(&OfferPopup::Show);
    RoomButtons::Add({.view = "Offer Button",
                      .operation = "OnOfferClicked",
                      .isOn = [] { return OffersPort::Current().IsOfferShown(); },
                      .open = OpenPresentOne});
}

}  // namespace meta
