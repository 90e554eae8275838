/*
 * Plays the end of a finished room as one sequence of timed steps: bouncing things shake, rockets
 * and a flash follow, the things are emptied, and those not marked to be skipped come back as
 * chosen. ShowRoomFinishAnim fixes the times, while ShowDefault and Return wait for their pictures
 * in routines of their own. Pictures may load in another order than they were asked for, so the
 * set of returned slots tells which chosen looks are already back. The windows stay hidden and
 * input stays off until the sequence completes.
 */
#include "meta/room/finish/finish_show.h"

#include <algorithm>

#include "meta/ports/action_bus.h"
#include "meta/room/items/finish_room_particles.h"
#include "meta/room/items/room_item_animations.h"
#include "meta/room/iteration_buttons.h"
#include "meta/room/room_items.h"
#include "meta/room/room_parts.h"
#include "meta/room/shown_room.h"
#include "meta/windows/room_picture.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/random.h"
#include "platform/templates.h"

namespace meta {

using game::RoomItemAnimationType;
using game::RoomObjectParams;
using Slot = game::RoomObjectType;

bool FinishShow::IsFading(const Thing& thing) { return thing.slot->animationType == RoomItemAnimationType::Fade; }

// First what the player has decorated, in the order in which it was offered, then the rest.
std::vector<FinishShow::Thing> FinishShow::AllThings() const {
    const game::RoomSO& room = *parts.shown.model;
    std::vector<Slot> types = room.GetAllInteractions();
    for (const game::RoomObjectSO& slot : room.roomObjects)
        if (std::ranges::count(types, slot.type) == 0) types.push_back(slot.type);
    std::vector<Thing> things;
    for (const Slot type : types) {
        if (type >= Slot::DefaultRoom && parts.shown.ChoiceFor(type) >= 0) continue;  // it was cleared away
        const Thing thing{room.Find(type), parts.items.GetItemParamsByType(type)};
        // Slots without an item and items that are switched off are left out, so the steps of the
        // show use both pointers unchecked.
        if (thing.slot && thing.item && thing.item->GetObject().IsActiveSelf()) things.push_back(thing);
    }
    return things;
}

void FinishShow::SetRoomCompeteParticlesState(bool state) {
    for (stage::Particles* cloud : parts.scene.completeParticles) state ? cloud->Play() : cloud->Stop();
}

void FinishShow::ShowRoomFinishAnim() {
    if (playing.IsPlaying()) return;
    UIManager& windows = UIManager::Instance();
    windows.WindowsParent().SetActive(false);
    windows.SetInteractionState(false);
    parts.iterations.HideIterationButtons(true, true);
    // Emptied for each run, or ShowDefault would take the slots of an earlier run for returned
    // ones and show nothing.
    returned.clear();
    const std::vector<Thing> things = AllThings();
    playing = {};
    constexpr double Speed = 1.5, SeenWhole = 1;  // the latter: seconds until a window lies over the finished room
    double at = 1;
    for (const Thing& thing : things) {
        if (thing.slot->animationType != RoomItemAnimationType::Bounce) continue;
        playing.Insert(at, [view = &*thing.item->itemSpriteRenderer] {
            RoomItemAnimations::AnimateShake(*view);
            RoomItemAnimations::ShowBlink(*view);
        });
        at += 0.1;
    }
    // All times are in the sequence's own seconds, which run 1.5 times as fast. Three bouncing
    // things shake at 1, 1.1 and 1.2, which leaves 1.3, so the rockets start at 1.8, or after 1.2
    // real seconds.
    const double rockets = at + 0.5;
    playing.Insert(rockets, [this] { parts.scene.rockets.Play(); });
    playing.Insert(rockets + 2, [this, things] {
        UIManager::CreateFlash.OpenIn(&parts.scene.flashParent, true, OnCancel([this, things] {
            for (const Thing& thing : things) Clear(thing);
        }));
    });
    playing.Insert(rockets + 3, [this] { SetRoomCompeteParticlesState(true); });
    double back = rockets + 5.25;  // when the next thing comes back
    double whole = back;           // when the last stain has gone
    for (const Thing& thing : things) {
        // Such a thing loses its picture at once and gets no Return, so the show leaves its place
        // empty.
        if (thing.slot->needToSkipEndAnimation) {
            thing.item->itemSpriteRenderer->SetSprite(nullptr);
            continue;
        }
        playing.Insert(rockets + 4, [this, thing] { Clear(thing); });
        const double stained = IsFading(thing) ? platform::Random::ForLooks().Real(2, 5) : 0;
        playing.Insert(back, [this, thing, stained] { parts.scene.manager.Start(Return(thing, stained)); });
        // Stains last real seconds, so they are turned into sequence time: 4 seconds of stains
        // take 6.
        whole = std::max(whole, back + stained * Speed);
        back += 0.25;
    }
    // The pause counts from the last return. If that is at 10 and the last stain goes at 12, it
    // lasts 12 + 1.5 - 10 = 3.5. Without stains only 1.5 would come out, and the minimum of 2
    // holds.
    playing.AppendPause(std::max(2.0, whole + SeenWhole * Speed - (back - 0.25)));
    playing.SetTimeScale(Speed).OnComplete([this, &windows] {
        windows.WindowsParent().SetActive(true);
        windows.SetInteractionState(true);
        parts.iterations.ShowIterationButtons();
        ActionBus::OnAction("finishAnimationCompleted"_action);
    });
    playing.Play();
}

// Used by the flash's callback and again at rockets + 4. A thing that doesn't fade and is already
// empty is left alone the second time, while a wall or a floor asks for its default picture again.
void FinishShow::Clear(const Thing& thing) {
    if (!IsFading(thing) && !thing.item->itemSpriteRenderer->GetSprite()) return;  // nothing is seen of it
    thing.item->itemSpriteRenderer->SetSprite(nullptr);
    if (thing.slot->needToSkipEndAnimation) return;
    if (!thing.slot->defaultParams.spriteName.empty() && (IsFading(thing) || thing.slot->needToLoadDefaultOnFinish))
        parts.scene.manager.Start(ShowDefault(thing));
}

platform::Routine FinishShow::ShowDefault(Thing thing) {
    const RoomPicture picture(thing.slot->defaultParams.spriteName);
    co_await picture;
    // The default was asked for earlier but may load later; shown now, it would cover the chosen
    // look.
    if (returned.contains(thing.slot->type)) co_return;
    thing.item->Show(picture.Sprite(), thing.slot->defaultParams.objectPosition);
    thing.item->itemSpriteRenderer->SetGrey(IsFading(thing));
}

// What belongs to another thing looks as that one's choice says.
const RoomObjectParams* FinishShow::LookOf(const Thing& thing) const {
    const std::vector<RoomObjectParams>& looks = thing.slot->objects;
    const game::RoomObjectSO* parent = parts.shown.model->FindParent(thing.slot->type);
    // A slot's own choice goes first, then its parent's. A parent's choice of 3 is out of range
    // for a slot with two looks: a fading thing then takes its first look, another gets none and
    // doesn't come back.
    int choice = parts.shown.ChoiceFor(thing.slot->type);
    if (choice < 0 && parent) choice = parts.shown.ChoiceFor(parent->type);
    if (choice < 0 || looks.empty()) return nullptr;
    if (choice < static_cast<int>(looks.size())) return &looks[static_cast<std::size_t>(choice)];
    return IsFading(thing) ? &looks.front() : nullptr;
}

platform::Routine FinishShow::Return(Thing thing, double stained) {
    const RoomObjectParams* look = LookOf(thing);
    if (!look) co_return;
    const RoomPicture picture(look->spriteName);
    co_await picture;
    // Remembers which use of the pooled object is meant, because a stained thing arrives only
    // seconds later, when the object may already serve something else.
    const unsigned handOut = platform::Pool::HandOut(thing.item->GetObject());
    const auto arrive = [this, thing, handOut, sprite = picture.Sprite(),
                         place = look->objectPosition](std::string_view sparks) {
        if (platform::Pool::HandOut(thing.item->GetObject()) != handOut) return;  // another room is on the screen
        returned.insert(thing.slot->type);
        thing.item->itemSpriteRenderer->SetGrey(false);
        thing.item->Show(sprite, place);
        platform::Templates::Make<FinishRoomParticles>(sparks, &parts.scene.effectsParent)
            .Show(*thing.item->itemSpriteRenderer);
    };
    if (!IsFading(thing)) {
        arrive("Finish Room Particles"_template);
        RoomItemAnimations::AnimateScale(*thing.item->itemSpriteRenderer);
        co_return;
    }
    parts.items.CreateMetaChangeItem(false, false)
        .ShowVariant(
            *thing.item, picture.Sprite(), look->objectPosition,
            [arrive] { arrive("Finish Room Particles Fade"_template); }, stained);
}

}  // namespace meta
