#pragma once

#include "engine/model/goals.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// A goal before its level: what it is about, and how much of it.
class GoalPreview : public views::View {
public:
    void Setup(engine::M3TaskKind kind, const engine::M3Task& task);

private:
    views::Part<stage::SpriteView> image{*this, "Image"};
    views::Part<stage::TextView> counter{*this, "Counter"};
};

}  // namespace meta
