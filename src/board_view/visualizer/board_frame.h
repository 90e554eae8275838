#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "board_view/cells/base_cell_view.h"
#include "board_view/config/m3_elements_config.h"
#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/dressing/dressing.h"
#include "board_view/effects/m3_effect.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/m3_element_view.h"
#include "board_view/visualizer/match_notes.h"
#include "board_view/visualizer/view_registry.h"
#include "board_view/visualizer/visualizer_settings.h"
#include "engine/board/board.h"
#include "engine/board/view_rooms.h"
#include "engine/ports/board_config.h"
#include "engine/ports/visuals/visuals.h"

namespace board_view {

using engine::M3Cell;
using engine::M3Element;
using engine::Position;

// What a group's pieces hang on while the group goes as a whole.
class M3GroupDestroyView : public platform::Component {
public:
    void AddViewTransform(Object& view) {
        destroyViews.push_back(view);
        view.SetParent(&GetObject());
    }
    std::vector<platform::Ref<Object>> destroyViews;
};

// What the subjects of the board's visualizer stand on: settings, containers, the live views, places and orders, and
// the way of a view that is over back to the pool.
class BoardFrame : public virtual engine::Visuals {
public:
    // The containers of the views. What is in front depends on layers and orders, not on the containers.
    struct Containers {
        Object* cells = nullptr;
        Object* conveyor = nullptr;
        Object* walls = nullptr;
        Object* elements = nullptr;
        Object* connectionLine = nullptr;
        Object* destroy = nullptr;
        Object* groupDestroy = nullptr;
        Object* effects = nullptr;
        Object* firefly = nullptr;
    };

    M3ElementView* GetElementView(const M3Element& element) const { return m_elementViews.Find(element); }
    Vector2 GetVisualPosition(const M3Element& element) const;  // in the world; of its square when it has no view
    Vector2 GetVisualCellPosition(const M3Cell& cell) const;
    Vector2 GetLocalPosition(const M3Element& element) const;  // in its container
    std::vector<Vector2> GetCachedPositions(const std::vector<M3Element*>& elements) const;

protected:
    BoardFrame();

    // Numbers and places.
    const VisualizerSettings& settings = VisualizerSettings::Instance();
    static const engine::M3BoardConfig& BoardConfig() { return engine::MatchDependencies::Instance().BoardConfig; }
    static const engine::TweenFactoriesConfig& TweenFactories() { return BoardConfig().TweenFactories; }
    const engine::Board& Board() const { return rooms->board; }
    Vector2 GenerateM3Position(Position at) const { return Board().GenerateM3Position(at); }
    int NextFlyerOrder() { return std::exchange(kiteSortOrder, kiteSortOrder + 2); }
    Vector2 InSpaceOfEffects(Vector2 world) const { return containers.effects->ToLocal(world); }
    bool IsInCullingBounds(Vector2 world) const;
    static engine::M3Direction DirectionOf(const engine::M3Portal& portal, const M3Cell& cell) {
        return portal.direction == engine::M3Direction::None ? cell.gravity : portal.direction;
    }

    // Giving views back to the pool.
    static void Remove(Object& view);  // does nothing unless the pool has handed it out
    platform::Routine ClearBoard();

    // Effects, breaking pieces and groups. A name is sought in the look first, then in the configuration and the pool.
    Spawned<M3Effect> CreateEffect(std::string_view name, Vector2 place, double* duration = nullptr);
    void Keep(Spawned<M3Effect> effect, Vector2 place);                  // on the board until it is over
    void ShowEffect(Spawned<M3Effect> effect, double delay = -1) const;  // at once, or hidden until the delay is over
    void RemoveEffect(M3Effect& effect);
    void Keep(Spawned<M3DestroyView> view, Vector2 world, double scale = 1);
    void FinishGroup(M3GroupDestroyView& group);

    template <typename Deed>
    void At(double delay, Deed deed) const {
        rooms->InsertCallback(delay, std::move(deed));
    }

    Containers containers;
    ViewRegistry<M3Cell, BaseCellView> m_cellViews;
    ViewRegistry<M3Element, M3ElementView> m_elementViews;
    ViewRegistry<engine::M3HeartsLine, M3ElementView> m_heartLineViews;
    std::map<int, std::vector<Spawned<M3ElementView>>> m_teleportedM3ElementViews;  // by the number of the piece
    std::vector<Spawned<M3Effect>> m_effects;
    std::vector<Spawned<M3DestroyView>> m_destroyViews;
    std::vector<Spawned<M3GroupDestroyView>> m_groupDestroyViews;
    MatchNotes notes;
    int kiteSortOrder = 0;
    int elementsGroupDestroySortOrder = 0;
    Vector2 cullingMiddle;
    Vector2 cullingSize;

    platform::Event<> BoardCleared;  // each subject clears what it keeps itself

private:
    void MakeContainers();
    platform::Routine DespawnAll(Object& container);

    platform::Subscription onEffectOver;
    platform::Subscription onElementDestroyed;
    platform::Subscription onDestroyViewOver;
};

}  // namespace board_view
