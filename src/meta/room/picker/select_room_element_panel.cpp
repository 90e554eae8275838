/*
 * Lets the player try looks on one slot of the room, then accept or drop them. ShowPanel notes
 * what the item showed before, and Open loads the pictures, lays out the buttons and starts the
 * jump that ends by setting canHide. A touch goes through OnVariantSelected to Preview, which only
 * changes what the scene shows. Accept and cancel work only while canHide holds, and both end in
 * HidePanel, which returns the buttons and the panel to the pool. Pictures arrive late, so Preview
 * and PutIntoRoom check that their target still holds before they change it.
 */
#include "meta/room/picker/select_room_element_panel.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/profile/room_progress.h"
#include "game/profile/tutorial_progress.h"
#include "meta/ports/story_port.h"
#include "meta/room/decorating.h"
#include "meta/room/items/finish_room_particles.h"
#include "meta/room/items/room_item_animations.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_building.h"
#include "meta/room/room_items.h"
#include "meta/room/room_manager.h"
#include "meta/room/room_prices.h"
#include "meta/room/room_zoom.h"
#include "meta/room/shown_room.h"
#include "meta/windows/room_picture.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/templates.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

using game::RoomItemAnimationType;
using game::RoomObjectParams;
using platform::Ease;
using Slot = game::RoomObjectType;
namespace UserData = game::UserData;

namespace {

constexpr double Below = -287, Step = 238, TurnToOthers = 0.4;

}  // namespace

// ---- Opening

void SelectRoomElementPanel::ShowPanel(const game::RoomObjectSO& variants, Object& roomItem, Object*,
                                       Callback whenComplete, bool isEditMode) {
    parts = &RoomManager::Instance().Parts();
    slot = &variants;
    item = roomItem.Find<RoomItemParams>();
    // A second slot, named by subType, can change along with this one. When the room has none,
    // companion stays null as well, and the later steps for it are skipped.
    companionSlot = parts->shown.model->Find(slot->subType);
    companion = companionSlot ? parts->items.GetItemParamsByType(slot->subType) : nullptr;
    onComplete = std::move(whenComplete);
    editMode = isEditMode;
    // Kept so that cancelling can put the item back, and so that Buy can start the final change
    // from the earlier look.
    spriteBefore = item->itemSpriteRenderer->GetSprite();
    placeBefore = item->GetObject().Position();
    selectedLook = nullptr;
    selectedButton = nullptr;
    canHide = hasTriedOn = false;
    progressBar = {};
    offered.clear();
    for (const Look& look : slot->objects) offered.push_back(&look);
    // Only the look at index 2 is taken out, and only from offered. It stays in slot->objects, so
    // IndexOf still counts by the full list.
    if (IsRestoring() && offered.size() > 2) offered.erase(offered.begin() + 2);
    if (IsRestoreTutorialRunning()) {
        UIManager::Instance().HideClickEffect();
        if (!editMode) UserData::IsRestoreTutorialFinished = true;  // while it runs the story is silent
    }
    pricHolderRect->size = {102, 120};
    priceLbl->SetText("");
    priceLbl->SetColor({1, 1, 1, 0});
    acceptIcon->SetActive(false);
    cancelBtn->SetActive(false);
    acceptBtn->SetActive(false);
    Start(Open());
}

// Loads the looks' pictures one by one and lays out nothing until the last is in, so one slow
// picture holds back all the buttons. Until then canHide is false, and accept and cancel do
// nothing.
platform::Routine SelectRoomElementPanel::Open() {
    cachedSprites.clear();
    for (const Look* look : offered) {
        const RoomPicture picture(RoomBuilding::LookAs(*look, parts->shown.IsRoomZoomed()).picture);
        co_await picture;
        cachedSprites[look] = picture.Sprite();
    }
    LayOut();
    PlayOpening();
    parts->iterations.HideIterationButtons(true, true);
    if (slot->zoomFactor > 0 && parts->shown.GetZoomValue() == 0)
        parts->zoom.ZoomCameraToPoint(slot->zoomFactor, slot->zoomPos);
    if (slot->changeColorToOthersItems) parts->items.FadeInObjectsExcept(slot->type, TurnToOthers);
    // For a room event progressBar stays empty, which is why it is tested before each use when the
    // panel closes.
    if (parts->shown.IsRoomEvent()) co_return;
    const platform::Spawned<> bar = UIManager::CreateMetaProgressbar();
    progressBar = {bar->FindBelow<MetaSlider>(true), *bar, platform::Pool::HandOut(*bar)};
    const game::RoomSO& room = *parts->shown.model;
    // A companion counts as a choice of its own, so the bar then promises 2 steps instead of 1.
    const MetaSlider::Progress progress{UserData::GetIterationCountForRoom(room.roomIndex, room), companionSlot ? 2 : 1,
                                        static_cast<int>(room.GetAllInteractions().size())};
    progressBar->Show(progress, editMode, UserData::IsHaveRoomCompleteDoubleRewards());
}

void SelectRoomElementPanel::Place(Object& button, double x) { button.SetPosition({x, Below}); }

SelectRoomElementVariant& SelectRoomElementPanel::AddButton(const Look& look, double x) {
    auto& button = *UIManager::UIPool().Spawn<SelectRoomElementVariant>("Room Variant"_template, &*variantsParent);
    Place(button.GetObject(), x);
    button.ShowVariant(look, [this](const Look& touched, SelectRoomElementVariant& from, bool isAccepted) {
        OnVariantSelected(touched, from, isAccepted);
    });
    return button;
}

void SelectRoomElementPanel::LayOut() {
    const int count = static_cast<int>(offered.size());
    const bool isRow = count > 0 && slot->type != Slot::DefaultRoom;
    // Three looks start at 2 * -0.5 * 233 - 5 = -238 and so stand at -238, 0 and 238. Two start at
    // -116.5.
    double x = isRow ? (count - 1) * -0.5 * 233 + (count - 2) * -5 : 0;
    // For three looks this is -370. The accept button ends up at 476 - 106 = 370, so the two frame
    // the row evenly. With fewer looks, or without a row, a fixed place below replaces it.
    double cancelX = 2 * x + 106;
    if (count < 2)
        cancelX = -132;
    else if (count == 2)
        cancelX = -252;
    else if (!isRow)
        cancelX = slot->isFree ? -132 : -208;
    Place(*cancelBtn, cancelX);
    spawnedVariants.clear();
    if (isRow) {
        for (const Look* look : offered) {
            spawnedVariants.push_back(&AddButton(*look, x));
            x += Step;
        }
        Preselect();
    } else {
        AddButton(DefaultLook(), x).SetSelected();
        x += Step;
        // A free slot in the first room has neither button. This has to come after SetSelected,
        // because a call of OnVariantSelected switches both on.
        const bool hasButtons = !slot->isFree || UserData::CurrentRoomIndex() > 0;
        cancelBtn->SetActive(hasButtons);
        acceptBtn->SetActive(hasButtons);
    }
    Place(*acceptBtn, x - 106);
}

void SelectRoomElementPanel::Preselect() {
    // A negative choice becomes a huge number in this cast, so the one comparison with the size
    // rules it out too.
    const std::size_t chosen = static_cast<std::size_t>(parts->shown.ChoiceFor(slot->type));
    // An edit starts from the choice that holds now. A first choice starts from the middle one of
    // three, or else, during the lesson, from the first. In other cases nothing is tried on until
    // the player touches a look. LayOut calls this only for a row with at least one look, so
    // front() is valid.
    if (editMode) {
        if (chosen < spawnedVariants.size()) spawnedVariants[chosen]->OnClick();
    } else if (spawnedVariants.size() == 3) {
        spawnedVariants[1]->OnClick();
    } else if (IsRestoring()) {
        spawnedVariants.front()->OnClick();
    }
    if (slot->needToShowInFade && !editMode) RoomItemAnimations::UnFade(*item->itemSpriteRenderer, TurnToOthers);
}

// In the third room it goes by the look that was chosen for the slot z1.
const RoomObjectParams& SelectRoomElementPanel::DefaultLook() {
    constexpr int ThirdRoom = 2;
    const std::size_t index = static_cast<std::size_t>(parts->shown.ChoiceFor(Slot::z1));
    if (parts->shown.currentRoomIndex != ThirdRoom || index >= slot->objects.size()) return slot->defaultParams;
    // A mixture: picture and place come from the look at that index, icon and price from the
    // slot's default. It is a member because a reference to it is returned and has to outlive this
    // call. As it lies outside slot->objects, IndexOf gives -1 for it.
    otherDefault = {.spriteName = slot->objects[index].spriteName,
                    .iconName = slot->defaultParams.iconName,
                    .price = slot->defaultParams.price,
                    .objectPosition = slot->objects[index].objectPosition};
    return otherDefault;
}

// The buttons jump up one after the other, from the left.
void SelectRoomElementPanel::PlayOpening() {
    struct Move {
        double y;
        double seconds;
    };
    // From Below a button overshoots to 36 after 0.29 seconds and comes to rest at 20 after 0.55.
    constexpr Move Moves[]{{-34, 0.06}, {2, 0.05}, {27, 0.1}, {36, 0.08}, {30, 0.08}, {22, 0.1}, {20, 0.08}};
    opening.Kill();
    opening = {};
    double start = 0;
    std::vector<Object*> row{&*cancelBtn};
    for (Object* button : variantsParent->Children()) row.push_back(button);
    row.push_back(&*acceptBtn);
    for (Object* button : row) {
        button->SetScale({0.9, 1.1});
        opening.Insert(start + 0.03, platform::ScaleTo(*button, 1).Over(0.26).With(Ease::OutCubic));
        // Each move is inserted at the time that the previous Insert returned, which chains them.
        // The buttons themselves overlap: start grows by 0.07, so the third begins at 0.14.
        double at = start;
        for (const Move& move : Moves)
            at = opening.Insert(at, platform::MoveYTo(*button, move.y).Over(move.seconds).With(Ease::Linear));
        start += 0.07;
    }
    // Until now presses on accept and cancel were ignored. With three looks there are five
    // buttons, so this comes after 4 * 0.07 + 0.55 = 0.83 seconds.
    opening.OnComplete([this] { canHide = true; });
    opening.Play();
}

// ---- Trying one on

int SelectRoomElementPanel::IndexOf(const Look& look) const {
    // Addresses are compared, not contents. Only a reference into slot->objects itself is found; a
    // copy with equal values gives -1.
    const auto found = std::ranges::find_if(slot->objects, [&](const Look& each) { return &each == &look; });
    return found == slot->objects.end() ? -1 : static_cast<int>(found - slot->objects.begin());
}

void SelectRoomElementPanel::OnVariantSelected(const Look& selectedVariant, SelectRoomElementVariant& selectedItem,
                                               bool callAcceptPressed) {
    cancelBtn->SetActive(true);
    acceptBtn->SetActive(true);
    if (selectedButton) selectedButton->SetSelectedState(false);
    selectedButton = &selectedItem;
    selectedButton->SetSelectedState(true);
    // Set before the new preview starts. An older one that still waits for its picture finds a
    // different look here and gives up.
    selectedLook = &selectedVariant;
    ShowPricePanel();
    Start(Preview(selectedLook, callAcceptPressed));
}

platform::Routine SelectRoomElementPanel::Preview(const Look* look, bool callAcceptPressed) {
    const RoomBuilding::Look shown = RoomBuilding::LookAs(*look, parts->shown.IsRoomZoomed());
    const RoomPicture picture(shown.picture);
    co_await picture;
    if (look != selectedLook) co_return;  // another one was touched meanwhile
    stage::SpriteView& view = *item->itemSpriteRenderer;
    const bool isEmptyAccept = callAcceptPressed && slot->objects.empty();
    // Only the first look tried since the opening can count as still there, and then the item
    // merely shakes. Later the item may show something else, so the sprite from before proves
    // nothing. The exchange stands first so that it happens whatever the comparison gives.
    const bool isStillThere = !std::exchange(hasTriedOn, true) && picture.Sprite() == spriteBefore;
    if (!isEmptyAccept && !isStillThere && slot->needToShowInFade) view.SetSprite(nullptr);
    if (isStillThere && !isEmptyAccept) {
        RoomItemAnimations::AnimateShake(view);
    } else if (isEmptyAccept || slot->animationType == RoomItemAnimationType::None) {
        view.SetSprite(picture.Sprite());
    } else if (slot->animationType == RoomItemAnimationType::Bounce) {
        item->Show(picture.Sprite(), shown.position);
        RoomItemAnimations::AnimateScale(view);
        RoomItemAnimations::ShowBlink(view);
    } else {
        // The fade ends some time later, so the look is compared once more. Otherwise an old fade
        // could cover a look that was touched while it ran.
        const auto finish = [this, look, picture, shown] {
            if (look == selectedLook) item->Show(picture.Sprite(), shown.position);
        };
        parts->items.CreateMetaChangeItem(true, false)
            .ShowVariant(*item, picture.Sprite(), shown.position, finish, TurnToOthers);
        if (slot->animatedReplaceObject) RoomChangeItem::ShowReverseVariant(view, TurnToOthers);
    }
    if (companion) co_await PreviewCompanion(look);
    // These slots need no press on the accept button. While the buttons still jump canHide is
    // false, and the call does nothing.
    if (isEmptyAccept || slot->isFree) OnAcceptPressed();
}

platform::Routine SelectRoomElementPanel::PreviewCompanion(const Look* look) {
    const int index = IndexOf(*look);
    // The companion takes the look with the same index as the slot's, the third going with the
    // third. A look outside the list, or one without a counterpart, leaves it as it is.
    if (index < 0 || index >= static_cast<int>(companionSlot->objects.size())) co_return;
    const RoomBuilding::Look shown =
        RoomBuilding::LookAs(companionSlot->objects[static_cast<std::size_t>(index)], parts->shown.IsRoomZoomed());
    const RoomPicture picture(shown.picture);
    co_await picture;
    if (look != selectedLook) co_return;
    if (slot->animationType == RoomItemAnimationType::Fade) {
        const auto finish = [this, look, picture, shown] {
            if (look == selectedLook) companion->Show(picture.Sprite(), shown.position);
        };
        parts->items.CreateMetaChangeItem(false, false)
            .ShowVariant(*companion, picture.Sprite(), shown.position, finish, TurnToOthers);
        co_return;
    }
    companion->Show(picture.Sprite(), shown.position);
    if (slot->animationType != RoomItemAnimationType::Bounce) co_return;
    RoomItemAnimations::AnimateScale(*companion->itemSpriteRenderer);
    RoomItemAnimations::ShowBlink(*companion->itemSpriteRenderer);
}

int SelectRoomElementPanel::Price() const { return editMode ? 0 : std::max(0, FirstPriceOf(*slot)); }

void SelectRoomElementPanel::ShowPricePanel() {
    const int price = Price();
    // The text is empty before the first price and whenever nothing is to be paid. The label
    // therefore grows from 0 only when a price newly appears, not when one price follows another.
    const bool wasHidden = priceLbl->Text().empty();
    priceLbl->SetText(price > 0 ? fmt::format("<sprite=coin> {}", price) : "");
    // Asking whether the tick is already there keeps it from growing anew at each touch.
    if (price == 0 && !acceptIcon->IsActiveSelf()) {
        acceptIcon->SetActive(true);
        acceptIcon->SetScale(0);
        platform::ScaleTo(*acceptIcon, 1).Over(0.3).With(Ease::Linear).Play();
    }
    if (price > 0) {
        acceptIcon->SetActive(false);
        if (wasHidden) priceLbl->GetObject().SetScale(0);
        platform::Fade(*priceLbl, 1).Over(0.5).With(Ease::Linear).Play();
        platform::ScaleTo(priceLbl->GetObject(), 1).Over(0.3).With(Ease::Linear).Play();
    }
    // Measured after the text was set, as the width depends on it: a label 80 wide needs a holder
    // of 120. The tick alone takes 102.
    const double width = price > 0 ? priceLbl->Size().x + 40 : 102;
    priceSeq.Kill();
    priceSeq = {};
    priceSeq.Append(platform::ChangeTo([this] { return pricHolderRect->size.x; }, width,
                                       [this](double now) { pricHolderRect->size.x = now; })
                        .Over(0.3)
                        .With(Ease::Linear)
                        .SetTarget(*this));
    priceSeq.Play();
}

// ---- Accepting

void SelectRoomElementPanel::OnAcceptPressed() {
    if (!canHide) return;
    // Cleared at once, so that a second press can't accept again.
    canHide = false;
    // A mere change of an earlier choice also goes to Buy, with a price of 0, unless the slot is
    // free or has no looks.
    if (!IsAcceptedForNothing()) return Buy();
    if (onComplete) onComplete();
    TellOfChoices(*parts);
    HideAccepted();
}

void SelectRoomElementPanel::Buy() {
    const auto answer = [this] {
        RemarkOnLook();
        ui::SoundManager::Instance().PlaySound("sfx_main_buy"_sound);
    };
    if (!Choose(*parts, {slot->type, IndexOf(*selectedLook), Price(), answer})) {
        // The place is read before the cancelling, which gives the button back to the pool.
        // canHide has to be true again for that, or OnCancelPressed would return without closing
        // anything.
        const Vector2 button = selectedButton->GetObject().WorldPosition();
        canHide = true;
        OnCancelPressed();
        UIManager::CreateNotEnoughtMoneyPopup(button);
        return;
    }
    item->Show(spriteBefore, placeBefore);
    // The scene's manager runs this, not the panel, which is returned to the pool right after. For
    // the same reason the routine is static and gets all it needs as arguments, selectedLook among
    // them, before HidePanel clears it.
    parts->scene.manager.Start(PutIntoRoom(parts, slot, item, selectedLook));
    HideAccepted();
}

void SelectRoomElementPanel::HideAccepted() {
    if (progressBar) progressBar->OnAcceptHide(editMode);
    HidePanel();
}

// The player's hedgehog remarks on the look, unless this is a first choice that the story answers.
void SelectRoomElementPanel::RemarkOnLook() const {
    const int nextIteration = UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()) + 1;
    const bool doesStoryAnswer = !editMode && StoryPort::Current().ContainsGameplayDialogAt(nextIteration);
    if (!selectedLook->locKey.empty() && !doesStoryAnswer)
        UIManager::Instance().CreateTooltipDialog(selectedLook->locKey, false, true, 1);
}

// The new look comes for good, with sparks. The panel may be closed by then, or open for another slot.
platform::Routine SelectRoomElementPanel::PutIntoRoom(RoomParts* room, const game::RoomObjectSO* slot,
                                                      RoomItemParams* item, const Look* look) {
    constexpr double Slowly = 1;
    // The item comes from a pool and may be handed out anew while the picture loads or the fade
    // runs. Its number differs then, and the routine leaves it alone.
    const unsigned handOut = platform::Pool::HandOut(item->GetObject());
    const auto isStillThere = [item, handOut] { return platform::Pool::HandOut(item->GetObject()) == handOut; };
    const RoomBuilding::Look shown = RoomBuilding::LookAs(*look, room->shown.IsRoomZoomed());
    const RoomPicture picture(shown.picture);
    co_await picture;
    if (!isStillThere()) co_return;
    item->spriteDetector->UpdatePolygonCollider2D(picture.Sprite());
    const auto sparkle = [room, item](std::string_view effect) {
        platform::Templates::Make<FinishRoomParticles>(effect, &room->scene.effectsParent)
            .Show(*item->itemSpriteRenderer);
    };
    if (slot->animationType == RoomItemAnimationType::Fade) {
        // The sparks wait for the end of the fade. By then the routine itself is over, so the
        // lambda carries its own copies of the sprite and the place.
        const auto finish = [item, isStillThere, sparkle, sprite = picture.Sprite(), place = shown.position] {
            if (!isStillThere()) return;
            item->Show(sprite, place);
            sparkle("Finish Room Particles Fade"_template);
        };
        room->items.CreateMetaChangeItem(true, true)
            .ShowVariant(*item, picture.Sprite(), shown.position, finish, Slowly);
        if (slot->animatedReplaceObject) RoomChangeItem::ShowReverseVariant(*item->itemSpriteRenderer, Slowly);
        co_return;
    }
    item->Show(picture.Sprite(), shown.position);
    if (slot->animationType == RoomItemAnimationType::Bounce) {
        RoomItemAnimations::AnimateScale(*item->itemSpriteRenderer);
        RoomItemAnimations::ShowBlink(*item->itemSpriteRenderer);
    }
    sparkle("Finish Room Particles"_template);
}

// ---- Closing

void SelectRoomElementPanel::OnCancelPressed() {
    if (!canHide) return;
    item->Show(spriteBefore, placeBefore);
    if (progressBar) progressBar->Hide();
    HidePanel();
}

// As the choice says that holds now, whatever was tried on.
platform::Routine SelectRoomElementPanel::ShowCompanion(RoomParts* room, const game::RoomObjectSO* slot,
                                                        const game::RoomObjectSO* companionSlot,
                                                        RoomItemParams* companion) {
    const int chosen = room->shown.ChoiceFor(slot->type);
    // The index comes from the main slot's choice, since the two share it. Without a valid one the
    // companion shows its default look, and its detector gets null in place of a sprite.
    const bool isIndex = chosen >= 0 && chosen < static_cast<int>(companionSlot->objects.size());
    const Look* look =
        isIndex ? &companionSlot->objects[static_cast<std::size_t>(chosen)] : &companionSlot->defaultParams;
    const RoomBuilding::Look shown = RoomBuilding::LookAs(*look, room->shown.IsRoomZoomed());
    const RoomPicture picture(shown.picture);
    co_await picture;
    companion->Show(picture.Sprite(), shown.position);
    companion->spriteDetector->UpdatePolygonCollider2D(isIndex ? picture.Sprite() : nullptr);
}

void SelectRoomElementPanel::HidePanel() {
    if (IsRestoreTutorialRunning()) UserData::IsRestoreTutorialFinished = true;
    canHide = false;
    // Previews that still wait for a picture, and fades that haven't ended, no longer find their
    // look here, so they can't undo what the room shows after the closing.
    selectedLook = nullptr;
    // Runs after accepting and cancelling alike, because it goes by the room's stored choice. The
    // manager runs it, as the panel won't be there to do so.
    if (companion) parts->scene.manager.Start(ShowCompanion(parts, slot, companionSlot, companion));
    if (parts->shown.GetZoomValue() == 0) parts->zoom.UnzoomCamera();
    parts->items.FadeOutObjectsExcept(slot->type, TurnToOthers);
    // The list is taken beforehand, so that despawning a button can't disturb the loop over the
    // children.
    const std::vector<Object*> buttons = variantsParent->Children();
    for (Object* button : buttons) UIManager::UIPool().Despawn(*button);
    parts->iterations.ShowIterationButtons();
    UIManager::UIPool().Despawn(GetObject());
}

// ---- The lesson about deliveries

bool SelectRoomElementPanel::IsRestoring() const {
    // It holds at exactly three iterations in the first room. A fourth ends it, even if the lesson
    // isn't marked as completed yet.
    return !UserData::IsRestoreDeliveryTutorialCompleted() && UserData::CurrentRoomIndex() == 0 &&
           UserData::GetIterationCountForRoom(0) == 3;
}

bool SelectRoomElementPanel::IsRestoreTutorialRunning() {
    return UserData::IsRestoreTutorialStarted() && !UserData::IsRestoreTutorialFinished();
}

}  // namespace meta
