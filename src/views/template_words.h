#pragma once

#include <string>
#include <string_view>

#include "platform/component_types.h"
#include "platform/stage/pointer_target.h"
#include "views/caller.h"

namespace views {

// How templates write values.
platform::Vector2 Pair(const platform::JsonValue& value);
stage::Box BoxOfSize(const platform::JsonValue& value);
stage::Color ColorOf(const platform::JsonValue& value);
Value AnyValue(const platform::JsonValue& value);  // what goes with a call: a text, a number or a bool
std::string Known(const platform::JsonValue& value, std::string_view kind, bool (*has)(std::string_view));

// Words for what takes the pointer, and for what calls an operation.
inline constexpr platform::TemplateWord<stage::PointerTarget> TargetWords[]{
    {"box", [](auto& target, auto& value) { target.SetBox(BoxOfSize(value)); }},
    {"drags", [](auto& target, auto& value) { target.SetTakesDrags(value.Bool()); }}};

inline constexpr platform::TemplateWord<Caller> CallerWords[]{
    {"calls", [](auto& caller, auto& value) { caller.calls = value.Text(); }},
    {"with", [](auto& caller, auto& value) { caller.with = AnyValue(value); }}};

}  // namespace views
