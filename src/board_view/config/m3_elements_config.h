#pragma once

#include <optional>
#include <string>
#include <vector>

#include "board_view/config/picture_of.h"
#include "engine/model/board_entities.h"
#include "engine/ports/board_config.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/stage/sprite_view.h"

namespace board_view {

using engine::M3Color;
using engine::M3ElementKind;
using stage::Color;

// A view is named by its template in the pool; an empty name says that the look gives none.
using ViewName = platform::TemplateName;

// The view of a piece or a cover, and the one that shows how it breaks up. DestroyViewPerLives has others for some
// numbers of lives before the hit.
struct ViewInfo {
    const ViewName& GetDestroyView(int lives) const;

    ViewName View;
    ViewName DestroyView;
    platform::OrderedMap<int, ViewName> DestroyViewPerLives;
};

template <typename Kind>
struct ViewSet {
    const ViewInfo* GetInfo(Kind kind) const { return entries.Find(kind); }
    bool HasViewFor(Kind kind) const { return !ViewFor(kind).empty(); }
    ViewName ViewFor(Kind kind) const {
        const ViewInfo* info = GetInfo(kind);
        return info ? info->View : ViewName();
    }
    ViewName DestroyViewFor(Kind kind, int lives = 0) const {
        const ViewInfo* info = GetInfo(kind);
        return info ? info->GetDestroyView(lives) : ViewName();
    }

    platform::OrderedMap<Kind, ViewInfo> entries;
};

struct TopazesInfo {
    ViewName View;
    int height = 1;
    int width = 1;
};

struct ElementSpriteData {
    platform::PictureName Sprite;
    platform::OrderedMap<M3Color, platform::PictureName> ColoredSprites;
    PicturesByLives LivesSprite;
};

// The still pictures of pieces, as ice and the level editor show them.
struct M3ElementSpriteMap {
    std::string GetSprite(const engine::M3Element& element) const;

    platform::OrderedMap<M3ElementKind, ElementSpriteData> Map;
    platform::OrderedMap<M3Color, platform::PictureName> MarbleMap;
};

struct EffectTemplate : engine::EffectInfo {};

// Which views show the things of the board: one such configuration is one look of the game. What it leaves out is shown
// by templates of fixed names.
struct M3ElementsConfig {
    ViewName CreateViewProto(const engine::M3Element& element) const;
    ViewName CreateDestroyViewProto(M3ElementKind kind, M3Color color, int lives) const;
    double GetOffset(M3ElementKind kind) const;         // of a piece's view inside its composite
    double GetDestroyOffset(M3ElementKind kind) const;  // of its destroy view
    std::vector<M3Color> GetAllowedColors() const;      // those of MarbleSet, in its order
    double HeartPathOffset() const { return LegacyElementOffsetEnabled ? 0.1 : 0; }
    Color TintOf(M3Color color) const;  // white where none is named
    ViewName TopazView(int height, int width) const;
    const TopazesInfo& GetTopazByLevel(std::size_t index) const { return TopazesSet.at(index); }

    bool CenterPivotWorkaround = false;
    bool LegacyElementOffsetEnabled = false;
    bool LegacyDestroyOffsetEnabled = false;
    bool EnabledCellDecals = false;
    ViewName ElementView;
    ViewName CellView;
    ViewName Conveyor;
    ViewSet<M3Color> MarbleSet;
    ViewSet<M3ElementKind> BonusSet;
    ViewSet<M3ElementKind> Blockers;
    ViewSet<engine::M3ElementBlockerKind> ElementBlockers;
    ViewSet<engine::M3CellBlockerKind> CellBlockers;
    ViewSet<engine::M3CellDynamicBlockerKind> CellDynamicBlockers;
    std::vector<TopazesInfo> TopazesSet;
    M3ElementSpriteMap SpriteMap;
    platform::OrderedMap<M3Color, std::string> Colors;  // as "#rrggbb"
    platform::OrderedMap<std::string, EffectTemplate> Effects;
};

// The look that the board wears. "B", of sprites and clips, is the game's; "A" is made of sheets.
const M3ElementsConfig& PresentLook();
void SetLook(char look);

// The present look takes over one kind of views from another look, and keeps them for the rest of the run.
void UseBonusSetOf(char look);
void UseBlockerSetOf(char look);

}  // namespace board_view
