/*
 * Turns touches, swaps and hints into movement, tint and light on the views of pieces. A call
 * finds the view of its piece first, and a piece without one gets no animation. Puffs and square
 * lights are remembered by piece or by place, so that a repeated request finds the earlier one
 * instead of piling up. A hint is a sequence that HighlightTurn builds and that ends by calling
 * HighlightTurn again, so it repeats until ResetTurnHighlighting kills it. When the board is
 * cleared, the hint, the preview and the remembered pieces and lights are dropped together.
 */
#include "board_view/visualizer/finger_answers.h"

#include <algorithm>

#include "board_view/effects/cell_glow_effect.h"
#include "board_view/effects/evo_bomb_preappear.h"
#include "board_view/effects/sheet_effects.h"
#include "board_view/onlookers.h"
#include "board_view/pieces/bomb_views.h"
#include "engine/board/m3_data_helper.h"
#include "platform/asked_names.h"
#include "platform/log.h"

namespace board_view {

// The lists hold plain pointers to pieces of the old board, so they are emptied here without
// looking at the pieces. The hint is stopped first, because its callbacks also point at pieces.
FingerAnswers::FingerAnswers() {
    onCleared = BoardCleared.Subscribe([this] {
        ResetTurnHighlighting();
        ResetEvobombPreappear();
        darklightedElements.clear();
        m_elementEffects.clear();
        lights.clear();
    });
}

// A piece that is still leaving through a portal does not answer.
bool FingerAnswers::CanAnswer(const M3Element& element) const {
    // A true answer includes that a view exists, so callers may use GetElementView straight away
    // without a test of their own.
    return element.canWakeUp && GetElementView(element) && !m_teleportedM3ElementViews.contains(element.number);
}

// The result says whether there was a view, not whether its look changed. CanAnswer is not asked,
// so the selection can also be taken off a piece that would not answer a touch.
bool FingerAnswers::TryAnimateSelected(M3Element& element, bool selected) {
    M3ElementView* view = GetElementView(element);
    if (view) view->SetSelected(selected);
    return view != nullptr;
}

void FingerAnswers::AnimateElementSelected(M3Element& element) {
    if (CanAnswer(element)) GetElementView(element)->SetSelected(true);
}

// A movement needs some frames to be seen. The piece's square lights up in the very first.
void FingerAnswers::AnimateElementNoAction(M3Element& element) {
    // The glow comes before CanAnswer, so the square lights up even under a piece that cannot move
    // in reply.
    ShowCellGlow(M3ElementKind::None, GenerateM3Position(element.GetPosition()), 0, false);
    if (CanAnswer(element)) GetElementView(element)->AnimateElementNoAction();
}

void FingerAnswers::AnimateInteractiveAction(M3Element& element, M3Element* lastInteracted) {
    M3ElementView* view = GetElementView(element);
    if (!view) return platform::LogWarning("No view for element elem");
    // An entry whose puff has ended tests false, so it does not hold the piece back even though it
    // may still be in the list.
    const bool isPlaying = std::ranges::any_of(
        m_elementEffects, [&](const auto& entry) { return entry.first == &element && entry.second; });
    // A finger that stays on one piece, or comes back while its puff still plays, does not start
    // the action again.
    if (&element == lastInteracted || isPlaying) return;
    view->AnimateInteractiveAction();
    SpawnElementEffectInteractiveAction(element, view->PushTrans().WorldPosition());
}

// Kinds without a puff leave through the default case before anything is spawned. The effect's
// name is chosen by kind, and the two bushes share one effect that is switched below.
void FingerAnswers::SpawnElementEffectInteractiveAction(const M3Element& element, Vector2 world) {
    std::string_view name;
    switch (element.kind) {
        case M3ElementKind::Ground:
        case M3ElementKind::GoldGround:
        case M3ElementKind::BoxWithBolts:
        case M3ElementKind::RollWallpaper:
            name = "Dust Effect"_template;
            break;
        case M3ElementKind::Bush:
        case M3ElementKind::ImmortalBush:
            name = "Leaf Effect"_template;
            break;
        default:
            return;
    }
    const Spawned<M3Effect> puff = CreateEffect(name, InSpaceOfEffects(world));
    if (!puff) return;
    if (auto* leaves = dynamic_cast<M3LeafEffect*>(puff.Get()))
        leaves->UseImmo(element.kind == M3ElementKind::ImmortalBush);
    // With three effects in m_effects the order is 10 * (3 - 1) = 20.
    puff->SetSortOrder(10 * static_cast<int>(m_effects.size() - 1));  // the more effects there are, the higher
    // Ended puffs are swept out before the new one is added, which keeps the list from growing for
    // as long as the board lives.
    std::erase_if(m_elementEffects, [](const auto& entry) { return !entry.second; });
    m_elementEffects.emplace_back(&element, puff);
    puff->Show();
}

// Presence in darklightedElements is the record of which pieces are dark. A request that matches
// the record changes nothing, so the tint does not start over. Without a view the record stays as
// it was.
void FingerAnswers::SetElementDarklighted(M3Element& element, bool dark) {
    M3ElementView* view = GetElementView(element);
    const auto listed = std::ranges::find(darklightedElements, &element);
    const bool isDark = listed != darklightedElements.end();
    if (!view || isDark == dark) return;
    if (dark)
        darklightedElements.push_back(&element);
    else
        darklightedElements.erase(listed);
    view->AnimateDarklight(dark ? settings.darklightColor : Color(), settings.darklightDuration);
}

void FingerAnswers::UndarklightElements() {
    // SetElementDarklighted erases from the list, so the loop walks over a copy. Walking over the
    // list itself would use iterators that the erase has made invalid.
    for (M3Element* element : std::vector(darklightedElements)) SetElementDarklighted(*element, false);
    // Pieces that have lost their view are still listed after the loop, since
    // SetElementDarklighted returns before erasing them.
    darklightedElements.clear();
}

// This forgets which pieces are dark and animates nothing. UndarklightElements is the one that
// brings the colour back.
void FingerAnswers::ResetHighlighting(bool clearDarklighted) {
    if (clearDarklighted) darklightedElements.clear();
}

void FingerAnswers::TurnOnEvobombPreappearOnElement(M3Element& element, int selectedCount) {
    // One preview is reused while it lives and moves from piece to piece as the selection grows.
    if (!evoBombPreappear) evoBombPreappear = Match3Pool().Spawn("EvoBomb Preappear"_template, containers.effects);
    auto* preview = evoBombPreappear ? evoBombPreappear->Find<EvoBombPreappear>() : nullptr;
    if (!preview) return;
    preview->Play();
    // The tests run from the highest threshold down, so the first that holds decides. Eight
    // selected pieces fail 9 and pass 7, which gives 3; five or six give 2, and fewer than five
    // give 0.
    const int level = selectedCount >= 9 ? 4 : selectedCount >= 7 ? 3 : selectedCount >= 5 ? 2 : 0;
    // The sound hangs on the answer of PlayGhost, so a call that gets false from it stays silent.
    if (preview->PlayGhost(level)) rooms->PlaySound("match_bonus_change"_sound, {.isHeard = false});
    evoBombPreappear->SetScale(1);
    evoBombPreappear->SetPosition(GenerateM3Position(element.GetPosition()) -
                                  Vector2{0, PresentLook().GetOffset(element.kind)});
}

// The handle is emptied as well, so that the next selection spawns a new preview and does not
// reuse the removed one.
void FingerAnswers::ResetEvobombPreappear() {
    if (evoBombPreappear) Remove(*evoBombPreappear);
    evoBombPreappear = {};
}

void FingerAnswers::SetEvoBombEffectorActive(M3Cell& cell, bool animate) {
    if (BaseCellView* view = m_cellViews.Find(cell)) view->SetEvoBombEffectorActive(false, animate);
}

// The literal true picks the bool overload. A double in its place would pick this one again and
// plan itself anew each time. The cell is held by reference and must outlive the delay.
void FingerAnswers::SetEvoBombEffectorActive(M3Cell& cell, double delay) {
    At(delay, [this, &cell] { SetEvoBombEffectorActive(cell, true); });
}

// The pieces have changed places already, so each moves to its own square. The one with isUpper passes in front.
platform::Sequence FingerAnswers::SwapTween(const M3Element& element, bool isUpper) {
    // Both pieces are sorted as if they stood five rows away from their targets, in opposite
    // directions. For targets in rows 3 and 4 the upper one is sorted as row 8 and the other as
    // row -1, so they cannot tie while they cross.
    constexpr int RowsApart = 5;
    // The view is used without a test, so the caller must know that it exists, as SwapElements
    // does.
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    Object& object = *view.GetObject();
    const Position to = element.GetPosition();
    view->SetSortOrder(SortOrderAt({isUpper ? to.Row + RowsApart : to.Row - RowsApart, to.Column}));
    const Vector2 pulse = isUpper ? settings.SwapScaleDelta : -settings.SwapScaleDelta;
    platform::Sequence swap;
    swap.Insert(0,
                platform::MoveTo(object, GenerateM3Position(to)).Over(settings.SwapDuration).With(settings.SwapEase));
    // The pulse takes half the duration each way, so the scale is back where it began just as the
    // move ends.
    swap.Insert(0, platform::ScaleTo(object, object.Scale() + pulse)
                       .Over(settings.SwapDuration / 2)
                       .With(settings.SwapEase)
                       .Loop(2, platform::LoopKind::ThereAndBack));
    // The borrowed order lasts for the move, then the piece takes the order of its real square.
    // The handle is tested because the view may be gone by then.
    swap.Insert(settings.SwapDuration, [view, to] {
        if (view) view->SetSortOrder(SortOrderAt(to));
    });
    return swap;
}

// Both tweens start at 0 and run side by side. onComplete belongs to the joint sequence and not to
// either piece, so it comes once for the pair.
void FingerAnswers::SwapElements(M3Element& first, M3Element& second, std::function<void()> onComplete) {
    platform::Sequence both = rooms->NewSequenceBeside();
    if (GetElementView(first)) both.Insert(0, SwapTween(first, true));
    if (GetElementView(second)) both.Insert(0, SwapTween(second, false));
    both.OnComplete(std::move(onComplete));
    both.Play();
}

void FingerAnswers::ShowFailedSwap(M3Element& element, Position direction, std::function<void()> onComplete) {
    // If the neighbour is 100 units away, the piece moves 10 towards it in 0.1 seconds and returns
    // in another 0.1.
    constexpr double PartOfTheWay = 0.1;
    platform::Sequence nudge = rooms->NewSequenceBeside();
    if (M3ElementView* view = GetElementView(element)) {
        Object& object = view->GetObject();
        const Vector2 neighbour = GenerateM3Position(element.GetPosition() + direction);
        nudge.Append(platform::MoveTo(object, object.Position() + (neighbour - object.Position()) * PartOfTheWay)
                         .Over(0.1)
                         .With(Ease::OutSine)
                         .Loop(2, platform::LoopKind::ThereAndBack));
    }
    nudge.OnComplete(std::move(onComplete));
    nudge.Play();
}

// Builds one round of the hint and plans the next. The piece views touched are kept in
// highlightedElements, so that ResetTurnHighlighting can restore them. A call during a running
// hint replaces it, because the old sequence is killed first.
void FingerAnswers::HighlightTurn(const engine::HighlightData& data, bool needPause) {
    // The flag is static, so it speaks for evo bomb views in general and not for the pieces of
    // this hint.
    M3EvoBombView::IsShineAvailable = !data.IsSuperBonus;
    turnHighlightTween.Kill();
    turnHighlightTween = rooms->NewSequenceBeside();
    if (!std::exchange(turnHighlighted, false)) bonusGlow.Kill();  // only a hint that was seen keeps its glow
    highlightedElements.clear();
    const double delay = data.IsSuperBonus ? settings.TurnSuperBonusNextHighlightDelay : settings.TurnHighlightingDelay;
    // The flag rises when the delay has passed, not when the hint is built. A hint replaced before
    // that moment counts as unseen.
    turnHighlightTween.Insert(delay, [this] { turnHighlighted = true; });
    for (std::size_t i = 0; i < data.HighlightElements.size(); ++i) {
        const Spawned<M3ElementView> view = m_elementViews.Held(*data.HighlightElements[i]);
        // A piece without a view is passed over, but i still counts it, so the comparison with
        // MainIndex below stays right.
        if (!view) continue;
        highlightedElements.push_back(view);
        if (data.IsBonus || data.IsSuperBonus) {
            turnHighlightTween.Insert(delay, [this, element = data.HighlightElements[i]] {
                ShowTurnHighlightEffect(*element, GenerateM3Position(element->GetPosition()));
            });
        } else if (const auto& pulse = TweenFactories().MarbleTurnHighlight) {
            // The piece at MainIndex gets the direction of the swap. The others get a zero vector.
            const Vector2 way = data.MainIndex == i ? Vector2{static_cast<double>(data.SwapDirection.Row),
                                                              static_cast<double>(data.SwapDirection.Column)}
                                                    : Vector2();
            turnHighlightTween.Insert(delay, engine::CreateTween(*pulse, *view, way));
        }
    }

    // The event is raised for the first piece that has a view, so a round announces itself once
    // however many pieces it touches.
    if (!highlightedElements.empty())
        turnHighlightTween.Insert(delay, [view = highlightedElements.front()] {
            if (view) Onlookers::HintBegan.Raise(*view.GetObject());
        });

    // The size is asked first because all_of is true for an empty list. A single bonus does not
    // count either.
    const bool areAllBonuses =
        data.HighlightElements.size() >= 2 && std::ranges::all_of(data.HighlightElements, [](const M3Element* element) {
            return element->kind == M3ElementKind::EvoBomb3 || engine::M3DataHelper::KindIsBonus(element->kind);
        });
    if (areAllBonuses) {
        // The glow has a sequence of its own, so killing the hint leaves it running. With a delay
        // of 2 it lights the squares at 3.3.
        constexpr double GlowAfter = 1.3;
        bonusGlow = rooms->NewSequenceBeside();
        bonusGlow.Insert(delay + GlowAfter, [this, elements = data.HighlightElements] {
            for (const M3Element* element : elements)
                ShowCellGlow(element->kind, GenerateM3Position(element->GetPosition()), 0, true);
        });
        bonusGlow.Play();
    }

    // The next round waits its own delay again after it is built. With a delay of 2, a duration of
    // 1 and a repeat delay of 3, it is built at 6 and seen at 8.
    const double period = data.IsSuperBonus
                              ? settings.TurnSuperBonusNextHighlightDelay + settings.TurnSuperBonusHighlightRepeatDelay
                              : settings.TurnHighlightDuration + settings.TurnHighlightRepeatDelay;
    // The data is copied into the callback, since the caller's object may be gone when the round
    // is repeated. Repeats pass false and so start by themselves.
    turnHighlightTween.Insert(delay + period, [this, data] { HighlightTurn(data, false); });
    // With needPause the round is built but stands still until PlayHighlight starts it.
    if (!needPause) turnHighlightTween.Play();
}

// The piece's square lights up, and the piece plays its idle action.
void FingerAnswers::ShowTurnHighlightEffect(const M3Element& element, Vector2 place) {
    // These glows bypass the lights map, so they are new effects and do not restart a light that
    // already burns on the square.
    for (int glow = 0; glow < 2; ++glow) ShowEffect(CreateEffect("Cell Glow Effect"_template, place));
    if (M3ElementView* view = GetElementView(element)) view->ForceIdleAction();
}

void FingerAnswers::PlayHighlight() { turnHighlightTween.Play(); }

// bonusGlow is left running here. Since the flag is lowered, the next HighlightTurn will kill that
// glow if it has not ended.
void FingerAnswers::ResetTurnHighlighting() {
    turnHighlighted = false;
    if (!turnHighlightTween.IsAlive()) return;
    turnHighlightTween.Kill();
    // The list is emptied before the loop starts. Views that have gone in the meantime are skipped
    // by the handle test.
    for (const Spawned<M3ElementView>& view : std::exchange(highlightedElements, {}))
        if (view && view->GetElemView()) view->GetElemView()->ResetHighlight();
}

// Many blasts may light up a square within a moment. It has one light, which begins anew.
void FingerAnswers::ShowCellGlow(M3ElementKind kind, Vector2 place, double delay, bool isBonus) {
    // A delayed glow looks up its light when the time comes, not now, so it finds a light that was
    // lit while it waited.
    if (delay > 0) return At(delay, [=, this] { ShowCellGlow(kind, place, 0, isBonus); });
    // The key is the exact pair of doubles, so calls for one square must get the place from the
    // same calculation. A new key starts with an empty handle, which the next line fills.
    Spawned<M3Effect>& effect = lights[{place.x, place.y}];
    if (!effect) effect = CreateEffect("Cell Glow Effect"_template, place);
    if (auto* glow = dynamic_cast<M3CellGlowEffect*>(effect.Get())) {
        if (kind == M3ElementKind::EvoBomb2) glow->SetShowDurationMult(1);
        if (kind == M3ElementKind::EvoBomb3 || kind == M3ElementKind::EvoBomb4) glow->SetShowDurationMult(1.5);
        if (isBonus) glow->SetBonusEffect();
    }
    ShowEffect(effect);
}

}  // namespace board_view
