/*
 * Keeps the lists of live views and the containers they hang in, and takes views from the pool and
 * back. CreateEffect and the two Keep methods enter a view in a list and place it; the
 * subscriptions made in the constructor strike it out and return it when its animation is over.
 * ClearBoard does this for everything at once and also makes the containers on its first run, so
 * it has to come before any view is placed.
 */
#include "board_view/visualizer/board_frame.h"

#include <algorithm>
#include <cmath>

#include "board_view/onlookers.h"
#include "board_view/visualizer/art_in_reach.h"
#include "platform/log.h"

namespace board_view {

BoardFrame::BoardFrame() {
    onEffectOver = M3Effect::On_M3EffectAnimationFinished.Subscribe([this](M3Effect& effect) { RemoveEffect(effect); });
    onElementDestroyed = M3ElementView::On_ElementDestroyAnimationFinished.Subscribe([this](M3ElementView& view) {
        m_elementViews.Forget(view);
        Remove(view.GetObject());
    });
    onDestroyViewOver = M3DestroyView::On_DestroyAnimationFinished.Subscribe([this](M3DestroyView& view) {
        // Handles that have gone empty are swept out along with the view that is over.
        std::erase_if(m_destroyViews, [&](const auto& held) { return !held || held.Get() == &view; });
        Remove(view.GetObject());
    });
    timings = settings;
    // The bounce time from the settings is replaced by the real length of the configured tween, if
    // there is one.
    if (const auto& bounce = TweenFactories().FallBounce) timings.SumBounceDuration = engine::GetDuration(*bounce);
}

void BoardFrame::MakeContainers() {
    const auto make = [this](const char* name) { return &Object::Make(name, &rooms->container); };
    containers = {.cells = make("Cells"),
                  .conveyor = make("Conveyors"),
                  .walls = make("Walls"),
                  .elements = make("Elements"),
                  .connectionLine = make("Connection Lines"),
                  .destroy = make("Destroy"),
                  .groupDestroy = make("Group Destroy"),
                  .effects = make("Effects"),
                  .firefly = make("Fireflies")};
    containers.effects->Add<ArtInReach>().Config(rooms->camera, *containers.cells);
}

Vector2 BoardFrame::GetVisualPosition(const M3Element& element) const {
    if (M3ElementView* view = GetElementView(element)) return view->PushTrans().WorldPosition();
    platform::LogWarning("No view for element elem");
    return Board().WorldPosition(element.GetPosition());
}

Vector2 BoardFrame::GetVisualCellPosition(const M3Cell& cell) const {
    if (const BaseCellView* view = m_cellViews.Find(cell)) return view->GetObject().WorldPosition();
    platform::LogWarning("No view for cell [{}, {}]", cell.row, cell.col);
    return Board().WorldPosition(cell.GetPosition());
}

Vector2 BoardFrame::GetLocalPosition(const M3Element& element) const {
    if (const M3ElementView* view = GetElementView(element)) return view->GetObject().Position();
    platform::LogWarning("No view for element elem");
    // The result is local to the container, so the fallback is the board's local place and not
    // WorldPosition.
    return GenerateM3Position(element.GetPosition());
}

std::vector<Vector2> BoardFrame::GetCachedPositions(const std::vector<M3Element*>& elements) const {
    std::vector<Vector2> places;
    for (const M3Element* element : elements) {
        const M3ElementView* view = GetElementView(*element);
        // A piece without a view gives the place of its square, so the result has one entry for
        // each element, in the same order.
        places.push_back(view ? view->GetObject().WorldPosition() : Board().WorldPosition(element->GetPosition()));
    }
    return places;
}

bool BoardFrame::IsInCullingBounds(Vector2 world) const {
    const Vector2 away = world - cullingMiddle;
    // The border counts as inside: with a width of 10, a point 5 away from the middle is still in.
    return std::abs(away.x) <= cullingSize.x / 2 && std::abs(away.y) <= cullingSize.y / 2;
}

void BoardFrame::Remove(Object& view) { Match3Pool().Despawn(view); }

// Empties the board. Some of what isn't from the pool stays, such as the ground on which the shadows of kites fall.
platform::Routine BoardFrame::ClearBoard() {
    if (!containers.cells) MakeContainers();
    // Raised before anything is removed, so that subscribers can still move their views to where
    // the clearing below finds them.
    BoardCleared.Raise();
    notes.Reset();
    m_cellViews.Clear();
    m_elementViews.Clear();
    m_heartLineViews.Clear();
    m_teleportedM3ElementViews.clear();
    for (const Spawned<M3Effect>& effect : std::exchange(m_effects, {}))
        if (effect) Remove(*effect.GetObject());  // some hang below a piece
    m_destroyViews.clear();
    // Goes over a copy, because FinishGroup erases from the list itself.
    for (const Spawned<M3GroupDestroyView>& group : std::vector(m_groupDestroyViews))
        if (group) FinishGroup(*group);
    m_groupDestroyViews.clear();
    // The container of group destroys is left out: FinishGroup has already given back the groups
    // and their pieces.
    for (Object* container : {containers.cells, containers.elements, containers.walls, containers.connectionLine,
                              containers.effects, containers.destroy, containers.firefly, containers.conveyor})
        co_await DespawnAll(*container);
}

platform::Routine BoardFrame::DespawnAll(Object& container) {
    // The children are noted first, since removing them changes the container's own list.
    // References are kept because a child may be gone by the time the routine goes on after a
    // pause.
    std::vector<platform::Ref<Object>> children;
    for (Object* child : container.Children()) children.emplace_back(*child);
    for (const platform::Ref<Object>& child : children) {
        if (child) Remove(*child.Get());
        if (rooms->CheckCoroutineCounter()) co_await platform::NextStep();
    }
}

Spawned<M3Effect> BoardFrame::CreateEffect(std::string_view name, Vector2 place, double* duration) {
    const engine::EffectInfo* known = PresentLook().Effects.Find(std::string(name));
    if (!known) known = BoardConfig().Effects.Find(std::string(name));
    // Written only when a configuration entry was found; otherwise the caller's value stays as it
    // was.
    if (known && duration) *duration = known->FlowDuration;
    const std::string_view wanted = known ? std::string_view(known->EffectView) : name;
    if (!Match3Pool().Has(wanted)) return {};
    const Spawned<M3Effect> effect = Match3Pool().Spawn<M3Effect>(wanted);
    if (!effect) return effect;
    Onlookers::EffectNamed.Raise(*effect.GetObject(), name);
    // From here on the effect is in the list, and RemoveEffect or ClearBoard gives it back.
    Keep(effect, place);
    return effect;
}

void BoardFrame::Keep(Spawned<M3Effect> effect, Vector2 place) {
    m_effects.push_back(effect);
    Object& object = *effect.GetObject();
    object.SetParent(containers.effects);
    // The place is local to the effects container, so the parent has to be set first.
    object.SetPosition(place);
    object.SetScale(1);
}

void BoardFrame::ShowEffect(Spawned<M3Effect> effect, double delay) const {
    if (!effect) return;
    // A delay of 0 isn't negative: such an effect is hidden and shown by a callback, like any
    // later one.
    if (delay < 0) return effect->Show();
    effect->SetActive(false);
    At(delay, [effect] {
        if (!effect) return;
        effect->SetActive(true);
        effect->Show();
    });
}

void BoardFrame::RemoveEffect(M3Effect& effect) {
    std::erase_if(m_effects, [&](const auto& held) { return !held || held.Get() == &effect; });
    Remove(effect.GetObject());
}

void BoardFrame::Keep(Spawned<M3DestroyView> view, Vector2 world, double scale) {
    m_destroyViews.push_back(view);
    Object& object = *view.GetObject();
    object.SetParent(containers.destroy);
    object.SetWorldPosition(world);
    object.SetScale(scale);
    view->Play();
}

void BoardFrame::FinishGroup(M3GroupDestroyView& group) {
    // The pieces hang below the group's object, so they go back to the pool one by one before the
    // group does. The exchange leaves the group without any for its next use.
    for (const platform::Ref<Object>& view : std::exchange(group.destroyViews, {}))
        if (view) Remove(*view.Get());
    std::erase_if(m_groupDestroyViews, [&](const auto& held) { return !held || held.Get() == &group; });
    Remove(group.GetObject());
}

}  // namespace board_view
