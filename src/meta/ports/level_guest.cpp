/*
 * Keeps the program's one list of guests' views, in the order of adding; a view added twice stays
 * once.
 */
#include "meta/ports/level_guest.h"

#include <algorithm>
#include <utility>

namespace meta {
namespace {

std::vector<platform::TemplateName> all;

}  // namespace

void LevelGuest::Add(platform::TemplateName view) {
    if (std::ranges::find(all, view) == all.end()) all.push_back(std::move(view));
}

const std::vector<platform::TemplateName>& LevelGuest::All() { return all; }

}  // namespace meta
