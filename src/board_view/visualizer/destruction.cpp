/*
 * Shows and sounds damage: shards, covers that come off, groups that leave together and effects
 * asked for by name. A hit on a piece enters through AnimateDamageForElement, BreakUp spawns a
 * pooled view for it, and then the piece's own view gets its new number of lives or is taken away.
 * Later steps are scheduled with At or on the rooms' timeline, and callbacks that hold a Spawned
 * handle test it again, since the view may have gone back to the pool. ShovelEffect has to come
 * before the other calls for the same blow, because it fills the shared strike that
 * CreateEffectNamed and the damage call read.
 */
#include "board_view/visualizer/destruction.h"

#include <algorithm>

#include "board_view/effects/sheet_effects.h"
#include "board_view/pieces/tiled_views.h"
#include "engine/board/m3_data_helper.h"
#include "engine/model/contains.h"
#include "engine/model/special_elements.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace board_view {
namespace {

using engine::M3CellBlockerKind;
using engine::M3DataHelper;
using engine::M3ElementBlockerKind;

// The F suffix keeps the division in floating point: 163 / 255.0F is about 0.64, while 163 / 255
// in whole numbers would be 0.
constexpr Color GraniteOfTwoLives{163 / 255.0F, 200 / 255.0F, 189 / 255.0F, 1};
// Added to the world position of a honey pot's view, so that its honey breaks up 0.21 along y from
// the pot's origin.
constexpr Vector2 OutOfThePot{0, 0.21};
constexpr Color Granite{184 / 255.0F, 173 / 255.0F, 216 / 255.0F, 1};

// The view that shows how something breaks up, for looks that name none, and the sounds.
struct Breaking {
    // Empty means that no view is known: BreakUp logs that, ShowCoverBreak passes over it
    // silently.
    std::string view;
    // Started one after the other in the same call, so two entries are heard together.
    std::vector<std::string> sounds;
};

// The lives are those before the hit, so 1 means that this hit is the last. Gold ground hit at 2
// lives gives only the ground's sound, and at 1 life the gold's sound as well.
Breaking BreakingOf(M3ElementKind kind, int lives) {
    const bool isLast = lives == 1;
    switch (kind) {
        case M3ElementKind::Box:
            // The view differs for each count from 1 to 3, while the sound only tells the last hit
            // from the earlier ones.
            return {platform::Numbered("Box {1..3} Destroy"_template, lives),
                    {isLast ? "box_1_destroy"_sound : "box_2_destroy"_sound}};
        case M3ElementKind::Granite:
            return {isLast ? "Granite B Destroy"_template : "Granite A Destroy"_template, {"granite_destroy"_sound}};
        case M3ElementKind::Ground:
            return {"Ground Destroy"_template, {"ground_destroy"_sound}};
        case M3ElementKind::GoldGround:
            if (isLast) return {"Ground Destroy"_template, {"ground_destroy"_sound, "gold_destroy"_sound}};
            return {"Ground Destroy"_template, {"ground_destroy"_sound}};
        case M3ElementKind::Bush:
            return {"Honey Destroy"_template, {"bush_destroy"_sound}};
        case M3ElementKind::Fireworks:
            return {isLast ? "Fireworks Destroy"_template : "Fireworks Damage"_template, {"box_1_destroy"_sound}};
        case M3ElementKind::IceCube:
            return {"Ice Destroy"_template, {}};  // the piece's view plays the sound
        case M3ElementKind::Cupcake:
            return {"Tap2 Cupcake Destroy"_template, {}};
        case M3ElementKind::EvoBomb2:
        case M3ElementKind::EvoBomb3:
        case M3ElementKind::EvoBomb4: {
            // Lives play no part here: the level that belongs to the kind picks both the view and
            // the sound, and both patterns run from 2 to 4.
            const int level = M3DataHelper::EvoBombLevel(kind);
            return {platform::Numbered("Evo Bomb Destroy {2..4}"_template, level),
                    {platform::Numbered("evobomb_{2..4}_destroy"_sound, level)}};
        }
        default:
            // A kind without an entry can still break up if the look configures a view for it;
            // otherwise BreakUp logs a warning.
            return {};
    }
}

// The same table for covers of squares, again by the lives before the hit. Snow at 1 life gives
// its last view with the ice sound, and at 2 lives another view with the snow sound. Above that
// the view is empty, so ShowCoverBreak shows and plays something only if the look configures a
// view.
Breaking BreakingOf(M3CellBlockerKind kind, int lives) {
    switch (kind) {
        case M3CellBlockerKind::Slime:
            return {"Slime Destroy"_template, {"honey_create"_sound}};
        case M3CellBlockerKind::Honey:
            return {"Honey Destroy"_template, {"honey_create"_sound}};
        case M3CellBlockerKind::Snow:
            if (lives == 1) return {"Snow 1 Destroy"_template, {"ice_destroy"_sound}};
            return {lives == 2 ? "Snow 2 Destroy"_template : "", {"snow_destroy"_sound}};
        case M3CellBlockerKind::None:
            return {};
    }
    // Serves only values outside the enumeration. The switch has no default, so a compiler that
    // checks enumerations can point out a newly added kind.
    return {};
}

// The sound with which a piece's cover goes; chains are heard link by link.
const char* SoundOf(M3ElementBlockerKind kind) {
    // A null result stands for silence, so the caller has to test it before playing.
    switch (kind) {
        case M3ElementBlockerKind::Ice:
            return "Blocker ice broken"_sound;
        case M3ElementBlockerKind::Vine:
            return "bush_destroy"_sound;
        case M3ElementBlockerKind::Gold:
        case M3ElementBlockerKind::Turn:
            return "gold_destroy"_sound;
        case M3ElementBlockerKind::kNone:
        case M3ElementBlockerKind::Chain:
            return nullptr;
    }
    return nullptr;
}

// These lose a life in an animation of their own.
bool ShowsItsDamage(M3ElementKind kind) {
    constexpr std::array kinds{
        M3ElementKind::Box,      M3ElementKind::Fireworks,        M3ElementKind::IceCube,
        M3ElementKind::HoneyPot, M3ElementKind::MatchAroundWhole, M3ElementKind::BonusMatchAround};
    return engine::Contains(kinds, kind);
}

// Kinds whose view is kept when the last life goes: AnimateDamageForElement then sets their lives
// to 0 instead of removing the view. A cupcake's view, for instance, goes later, when DropGroup
// takes the whole group away.
bool StaysWithoutLives(M3ElementKind kind) {
    constexpr std::array kinds{M3ElementKind::Ground, M3ElementKind::GoldGround, M3ElementKind::Cupcake,
                               M3ElementKind::MatchRound};
    return engine::Contains(kinds, kind);
}

// Harmless to speak to when the effect has gone back to the pool.
class EffectHandle : public engine::M3Effect {
public:
    explicit EffectHandle(Spawned<board_view::M3Effect> shown) : effect(shown) {}
    void AnimationFinished() override {
        if (effect) effect->AnimationFinished();
    }
    // Stopping takes the same way as a natural end, so the effect has only one ending to handle.
    void Stop() override { AnimationFinished(); }
    bool IsShown() const override { return bool(effect); }

private:
    Spawned<board_view::M3Effect> effect;
};

// Fades all that is drawn of the object and of those below it.
void FadeAll(Object& object, float alpha, const auto& start) {
    // Both casts have to succeed, so a component that can be tinted but is not drawn is left
    // alone. The tween given to start has no duration yet: each caller sets one, and either plays
    // the tween or collects it.
    for (const auto& component : object.Components())
        if (auto* tinted = dynamic_cast<platform::Tinted*>(component.get());
            tinted && dynamic_cast<stage::Drawn*>(component.get()))
            start(platform::Fade(*tinted, alpha));
    for (Object* child : object.Children()) FadeAll(*child, alpha, start);
}

}  // namespace

// The random pitch keeps several equal pieces that break at once from sounding identical. Covers
// of pieces and dynamic blockers do not come through here; they call the rooms with the default
// options.
void Destruction::PlayDestroySound(std::string_view clip) const {
    rooms->PlaySound(clip, {.randomPitch = true, .isHeard = false});
}

// Spawns the shards of one hit at a world position. A view configured by the look wins over the
// table above, and then the table's sounds are dropped too, unlike in ShowCoverBreak, which keeps
// them.
void Destruction::BreakUp(const Death& death, Vector2 world, int sortOrder) {
    const M3ElementsConfig& look = PresentLook();
    const ViewName configured = look.CreateDestroyViewProto(death.kind, death.color, death.lives);
    const Breaking breaking = configured.empty() ? BreakingOf(death.kind, death.lives) : Breaking{configured, {}};
    if (breaking.view.empty()) return platform::LogWarning("No destroy view for kind = {}", NameOf(death.kind));
    // Comes before the spawn, so the sounds are heard even when the pool yields no view.
    for (const std::string& sound : breaking.sounds) PlayDestroySound(sound);
    const Spawned<M3DestroyView> view = Match3Pool().Spawn<M3DestroyView>(breaking.view);
    if (!view) return platform::LogWarning("No destroy view for kind = {}", NameOf(death.kind));

    view->SetupElement(death.kind, death.color);
    view->SetLives(death.lives);
    // The fixed granite colours go only with the built-in views: 2 lives take GraniteOfTwoLives,
    // any other count takes Granite.
    if (death.kind == M3ElementKind::Granite && configured.empty())
        view->SetTintColor(death.color, death.lives == 2 ? GraniteOfTwoLives : Granite);
    if (M3DataHelper::IsNeedColorTint(death.kind, death.color))
        view->SetTintColor(death.color, look.TintOf(death.color));
    view->SetImpulseMove(death.impulse, settings.DamageImpulseTime);
    view->SetSortOrder(sortOrder);
    // Set in both cases, zero included, so that a reused view cannot keep an earlier angle. A
    // spring is turned when it is not horizontal, whereas the bush animation below turns when it
    // is.
    view.GetObject()->SetAngle(death.kind == M3ElementKind::Spring && !death.isHorizontal ? 90 : 0);
    Keep(view, world + Vector2{0, look.GetDestroyOffset(death.kind)});
}

// Shows how the marble flies off the screen in one piece.
void Destruction::Throw(const M3Element& marble, Vector2 world) {
    const Spawned<M3Effect> flight = CreateEffect("Thrown Marble"_template, InSpaceOfEffects(world));
    if (!flight) return;
    // The template serves all marbles, so the picture of this one is put in before the flight is
    // shown. If there is no sprite below the object, the flight runs with what the template holds.
    if (auto* toy = flight.GetObject()->FindBelow<SpriteView>())
        toy->SetSprite(PresentLook().SpriteMap.GetSprite(marble));
    flight->Show();
}

// The place is handed on as a world position, and the impulse and direction keep their defaults of
// zero and not horizontal.
void Destruction::CreateDestroyAnimationForElement(M3ElementKind kind, M3Color color, int lives, Vector2 place,
                                                   int sortOrder) {
    BreakUp({.kind = kind, .color = color, .lives = lives}, place, sortOrder);
}

// Uses only the view that the look names for a bush with one life; the built-in table is not
// asked, and no sound is played from here. The place is in the space of the destroy container and
// is converted to world space before it is kept.
void Destruction::CreateDestroyAnimationForBush(Vector2 place, int sortOrder, bool isHorizontal) {
    const ViewName name = PresentLook().CreateDestroyViewProto(M3ElementKind::Bush, M3Color::None, 1);
    const Spawned<M3DestroyView> view = Match3Pool().Spawn<M3DestroyView>(name);
    if (!view) return platform::LogWarning("No destroy view for kind = {}", NameOf(M3ElementKind::Bush));
    view->SetSortOrder(sortOrder);
    view.GetObject()->SetAngle(isHorizontal ? 90 : 0);
    Keep(view, containers.destroy->ToWorld(place));
}

// Shows one hit on a piece, with the lives it had before. The steps that read the view come first,
// since the last branch may take it away. A box at 3 lives sheds the shards for 3, then animates
// to 2 and is updated to 2; at 1 life it sheds the shards for 1 and its view is removed.
void Destruction::AnimateDamageForElement(M3Element& element, int livesBefore, Position at, Vector2 place,
                                          Vector2 impulse) {
    // The lives are added to the order of the square: an order of 100 with 3 lives gives 103 for
    // the shards.
    const int order = SortOrderAt(at) + livesBefore;
    // May be null; the shards still appear then, and only the steps that need the view are
    // skipped.
    M3ElementView* view = ViewInSight(element);
    if (view && view->GetElemView()) view->GetElemView()->PlaySFX(engine::ViewSound::Damage);

    // Null for anything but a spring, which leaves isHorizontal false for all other pieces.
    const auto* spring = dynamic_cast<const engine::M3SpringElement*>(&element);
    Death death{.kind = element.kind,
                .color = element.color,
                .lives = livesBefore,
                .impulse = impulse,
                .isHorizontal = spring && spring->isHor};
    // The last hit on fireworks breaks up twice. The first pass pretends 2 lives, so that the
    // table picks the damage view; then the count goes back to 1 and the common call below shows
    // the destroy view.
    if (element.kind == M3ElementKind::Fireworks && livesBefore == 1) {
        death.lives = 2;
        BreakUp(death, place, order);
        death.lives = 1;
    }
    // Only a marble leaves in one piece; anything else hit by a throw breaks up as usual.
    if (IsThrown(element) && element.kind == M3ElementKind::Marble)
        Throw(element, place);
    else
        BreakUp(death, place, order);
    // Needs the view, because the honey starts from the view's own position and not from the place
    // of the hit.
    if (view && element.kind == M3ElementKind::HoneyPot)
        ShowCoverBreak(M3CellBlockerKind::Honey, 1, view->GetObject().WorldPosition() + OutOfThePot, order, 0.8);

    if (element.kind == M3ElementKind::Marble) notes.Take(*rooms);
    const int livesLeft = livesBefore - 1;
    if (livesLeft >= 1) {
        if (view) view->EndTrembling();
        if (view && view->GetElemView() && ShowsItsDamage(element.kind))
            view->GetElemView()->AnimateDamageTo(livesLeft);
        UpdateElemLives(element, livesLeft);
    } else if (element.kind == M3ElementKind::Marble) {
        // The view is not removed at once as for other pieces, but gets a set time to play its own
        // ending.
        if (view && view->GetElemView()) view->AnimateElementDestroy(settings.MarbleDestroyTime);
    } else if (StaysWithoutLives(element.kind)) {
        UpdateElemLives(element, livesLeft);
    } else {
        TryRemoveM3ElementViewForElem(element);
    }
}

// Shows a hit on the cover of a piece, which itself stays. Without a view in sight nothing happens
// at all: no shards, no sound and no update.
void Destruction::AnimateDamageForElementBlocker(M3Element& element, M3ElementBlockerKind kind, int livesBefore,
                                                 Position at, Vector2 place) {
    M3ElementView* view = ViewInSight(element);
    if (!view) return;
    view->EndTrembling();
    const bool isLast = livesBefore == 1;
    const ViewName name = PresentLook().ElementBlockers.DestroyViewFor(kind, livesBefore);
    // A vine sheds shards only with its last life, other covers with each hit for which the look
    // names a view. A vine at 2 lives therefore just changes to its view for 1.
    const bool breaksUp = isLast || kind != M3ElementBlockerKind::Vine;
    if (breaksUp && !name.empty())
        if (const Spawned<M3DestroyView> shards = Match3Pool().Spawn<M3DestroyView>(name)) {
            shards->SetSortOrder(SortOrderAt(at) + livesBefore);
            Keep(shards, place);
        }
    if (isLast) {
        if (const char* sound = SoundOf(kind)) rooms->PlaySound(sound);
        // Returning here keeps the steps below from ever being asked to show a cover with 0 lives.
        return RemoveM3BlockerViewForElem(element);
    }
    // The lives are at least one after the hit here: a chain at 3 is updated to 2, and the damage
    // animation gets the same 2.
    UpdateM3BlockerViewForElement(element, livesBefore - 1);
    view->AnimateBlockerDamageTo(livesBefore - 1);
}

// Shared by the covers of squares and the honey from a pot, which differ in place and scale. It
// spawns the shards at a world position, with the lives before the hit choosing the built-in view.
void Destruction::ShowCoverBreak(M3CellBlockerKind kind, int lives, Vector2 world, int sortOrder, double scale) {
    const ViewName configured = PresentLook().CellBlockers.DestroyViewFor(kind);
    Breaking breaking = BreakingOf(kind, lives);
    if (!configured.empty()) breaking.view = configured;  // another look sounds the same
    // Comes before the sounds, so a cover without a view is silent as well.
    if (breaking.view.empty()) return;
    for (const std::string& sound : breaking.sounds) PlayDestroySound(sound);
    const Spawned<M3DestroyView> view = Match3Pool().Spawn<M3DestroyView>(breaking.view);
    if (!view) return;
    view->SetSortOrder(sortOrder);
    Keep(view, world, scale);
}

// The place is in the space of the destroy container, while ShowCoverBreak expects world space,
// hence the conversion.
void Destruction::AnimateDamageForCellBlocker(M3Cell& cell, M3CellBlockerKind kind, int lives, Vector2 place) {
    ShowCoverBreak(kind, lives, containers.destroy->ToWorld(place), SortOrderAt(cell.GetPosition()), 1);
}

// Here the look is the only source of views: a missing name is logged, with no table to fall back
// on. The sound comes last and is the same for each kind, so a failed spawn stays silent.
void Destruction::AnimateDamageForCellDynamicBlocker(Position at, engine::M3CellDynamicBlockerKind kind) {
    const ViewName name = PresentLook().CellDynamicBlockers.DestroyViewFor(kind);
    if (name.empty())
        return platform::LogWarning("Failed to find destroy view for dynamic blocker kind '{}'.", NameOf(kind));
    const Spawned<M3DestroyView> view = Match3Pool().Spawn<M3DestroyView>(name);
    if (!view) return;
    view->SetSortOrder(SortOrderAt(at));
    Keep(view, Board().WorldPosition(at));
    rooms->PlaySound("snow_destroy"_sound);
}

void Destruction::AnimateHoneyDamage(M3Cell& cell, double delay) {
    // The cell is held by reference and must outlive the delay. Its position and sort order are
    // read when the delay is over, not when the call is made.
    At(delay, [this, &cell] {
        ShowCoverBreak(M3CellBlockerKind::Honey, 1, GetVisualCellPosition(cell), SortOrderAt(cell.GetPosition()), 1);
    });
}

// Plays a reaction only: no shards appear and the number of lives shown does not change.
void Destruction::AnimateGraniteDamage(M3Element& element) {
    M3ElementView* view = GetElementView(element);
    if (view && view->GetElemView()) view->GetElemView()->AnimatePseudoDamage();
}

// Returns the length of the push without the delay, or 0 when the bonus has no push or the piece
// has no view, so the caller can add the result to its own times.
double Destruction::AnimateNearDestroyPush(M3Element& element, M3ElementKind bonus, double delay,
                                           engine::M3Direction direction) {
    const auto& factory = TweenFactories().GetFactoryForDestroyPush(bonus);
    M3ElementView* view = GetElementView(element);
    if (!factory || !view) return 0;
    engine::CreateTween(*factory, *view, engine::ToVector3(direction)).StartAfter(delay).Play();
    return engine::GetDuration(*factory);
}

// Shrinks and fades the piece over the same time, starting at the delay. The removal hangs on the
// end of the shrinking: with a delay of 1 and a duration of 0.3 the view goes at 1.3, so the piece
// must live until then.
void Destruction::HideEatenElement(double delay, M3Element& element) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return;
    const double duration = settings.bushAppearDuration;
    rooms->Insert(delay, platform::ScaleTo(*view.GetObject(), 0).Over(duration).OnComplete([this, &element] {
        TryRemoveM3ElementViewForElem(element);
    }));
    // The fades are made only when the delay is over, so they cover the components that the view
    // has at that moment.
    At(delay, [view, duration] {
        if (!view) return;
        for (const platform::Tween& fading : CreateElementFadeTweens(*view, duration, 0)) fading.Play();
    });
}

// The tweens are returned without being started, and the caller has to play them.
std::vector<platform::Tween> Destruction::CreateElementFadeTweens(M3ElementView& view, double duration, double alpha) {
    std::vector<platform::Tween> tweens;
    FadeAll(view.GetObject(), alpha, [&](platform::Tween fading) { tweens.push_back(fading.Over(duration)); });
    return tweens;
}

// Creates and sorts the view at once but shows it only after the delay; the handle is tested again
// because the view may be gone by then.
void Destruction::ShowEatenElement(Position at, double delay, M3Element& element) {
    const Spawned<M3ElementView> view = CreateM3ElementView(element, {});
    if (!view) return;
    view->SetSortOrder(SortOrderAt(at));
    At(delay, [view] {
        if (view) view->Show(true);
    });
}

// The connector has grown when endDelay is over.
void Destruction::ShowBushConnectorEffect(double endDelay, Vector2 place, bool isLeft) {
    const Spawned<M3Effect> effect = CreateEffect("Bush Connector Appear"_template, place);
    if (!effect) return;
    // Counts back from the end: with an endDelay of 1 and an effect that lasts 0.4, it starts at
    // 0.6.
    At(endDelay - effect->Duration(), [effect, isLeft] {
        // A cast of null gives null, so an effect that is gone falls through both branches. An
        // effect of another type is shown without a side.
        if (auto* connector = dynamic_cast<M3BushConnectorAppearEffect*>(effect.Get()))
            connector->Show(isLeft);
        else if (effect)
            effect->Show();
    });
}

// Returns the length without the delay, or 0 if no effect could be made, so a caller that needs
// the end has to add the delay.
double Destruction::ShowAppearing(std::string_view name, double delay, Vector2 place) {
    double length = settings.bushAppearDuration;
    const Spawned<M3Effect> effect = CreateEffect(name, place, &length);
    if (!effect) return 0;
    ShowEffect(effect, delay);
    return length;
}

void Destruction::ShowMatchAroundEffect(double delay, M3Element& element) {
    ShowAppearing("MatchAround_show"_template, delay, GenerateM3Position(element.GetPosition()));
}

// Any type other than a throw counts as a hit.
double Destruction::GetShovelDelay(engine::M3DamageType type) const {
    return type == engine::M3DamageType::ShovelThrow ? settings.shovelThrowDelay : settings.shovelHitDelay;
}

// The delay is the moment when the blow lands, and the result is the earlier moment when the tool
// has to start. With a delay of 1 and a hit delay of 0.4 the start is 0.6, and the screen stays
// dark for the 0.4 between them.
double Destruction::ShovelEffect(double delay, M3Element& element, engine::M3DamageType type) {
    const double start = delay - GetShovelDelay(type);
    // The same piece is announced again before the blow was shown, so the strike is kept and
    // neither the layer nor the darkness is set a second time. Once CreateEffectNamed has marked
    // it as seen, the next call begins a new strike.
    if (strike.target == element.number && !strike.isSeen) return start;
    strike = {.target = element.number, .isThrown = type == engine::M3DamageType::ShovelThrow};
    // A throw neither darkens the screen nor lifts the piece to another layer.
    if (strike.isThrown) return start;
    if (const Spawned<M3ElementView> view = m_elementViews.Held(element)) {
        view->ChangeSortLayerToBoosterDamaged();
        At(delay, [view] {
            if (view) view->ResetLayerToDefault();  // it may survive
        });
    }
    ScreenDarkEffect(start, delay - start);
    return start;
}

// What has changed to the layer "Booster Damaged" stays light.
void Destruction::ScreenDarkEffect(double delay, double duration) {
    const Spawned<M3Effect> dark = CreateEffect("Screen Dark"_template, {});
    if (!dark) return;
    dark->SetDuration(duration);
    ShowEffect(dark, delay);
}

// Gives null when there is no effect, so whoever receives the reference has to test it.
engine::M3EffectRef Destruction::HandleOf(Spawned<M3Effect> effect) const {
    return effect ? std::make_shared<EffectHandle>(effect) : nullptr;
}

engine::M3EffectRef Destruction::CreateEffectNamed(std::string_view name, Vector2 place) {
    const bool isStrike = name == "Booster_hammer"_template;
    // The exchange marks the strike as seen and returns what it was before: the first call goes
    // on, and repeats get null until ShovelEffect stores a new strike. The name is tested first,
    // so other effects leave the mark untouched.
    if (isStrike && std::exchange(strike.isSeen, true)) return nullptr;
    const Spawned<M3Effect> effect =
        CreateEffect(isStrike && strike.isThrown ? "Booster_shovel"_template : name, place);
    ShowEffect(effect);
    return HandleOf(effect);
}

void Destruction::SpawnBoosterEffect(std::string_view templateName, Vector2 world) {
    if (const Spawned<> effect = Match3Pool().Spawn(templateName, containers.effects)) effect->SetWorldPosition(world);
}

void Destruction::SpawnEffect(std::string_view name, Position at, M3Color color) {
    const Spawned<M3Effect> effect = CreateEffect(name, GenerateM3Position(at));
    if (!effect) return;
    effect->SetSortOrder(SortOrderAt(at));
    // Without a colour the effect keeps the tint of its template.
    if (color != M3Color::None) effect->SetTintColor(color, PresentLook().TintOf(color));
    effect->Show();
}

double Destruction::AnimateDestroyMatchAround(std::span<M3Element* const> group, double delay) {
    // The span only borrows the caller's list, so the pointers are copied for the callback. The
    // pieces themselves still have to live until the delay is over.
    At(delay, [this, pieces = std::vector(group.begin(), group.end())] {
        for (M3Element* piece : pieces) TryRemoveM3ElementViewForElem(*piece);
    });
    // The removal takes no time of its own, so the end is the delay itself.
    return delay;
}

Spawned<M3GroupDestroyView> Destruction::MakeGroup() {
    // Moves the base order on for each new group, so that groups leaving one after the other work
    // from different bases.
    elementsGroupDestroySortOrder += SortOrderAt({Board().MaxRows(), Board().MaxColumns()});
    const auto group = Match3Pool().Spawn<M3GroupDestroyView>("M3GroupDestroyView"_template, containers.groupDestroy);
    if (!group) return group;
    m_groupDestroyViews.push_back(group);
    // DropGroup moves and scales this object, so a reused one has to be put back before copies are
    // hung below it.
    group.GetObject()->SetPosition({});
    group.GetObject()->SetScale(1);
    return group;
}

// Adds a second view of a piece below the group's object, where it follows the group's movement.
// It is not registered, so the piece's usual view stays the one found by the piece until DropGroup
// removes it.
void Destruction::AddCopy(M3GroupDestroyView& group, M3Element& copy, const engine::M3DirectionGroup& joins,
                          bool withDiagonals) {
    const Spawned<M3ElementView> view =
        CreateM3ElementView(copy, {.forDestroy = true, .isRegistered = false, .parent = &group.GetObject()});
    if (!view) return;
    group.AddViewTransform(*view.GetObject());
    const auto joined = [&](engine::M3Direction direction) { return engine::Contains(joins.directions, direction); };
    using enum engine::M3Direction;
    // Only tiled views need to know their joins; they keep the edges that they had in the group,
    // although the copy stands apart from the board. Corners count only with withDiagonals, which
    // molds set and cupcakes do not.
    if (auto* piece = dynamic_cast<M3TileableBaseView*>(view->GetElemView()))
        piece->UpdateVisual(0, {.left = joined(Left),
                                .right = joined(Right),
                                .top = joined(Up),
                                .bottom = joined(Down),
                                .topLeft = withDiagonals && joined(UpLeft),
                                .topRight = withDiagonals && joined(UpRight),
                                .bottomLeft = withDiagonals && joined(DownLeft),
                                .bottomRight = withDiagonals && joined(DownRight)});
}

// The group dips, hops up and fades while it drops, squashed and stretched as a whole.
double Destruction::DropGroup(Spawned<M3GroupDestroyView> group, std::vector<M3Element*> pieces, double delay) {
    // The real views go and the copies show in the same callback, so the swap leaves no moment
    // with both or with neither. The pieces are removed even if the group could not be made.
    At(delay, [this, group, pieces = std::move(pieces)] {
        for (M3Element* piece : pieces) TryRemoveM3ElementViewForElem(*piece);
        if (!group) return;
        for (const platform::Ref<Object>& copy : group->destroyViews)
            if (auto* view = copy ? copy->Find<M3ElementView>() : nullptr; view && view->GetElemView())
                view->Show(true);
    });
    // Without a group there is nothing to animate, and the pieces are gone at the delay itself.
    if (!group) return delay;
    Object& object = *group.GetObject();
    const VisualizerSettings& s = settings;
    // One stage moves and scales over the same time. The value from the second insert becomes the
    // start of the next stage, so the calls below run one after the other and their order matters;
    // the ease applies to the movement only.
    const auto stage = [&](double height, Ease ease, Vector2 scale, double duration) {
        rooms->Insert(delay, platform::MoveYTo(object, height).Over(duration).With(ease));
        delay = rooms->Insert(delay, platform::ScaleTo(object, scale).Over(duration));
    };
    stage(s.CupcakeFlyDownFirstYOffset, s.CupcakeFlyDownFirstEase, s.CupcakeScaleFirst, s.CupcakeFlyDownFirstDuration);
    stage(s.CupcakeFlyUpYOffset, s.CupcakeFlyUpEase, s.CupcakeScaleSecond, s.CupcakeFlyUpDuration);
    // The moment when the fall begins; the fade and the finish are both timed from here, not from
    // the end of the fall.
    const double dropped = delay;
    stage(s.CupcakeFlyDownYOffset, s.CupcakeFlyDownEase, s.CupcakeScaleThird, s.CupcakeFlyDownDuration);
    At(dropped + s.CupcakeFlyFadeDelay, [this, group] {
        if (group)
            FadeAll(*group.GetObject(), 0, [this](platform::Tween fading) {
                fading.Over(settings.CupcakeFlyFadeDuration).With(settings.CupcakeFlyDownEase).Play();
            });
    });
    const double end = dropped + s.CupcakeFlyFadeDuration;
    At(end, [this, group] {
        if (group) FinishGroup(*group);
    });
    return end;
}

double Destruction::AnimateDestroyAnimationForCupcakeGroup(engine::M3CupcakeGroup& group, double delay) {
    const Spawned<M3GroupDestroyView> leaving = MakeGroup();
    std::vector<M3Element*> pieces;
    for (engine::M3CupcakeElem* piece : group.elements) {
        // Collected before the group is tested, so that DropGroup can remove the real views even
        // when there are no copies.
        pieces.push_back(piece);
        if (!leaving) continue;
        AddCopy(*leaving, *piece, piece->connectDirections, false);
        if (auto* copy = leaving->destroyViews.back()->Find<M3ElementView>())
            copy->SetSortOrder(elementsGroupDestroySortOrder + 1000);
    }
    return DropGroup(leaving, std::move(pieces), delay);
}

// Leaves in the same way as a cupcake group, but its copies also join at the corners, and the end
// time is not reported.
void Destruction::CreateDestroyAnimationForMoldGroup(engine::M3MoldGroup& group, double delay) {
    const Spawned<M3GroupDestroyView> leaving = MakeGroup();
    std::vector<M3Element*> pieces;
    for (engine::M3MoldElem* piece : group.elements) {
        pieces.push_back(piece);
        if (leaving) AddCopy(*leaving, *piece, piece->connectDirections, true);
    }
    DropGroup(leaving, std::move(pieces), delay);
}

}  // namespace board_view
