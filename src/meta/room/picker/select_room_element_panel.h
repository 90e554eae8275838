#pragma once

#include <functional>
#include <map>
#include <vector>

#include "meta/room/items/room_item_params.h"
#include "meta/room/picker/meta_slider.h"
#include "meta/room/picker/select_room_element_variant.h"
#include "platform/stage/text_view.h"
#include "views/rect.h"

namespace meta {

using platform::Object;

// The looks that a slot of the room can have, in a row at the bottom of the screen. The room shows the one that was
// touched; accepting it costs the slot's price, or nothing when the player only changes an earlier choice.
class SelectRoomElementPanel : public views::View {
public:
    using Callback = std::function<void()>;

    void ShowPanel(const game::RoomObjectSO& variants, Object& roomItem, Object* iterationBtn, Callback onComplete,
                   bool isEditMode);
    void OnAcceptPressed();
    void OnCancelPressed();

private:
    using Look = game::RoomObjectParams;

    platform::Routine Open();
    void LayOut();
    void Place(Object& button, double x);
    SelectRoomElementVariant& AddButton(const Look& look, double x);
    void Preselect();
    const Look& DefaultLook();
    void PlayOpening();

    void OnVariantSelected(const Look& selectedVariant, SelectRoomElementVariant& selectedItem, bool callAcceptPressed);
    platform::Routine Preview(const Look* look, bool callAcceptPressed);
    platform::Routine PreviewCompanion(const Look* look);
    void ShowPricePanel();
    int Price() const;

    bool IsAcceptedForNothing() const { return slot->objects.empty() || slot->isFree; }
    void Buy();
    void HideAccepted();
    void RemarkOnLook() const;
    static platform::Routine PutIntoRoom(struct RoomParts* room, const game::RoomObjectSO* slot, RoomItemParams* item,
                                         const Look* look);
    static platform::Routine ShowCompanion(RoomParts* room, const game::RoomObjectSO* slot,
                                           const game::RoomObjectSO* companionSlot, RoomItemParams* companion);
    void HidePanel();

    int IndexOf(const Look& look) const;  // its place among the slot's looks; -1 when it is none of them
    bool IsRestoring() const;             // the lesson in which a later delivery brings the third look
    static bool IsRestoreTutorialRunning();

    views::Part<> variantsParent{*this, "Variants"};
    views::Part<> cancelBtn{*this, "Cancel"};
    views::Part<> acceptBtn{*this, "Accept"};
    views::Part<views::Rect> pricHolderRect{*this, "Price Holder"};
    views::Part<> acceptIcon{*this, "Tick"};
    views::Part<stage::TextView> priceLbl{*this, "Price"};
    views::Operation accept{*this, "OnAcceptPressed", [this] { OnAcceptPressed(); }};
    views::Operation cancel{*this, "OnCancelPressed", [this] { OnCancelPressed(); }};

    // What the panel shows since it was opened.
    RoomParts* parts = nullptr;
    const game::RoomObjectSO* slot = nullptr;
    RoomItemParams* item = nullptr;
    const game::RoomObjectSO* companionSlot = nullptr;  // both or none
    RoomItemParams* companion = nullptr;
    Callback onComplete;
    bool editMode = false;
    std::vector<const Look*> offered;
    Look otherDefault;  // where the default look isn't the slot's own
    std::map<const Look*, const stage::Sprite*> cachedSprites;
    std::vector<SelectRoomElementVariant*> spawnedVariants;
    const stage::Sprite* spriteBefore = nullptr;
    Vector2 placeBefore;
    const Look* selectedLook = nullptr;
    SelectRoomElementVariant* selectedButton = nullptr;
    bool hasTriedOn = false;
    bool canHide = false;  // the buttons have come to rest, and nothing was accepted yet
    platform::Spawned<MetaSlider> progressBar;
    platform::Sequence opening, priceSeq;
};

}  // namespace meta
